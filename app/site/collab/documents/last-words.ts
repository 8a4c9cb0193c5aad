import type { Doc } from '../../builder/core/types';
import { stampFor, stampIn } from '../core/live-stamp';
import { stateWith } from './stamp';
import type { LiveText } from './text/live-text';

/**
 * Brings what others have written after the end of a session into the owner's document, and tells whether that has changed
 * it. It is only added: all that the owner has stays there.
 */
export function bringLastWords(
  text: Pick<LiveText, 'addTo' | 'hasReached' | 'holds' | 'notes' | 'state'> & { row: string },
  doc: Doc,
): boolean {
  const stamp = stampIn(doc, text.row);
  if (!stamp) return false;
  const sections = text.addTo(doc.sections, stamp.state);
  if (sections.every((section, index) => section === doc.sections[index])) return false;
  doc.sections = sections;
  // The text lacks what the owner has gone on writing, so the stamp tells of the text alone, and of their own last words in it.
  const told = sections.map((section) =>
    text.holds(section.id, section.notes) ? section : { ...section, notes: text.notes(section.id) },
  );
  doc.liveText = stampFor(text.row, { ...doc, sections: told }, stateWith(text, stamp.state));
  return true;
}

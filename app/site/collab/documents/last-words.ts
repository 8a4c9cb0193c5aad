import type { Doc } from '../../builder/core/types';
import { stampFor } from '../core/live-stamp';
import type { LiveText } from './live-text';
import { hasMet, stateIn } from './stamp';

/**
 * Brings what others have written after the end of a session into the owner's document, and tells whether that has changed
 * it. It is only added: all that the owner has stays there.
 */
export function bringLastWords(text: LiveText & { row: string }, doc: Doc): boolean {
  if (!hasMet(text, doc)) return false;
  const sections = text.addTo(doc.sections, stateIn(doc));
  if (sections.every((section, index) => section === doc.sections[index])) return false;
  doc.sections = sections;
  // The text lacks what the owner has gone on writing, so the stamp tells of the text alone.
  const told = sections.map((section) =>
    text.holds(section.id, section.notes) ? section : { ...section, notes: text.notes(section.id) },
  );
  doc.liveText = stampFor(text.row, { ...doc, sections: told }, text.state());
  return true;
}

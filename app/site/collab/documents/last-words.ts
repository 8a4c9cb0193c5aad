import type { Doc } from '../../builder/core/types';
import { stampFor } from '../core/live-stamp';
import type { LiveText } from './live-text';
import { hasMet, joinCopy } from './stamp';

/**
 * Brings what others have written after the end of a session into the owner's document, and tells whether that has changed
 * it. What the owner has gone on writing stays there. The text lacks it, so the document's stamp tells of the text alone.
 */
export function bringLastWords(text: LiveText & { row: string }, doc: Doc): boolean {
  if (!hasMet(text, doc)) return false;
  const sections = doc.sections.map((section) =>
    text.holds(section.id, section.notes) ? section : { ...section, notes: text.notes(section.id) },
  );
  const stamp = stampFor(text.row, { ...doc, sections }, text.state());
  joinCopy(text, doc);
  const changed = doc.sections.filter(({ id, notes }) => !text.holds(id, notes));
  for (const section of changed) section.notes = text.notes(section.id);
  if (changed.length > 0) doc.liveText = stamp;
  return changed.length > 0;
}

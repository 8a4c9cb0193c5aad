import type { Doc, DocSection } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { sameJson } from '../../lib/store/json';
import type { LiveDocument } from './documents';

/**
 * Says which state of the session's text a stored copy holds: whose text it is, a short name of each section's notes, and
 * how far the text was known. Other devices of the owner get the copy by way of the account, too, and have to know whether
 * anything was written in it that the session doesn't tell them anyway.
 */
export function stampOf(document: LiveDocument, doc: Doc): string {
  return [document.row, doc.sections.map(nameOf).join(), document.known()].join(' ');
}

/** The sections written in since the copy was saved from the session's text; all of them where it never was. */
export function writtenSince(document: LiveDocument, doc: Doc): DocSection[] {
  const [row, names = ''] = (doc.liveText ?? '').split(' ');
  const saved = new Set(names.split(','));
  return doc.sections.filter((section) => row !== document.row || !saved.has(nameOf(section)));
}

/** Whether the session's text, as it has come here, has every word that the copy had when it was saved. */
export function hasComeSoFar(document: LiveDocument, { liveText = '' }: Doc): boolean {
  const [row, , known] = liveText.split(' ');
  return row !== document.row || !known || !document.lacks(known);
}

export const hasWordsOf = (document: LiveDocument, doc: Doc) =>
  writtenSince(document, doc).length === 0 && hasComeSoFar(document, doc);

/** Whether two versions of a document differ in nothing but their sections' notes. */
export const haveSameFrame = (one: Doc, other: Doc) => sameJson(frameOf(one), frameOf(other));

export function frameOf({ updated: _, liveText: __, sections, ...rest }: Doc): object {
  return { ...rest, sections: sections.map(({ notes: _, ...section }) => section) };
}

const nameOf = ({ id, notes }: DocSection) => hash32(`${id} ${notes}`);

import type { Doc } from '../../builder/core/types';
import { hash32 } from '../../lib/basics/hash';
import { sameJson } from '../../lib/store/json';
import type { LiveDocument } from './documents';

/**
 * Says which state of the session's text a stored copy holds. Other devices of the owner get the copy by way of the
 * account, too, and have to know whether anything was written in it that the session doesn't tell them anyway.
 */
export function stampOf(document: LiveDocument, doc: Doc): string {
  return [document.row, nameOf(doc), document.known()].join(' ');
}

/** Whether nothing was written in the copy since it was saved from the session's text. */
export function isAsStamped(document: LiveDocument, doc: Doc): boolean {
  const [row, name] = (doc.liveText ?? '').split(' ');
  return row === document.row && name === nameOf(doc);
}

/** Whether the session's text, as it has come here, has every word of the copy. */
export function hasWordsOf(document: LiveDocument, doc: Doc): boolean {
  return isAsStamped(document, doc) && !document.lacks((doc.liveText ?? '').split(' ')[2] ?? '');
}

/** Whether two versions of a document differ in nothing but their sections' notes. */
export const haveSameFrame = (one: Doc, other: Doc) => sameJson(frameOf(one), frameOf(other));

export function frameOf({ updated: _, liveText: __, sections, ...rest }: Doc): object {
  return { ...rest, sections: sections.map(({ notes: _, ...section }) => section) };
}

const nameOf = ({ sections }: Doc) => hash32(JSON.stringify(sections.map(({ id, notes }) => [id, notes])));

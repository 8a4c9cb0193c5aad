import type { Doc, DocSection } from '../../builder/core/types';
import { sameJson } from '../../lib/store/json';
import { nameOf, stampFor, stampIn } from '../core/live-stamp';
import type { LiveDocument } from './documents';
import type { Version } from './versions';

/**
 * Says which state of the session's text a stored copy holds. Other devices of the owner get the copy by way of the account,
 * too, and have to know whether anything was written in it that the session doesn't tell them anyway.
 */
export const stampOf = (document: Stamping, doc: Doc) => stampFor(document.row, doc, document.state());

/** What is asked of a text that a copy is joined with. */
type Stamping = Pick<LiveDocument, 'row' | 'state' | 'hasReached' | 'join' | 'hasVersions'>;

/** Whether a copy has met the session's text: only then is it known what was written in it beside that. */
export const hasMet = (document: Stamping, doc: Doc) => stampIn(doc, document.row) !== undefined;

/** The sections written in since the copy was saved from the session's text; all of them where it never was. */
export function writtenSince(document: Stamping, doc: Doc): DocSection[] {
  const saved = stampIn(doc, document.row)?.names ?? [];
  return doc.sections.filter((section) => !saved.includes(nameOf(section)));
}

/** Whether the session's text, as it has come here, has every word that the copy had when it was saved. */
export function hasComeSoFar(document: Stamping, doc: Doc): boolean {
  const stamp = stampIn(doc, document.row);
  return stamp !== undefined && document.hasReached(stamp.state);
}

/**
 * Brings what was written in a copy beside the session into its text. What nobody has told of, as after a crash, counts
 * as written beside it, too. `isOwn` says that this page writes in the text for its device from now on.
 */
export function joinCopy(document: Stamping, doc: Doc, version: Version, isOwn: boolean): void {
  const isToldOf = hasComeSoFar(document, doc) && !document.hasVersions();
  const sections = isToldOf && !isOwn ? writtenSince(document, doc) : doc.sections;
  if (sections.length > 0) document.join(sections, stampIn(doc, document.row)?.state ?? '', version, isOwn);
}

export const hasWordsOf = (document: Stamping, doc: Doc) =>
  writtenSince(document, doc).length === 0 && hasComeSoFar(document, doc);

/** Whether two versions of a document differ in nothing but their sections' notes. */
export const haveSameFrame = (one: Doc, other: Doc) => sameJson(frameOf(one), frameOf(other));

export function frameOf({ updated: _, liveText: __, writers: ___, sections, ...rest }: Doc): object {
  return { ...rest, sections: sections.map(({ notes: _, ...section }) => section) };
}

import type { Doc } from '../../builder/core/types';
import { stampFor, stampIn } from '../core/live-stamp';
import type { LiveDocument } from './documents';

/** What is asked of a text that a copy is a copy of. */
type Stamping = Pick<LiveDocument, 'row' | 'enteredAt' | 'state' | 'hasReached'>;

/** Says that a stored copy holds what the session's text says now. */
export function stamp(document: Stamping, doc: Doc): void {
  const known = stampIn(doc, document.row)?.enteredAt ?? 0;
  const enteredAt = Math.max(known, document.enteredAt);
  doc.liveText = stampFor(document.row, doc, document.state(), { enteredAt });
  doc.live = {};
}

/** Whether a copy has met the session's text: only then is it known what was written in it beside that. */
export const hasMet = (document: Stamping, doc: Doc) => stampIn(doc, document.row) !== undefined;

/** Whether the session's text, as it has come here, has every word that the copy had from it when it was saved. */
export function hasComeSoFar(document: Stamping, doc: Doc): boolean {
  const stamp = stampIn(doc, document.row);
  return stamp !== undefined && document.hasReached(stamp.state);
}

/** Whether a copy says that it has all that has come to the text by now. */
export const saysSoFar = (document: Stamping, doc: Doc) =>
  stampIn(doc, document.row)?.state === document.state();

export function frameOf({
  updated: _,
  liveText: __,
  live: ___,
  writers: ____,
  sections,
  ...rest
}: Doc): object {
  return { ...rest, sections: sections.map(({ notes: _, ...section }) => section) };
}

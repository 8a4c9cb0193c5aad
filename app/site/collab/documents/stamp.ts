import type { Doc } from '../../builder/core/types';
import { liveIn, stampFor, stampIn } from '../core/live-stamp';
import { STATES } from '../core/text-states';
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

/**
 * Whether another page or device has closed a document, and not because it hasn't heard yet that the user is back in the session.
 * What that version has beyond the text here has come from there as well, or belongs to its owner alone.
 */
export function isClosed(document: Stamping, doc: Doc): boolean {
  const stamp = stampIn(doc, document.row);
  return stamp !== undefined && !liveIn(doc, document.row) && stamp.enteredAt >= document.enteredAt;
}

/** What a closed version says with all that the text has beyond it. */
export const wholeOf = (document: LiveDocument, closed: Doc) =>
  document.addTo(closed.sections, stampIn(closed, document.row)?.state ?? '');

/** Notes in a document that it has all of the text, and what the closed version has from there that hasn't come here. */
export function stampClosed(document: LiveDocument, doc: Doc, closed: Doc): void {
  const told = doc.sections.filter(({ id, notes }) => document.holds(id, notes));
  const state = stateWith(document, stampIn(closed, document.row)?.state);
  doc.liveText = stampFor(document.row, { ...doc, sections: told }, state);
}

/** Names the state of a text, with another one in which it had words that haven't come here. */
export function stateWith(text: Pick<Stamping, 'state' | 'hasReached'>, other = ''): string {
  const states = text.hasReached(other) ? [] : other.split(STATES);
  return [...new Set([text.state(), ...states])].sort().join(STATES);
}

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

import {
  besideText,
  caughtUp,
  isBehind,
  isBeside,
  liveIn,
  noteEntrances,
  noteStates,
  rowIn,
  stampIn,
  textIn,
  textSince,
  withNotes,
  withTextOf,
} from '../../../collab/core/live-stamp';
import { commonParts, goesOnFrom } from '../../../lib/store/join/lists';
import { sameJson } from '../../../lib/store/json';
import type { Versions } from '../../../lib/store/versions';
import type { MetText } from '../../../shared/collab-documents';
import { readDoc } from '../normalise';
import { reconcile } from '../reconcile';
import { addTyped, joinTyped } from '../rich-text/join-typed';
import { plainText } from '../rich-text/plain';
import type { Doc, RichText } from '../types';
import type { StoredDoc } from './docs-form';

// How two versions of a document are joined in which a session writes. Its text has the say, and brings to each device what
// others write there. What the user writes on a device that doesn't have the text stands beside it, until it is brought in.

/** Whether a version comes from a device that hasn't heard yet of the session in which all write in the document. */
export const hasNotHeard = (theirs: Doc, own: Doc) =>
  own.live !== undefined && !liveIn(theirs, rowIn(own)) && isBehind(theirs, own);

/** Whether the session goes on: one of two devices may not know yet that it is over, or that the user is in it again. */
const isOn = (own: Doc, theirs: Doc) =>
  hasNotHeard(theirs, own) ||
  (theirs.live !== undefined && (own.live !== undefined || isBehind(own, theirs)));

/** Joins this device's version with another one's, on a page that has the text. */
export function joinInText(text: MetText, was: Doc, own: Doc, theirs: Doc): Doc {
  const inText = (doc: Doc) => withNotes(doc, text.notes);
  const { doc } = reconcile(inText(was), inText(own), inText(theirs), addTyped);
  doc.live = isOn(own, theirs) ? {} : undefined;
  noteEntrances(doc, theirs);
  text.stamp?.(doc);
  return doc;
}

/** The same on a page that doesn't have the text: what was written on this device stands beside what the versions know of it. */
export function joinOutsideText(was: Doc, own: Doc, theirs: Doc): Doc {
  // Its words come by no other way.
  const isUnaware = hasNotHeard(theirs, own);
  // There the session is over, and nothing has come by its text since the two versions met last.
  const isApart = !theirs.live && theirs.liveText === was.liveText;
  // What this device had from the text comes by that again.
  const isOfText = own.live !== undefined && !isUnaware && !isApart;
  const isBack = own.live === undefined && isOn(own, theirs);
  const known = isOfText ? textIn(own) : asTaken(was, own, theirs);
  const before = isBack ? withTextOf(known, own, rowIn(theirs)) : known;
  const others = caughtUp(latestText(own, theirs), textIn(own));
  // What each has from a text that this device has left may be half of what the other one has.
  const hasLeft = own.live === undefined && !isBack;
  const { doc } = reconcile(before, own, others, hasLeft ? joinTyped : addTyped);
  const text = isUnaware ? textIn(own) : others;
  doc.live = isOn(own, theirs) ? besideText(doc, text) : undefined;
  noteEntrances(doc, theirs);
  noteStates(doc, [own, theirs], doc.live || isOfText ? text : undefined);
  return doc;
}

/**
 * Another device's version as the session's text had it. Where that is from before the user last came to the session here, this
 * device's own one knows better what the text says.
 */
function latestText(own: Doc, theirs: Doc): Doc {
  if (!own.live || !liveIn(theirs, rowIn(own)) || !isBehind(theirs, own)) return textIn(theirs);
  const notes = new Map(textIn(own).sections.map((section) => [section.id, section.notes]));
  return { ...withNotes(theirs, (id) => notes.get(id)), liveText: own.liveText };
}

/**
 * A version as two devices have taken it, to tell what they have changed since. What stood beside a session's text in it comes to
 * the other one later, or not at all: that it is missing there is no deletion, whichever of both that is.
 */
export function asTaken<Version extends StoredDoc>(known: Version, ...since: StoredDoc[]): Version | Doc {
  const copy = readDoc(known);
  const { live } = copy;
  if (!live) return known;
  const [written, ...notes] = [copy, ...since.map(readDoc)].map(
    ({ sections }) => new Map(sections.map(({ id, notes }) => [id, notes])),
  );
  const isTaken = (id: string) =>
    notes.every((version) => hasWordsBeside(version.get(id), live[id], written?.get(id)));
  return withNotes(copy, (id) => (id in live && !isTaken(id) ? live[id] : undefined));
}

/** Whether notes have what somebody had written beside a text: perhaps they have been gone on with, or the text has. */
function hasWordsBeside(notes: RichText = '', text: RichText = '', written: RichText = ''): boolean {
  if (notes === text) return false;
  const wordsIn = (one: RichText): string[] => plainText(one).match(/\S+/g) ?? [];
  const known = wordsIn(text);
  // The text may well have the same words elsewhere.
  const wordsBeside = (one: RichText) => {
    const words = wordsIn(one);
    const common = new Set(commonParts(known, words).map(([, at]) => at));
    return [words.filter((_, at) => !common.has(at)).join(' ')];
  };
  return goesOnFrom(wordsBeside(written), wordsBeside(notes));
}

/**
 * Where a window that has a session's text was one of two to save at once, the later version says alone what the text says:
 * what the other one had beside that, or in it, comes into the text by itself. That window may just have brought in what the
 * later version had written by then. Where the other one took the session for over, its version stands: it comes into the text
 * from there.
 */
export function notesOfText(
  { base, one, other, chosen }: Versions<object>,
  joined: object,
): Partial<Doc> | undefined {
  const both = [one, other].map(readDoc);
  const inText = both.find(({ live }) => sameJson(live, {}));
  if (!inText) return notesOfLater(both as [Doc, Doc], readDoc(joined));
  const later = both.find(({ live }) => !live) ?? readDoc(chosen);
  const notes = new Map(later.sections.map((section) => [section.id, section.notes]));
  // What came by the text since both began from one version isn't written beside it.
  const known = readDoc(base).liveText === later.liveText ? readDoc(base) : later;
  return {
    ...withNotes(readDoc(joined), (id) => notes.get(id)),
    live: isBeside(later) ? besideText(later, textSince(known, inText)) : later.live,
    liveText: later.liveText,
  };
}

/** The same where the session is over, and one of both has nothing but what its text had said before the other one. */
function notesOfLater([one, other]: [Doc, Doc], joined: Doc): Partial<Doc> | undefined {
  const later = caughtUp(one, other) !== one ? other : caughtUp(other, one) !== other ? one : undefined;
  if (!later || one.live || other.live) return undefined;
  const notes = new Map(later.sections.map((section) => [section.id, section.notes]));
  return { ...withNotes(joined, (id) => notes.get(id)), liveText: later.liveText };
}

/** Notes what is written in a document without its session's text. */
export function noteBeside(doc: Doc, present: Doc): void {
  const [state, stored] = [doc, present].map((copy) => stampIn(copy, rowIn(doc))?.state);
  if (rowIn(doc) === rowIn(present) && state === stored) doc.live = besideText(doc, textIn(present));
}

import type { Text as SharedText } from 'yjs';
import type { RichText } from '../../../builder/core/types';
import { compare, gapBetween, sharedRuns, textOf } from './compare';
import { notesOf, type Run, runsOf } from './runs';
import { cutRuns, insertRuns, restyle, runsIn, write } from './shared-text';

type Library = typeof import('yjs');

/** Writes what differs, word by word: what others write between two changes stays where it is. */
export function rewrite(target: SharedText, runs: Run[]): void {
  for (const { from, to, runs: words } of compare(target.toString(), runs).changes.toReversed()) {
    // Written within what it replaces, it stays between what others write before and after that.
    const before = Math.min(to - from, 1);
    insertRuns(target, from + before, words);
    const after = to - from - before;
    if (after > 0) target.delete(from + before + textOf(words).length, after);
    if (before > 0) target.delete(from, before);
  }
  restyle(target, runs);
}

/**
 * Joins two versions of one text, word by word: what each has changed of it, and what both have written once. Where nobody
 * knows what it was, all words of both stay.
 */
export function joinNotes(Y: Library, before: RichText | null, one: RichText, other: RichText): RichText {
  const was = before === null ? sharedRuns(runsOf(one), runsOf(other)) : runsOf(before);
  const [beginning, joined] = [new Y.Doc(), new Y.Doc()];
  write(beginning.getText(), was);
  const begun = Y.encodeStateAsUpdate(beginning);
  Y.applyUpdate(joined, begun);
  for (const notes of [one, other]) {
    const past = new Y.Doc();
    Y.applyUpdate(past, begun);
    joinRuns(Y, joined.getText(), past.getText(), runsOf(notes));
  }
  return notesOf(runsIn(joined.getText()));
}

/** Brings what one version has changed of the text in `past` into that of both. What stands there already isn't added again. */
function joinRuns(Y: Library, target: SharedText, past: SharedText, runs: Run[]): void {
  const [now, then] = [target.doc, past.doc];
  if (!now || !then) return;
  const known = Y.encodeStateVector(then);
  const { kept, changes } = compare(past.toString(), runs);
  const places = changes.map(({ from, to }) => [
    Y.createRelativePositionFromTypeIndex(past, from, -1),
    Y.createRelativePositionFromTypeIndex(past, to),
  ]);
  for (const stretch of kept) restyle(past, stretch.runs, stretch.from);
  for (const { from, to } of changes.toReversed()) if (to > from) past.delete(from, to - from);
  Y.applyUpdate(now, Y.encodeStateAsUpdate(then, known));
  for (const [index, { runs }] of changes.entries()) {
    const [from = 0, to = from] = (places[index] ?? []).map(
      (place) => Y.createAbsolutePositionFromRelativePosition(place, now)?.index,
    );
    addMissing(target, from, to, runs);
  }
}

function addMissing(target: SharedText, from: number, to: number, runs: Run[]): void {
  const [there, words] = [target.toString().slice(from, to), textOf(runs)];
  if (there.includes(words)) return;
  // Words that were still being typed, or had nothing before them, when they came first.
  const at = /^\s/.test(there) ? words.indexOf(there) : ` ${words}`.indexOf(` ${there}`);
  if (there.trim() && at >= 0) {
    insertRuns(target, to, cutRuns(runs, at + there.length));
    insertRuns(target, from, cutRuns(runs, 0, at));
  } else insertRuns(target, from, [...runs, ...gapBetween(words, there)]);
}

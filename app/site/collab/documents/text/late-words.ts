import type { RelativePosition, Text as SharedText } from 'yjs';
import type { RichText } from '../../../builder/core/types';
import { indexOf } from '../../../lib/live/places';
import { wordsOf } from '../../../lib/live/same-words';
import { sameJson } from '../../../lib/store/json';
import { compare, gapBetween, sentenceRanges, sharedRuns, textOf } from './compare';
import { notesOf, type Run, runsOf } from './runs';
import { cutRuns, insertRuns, restyle, runsIn, write } from './shared-text';

type Library = typeof import('yjs');

/**
 * Writes what differs, word by word: what others write between two changes stays where it is. Lines that have only changed places do so as
 * wholes: what is being written at the end of one would come to another that has the same words.
 */
export function rewrite(target: SharedText, runs: Run[]): void {
  const text = target.toString();
  const areMoved = sameJson(linesOf(text).sort(), linesOf(textOf(runs)).sort());
  const { changes } = compare(text, runs, areMoved ? linesOf : wordsOf);
  for (const { from, to, runs: words } of changes.toReversed()) {
    // Written within what it replaces, it stays between what others write before and after that.
    const before = Math.min(to - from, 1);
    insertRuns(target, from + before, words);
    const after = to - from - before;
    if (after > 0) target.delete(from + before + textOf(words).length, after);
    if (before > 0) target.delete(from, before);
  }
  restyle(target, runs);
}

const linesOf = (text: string) => text.split(/(?<=\n)/);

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
  const places = changes.map(({ from, to }) => ({
    start: Y.createRelativePositionFromTypeIndex(past, from, -1),
    lastBefore: Y.createRelativePositionFromTypeIndex(past, Math.max(from - 1, 0)),
    first: Y.createRelativePositionFromTypeIndex(past, from),
    end: Y.createRelativePositionFromTypeIndex(past, to),
  }));
  for (const stretch of kept) restyle(past, stretch.runs, stretch.from);
  for (const { from, to } of changes.toReversed()) if (to > from) past.delete(from, to - from);
  Y.applyUpdate(now, Y.encodeStateAsUpdate(then, known));
  const placeNow = (place: RelativePosition) => indexOf(Y, now, place);
  // From the end on: what comes to stand at one place keeps its order.
  for (const [index, { from, to, runs }] of [...changes.entries()].toReversed()) {
    const place = places[index];
    if (!place) continue;
    const [start, end, length] = [placeNow(place.start), placeNow(place.end), target.length];
    // Changed words stand where the old ones did, and added ones behind what has become of the word before.
    const isAfterChange = from > 0 && placeNow(place.lastBefore) === start;
    addMissing(target, [start, end], to > from || isAfterChange ? placeNow(place.first) : start, runs);
    keepApart(target, start, end + target.length - length);
  }
}

/** Adds at its place what the other version hasn't got in the same stretch. */
function addMissing(target: SharedText, [from, to]: [number, number], place: number, runs: Run[]): void {
  const text = target.toString();
  const [there, words] = [text.slice(from, to), textOf(runs)];
  if (there.includes(words)) return;
  // Words that were still being typed, or had nothing before them, when they came first.
  const begun = /^\s/.test(there) ? words.indexOf(there) : ` ${words}`.indexOf(` ${there}`);
  if (there.trim() && begun >= 0) {
    insertRuns(target, to, cutRuns(runs, begun + there.length));
    insertRuns(target, from, cutRuns(runs, 0, begun));
    return;
  }
  const behind = isRest(text.slice(0, from), there, words) ? there.length : place - from;
  const at = placeBesideSentences(there, words) ?? behind;
  const [before, after] = [there.slice(0, at), there.slice(at)];
  insertRuns(target, from + at, [...gapBetween(before, words), ...runs, ...gapBetween(words, after)]);
}

const isWhole = (text: string) => /[.!?…]["'”’)]*\s*$/.test(text);

/** Whether a begun sentence goes on there, while the words begin another one. */
const isRest = (before: string, there: string, words: string) =>
  /\S *$/.test(before) && !isWhole(before) && /^\s*\p{Lu}/u.test(words) && !/^ *\n/.test(there);

/**
 * Where words go beside others that have taken the place of the same ones. Whole sentences that one of both has added stand
 * before what is left of the old one, or behind it.
 */
function placeBesideSentences(there: string, words: string): number | undefined {
  const [last] = sentenceRanges(there).slice(-1);
  if (last && last[0] > 0 && !isWhole(there)) return last[0];
  return isWhole(words) && sentenceRanges(words).length > 1 ? there.length : undefined;
}

/** The space that a stretch had on its one side may have gone with the words there, and then it has two on the other. */
function keepApart(target: SharedText, from: number, to: number): void {
  const text = target.toString();
  const [before, words, after] = [text.slice(0, from), text.slice(from, to), text.slice(to)];
  if (!words.trim()) return;
  const gap = gapBetween(before, words);
  insertRuns(target, to, gapBetween(words, after));
  if (words.endsWith(' ') && (gap.length > 0 ? /^\s/ : /^ /).test(after)) target.delete(to - 1, 1);
  insertRuns(target, from, gap);
}

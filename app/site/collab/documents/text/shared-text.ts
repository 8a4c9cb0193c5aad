import type { Text as SharedText } from 'yjs';
import type { LinesEdit } from '../../../lib/live/below-line';
import { editBetween, type TextEdit } from '../../../lib/live/text-edit';
import { type Attributes, isQuotation, placeAfter, type Run } from './runs';

/** What a shared text says. A strange page may have given it looks that are no text. */
export function runsIn(text: SharedText): Run[] {
  return text.toDelta().map(({ insert, attributes = {} }: { insert: string; attributes?: object }) => ({
    text: insert,
    attributes: Object.fromEntries(
      Object.entries(attributes).filter(([, value]) => typeof value === 'string'),
    ),
  }));
}

/** What has to change in a text for it to have the words of these runs. The caret tells where that was typed. */
export const editTo = (target: SharedText, runs: Run[], caret?: number): TextEdit =>
  editBetween(target.toString(), runs.map(({ text }) => text).join(''), caret);

/** How the ends of lines come into a text with their looks, and get others in the place of those. */
export interface LineEnds {
  put(target: SharedText, at: number, ends: string, looks: Attributes): void;
  format(target: SharedText, at: number, looks: Looks, before: Attributes): void;
}

/** What is `null` goes. */
type Looks = Record<string, string | null>;

const AT_ONCE: LineEnds = {
  put: (target, at, ends, looks) => target.insert(at, ends, looks),
  format: (target, at, looks) => target.format(at, 1, looks),
};

/** Writes what differs, and leaves the rest alone. */
export function write(target: SharedText, runs: Run[], edit = editTo(target, runs), ends = AT_ONCE): void {
  const { at, removed, inserted } = edit;
  if (removed > 0) target.delete(at, removed);
  insertRuns(target, at, cutRuns(runs, at, at + inserted.length), ends);
  restyle(target, runs, 0, ends);
}

export function insertRuns(target: SharedText, at: number, runs: Run[], ends = AT_ONCE): void {
  let place = at;
  for (const { text, attributes } of runs) {
    if (attributes.block) ends.put(target, place, text, attributes);
    else target.insert(place, text, attributes);
    place += text.length;
  }
}

/** Gives the text from `at` on, whose words are right, the looks of these runs. */
export function restyle(target: SharedText, runs: Run[], at = 0, ends = AT_ONCE): void {
  const present = cutRuns(runsIn(target), at);
  let [index, left] = [0, present[0]?.text.length ?? 0];
  for (const { text, attributes } of runs) {
    for (let rest = text.length; rest > 0; ) {
      const length = Math.min(rest, left);
      const before = present[index]?.attributes ?? {};
      const change = difference(before, attributes);
      if (change && attributes.block && length === 1) ends.format(target, at, change, before);
      else if (change) target.format(at, length, change);
      at += length;
      rest -= length;
      left -= length;
      if (left === 0) left = present[++index]?.text.length ?? Number.POSITIVE_INFINITY;
    }
  }
}

function difference(present: Attributes, wanted: Attributes): Looks | undefined {
  const names = Object.keys({ ...present, ...wanted }).filter((name) => present[name] !== wanted[name]);
  if (names.length === 0) return undefined;
  return Object.fromEntries(names.map((name) => [name, wanted[name] ?? null]));
}

/** A stretch of what the runs say. */
export function cutRuns(runs: Run[], from: number, to = Number.POSITIVE_INFINITY): Run[] {
  let start = 0;
  return runs.flatMap(({ text, attributes }) => {
    const piece = text.slice(Math.max(from - start, 0), Math.max(to - start, 0));
    start += text.length;
    return piece ? [{ text: piece, attributes }] : [];
  });
}

/**
 * Puts in what was typed, in the looks of what stands before it. A new line parts its block in two of a kind, and what is joined to a line
 * belongs to that one's.
 */
export function type(target: SharedText, edit: LinesEdit, ends: LineEnds): void {
  const { at, removed, inserted, isBelow } = edit;
  if (isBelow) {
    const block = placeAfter(styleAt(target, at - 1).block);
    for (const text of inserted.split(/(?=\n)|(?<=\n)/).reverse()) {
      if (text === '\n') ends.put(target, at, text, { block });
      else target.insert(at, text, {});
    }
    return;
  }
  const text = target.toString();
  const isJoined = /[^\n]$/.test(text.slice(0, at)) && text.slice(at, at + removed).includes('\n');
  const joined = isJoined ? blockAt(target, at) : undefined;
  if (removed > 0) target.delete(at, removed);
  if (joined) target.format(endOfBlock(target, at), 1, { block: joined });
  if (!inserted) return;
  const before = styleAt(target, at - 1);
  const looks = before.block
    ? {}
    : Object.fromEntries(Object.entries(before).filter(([name]) => name !== 'break'));
  const end = endOfBlock(target, at);
  const block = end < 0 ? undefined : styleAt(target, end).block;
  const next = placeAfter(block);
  const first = block ?? JSON.stringify([0, { type: 'paragraph' }]);
  let place = at;
  let isFirst = true;
  for (const piece of inserted.split(/(\n)/)) {
    if (!piece) continue;
    if (piece === '\n') ends.put(target, place, piece, { block: isFirst ? first : next });
    else target.insert(place, piece, looks);
    if (piece === '\n') isFirst = false;
    place += piece.length;
  }
  const last = end + inserted.length;
  if (end < 0) target.insert(place, '\n', { block: isFirst ? first : next });
  else if (!isFirst && next !== block) target.format(last, 1, { block: next });
}

const endOfBlock = (target: SharedText, at: number) => target.toString().indexOf('\n', at);

/** Whether a place lies in a quotation. */
export const isQuoted = (target: SharedText, at: number): boolean => isQuotation(blockAt(target, at));

/** The block in which a place lies. */
export const blockAt = (target: SharedText, at: number) => styleAt(target, endOfBlock(target, at)).block;

function styleAt(target: SharedText, at: number): Attributes {
  let start = 0;
  for (const { text, attributes } of runsIn(target)) {
    if (at >= start && at < start + text.length) return attributes;
    start += text.length;
  }
  return {};
}

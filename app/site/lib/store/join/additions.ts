import { partedBy } from './lines';
import type { Three } from './places';

/** Letters that were put into a text: behind so many of its own, and where they are in the later one. */
export interface Addition {
  at: number;
  from: number;
  to: number;
}

/** So many pairs of letters are compared at most. */
const MAX_PAIRS = 4_000_000;
const NEVER = 0xffff;

/**
 * What was put into a text, in as few stretches as there can be. Nothing where anything was taken out, too: then the letters don't tell
 * what has become of each word.
 */
export function additionsTo(before: string, after: string): Addition[] | undefined {
  if (after.length <= before.length) return before === after ? [] : undefined;
  let [head, tail] = sameEnds(before, after);
  // Whole words: the next one may begin with the same letters.
  while (isWithinWord(before, head) || isWithinWord(after, head)) head--;
  while (isWithinWord(before, before.length - tail) || isWithinWord(after, after.length - tail)) tail--;
  const between = [before, after].map((text) => text.slice(head, text.length - tail)) as [string, string];
  const found = stretchesIn(...between)?.map(({ at, from, to }) => ({
    at: at + head,
    from: from + head,
    to: to + head,
  }));
  const additions: Addition[] = [];
  for (const [index, addition] of found?.entries() ?? []) {
    const [first, last] = [additions.at(-1)?.at ?? 0, found?.[index + 1]?.at ?? before.length];
    additions.push(besideWords(before, after, addition, first, last));
  }
  return found && additions;
}

/** So many letters at the beginning, and at the end behind them, are the same in a longer text. */
function sameEnds(text: string, longer: string): [head: number, tail: number] {
  let [head, tail] = [0, 0];
  while (head < text.length && text[head] === longer[head]) head++;
  while (tail < text.length - head && text.at(-1 - tail) === longer.at(-1 - tail)) tail++;
  return [head, tail];
}

/** Whether a longer text is the other one with something put in at one place. */
export function hasAllOf(longer: string, text: string): boolean {
  const [head, tail] = sameEnds(text, longer);
  return head + tail === text.length;
}

const isWithinWord = (text: string, at: number) =>
  at > 0 && /^[\p{L}\p{M}\p{N}]{2}$/u.test(text.slice(at - 1, at + 1));

const [PER_STRETCH, PER_WORD] = [2, 3];

/**
 * Finds each letter of a text again in the longer one: behind how many new ones it stands there. Of all ways, it is the one with the fewest
 * stretches between, and parted words.
 */
function stretchesIn(before: string, after: string): Addition[] | undefined {
  const width = after.length - before.length + 1;
  if (before.length * width > MAX_PAIRS) return undefined;
  const cuts = Uint8Array.from(
    { length: after.length + 1 },
    (_, at) => PER_WORD * Number(isWithinWord(after, at)),
  );
  const cutAt = (at: number) => cuts[at] as number;
  // The least that it costs to come to each letter, and to the end, by how many new letters stand before it.
  const least = new Uint16Array((before.length + 2) * width).fill(NEVER);
  least[0] = 0;
  for (let at = 0; at <= before.length; at++) {
    const [last, row] = [at * width, (at + 1) * width];
    let stretch = NEVER;
    for (let shift = 0; shift < width; shift++) {
      const same = least[last + shift] as number;
      if (before[at] === after[at + shift])
        least[row + shift] = Math.min(same, stretch + cutAt(at + shift), NEVER);
      stretch = Math.min(stretch, same + cutAt(at + shift) + PER_STRETCH);
    }
  }
  if (least.at(-1) === NEVER) return undefined;
  const added: Addition[] = [];
  for (let at = before.length, shift = width - 1; at >= 0; at--) {
    const row = least.subarray(at * width, at * width + shift + 1);
    const cost = least[(at + 1) * width + shift] as number;
    if (row[shift] === cost) continue;
    const begun = cost - cutAt(at + shift) - PER_STRETCH;
    const from = row.findIndex((same, shift) => same + cutAt(at + shift) === begun);
    added.unshift({ at, from: at + from, to: at + shift });
    shift = from;
  }
  return added;
}

/**
 * The same letters may have been put in at several places. There may be one that parts no word: best at the end of a line, or else where the
 * new ones have their space before them.
 */
function besideWords(
  before: string,
  after: string,
  addition: Addition,
  first: number,
  last: number,
): Addition {
  const length = addition.to - addition.from;
  const flawsAt = (at: number, from: number) => {
    const isAtEnd = at === before.length || before[at] === '\n';
    const areFirstLines = at === 0 && after[from + length - 1] === '\n';
    const begins = isAtEnd || areFirstLines ? 0 : 1 + Number(!/\s/.test(after[from] ?? ''));
    return begins + 3 * [from, from + length].filter((cut) => isWithinWord(after, cut)).length;
  };
  let { at, from } = addition;
  const shift = from - at;
  while (at > first && before[at - 1] === after[from + length - 1]) [at, from] = [at - 1, from - 1];
  let best = { at, flaws: flawsAt(at, from) };
  while (at < last && before[at] === after[from]) {
    [at, from] = [at + 1, from + 1];
    const flaws = flawsAt(at, from);
    if (flaws <= best.flaws) best = { at, flaws };
  }
  return { at: best.at, from: best.at + shift, to: best.at + shift + length };
}

/**
 * Where a caret stands that stood at a place of the text before: behind the same letters, and not in the midst of a word with which somebody
 * else has gone on there.
 */
export function behindSameLetters(place: number, after: string, additions: Addition[]): number {
  const isBefore = ({ at, from }: Addition) => at < place || (at === place && isWithinWord(after, from));
  return additions.filter(isBefore).reduce((sum, { from, to }) => sum + to - from, place);
}

/** A stretch of one of three versions, or a space between two others. */
export type Piece = Stretch | ' ';

interface Stretch {
  of: 0 | 1 | 2;
  from: number;
  to: number;
}

const LETTER = /^[\p{L}\p{M}\p{N}]/u;

export const textIn = (texts: Three<string>, piece: Piece): string =>
  piece === ' ' ? piece : texts[piece.of].slice(piece.from, piece.to);

type LevelAt = (of: 0 | 1 | 2, place: number) => number;

/** Two may write without hearing of each other, or together; and one person may write in two windows, of which one lags behind. */
export type AtOnce = 'apart' | 'together' | 'in windows';

/**
 * Joins what two have only put into a text: all of both, letter for letter, however they write in each other's lines. Nothing where one
 * has also taken something out, or both may have put in the same. Who goes on with one word apart means another one. `levelAt` tells
 * how far in the line stands that begins at a place of a version.
 */
export function weave(texts: Three<string>, levelAt: LevelAt, atOnce: AtOnce = 'apart'): Piece[] | undefined {
  const [before, ...versions] = texts;
  // In a text that was empty, nothing tells whether both have put in the same.
  const [mine, theirs] = before.trim() ? versions.map((text) => additionsTo(before, text)) : [];
  if (!mine || !theirs) return undefined;
  const addedAt = (place: number, of: 1 | 2): Stretch => {
    const here = (of === 1 ? mine : theirs).filter(({ at }) => at === place);
    return { of, from: here[0]?.from ?? 0, to: here.at(-1)?.to ?? 0 };
  };
  const pieces: Piece[] = [];
  let from = 0;
  for (const at of new Set([...mine, ...theirs].map(({ at }) => at).sort((one, other) => one - other))) {
    const both = [addedAt(at, 1), addedAt(at, 2)];
    const [last = '', ours = '', others = ''] = [
      at > 0 ? before[at - 1] : '\n',
      ...both.map((piece) => textIn(texts, piece)),
    ];
    // A window that lags behind knows the beginning of what is typed in another one. Two people may begin alike.
    if (atOnce === 'in windows' && (ours.startsWith(others) || others.startsWith(ours))) {
      pieces.push({ of: 0, from, to: at }, both[ours.length < others.length ? 1 : 0] as Stretch);
      from = at;
      continue;
    }
    const isOneWord = [last, ours, others].every((text) => LETTER.test(text));
    if (areAlike(ours, others) || (isOneWord && atOnce === 'apart')) return undefined;
    // Who begins the same empty line apart means a line of their own.
    const areLines = atOnce === 'apart' && last === '\n' && /^[\n\u2029]?$/.test(before.slice(at, at + 1));
    pieces.push({ of: 0, from, to: at }, ...inOrder(both, texts, levelAt, last, areLines));
    from = at;
  }
  pieces.push({ of: 0, from, to: before.length });
  return pieces.filter((piece) => piece === ' ' || piece.from < piece.to);
}

/** What was put in at one place: whatever goes on with the line, the nearest words first, and then new lines, the furthest in first. */
function inOrder(
  both: Stretch[],
  texts: Three<string>,
  levelAt: LevelAt,
  last: string,
  areLines: boolean,
): Piece[] {
  const isBehindSpace = /\s/.test(last);
  const parts = both.flatMap((piece) => {
    const text = textIn(texts, piece);
    // What begins a line is whole lines.
    const end = text.includes('\n') && last !== '\n' ? text.indexOf('\n') : text.length;
    const [words, lines] = [text.slice(0, end), text.slice(end)];
    const [gap = ''] = lines.match(/^\s*\n/) ?? [];
    const to = piece.from + end;
    return [
      { piece: { ...piece, to }, text: words, distance: partedBy(isBehindSpace ? ` ${words}` : words) },
      {
        piece: { ...piece, from: to },
        text: lines,
        distance: lines && 1000 - levelAt(piece.of, to + gap.length),
      },
    ];
  });
  const ordered = parts
    .filter(({ text }) => text)
    .sort((one, other) => Number(one.distance) - Number(other.distance));
  return ordered.flatMap(({ piece, text }, index) => {
    // Two words that are begun behind one space are two.
    const isBehindWords = /\S$/.test(ordered[index - 1]?.text ?? '');
    if (areLines && isBehindWords) return [{ ...piece, from: piece.from - 1 }];
    const isGlued = isBehindSpace && isBehindWords && LETTER.test(text);
    return isGlued ? [' ', piece] : [piece];
  });
}

/** Whether one may have what the other has put in, too, or the beginning of it. */
function areAlike(ours: string, others: string): boolean {
  const wordsIn = (text: string): string[] => text.match(/[\p{L}\p{M}\p{N}]+/gu) ?? [];
  const [mine, theirs] = [wordsIn(ours), wordsIn(others)];
  const least = Math.min(mine.length, theirs.length);
  const isBegun = ours.startsWith(others) || others.startsWith(ours);
  if (isBegun && least === 1) return [ours, others].every((text) => /[.!?…]["'”’)]*(\s|$)/.test(text));
  return isBegun ? least > 1 : least > 2 && [0, 1, 2].every((at) => mine[at] === theirs[at]);
}

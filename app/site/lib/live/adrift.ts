import type { ID } from 'yjs';
import { NEXT_SENTENCE } from '../writing/own-sentence';
import { firstOf, type Letters, lastOf, lettersAt, type Piece, type Stretch } from './letters';
import { sentencesOf } from './same-words';
import { editBetween } from './text-edit';

/** Words of this page whose neighbour others have cut without having heard of them. */
export interface Adrift {
  /** The letter behind which they were written, or before which they begin its line. */
  beside: ID;
  isAhead: boolean;
  /** What had been written behind that letter and cut again, all before this page has heard of it. The last comes first. */
  since?: ID[];
  first: ID;
  /** The letter behind them that others had heard of. */
  until: ID | undefined;
  /** What was cut before them, and behind them. */
  above: string;
  /** The letters of the one. */
  aboveLetters: Letters[];
  below: string;
  /** The letter behind that. */
  rest?: ID | undefined;
  /** The ends of lines in that. */
  cutEnds: ID[];
  given: Given;
}

/** What such words have got until they are with their neighbour again. */
export interface Given {
  /** What was begun of their sentence. It stands right before them. */
  begun: string;
  letters: Letters[];
  /** The letter before that, where this page has written it: none at the very beginning. */
  before?: ID | null | undefined;
  /** The ends of their line. */
  ends: Letters[];
  /** A space that they have lost. */
  space: string;
}

export const NOTHING: Given = { begun: '', letters: [], ends: [], space: '' };

/**
 * Finds what others have parted from its neighbour in a change. `isUnheard` tells what of it this page has written, and they hadn't heard of.
 * `goesOn` tells what was written behind something that was cut, rather than before that was there, and `overOf` the last letter over which
 * something was typed, where they have cut that.
 */
export function findAdrift(
  pieces: Piece[],
  isUnheard: (piece: Piece) => boolean,
  goesOn: (piece: Piece) => boolean,
  overOf: (piece: Piece) => ID | undefined,
): Adrift[] {
  const isOwn = (at: number) => pieces[at] !== undefined && isUnheard(pieces[at]);
  return pieces.flatMap((first, from) => {
    if (!isUnheard(first) || isOwn(from - 1)) return [];
    let to = from;
    while (isOwn(to)) to++;
    const [before, next] = [pieces[from - 1], pieces[to]];
    const words = wordsOf(pieces.slice(from, to));
    const last = overOf(first) ?? (before?.state === 'cut' && goesOn(first) ? lastOf(before) : undefined);
    const beginsLine = !before || before.words.endsWith('\n');
    const isAhead = next?.state === 'cut' && beginsLine && !/\n/.test(words + next.words.slice(0, 1));
    if (!last && !isAhead) return [];
    const above = cutBeside(pieces, from, -1);
    const below = cutBeside(pieces, to - 1, 1);
    // Lists are counted anew all the time.
    if (/^\d*$/.test(wordsOf([...above, ...below]))) return [];
    const rest = pieces[to + below.length];
    return {
      beside: last ?? firstOf(next as Piece),
      isAhead: !last,
      first: firstOf(first),
      until: next && firstOf(next),
      above: wordsOf(above),
      aboveLetters: above,
      below: wordsOf(below),
      rest: rest && firstOf(rest),
      cutEnds: [...above, ...below].flatMap(endsIn),
      given: NOTHING,
    };
  });
}

/** Finds a sentence that this page has written anew, to go on with it, since others have cut it. */
export function findAnew(written: Stretch, cut: Stretch): Adrift | undefined {
  const [line = ''] = /[^\n].*/.exec(written.words) ?? [];
  const from = written.words.indexOf(line);
  const found = line && writtenOn(cut.words, line);
  if (!found) return undefined;
  const { at, begun, typed } = found;
  const isAhead = begun === '';
  const [first] = lettersAt(written, from + begun.length, 1);
  const [beside] = lettersAt(cut, isAhead ? at : at + begun.length - 1, 1);
  if (!first || !beside) return undefined;
  const rest = from + begun.length + typed;
  const letters = [
    ...lettersAt(written, from, begun.length),
    ...lettersAt(written, rest, from + line.length - rest),
  ];
  const ends = [
    ...lettersAt(written, 0, from),
    ...lettersAt(written, from + line.length, written.words.length),
  ];
  const given = { begun, letters, ends, space: '' };
  return {
    beside,
    isAhead,
    first,
    until: written.next,
    above: '',
    aboveLetters: [],
    below: '',
    cutEnds: [],
    given,
  };
}

/** Where a line is a sentence of what was cut, with more written in it: where that is, what comes before the new letters, and how many they are. */
function writtenOn(cut: string, line: string): { at: number; begun: string; typed: number } | undefined {
  let end = 0;
  for (const part of sentencesOf(cut)) {
    end += part.length;
    const sentence = part.trimStart();
    for (const own of [sentence, sentence.trimEnd(), beginningIn(sentence, line)]) {
      const { at, removed, inserted } = editBetween(own, line);
      // The last letters of a long line may be all that others have cut. Who has only begun a sentence goes on letter by letter.
      const isSame = at > 0 ? own.trim().length > 1 || inserted.length < 3 : own.length > inserted.length;
      const isSign = /^(?:\d+[.)]|[•-])\s$/.test(inserted);
      if (isSame && removed === 0 && inserted && !isSign && /\p{L}/u.test(own))
        return { at: end - sentence.length, begun: own.slice(0, at), typed: inserted.length };
    }
  }
  return undefined;
}

/** What a line has of the beginning of a sentence whose end wasn't written yet. */
function beginningIn(sentence: string, line: string): string {
  const begun = sentence.slice(0, editBetween(sentence, line).at).trimEnd();
  return NEXT_SENTENCE.test(sentence.slice(begun.length)) ? begun : '';
}

const wordsOf = (pieces: Piece[]) => pieces.map(({ words }) => words).join('');

const endsIn = ({ words, client, clock }: Piece): ID[] =>
  [...words.matchAll(/\n/g)].map(({ index }) => ({ client, clock: clock + index }));

/** What was cut next to a piece, on one side. */
function cutBeside(pieces: Piece[], index: number, side: -1 | 1): Piece[] {
  const cut: Piece[] = [];
  let at = index + side;
  for (let piece = pieces[at]; piece?.state === 'cut'; piece = pieces[at]) {
    cut.push(piece);
    at += side;
  }
  return side < 0 ? cut.reverse() : cut;
}

import { commonParts } from './lists';
import type { Three } from './places';
import type { Line, Name, Rules } from './types';

/** A line with the names of its sentences. */
export interface Row<Word> {
  line: Line<Word>;
  names: Name[];
}

/** The versions with each sentence, and each line, cut where one of them has cut it: what others have changed is in the right half. */
export function cutAlike<Word>(versions: Three<Row<Word>[]>, { textOf }: Rules<Word>): Row<Word>[][] {
  const lettersOf: LettersOf<Word> = (words = []) =>
    textOf(words)
      .toLowerCase()
      .replace(/[^\p{L}\p{M}\p{N}]/gu, '');
  let cut: Row<Word>[][] = versions;
  for (const version of [1, 2]) {
    const pieces = piecesIn(cut[version], cut[0], lettersOf);
    cut = cut.map((rows, other) => (other === version ? rows : withPieces(rows, pieces)));
  }
  const all = withJoinedCut(cut, lettersOf);
  const [before = [], ...others] = all;
  const lineOf = new Map(before.flatMap(({ names }, row) => names.map((name) => [name, row])));
  const starts = new Set(others.flatMap((rows) => startsIn(rows, lineOf)));
  return all.map((rows) => rows.flatMap((row) => cutBefore(starts, row, lineOf)));
}

/** Where a version has made one sentence of several, and the other one has these side by side, they are several in both. */
function withJoinedCut<Word>(versions: Row<Word>[][], lettersOf: LettersOf<Word>): Row<Word>[][] {
  const pieces = versions.map((rows) => piecesIn(versions[0], rows, lettersOf));
  const namesIn = (all: Piece<Word>[]) => all.map(([name]) => `<${name}>`).join('');
  const orders = versions.map((rows, at) => namesIn(withPieces(rows, pieces[at]).flatMap(wordsIn)));
  return versions.map((rows, at) => {
    const areBeside = ([, all]: [Name, Piece<Word>[]]) => orders[3 - at]?.includes(namesIn(all));
    return withPieces(rows, new Map([...(pieces[at] ?? [])].filter(areBeside)));
  });
}

type Piece<Word> = [name: Name, words: Word[]];
type LettersOf<Word> = (words?: Word[]) => string;

const wordsIn = <Word>({ line, names }: Row<Word>): Piece<Word>[] =>
  names.map((name, at) => [name, line.sentences[at] ?? []]);

/** For each sentence that a version has cut, with all its words still there, what has become of it. */
function piecesIn<Word>(
  rows: Row<Word>[] = [],
  before: Row<Word>[] = [],
  lettersOf: LettersOf<Word>,
): Map<Name, Piece<Word>[]> {
  const old = new Map(before.flatMap(wordsIn).map(([name, words]) => [name, lettersOf(words)]));
  const all = rows.flatMap(wordsIn);
  const isNew = (at: number) => all[at] !== undefined && !old.has(all[at][0]);
  const pieces = new Map<Name, Piece<Word>[]>();
  for (const [at, [name, words]] of all.entries()) {
    const whole = old.get(name);
    if (!whole) continue;
    let letters = lettersOf(words);
    let [from, end] = [at, at + 1];
    while (!whole.startsWith(letters) && isNew(from - 1)) letters = lettersOf(all[--from]?.[1]) + letters;
    while (letters.length < whole.length && isNew(end)) letters += lettersOf(all[end++]?.[1]);
    if (end > from + 1 && letters === whole) pieces.set(name, all.slice(from, end));
  }
  return pieces;
}

/** Rows whose sentences are cut like these pieces, but for those that are so already. */
function withPieces<Word>(rows: Row<Word>[], pieces = new Map<Name, Piece<Word>[]>()): Row<Word>[] {
  if (pieces.size === 0) return rows;
  const present = new Set(rows.flatMap(({ names }) => names));
  return rows.map((row) => {
    const all = wordsIn(row).flatMap(([name, words]): Piece<Word>[] => {
      const cut = pieces.get(name);
      const isCut = cut?.some(([other]) => other !== name && present.has(other));
      return cut && !isCut ? cutLike(words, cut) : [[name, words]];
    });
    return {
      line: { ...row.line, sentences: all.map(([, words]) => words) },
      names: all.map(([name]) => name),
    };
  });
}

/** Cuts a sentence where another version of it was cut. */
function cutLike<Word>(words: Word[], pieces: Piece<Word>[]): Piece<Word>[] {
  const kept = commonParts(
    pieces.flatMap(([, piece]) => piece),
    words,
  );
  let [length, from] = [0, 0];
  return pieces.map(([name, piece], index) => {
    length += piece.length;
    const isLast = index === pieces.length - 1;
    const to = (!isLast && kept.find(([at]) => at >= length)?.[1]) || words.length;
    const share = words.slice(from, to);
    from = to;
    return [name, share];
  });
}

/** The sentences with which a version begins a new line in the midst of an old one. */
function startsIn<Word>(rows: Row<Word>[], lineOf: Map<Name, number>): Name[] {
  const places = new Map([...lineOf.keys()].map((name, place) => [name, place]));
  const old = rows.flatMap(({ names }, row) =>
    names.filter((name) => lineOf.has(name)).map((name) => ({ name, row, place: places.get(name) ?? 0 })),
  );
  return old.flatMap(({ name, row, place }, at) => {
    const last = old[at - 1];
    const isCut = last && last.row < row && last.place < place && lineOf.get(last.name) === lineOf.get(name);
    return isCut ? [name] : [];
  });
}

function cutBefore<Word>(
  starts: Set<Name>,
  { line, names }: Row<Word>,
  lineOf: Map<Name, number>,
): Row<Word>[] {
  const cuts = names.flatMap((name, at) => {
    const isInMidst = names.slice(0, at).some((other) => lineOf.get(other) === lineOf.get(name));
    return starts.has(name) && isInMidst ? [at] : [];
  });
  return [0, ...cuts].map((from, index) => {
    const to = cuts[index] ?? names.length;
    return { line: { ...line, sentences: line.sentences.slice(from, to) }, names: names.slice(from, to) };
  });
}

import { type Book, books } from '../../lib/bible/books';
import { osisName } from '../../lib/bible/osis';
import { overlap, type Passage, readNumbers } from '../../lib/bible/passage';
import { readReference, soughtInFull } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
import type { PlaceIndexEntry, RefToken, ScoredPlace } from './records';
import { withoutRemark } from './ref-links';

/** A piece of a compound reference. A whole book has no passages. */
export interface CitedPiece {
  book: Book;
  passages: Passage[];
  /** As it was written, without its remark. */
  raw: string;
}

/** The pieces of "Gen. 11:28,31; 15:7 (Haran)". One that names no book goes on with the last. */
export function citedPieces(ref: unknown): CitedPiece[] {
  const pieces: CitedPiece[] = [];
  for (const piece of String(ref ?? '').split(';')) {
    const raw = withoutRemark(piece);
    const last = pieces.at(-1)?.book.name;
    const { book, spec = '' } = readReference(raw) ?? ((last && readReference(`${last} ${raw}`)) || {});
    if (raw && book) pieces.push({ book, passages: readNumbers(spec.replace(/:$/, '')) ?? [], raw });
  }
  return pieces;
}

/** The same for other modules: each piece from its first verse to its last, and 0 for whatever it doesn't name. */
export function parseRefTokens(ref: unknown): RefToken[] {
  return citedPieces(ref).map(({ book, passages, raw }) => {
    const [first, last] = [passages[0], passages.at(-1)];
    return {
      book: osisName(book),
      chapter: first?.c ?? 0,
      verseStart: first?.v ?? 0,
      verseEnd: last?.v2 ?? last?.v ?? 0,
      raw,
    };
  });
}

/** The places of one passage or several, as people type them. */
export function placesForPassage(typed: string, index: PlaceIndexEntry[]): ScoredPlace[] {
  if (!Array.isArray(index)) return [];
  const asked = citedPieces(soughtInFull(typed));
  return index.flatMap((entry) => {
    const scores = citedPieces(entry?.ref).flatMap((own) => asked.map((piece) => score(piece, own)));
    const best = Math.max(0, ...scores);
    return best > 0 ? { ...entry, _score: best } : [];
  });
}

/** How well a place fits whose verses are among those of the passage. */
export const SAME_VERSES = 3;

/** Says of a passage's places that they only have others of its chapter or book, if that is so. */
export function nearestNote(typed: string, places: PlaceIndexEntry[]): string | undefined {
  const passage = soughtInFull(typed);
  const hasVerses = citedPieces(passage).some(({ passages }) => passages.length > 0);
  const fitting = placesForPassage(passage, places);
  if (!hasVerses || fitting.length === 0 || fitting.some(({ _score }) => _score === SAME_VERSES))
    return undefined;
  return phrase`No place cites ${passage} itself. These come nearest.`;
}

function score(one: CitedPiece, other: CitedPiece): number {
  if (one.book !== other.book) return 0;
  if (one.passages.length === 0 || other.passages.length === 0) return 1;
  const haveCommon = (test: (a: Passage, b: Passage) => boolean) =>
    one.passages.some((a) => other.passages.some((b) => test(a, b)));
  if (haveCommon(overlap)) return SAME_VERSES;
  if (haveCommon((a, b) => overlap(chaptersOf(a), chaptersOf(b)))) return 2;
  return LETTERS.includes(one.book) && other.passages.some(({ c }) => c === 1) ? 1 : 0;
}

/** All of a letter has to do with the places of its first chapter: to those who lived there it was sent. */
const LETTERS = books.slice(
  books.findIndex(({ id }) => id === 'ROM'),
  books.findIndex(({ id }) => id === 'REV'),
);

const chaptersOf = ({ c, c2 }: Passage): Passage => ({ c, c2, v: null, v2: null });

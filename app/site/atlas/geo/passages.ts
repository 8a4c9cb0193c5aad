/*
 * Reads written scripture references into tokens and scores the entries of a place index against a
 * passage. The passage and each entry's own reference go through the same parser, so book names
 * can be compared as plain strings. An entry keeps the best score among its pairs of tokens, and
 * drops out at 0.
 */
import { osisName } from '../../lib/bible/osis';
import { readReference } from '../../lib/bible/references';
import type { PlaceIndexEntry, RefToken, ScoredPlace } from '../core/records';
import { withoutRemark } from '../core/ref-links';

const BOOK = /^[123]?\s*[A-Za-z][A-Za-z.]*(?:\s+of\s+[A-Za-z]+)?/;
const CHAPTER = /^(\d+)(?::(.*))?$/;

/** A piece whose chapter has another form than "8" or "8:…", such as "3–6", names its book alone. */
export function parseRefTokens(ref: unknown): RefToken[] {
  const tokens: RefToken[] = [];
  for (const piece of String(ref ?? '').split(';')) {
    const raw = withoutRemark(piece);
    const last = tokens.at(-1)?.book ?? '';
    // A piece that can't be read alone is tried again behind the last token's book, as "14:1"
    // after a piece from Acts.
    const { book, spec } = readReference(raw) ?? readReference(`${last} ${raw}`) ?? {};
    // A book that isn't known goes by what is written.
    const written = book ? '' : (BOOK.exec(raw)?.[0] ?? '');
    const name = book ? osisName(book) : written || last;
    if (!raw || !name) continue;
    const [, chapter = 0, list = ''] = CHAPTER.exec(spec ?? raw.slice(written.length).trim()) ?? [];
    const verses = list.match(/\d+/g)?.map(Number) ?? [];
    tokens.push({
      book: name,
      chapter: Number(chapter),
      verseStart: verses[0] ?? 0,
      verseEnd: verses.at(-1) ?? 0,
      raw,
    });
  }
  return tokens;
}

export function placesForPassage(passage: string, index: PlaceIndexEntry[]): ScoredPlace[] {
  if (!Array.isArray(index)) return [];
  const asked = parseRefTokens(passage);
  return index.flatMap((entry) => {
    const scores = parseRefTokens(entry?.ref).flatMap((own) => asked.map((token) => score(token, own)));
    // The 0 stands in when there are no pairs, where Math.max alone would give -Infinity.
    const best = Math.max(0, ...scores);
    return best > 0 ? { ...entry, _score: best } : [];
  });
}

function score(a: RefToken, b: RefToken): number {
  if (a.book !== b.book) return 0;
  if (a.chapter === 0 || b.chapter === 0) return 1;
  if (a.chapter !== b.chapter) return 0;
  const first = ({ verseStart }: RefToken) => verseStart || 1;
  const last = ({ verseStart, verseEnd }: RefToken) => verseEnd || verseStart || Infinity;
  // Verses 5–9 and 8–12 overlap, since 8 <= 9, and score 3. Verses 5–6 and 8–12 share only the
  // chapter and score 2.
  return Math.max(first(a), first(b)) <= Math.min(last(a), last(b)) ? 3 : 2;
}

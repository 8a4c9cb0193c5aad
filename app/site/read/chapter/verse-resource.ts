import { englishName } from '../../lib/bible/books';
import { verseText } from '../../lib/bible/verse-text';
import type { Resource } from '../../lib/links/resource';
import { boundsOf } from '../core/address';
import { reader } from '../page-names';
import { displayRef } from './loaded-books';

const SOURCE = 'VED Ivizid';

/** The reference of a verse of the chapter on screen, by which all tools know it: "John 3:16". */
export function verseRef(verse: number): string {
  const { bid, c } = reader.state;
  return `${englishName(bid)} ${c}:${verse}`;
}

/** The same in the page's language. */
export function shownRef(verse: number): string {
  const { bid, c } = reader.state;
  return displayRef({ bid, c, v: verse });
}

/** The name by which notes know a verse of the chapter on screen: "JHN.3.16". */
export function canonicalKey(verse: number): string {
  const { bid, c } = reader.state;
  return `${bid}.${c}.${verse}`;
}

/** The first and last verse of the selected range; null when at most one verse is selected. */
export function rangeBounds(): { a: number; b: number } | null {
  return boundsOf(reader.state);
}

/** A verse's text; empty where the chapter lacks it. */
export function versePlainText(verse: number): string {
  const row = reader.curRows.find(([, number]) => number === verse);
  return row ? verseText(row[2]) : '';
}

export function verseResource(verse: number): Resource {
  const { bid: book, c: chapter } = reader.state;
  const canonical = canonicalKey(verse);
  return {
    type: 'verse',
    ref: verseRef(verse),
    text: versePlainText(verse),
    id: canonical,
    meta: { source: SOURCE, canonical, book, chapter, verse },
  };
}

/** What is selected: a range with its verses numbered, or the one verse. */
export function selectionResource(): Resource {
  const range = rangeBounds();
  if (!range) return verseResource(reader.state.v ?? 1);
  const { a, b } = range;
  const { bid: book, c: chapter } = reader.state;
  const verses = Array.from({ length: b - a + 1 }, (_, index) => a + index);
  return {
    type: 'verse',
    ref: `${verseRef(a)}-${b}`,
    text: verses.map((verse) => `${verse}. ${versePlainText(verse)}`).join('\n'),
    id: `${canonicalKey(a)}-${b}`,
    meta: { source: SOURCE, canonical: canonicalKey(a), book, chapter, from: a, to: b, range: true },
  };
}

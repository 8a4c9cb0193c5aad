import { englishName } from '../../lib/bible/books';
import { versesOf } from '../../lib/bible/passage';
import { textByLines, type VerseRow, verseText } from '../../lib/bible/verse-text';
import type { Resource } from '../../lib/links/resource';
import { boundsOf, passagesAt, positionKey, positionName } from '../core/address';
import { reader } from '../page-names';
import { displayRef, loadedRows } from './loaded-books';

/** By which other tools know where something comes from. */
export const SOURCE = 'Study Bible';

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

/** Whether more than one verse is selected. */
export function isRangeSelected(): boolean {
  const { v, others } = reader.state;
  return boundsOf(reader.state) !== null || Boolean(v && others);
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

/** The selected range, or the verse; where verses between aren't selected, there are several. */
export const selectedPassages = () => passagesAt(reader.state);

/** All selected verses, also those of a range's later chapters. */
export const selectedRows = (): VerseRow[] =>
  selectedPassages().flatMap((passage) => versesOf(loadedRows(reader.state.bid) ?? [], passage));

/** What is selected: a range with its verses numbered, or the one verse. */
export function selectionResource(): Resource {
  const { bid: book, v } = reader.state;
  if (!isRangeSelected()) return verseResource(v ?? 1);
  // It may begin in an earlier chapter than the one on screen.
  const [{ c: chapter, v: from, v2: to, c2: toChapter }] = selectedPassages();
  const ref = positionName(reader.state);
  return {
    type: 'verse',
    ref,
    text: textByLines({ rows: selectedRows() }),
    id: positionKey(reader.state),
    meta: {
      source: SOURCE,
      canonical: `${book}.${chapter}.${from}`,
      book,
      chapter,
      from,
      to,
      ...(toChapter && { toChapter }),
      range: true,
    },
  };
}

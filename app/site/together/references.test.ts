import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { refPieces } from '../atlas/core/ref-links';
import { LOADERS } from '../atlas/sets/built-in';
import { THEMATIC } from '../atlas/thematic/thematic';
import { TIMELINE_EVENTS } from '../bible/timeline-events';
import { parseRef as builderReads, displayRef } from '../builder/verses/references';
import type { VerseRow } from '../lib/bible/verse-text';
import { drawerBooks } from '../notebook/core/references/aliases';
import { parseRefStr, quoteOpening } from '../notebook/core/references/parse';
import { parseRef as readerReads, spelledOut } from '../read/core/references';
import { trayVerses } from '../shared/actions/tray-verses';
import { DATA } from '../wordstudy/data';

/** The texts under a key, however deep it lies. */
function textsUnder(key: string, data: unknown): string[] {
  if (typeof data !== 'object' || data === null) return [];
  return Object.entries(data).flatMap(([name, value]) => (name === key ? value : textsUnder(key, value)));
}

const findBook = drawerBooks();

const rows = new Map<string, VerseRow[]>();

function rowsOf(vfile: string): VerseRow[] {
  if (!rows.has(vfile)) rows.set(vfile, JSON.parse(readFileSync(`build/app/site/strongs/${vfile}`, 'utf8')));
  return rows.get(vfile) ?? [];
}

function notebookCard(ref: string): string {
  const reference = parseRefStr(ref, findBook);
  return reference ? quoteOpening(rowsOf(reference.book.vfile), reference.spec) : '';
}

function builderQuotes(reference: string): (string | null)[] {
  return trayVerses(reference).map(({ ref, canonical }) => {
    const parsed = builderReads(ref) ?? builderReads(canonical);
    return parsed && displayRef(parsed);
  });
}

/** Some places of the atlas have a remark in the place of a reference. */
const isRemark = (text: string) => text.startsWith('(');

/** A popup hands on its first reference, and the pop-out whichever was clicked, also in a legend. */
const atlasRefs = textsUnder('ref', [LOADERS, THEMATIC]).flatMap((ref) =>
  refPieces(ref).flatMap(({ target }) => target ?? []),
);

test.each([
  ['timeline', TIMELINE_EVENTS.flatMap(({ refs }) => refs)],
  ['dictionary', textsUnder('refs', DATA)],
  ['atlas', atlasRefs],
])('what the %s hands on can be read by reader, notebook and builder', (_, written) => {
  expect(written.length).toBeGreaterThan(100);
  const passages = [...new Set(written.filter((ref) => !isRemark(ref)).map((ref) => spelledOut(ref) || ref))];
  expect(passages.filter((ref) => !readerReads(ref))).toEqual([]);
  expect(passages.filter((ref) => !notebookCard(ref))).toEqual([]);
  expect(passages.filter((ref) => builderQuotes(ref).includes(null))).toEqual([]);
});

test.each([
  ['Acts 28:16,30-31', '28:16', '28:31', ['Acts 28:16', 'Acts 28:30-31']],
  ['John 3:16, 4:1,3', '3:16', '4:3', ['John 3:16', 'John 4:1', 'John 4:3']],
  ['Acts 3,8', '3:1', '8:40', ['Acts 3:1', 'Acts 8:1']],
  ['Joshua 3-6', '3:1', '3:17 …', ['Joshua 3:1']],
  ['Acts 15:36-18:22', '15:36', '15:41 …', ['Acts 15:36']],
  ['Jude 3-4', '1:3', '1:4', ['Jude 1:3-4']],
])('of %s the notebook quotes %s to %s, and the builder %j', (ref, first, last, quoted) => {
  const numbers = notebookCard(ref)
    .match(/^(\d+:\d+|…)/gm)
    ?.join(' ');
  expect(numbers).toMatch(new RegExp(`^${first} (.* )?${last}$`));
  expect(builderQuotes(ref)).toEqual(quoted);
});

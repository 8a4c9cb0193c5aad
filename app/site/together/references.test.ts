import { expect, test } from 'vitest';
import { BUILT_IN_PLACES } from '../atlas/sets/built-in';
import { THEMATIC } from '../atlas/thematic/thematic';
import { TIMELINE_EVENTS } from '../bible/timeline-events';
import { parseRef as builderReads } from '../builder/verses/references';
import { primaryRef } from '../lib/atlas/ref-links';
import { drawerBooks } from '../lib/notebook/references/aliases';
import { parseRefStr, parseSpec } from '../lib/notebook/references/parse';
import { parseRef as readerReads, spelledOut } from '../lib/reader/references';
import { DATA } from '../wordstudy/data';

/** The texts under a key, however deep it lies. */
function textsUnder(key: string, data: unknown): string[] {
  if (typeof data !== 'object' || data === null) return [];
  return Object.entries(data).flatMap(([name, value]) => (name === key ? value : textsUnder(key, value)));
}

const findBook = drawerBooks();

function notebookReads(ref: string): boolean {
  const spec = parseRefStr(ref, findBook)?.spec;
  return spec !== undefined && parseSpec(spec).every(({ c, v, v2 }) => ![c, v, v2].some(Number.isNaN));
}

/** Some places of the atlas have a remark in the place of a reference. */
const isRemark = (text: string) => text.startsWith('(');
/** Neither notebook nor builder takes several chapters, and the builder takes no list of verses. */
const isOnePassage = (ref: string) => /\s\d+(:\d+(-\d+)?)?$/.test(ref);

test.each([
  ['timeline', TIMELINE_EVENTS.flatMap(({ refs }) => refs)],
  ['dictionary', textsUnder('refs', DATA)],
  ['atlas', textsUnder('ref', [BUILT_IN_PLACES, THEMATIC]).flatMap((ref) => primaryRef(ref) || [])],
])('what the %s hands on can be read by reader, notebook and builder', (_, written) => {
  expect(written.length).toBeGreaterThan(100);
  expect(written.filter((ref) => !isRemark(ref) && !readerReads(spelledOut(ref)))).toEqual([]);
  const passages = written.map(spelledOut).filter(isOnePassage);
  expect(passages.filter((ref) => !notebookReads(ref))).toEqual([]);
  expect(passages.filter((ref) => !builderReads(ref))).toEqual([]);
});

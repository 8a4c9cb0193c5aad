/*
 * Holds the tools' separate readers of Bible references against each other, so that what one tool
 * writes another can read. References from the timeline, dictionary and atlas data go through the
 * reader, the notebook and the builder. The tables of spellings, fields and finders then let one
 * test body serve each parser: an entry reduces its parser's result to a plain string that can be
 * compared. The notebook's quotes come from verse files of the built site, which are kept in a
 * shared map once read.
 */
import { readFileSync } from 'node:fs';
import { expect, test, vi } from 'vitest';
import { SITE } from '../../../tools/testing/built';
import { parseRefTokens } from '../atlas/core/passages';
import { refPieces } from '../atlas/core/ref-links';
import { LOADERS } from '../atlas/sets/built-in';
import { THEMATIC } from '../atlas/thematic/thematic';
import { TIMELINE_EVENTS } from '../bible/timeline-events';
import { linkifyRefs, typedPassages } from '../explorer/study/references';
import { askedPassages } from '../lib/bible/asked';
import { findBook } from '../lib/bible/book-names';
import { readPassage } from '../lib/bible/passage';
import {
  type BookPassage,
  cutAtRefs,
  readPassages,
  readReferences,
  writePassages,
} from '../lib/bible/references';
import type { VerseRow } from '../lib/bible/verse-text';
import { quote } from '../notebook/core/references/parse';
import { readAddress } from '../read/core/address';
import { parseRef as readerReads, spelledOut } from '../read/core/references';
import { linkifyRefs as linkifyAnswer } from '../shared/quick-jump/answer-text';
import { baseRows } from '../shared/quick-jump/rows';
import { findRefs, parseRef as previewReads } from '../verses/hover-verses/references';
import { DATA } from '../wordstudy/data';

/** The texts under a key, however deep it lies. */
function textsUnder(key: string, data: unknown): string[] {
  // Strings and numbers end the descent here. Null needs its own check because its typeof is
  // 'object' too, and Object.entries would throw on it.
  if (typeof data !== 'object' || data === null) return [];
  // A value under the key is taken whole and not searched further. As flatMap spreads arrays by
  // one level, { refs: ['a', 'b'], x: { refs: ['c'] } } gives a, b, c, and a single string under
  // the key works as well.
  return Object.entries(data).flatMap(([name, value]) => (name === key ? value : textsUnder(key, value)));
}

/**
 * Parsed verse files by name, since the tests ask for the same few books for hundreds of
 * references.
 */
const rows = new Map<string, VerseRow[]>();

/**
 * Reads the file on the first request only. A file that is not there makes readFileSync throw, so
 * it fails the test instead of passing as a book without verses.
 */
function rowsOf(vfile: string): VerseRow[] {
  if (!rows.has(vfile)) rows.set(vfile, JSON.parse(readFileSync(`${SITE}/strongs/${vfile}`, 'utf8')));
  return rows.get(vfile) ?? [];
}

/**
 * Quotes only the first reference in the text. Text in which none is read gives an empty string,
 * which the filters below count as a failure.
 */
function notebookCard(ref: string): string {
  const [reference] = readReferences(ref);
  return reference ? quote(rowsOf(reference.book.vfile), reference.spec) : '';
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
  // An empty list would pass the three checks below, so the data must first prove to have been
  // found.
  expect(written.length).toBeGreaterThan(100);
  // The Set checks a passage once, however often the data cites it. A reference that spelledOut
  // has no longer form for is tried as it was written.
  const passages = [...new Set(written.filter((ref) => !isRemark(ref)).map((ref) => spelledOut(ref) || ref))];
  // Comparing the failures with an empty list, here and below, makes the test print the very
  // references that could not be read.
  expect(passages.filter((ref) => !readerReads(ref))).toEqual([]);
  expect(passages.filter((ref) => !notebookCard(ref))).toEqual([]);
  expect(passages.filter((ref) => askedPassages(ref).length === 0)).toEqual([]);
});

test.each([
  ['Acts 28:16,30-31', '28:16', '28:31', 'Acts 28:16, 30-31'],
  ['John 3:16, 4:1,3', '3:16', '4:3', 'John 3:16; 4:1, 3'],
  ['Acts 3; 8', '3:1', '8:40', 'Acts 3; 8'],
  ['Joshua 3-6', '3:1', '6:27', 'Joshua 3-6'],
  ['Acts 15:36-18:22', '15:36', '18:22', 'Acts 15:36-18:22'],
  ['Joshua 1-20', '1:1', '9:14 …', 'Joshua 1-20'],
  ['Jude 3-4', '1:3', '1:4', 'Jude 1:3-4'],
])('of %s the notebook quotes %s to %s, and the builder %s', (ref, first, last, quoted) => {
  // Keeps the verse number that opens each line of the card, and the ellipsis of a card that was
  // cut short. Jude 3-4 becomes "1:3 1:4".
  const numbers = notebookCard(ref)
    .match(/^(\d+:\d+|…)/gm)
    ?.join(' ');
  // The middle is optional, so two verses are enough, yet both ends are fixed. For Joshua 1-20 the
  // card must start at 1:1 and stop with "9:14 …".
  expect(numbers).toMatch(new RegExp(`^${first} (.* )?${last}$`));
  expect(writePassages(askedPassages(ref))).toBe(quoted);
});

/** What people write for a verse, as it comes up in letters, study Bibles and other programs. */
const SPELLINGS = {
  'GEN 1:1': 'Genesis 1:1, Gen 1:1, Gen. 1:1, Ge 1:1, Gn 1:1, gen1:1, GEN.1.1',
  'EXO 3:14': 'Ex 3:14, Exod. 3:14',
  'DEU 6:4': 'Deut 6:4, Dt 6:4',
  '1SA 3:4': '1 Sam 3:4, 1Sam 3:4, 1 Sm 3:4, I Samuel 3:4, I Sa 3:4',
  '2KI 2:11': '2 Kgs 2:11, 2Kings 2:11, II Kings 2:11, Second Kings 2:11',
  'PSA 23:1': 'Psalm 23:1, Psalms 23:1, Ps 23:1, Ps. 23:1, ps23:1, Psa 23:1, Salmo 23:1, pslam 23:1',
  'PRO 3:5': 'Prov 3:5, Pr 3:5',
  'ECC 3:1': 'Eccl 3:1, Ecc 3:1, Ec 3:1, Qoh 3:1, ecclesiasties 3:1',
  'SNG 2:1':
    'Song of Solomon 2:1, Song Of Songs 2:1, Song 2:1, Cant 2:1, SoS 2:1, so 2:1, songs of solomon 2:1',
  'ISA 53:5': 'Isa 53:5, Isa. 53:5, Is 53:5, isaiah 53:5, isiah 53:5',
  'EZK 37:1': 'Ezek 37:1, Eze 37:1',
  'MAT 5:3': 'Matthew 5:3, Matt 5:3, Matt. 5:3, Mt 5:3, mt 5:3–12, matthew 5v3',
  'MRK 1:1': 'Mark 1:1, Mk 1:1',
  'LUK 2:1': 'Lk 2:1',
  'JHN 3:16':
    'John 3:16, Jn 3:16, Jn3:16, jn 3 16, John 3.16, john 3 : 16, John 3:16-18, John 3:16–18, JHN 3:16, john chapter 3 verse 16, jonh 3:16, John 3:16 (NIV), john three sixteen',
  'ACT 2:38': 'Acts 2:38, Ac 2:38',
  'ROM 8:28': 'Rom 8:28, Rm 8:28',
  '1CO 13:4':
    '1 Cor 13:4, 1Cor 13:4, 1cor13:4, 1 Cor. 13:4-7, I Cor. 13:4, First Corinthians 13:4, 1st Cor 13:4, corinthians 13:4',
  'PHP 4:13': 'Phil 4:13, phil 4:13, Php 4:13, philippians 4 vs 13',
  'PHM 1:6': 'Phlm 6, Philem. 6',
  'HEB 11:1': 'Heb 11:1',
  'JAS 1:5': 'Jas 1:5, James 1:5',
  '1JN 1:9': '1 John 1:9, 1John 1:9, 1 Jn 1:9, 1Jn 1:9, I John 1:9',
  '3JN 1:4': 'III John 4, 3 Jn 4',
  'JUD 1:24': 'Jude 24',
  'REV 1:8': 'Rev 1:8, Rv 1:8, Revelations 1:8',
};

/**
 * A whole chapter has null for its verse and gives "3:null", so it can't pass for verse 1 of that
 * chapter.
 */
const verse = (id: string, { c, v }: { c: number; v: number | null }) => `${id} ${c}:${v}`;
/**
 * With nothing read, first is undefined and is handed on as the result, so the comparison shows a
 * miss instead of an exception.
 */
const firstName = ([first]: BookPassage[]) => first && verse(first.book.id, first);
const placeName = (place: { id: string; c: number; v: number | null } | null) =>
  place && verse(place.id, place);

/** The tools' fields for a reference, and what each understands. */
const FIELDS: Record<string, (typed: string) => string | null | undefined> = {
  'the reader': (typed) => placeName(readerReads(typed)),
  'the builder': (typed) => firstName(askedPassages(typed)),
  'the explorer': (typed) => firstName(typedPassages(typed)),
  'the overlay, the notebook and the AI': (typed) => firstName(readPassages(typed)),
  'a preview': (typed) => {
    // Text that isn't a reference falls back to an empty object, which leaves book undefined and
    // ends in an undefined result.
    const { book, spec = '' } = previewReads(typed) ?? {};
    const passage = book && readPassage(book, spec);
    return passage && verse(book.id, passage);
  },
  'the atlas': (typed) => {
    // Only the first token counts, and only its starting verse. It is rebuilt as text and given to
    // the reader, as that turns the token's book into the id that the table uses.
    const [token] = parseRefTokens(typed);
    return token && placeName(readerReads(`${token.book} ${token.chapter}:${token.verseStart}`));
  },
  'Quick Jump': (typed) => {
    // Takes the first row of the first group, the one at the top of the list. Its address is then
    // read back as a place, so a row that leads elsewhere fails.
    const [[first]] = baseRows(typed, { recent: [], isDesktop: true });
    const address = first && 'address' in first.to ? first.to.address : '';
    const { bid, ...place } = readAddress('', address.replace('/read/', ''));
    return verse(bid, place);
  },
};

test.each(Object.entries(FIELDS))('%s reads every usual spelling', (_, read) => {
  // The lists are cut at a comma with a space, so no single spelling in the table may contain that
  // pair.
  const spellings = Object.entries(SPELLINGS).flatMap(([wanted, all]) =>
    all.split(', ').map((typed) => ({ typed, wanted })),
  );
  // Both sides have the same shape, so one failing run shows each misread spelling beside what it
  // was read as.
  expect(spellings.map(({ typed }) => ({ typed, wanted: read(typed) }))).toEqual(spellings);
});

/** Who finds references in prose, and how each is written there. */
const FINDERS: Record<string, (text: string) => string[]> = {
  'the previews': (text) => findRefs(text).map(({ ref }) => ref),
  'Quick Jump’s answers': (text) => linkifyAnswer(text).flatMap(({ ref }) => ref ?? []),
  'the explorer’s answers': (text) =>
    linkifyRefs(text).flatMap((piece) => (typeof piece === 'string' ? [] : String(piece.values.at(-1)))),
  'notes and research': (text) =>
    cutAtRefs(text).flatMap((piece) => (typeof piece === 'string' ? [] : piece.text)),
};

test.each(Object.entries(FINDERS))('%s find the usual spellings in prose, and no other words', (_, find) => {
  const cited =
    'Genesis 1:1, Ex 3:14, I Samuel 3:4, 2 Kgs 2:11, Ps 23, Ps. 23:1, Song of Solomon 2:1, Is 53:5, Mt 5:3, Mk 1:1, ' +
    'Jn 3:16, Jn3:16, Rom 8, 1 Cor. 13:4-7, 1Cor 13:4, II Cor 5:17, Phil 4:13, Phlm 6, First John 1:9, Jude 24, Rev 1:8';
  // The reader judges both sides, so a finder may write a reference in its own way as long as the
  // place, the order and the number of finds agree.
  expect(find(`See ${cited}.`).map((ref) => placeName(readerReads(ref)))).toEqual(
    cited.split(', ').map((ref) => placeName(readerReads(ref))),
  );
  // These words are also names or short forms of books, such as job, mark, so, acts, am and is,
  // and several stand before a number.
  expect(find('A good job 2 men can mark 3 times; so 2 acts 4 us. Am I? Is it? Room 5, 12 March 3')).toEqual(
    [],
  );
});

test('the aliases that the explorer page publishes name the same books', async () => {
  // The import must stay dynamic and come after this stub: a static import would run before it,
  // when Node has no window.
  vi.stubGlobal('window', {});
  await import('../shared/book-codes');
  const aliases = window.BibleUtils?.BOOK_ALIASES ?? {};
  // The exact count keeps the empty fallback above from passing the next check.
  expect(Object.keys(aliases)).toHaveLength(165);
  expect(Object.entries(aliases).filter(([alias, id]) => findBook(alias)?.id !== id)).toEqual([]);
});

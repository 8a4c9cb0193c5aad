/*
 * Checks the finished dictionary against the King James text and the lexicons that were prepared
 * for the built site, so those files must exist before the tests run. The verse files and both
 * lexicons are read once, as the module loads, and the tests share them without changing them.
 * References go through versesAt, which turns a string into verse rows; quotations and verses go
 * through wordsOf, so that they are compared as bare words. Most checks pass through faults, which
 * gathers the complaints of all entries into one list that has to be empty.
 */
import { existsSync, readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { SITE } from '../../../tools/testing/built';
import { findBook } from '../lib/bible/book-names';
import { books } from '../lib/bible/books';
import type { Language, Lexicon } from '../lib/bible/concordance';
import { parseDataFile } from '../lib/bible/data-file';
import { entryOf } from '../lib/bible/lexicon';
import { readPassage, versesOf } from '../lib/bible/passage';
import { type VerseRow, verseText } from '../lib/bible/verse-text';
import { DATA } from './data';
import type { WordStudyEntry } from './dictionary';

const { entries } = DATA;

const prepared = (path: string) => readFileSync(`${SITE}/strongs/${path}`, 'utf8');
/**
 * The prepared lexicons are script files that assign a variable, not JSON, so parseDataFile needs
 * the variable's name (LEX_G or LEX_H) as well as the text.
 */
const lexicon = (language: Language) =>
  parseDataFile<Lexicon>(prepared(`lexicon_${language}.js`), `LEX_${language}`);
/**
 * The keys are the first letters of the Strong's numbers, and entryOf is given both lexicons
 * together with a full number.
 */
const lexicons = { G: lexicon('G'), H: lexicon('H') };
/**
 * Keyed by book id, because versesAt gets a book from findBook and looks its verses up by that id.
 * A verse file that is absent or is not valid JSON throws here, before any test has started.
 */
const rows = new Map<string, VerseRow[]>(books.map(({ id, vfile }) => [id, JSON.parse(prepared(vfile))]));

/**
 * The greatest length of each text, in characters; a text of exactly that length still passes. The
 * keys also decide which fields are searched for references and quotations, so a text field left
 * out here escapes those checks too.
 */
const LENGTHS = { meaning: 352, kjv: 310, study: 396, apostolic: 374, assignment: 183 };
const TEXTS = Object.keys(LENGTHS) as (keyof typeof LENGTHS)[];
/**
 * Chapter and verse are both required, so 'Acts 10' in running text is not taken for a reference,
 * while 'Eph. 2:19-22' is. The groups are non-capturing on purpose: the source is embedded in
 * QUOTATION, where a capturing group would shift the number of the one that holds the reference.
 */
const REFERENCE = /(?:[12] )?[A-Z][a-z]+\.? \d+:\d+(?:-\d+)?/g;
/** A quotation, and the reference that follows it at once. An apostrophe inside a word ends none. */
const QUOTATION = new RegExp(String.raw`(?<!\w)'(.+?)'(?!\w)(?: \((${REFERENCE.source}))?`, 'g');

/** The verses of a reference; none unless the whole passage exists. */
function versesAt(reference: string): VerseRow[] {
  // The split is at the last space, because a book's name may contain one: '1 Tim. 4:16' gives '1
  // Tim.' and '4:16'. Without a match both parts are empty strings.
  const [, name = '', numbers = ''] = /^(.+) (\S+)$/.exec(reference) ?? [];
  const book = findBook(name);
  const passage = book && readPassage(book, numbers);
  // An unknown book and unreadable numbers end alike in an empty list, which the callers take to
  // mean that the reference is bad.
  if (!book || !passage) return [];
  const found = versesOf(rows.get(book.id) ?? [], passage);
  // A range that runs past the end of a chapter would still find its first verses, so the last one
  // found must bear the closing number. 'Acts 2:42-45' counts only if the last row is verse 45; a
  // reference without a closing verse skips this test.
  return passage.v2 && found.at(-1)?.[1] !== passage.v2 ? [] : found;
}

/**
 * Case and punctuation drop out, and an apostrophe parts a word the same way on both sides:
 * "man's" becomes 'man s'. The space at either end makes a later includes() match whole words
 * only, so 'ed' is not found inside 'red'.
 */
const wordsOf = (text: string) =>
  ` ${text
    .toLowerCase()
    .match(/[a-z]+/g)
    ?.join(' ')} `;
/**
 * The verses are joined into one run of words, so a quotation may cross from one verse into the
 * next.
 */
const textOf = (verses: VerseRow[]) => wordsOf(verses.map(([, , tokens]) => verseText(tokens)).join(' '));

/** What is wrong with which entry. */
function faults(check: (entry: WordStudyEntry) => string[]): string[] {
  // The entry's id goes before each complaint, so a failing test shows at once every entry that
  // needs attention and not just the first.
  return entries.flatMap((entry) => check(entry).map((fault) => `${entry.id}: ${fault}`));
}

test('each category has its entries, so many of them with a Hebrew and with a Greek word', () => {
  const counts = DATA.categories.map((label) => {
    const own = entries.filter(({ cat }) => cat === label);
    // The first letter of a Strong's number tells the lexicon, so an Aramaic word, which has an H
    // number, counts as Hebrew here. An entry counts once however many such words it has:
    // 'Doctrine' has two Greek words and adds one.
    const having = (letter: string) =>
      own.filter(({ words }) => words.some(({ strong }) => strong[0] === letter));
    return `${label}: ${own.length}, ${having('H').length}, ${having('G').length}`;
  });
  // The order matters as well as the numbers, since it is the order of DATA.categories. The first
  // numbers add up to the 202 expected in the next test, so adding or removing an entry means
  // changing both places.
  expect(counts).toEqual([
    'Creation & Beginnings: 11, 11, 8',
    'Covenant & Patriarchs: 11, 10, 9',
    'Law, Tabernacle & Sacrifice: 3, 3, 3',
    'Places & Geography: 12, 9, 11',
    'Kingdom & Exile: 5, 5, 4',
    'Poetry & Wisdom: 4, 4, 4',
    'Prophets & Prophecy: 4, 4, 2',
    'Godhead & Oneness: 46, 34, 34',
    'Life & Ministry of Christ: 5, 2, 5',
    'Salvation & New Birth: 26, 9, 26',
    'Holiness & Christian Living: 11, 5, 11',
    'Spirit & Gifts: 13, 2, 13',
    'Apostolic Church & Mission: 19, 3, 19',
    'Worship & Prayer: 5, 2, 5',
    'Last Things & Judgment: 15, 6, 15',
    'Bible Objects & Types: 12, 12, 10',
  ]);
});

test('ids and headwords are fit to be keys, and see-also names lead to other entries', () => {
  // The size of the set shows two things at once: that there are 202 entries or more, and, with
  // the counts above adding up to 202, that no id occurs twice. Headwords are compared in lower
  // case, so two that differ only in capitals would clash.
  expect(new Set(entries.map(({ id }) => id)).size).toBe(202);
  expect(new Set(entries.map(({ headword }) => headword.toLowerCase())).size).toBe(202);
  expect(entries.filter(({ id }) => !/^[a-z0-9_-]{2,29}$/.test(id))).toEqual([]);
  // The initials in use, each once and in order; there is none for U, X, Y or Z. A first headword
  // under a new letter, or the loss of the last one under an old letter, fails here.
  expect([...new Set(entries.map(({ headword }) => headword[0]))].sort().join('')).toBe(
    'ABCDEFGHIJKLMNOPQRSTVW',
  );

  // The name must be the whole headword with the same capitals, as in 'Bishop / Overseer'.
  // Comparing the objects keeps an entry from naming itself.
  const isOther = (name: string, entry: WordStudyEntry) =>
    entries.some((other) => other !== entry && other.headword === name);
  expect(faults((entry) => entry.seealso.filter((name) => !isOther(name, entry)))).toEqual([]);
});

test('the texts are plain, on one line and short', () => {
  // The ranges take in printable ASCII except < and >, and add the long dash. Line breaks, curly
  // quotation marks and accented letters are therefore refused, and so is an empty text, because
  // at least one character is required.
  const isFit = (text: string, limit: number) => /^[ -;=?-~—]+$/.test(text) && text.length <= limit;
  expect(faults((entry) => TEXTS.filter((field) => !isFit(entry[field], LENGTHS[field])))).toEqual([]);
});

test('every reference names verses that exist', () => {
  // With its g flag the pattern makes match() return whole references, or null where a text has
  // none, hence the fallback to an empty list.
  const cited = (entry: WordStudyEntry) => TEXTS.flatMap((field) => entry[field].match(REFERENCE) ?? []);
  // The key references and those inside the texts are tested together, and one that yields no
  // verses is reported under its entry's id.
  expect(faults((entry) => [...entry.refs, ...cited(entry)].filter((ref) => !versesAt(ref).length))).toEqual(
    [],
  );
  // Any place but the first at which a reference stands is a repeat. Only identical strings count:
  // 'Acts 2:42' beside 'Acts 2:42-45' would pass.
  expect(faults(({ refs }) => refs.filter((ref, index) => refs.indexOf(ref) !== index))).toEqual([]);
});

test('what is quoted stands in the verse named after it, or else somewhere in the Bible', () => {
  // Built once, outside misquoted, because it holds the words of all the books and serves every
  // quotation that has no reference directly after it.
  const bible = textOf([...rows.values()].flat());
  // Only the reference that opens the bracket is tied to the quotation. In "'doctrine' (Acts 2:42;
  // 1 Tim. 4:16)" the word is sought in Acts 2:42, while the second reference merely has to exist,
  // which the test before this one sees to. Where the reference finds no verses, the quotation is
  // reported as well.
  const misquoted = (text: string) =>
    [...text.matchAll(QUOTATION)]
      .filter(([, words = '', ref]) => !(ref ? textOf(versesAt(ref)) : bible).includes(wordsOf(words)))
      .map(([whole]) => whole);
  expect(faults((entry) => TEXTS.flatMap((field) => misquoted(entry[field])))).toEqual([]);
});

test("every Strong's number is the lexicon's for its word, and stands in one of the entry's key references", () => {
  /** The lexicon gives the two letters only as "A" and "Ō". */
  const letterNames: Record<string, string> = { G1: 'Alpha', G5598: 'Omega' };
  // NFKD separates a letter from its accents, and the last replacement then drops the marks and
  // whatever else is not a letter, space or hyphen: 'ekklēsía' becomes 'ekklesia'. The ç has to be
  // turned into s first, since it would otherwise come apart into a plain c and a mark. Capitals
  // are kept, so 'Christianos' must have its own.
  const spelling = (id: string) =>
    letterNames[id] ??
    entryOf(lexicons, id)
      ?.translit?.replaceAll('ç', 's')
      .replaceAll('Ç', 'S')
      .normalize('NFKD')
      .replace(/[^a-z -]/gi, '');
  // The numbers of Hebrew and Aramaic words share the letter H, so only the start of the lexicon's
  // derivation can tell them apart. An H number without that opening counts as Hebrew.
  const language = (id: string) => {
    if (id.startsWith('G')) return 'Greek';
    return entryOf(lexicons, id)?.derivation?.startsWith('(Aramaic)') ? 'Aramaic' : 'Hebrew';
  };

  const misfits = faults(({ words, refs }) => {
    // The Strong's numbers tagged in the verses of the entry's own key references. Dropping a
    // reference from refs can therefore make a word fail, if no other reference of the entry
    // contains it. Verses without tags add nothing.
    const tagged = new Set(refs.flatMap(versesAt).flatMap(([, , , tags = {}]) => Object.values(tags)));
    return words
      .filter(({ lang, translit, strong }) => {
        // An expression of two words is taken apart here and its spellings are joined again in the
        // same way below: 'G1 / G5598' calls for the translit 'Alpha / Omega'.
        const ids = strong.split(' / ');
        // Both numbers of an expression must be tagged, though not necessarily in the same verse,
        // and both must belong to the one language that the word states.
        const fit = ids.every((id) => tagged.has(id) && language(id) === lang);
        return !fit || ids.map(spelling).join(' / ') !== translit;
      })
      .map(({ strong }) => strong);
  });
  expect(misfits).toEqual([]);
});

test('places have maps of the lands of the Bible, and the drawings are there', () => {
  const media = entries.flatMap((entry) => entry.media ?? []);
  const count = (kind: string) => media.filter(({ type }) => type === kind).length;
  // The totals for the whole dictionary: 14 maps, 6 diagrams and 5 images. They change with any
  // item that is added or removed.
  expect(['map', 'diagram', 'image'].map(count)).toEqual([14, 6, 5]);
  const places = entries.filter(({ cat }) => cat === 'Places & Geography');
  // The map has to come first in a place's media; one that follows a picture does not satisfy
  // this, nor does a place without media.
  expect(places.filter((place) => place.media?.[0]?.type !== 'map')).toEqual([]);

  // A map must lie between latitudes 28.5 and 36.3 and longitudes 31 and 44.5, limits included,
  // which also catches a swapped pair such as lat 35, lng 31.8 written the other way round only
  // where it leaves that box. Diagrams are looked up on disk by a path that starts at the working
  // directory, so the tests must run from the root of the repository. Images pass unchecked, as
  // they need not ship with the page.
  const astray = media.filter((item) =>
    item.type === 'map'
      ? item.lat < 28.5 || item.lat > 36.3 || item.lng < 31 || item.lng > 44.5
      : item.type === 'diagram' && !existsSync(`app/site/wordstudy/${item.src}`),
  );
  expect(astray).toEqual([]);
});

/*
 * Checks the dictionary's browsing against its real `DATA`: how an address becomes a view and is
 * written back, and which entries a search lists, in which order. The expected ids therefore
 * depend on the wording of the entries, and a change to an entry's text can alter a result here.
 */
import { expect, test } from 'vitest';
import { DATA } from '../data';
import { currentList, entriesAbout } from './listing';
import { HOME, stateAt, stateToUrl, type ViewState } from './view-state';

/**
 * The functions under test take a whole `URL`, so the short addresses of the cases get a base.
 */
const at = (address: string) => new URL(`/wordstudy/${address}`, 'http://localhost');

// An entry in the query moves to the hash and wins over one already there, unless it is unknown,
// like "nobody". Unknown values are dropped, while a foreign parameter such as `embed` is kept.
// The broken escape "%E0%A4%A" must not throw.
test.each([
  ['?e=abraham', '#e=abraham'],
  ['?e=abraham&lang=gk#e=isaac', '?lang=gk#e=abraham'],
  ['?e=nobody#e=born%2Dagain', '#e=born-again'],
  ['?e=constructor', ''],
  ['#e=%E0%A4%A', ''],
  ['?lang=la&embed=split#top', '?embed=split'],
  ['?q=Grace%20&lang=gk', '?q=grace&lang=gk'],
  ['?cat=Prophets+%26+Prophecy&lang=gk', '?cat=Prophets+%26+Prophecy&lang=gk'],
  ['?letter=V&cat=nothing', '?letter=V'],
  ['?guide=errors&lang=he', '?guide=errors&lang=he'],
  ['?guide=constructor', ''],
  ['#strongs=G26', '#e=love'],
  ['#strongs=H410%20%2F%20H7706', '#e=el-shaddai'],
  ['#lemma=Christ%20%2F%20Messiah', '#e=christ'],
])('opened at %s, the page goes by "%s"', (opened, rewritten) => {
  // Goes there and back: the address is read into a view, and the view is written over the same
  // address.
  expect(stateToUrl(stateAt(DATA, at(opened)), at(opened))).toBe(`/wordstudy/${rewritten}`);
});

/**
 * Stands in for the user's notes. Only Laver has one, in mixed case, so "youth class" can find it
 * by the note.
 */
const noteOn = (id: string) => (id === 'laver' ? 'For the YOUTH class' : '');

// Each case names what it shows, the fields that differ from `HOME`, and the ids in the order of
// the list.
test.each<[string, Partial<ViewState>, string[]]>([
  ['a whole number, not the longer ones that begin so', { q: 'g11' }, ['abraham']],
  ['a number with its name', { q: "strong's g11" }, ['abraham']],
  ['one number of two', { q: 'h7706' }, ['el-shaddai']],
  ['a transliteration', { q: 'kataklys' }, ['flood']],
  ['a reference', { q: 'jer. 6:17' }, ['watchman']],
  ['a reference written out', { q: 'Jeremiah 6:17' }, ['watchman']],
  ['a word as people type it', { q: 'berith' }, ['covenant']],
  ['a word as it sounds', { q: 'kurios' }, ['lord']],
  ['what is called so, before what only speaks of it', { q: 'veil' }, ['veil', 'incense', 'revelation']],
  [
    'what explains an expression, before what only has its longest word',
    { q: 'the second coming' },
    ['coming', 'second-death', 'fear-of-the-lord'],
  ],
  ['a word that is made of the same', { q: 'justification' }, ['justify']],
  ['a Spanish word', { q: 'cordero' }, ['lamb-of-god', 'passover', 'pastor', 'wrath']],
  ['today’s spelling', { q: 'savior' }, ['saviour', 'witness']],
  ['misspelt words', { q: 'forgivness' }, ['remission', 'atonement', 'jehovah-rapha']],
  [
    'words in another order',
    { q: 'speaking in tongues' },
    ['tongues', 'discerning-of-spirits', 'fruit-of-the-spirit'],
  ],
  ['what a question is about', { q: 'what is mercy' }, ['mercy', 'mercy-seat']],
  [
    'what a question names, and none for the number of a verse, 12:9',
    { q: 'who were the twelve disciples' },
    ['disciple'],
  ],
  ['no name that stands in every other entry', { q: 'what does god say about hate' }, []],
  [
    'what answers a question, and not all that has its words',
    { q: 'what happens when we die' },
    ['second-death', 'cross', 'express-image', 'hell', 'resurrection'],
  ],
  ['no other verse', { q: 'phil 4 13' }, []],
  ["a map's caption", { q: 'seleucia' }, ['antioch']],
  ["the user's note", { q: 'youth class' }, ['laver']],
  ['no entry for half of what is asked', { q: 'iron sharpens iron' }, []],
  ['no other word than the one that was typed', { q: 'bullying' }, []],
  ['no shorter word that only sounds like its beginning and end', { q: 'burnout' }, []],
  ['what mentions a word, and no title in like letters', { q: 'food' }, ['fasting', 'shewbread', 'steward']],
  ['no word inside another', { q: 'alms' }, ['love']],
  ['not the assignment', { q: 'rahab and zacchaeus' }, []],
  ['not what every object has', { q: 'constructor' }, []],
  ['a letter, by headword', { letter: 'V' }, ['vanity', 'veil', 'virgin', 'vision']],
  ['Aramaic as Hebrew', { q: 'attiyq', lang: 'he' }, ['ancient-of-days']],
  ['a category in one language', { cat: 'Prophets & Prophecy', lang: 'gk' }, ['prophet', 'vision']],
])('a list finds %s', (_, view, ids) => {
  // `HOME` fills in the rest of the view, so a case with only `q` searches every language,
  // category and letter.
  const { entries, mentioning } = currentList(DATA, { ...HOME, ...view }, noteOn);
  // Both groups are compared as one sequence: entries about the search come first, then those that
  // mention it. The order counts, but not where one group ends.
  expect([...entries, ...mentioning].map(({ id }) => id)).toEqual(ids);
});

test('a word of the lexicon finds none that only sounds like it', () => {
  // The words are arrays indexed by number, here with just two places filled.
  const words = { G: [], H: Object.assign([], { 5542: 'çelâh|Selah', 5553: 'çelaʻ|rock' }) };
  // Both words are listed under the one sound "sela", so sound alone couldn't tell them apart.
  const lexicon = { words, sounds: '\nsela=H5542 H5553\n' };
  const found = (q: string) => currentList(DATA, { ...HOME, q }, noteOn, lexicon).entries.map(({ id }) => id);
  // "Selah" is spelt exactly like H5542. That word is then the one meant, and Rock, which only
  // sounds like it, must stay out.
  expect(found('what does selah mean')).toEqual([]);
  expect(found('sela')).toEqual(['rock']);
});

// An empty list means that no entry treats the subject, even where some have its words: "speaking
// in tongues" finds Tongues in the list above, but not here.
test.each([
  ['what is grace', ['grace']],
  ['hesed', ['lovingkindness']],
  ['the last supper', []],
  ['gethsemane', []],
  ['speaking in tongues', []],
  ['in-laws', []],
])('about "%s" are %s; others only mention it', (text, ids) => {
  // `entriesAbout` filters, so the ids come in the order of the dictionary and not by how well
  // they fit.
  expect(entriesAbout(DATA.entries, text).map(({ id }) => id)).toEqual(ids);
});

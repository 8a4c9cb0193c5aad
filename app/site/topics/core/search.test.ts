/*
 * Runs topic search, and the stemming, name lookup, categories and browsing around it, on small
 * indexes built in memory. Most cases search the shared index; the others build rows of their own,
 * so that a rival topic is there to be wrongly found. Where headings are given, they belong to the
 * rows by position, so both lists need the same order. Expected names are joined in order of rank,
 * so a case fails on a wrong order or an extra match, too.
 */
import { expect, test } from 'vitest';
import { stem } from '../../lib/bible/stem';
import { topicOfDay, topicsUnder } from './browse';
import { categoryOf } from './categories';
import { findTopic } from './find-topic';
import { type SearchFilters, searchTopics } from './search';
import type { TopicIndexEntry } from './topic-files';

/**
 * All rows get the same counts, so that the number of references decides nothing unless a test
 * sets it.
 */
const indexOf = (...slugs: string[]) => slugs.map((s) => ({ n: s.toUpperCase(), s, r: 1, e: 1 }));
const index = indexOf(
  'faith',
  'shield of faith',
  'hope',
  'grace',
  'grace and law',
  'lawful grace',
  'law',
  'holy spirit',
  'baptism of the holy spirit',
  'spirit of holy men',
  'cain',
  'zoar',
);
/**
 * Searching is synchronous, but findTopic is given a search that returns a promise.
 */
const search = async (text: string, filters?: SearchFilters) => searchTopics(index, text, filters);
const namesOf = ({ matches }: { matches: { name: string }[] }) => matches.map(({ name }) => name).join(', ');

test.each([
  ['forgive forgives forgiving forgiveness forgave'],
  ['shoe shoes'],
  ['hate hated hating'],
  ['run running'],
  ['holy holiness'],
  ['thief thieves theft'],
  ['depress depressed depression'],
])('%s have one stem', (forms) => {
  expect(new Set(forms.split(' ').map(stem)).size).toBe(1);
});

test('a misspelt name has its own topic before those that treat it', () => {
  const topics = indexOf('second coming', 'armageddon');
  expect(namesOf(searchTopics(topics, 'Armegeddon'))).toBe('ARMAGEDDON, SECOND COMING');
});

test('beside a passage stands only whoever its book is called after', async () => {
  expect(namesOf(searchTopics(indexOf('seven', 'james'), 'james chapter 5 verse 7'))).toBe('JAMES');
});

// The set is as large as the list only if no two words share a stem: cutting off every final e
// would already merge robe with rob.
test('other words keep theirs', () => {
  const words = 'robe rob pine pin fire fir hope hopeless father fat kind king jesus moses bless glass'.split(
    ' ',
  );
  expect(new Set(words.map(stem)).size).toBe(words.length);
});

// A short excluded word rules out only itself as a whole word: "grace -law" drops GRACE AND LAW
// but keeps LAWFUL GRACE. An excluded phrase rules out every name that contains it. With nothing
// but an exclusion there is nothing to find. "constructor" is a member that every plain object
// inherits, so a lookup by word must not take it for an entry.
test.each([
  ['grace AND law', 'GRACE AND LAW, LAWFUL GRACE'],
  ['verses about faith and hope', 'FAITH, HOPE, SHIELD OF FAITH'],
  ['grace -law', 'GRACE, LAWFUL GRACE'],
  ['NOT hope', 'HOPE'],
  ['“Holy Spirit”', 'HOLY SPIRIT, BAPTISM OF THE HOLY SPIRIT'],
  ['spirit -"holy spirit"', 'SPIRIT OF HOLY MEN'],
  ['"holy spirit" baptism', 'BAPTISM OF THE HOLY SPIRIT'],
  ['"grace and law"', 'GRACE AND LAW'],
  ['law OR hope', 'HOPE, LAW, GRACE AND LAW, LAWFUL GRACE'],
  ['hop', 'HOPE'],
  ['fiath', 'FAITH, SHIELD OF FAITH'],
  ['kain', 'CAIN'],
  ['soar', ''],
  ['and', ''],
  ['what does the bible say', ''],
  ['-law', ''],
  ['" "', ''],
  ['constructor', ''],
])('%s finds: %s', async (text, names) => {
  expect(namesOf(await search(text))).toBe(names);
});

test('a heading about all that is asked leads to its topic', () => {
  // Each line is a heading by itself. "anchor" and "soul" share one, but "sure" and "anchor" are
  // in two, so the second search finds nothing.
  const headings = index.map(({ n }) => (n === 'HOPE' ? ' anchor soul \n sure ' : ' sure soul '));
  expect(namesOf(searchTopics(index, 'the anchor of the soul', {}, headings))).toBe('HOPE');
  expect(namesOf(searchTopics(index, 'a sure anchor', {}, headings))).toBe('');
});

// Without headings, "fath" is corrected to faith. Once a heading has it, it counts as a word of
// its own, and that single mention doesn't lead to HOPE either.
test('a word that the headings have is no slip for a name', () => {
  const headings = index.map(({ n }) => (n === 'HOPE' ? ' fath ' : ' sure '));
  expect(namesOf(searchTopics(index, 'fath'))).toBe('FAITH, SHIELD OF FAITH');
  expect(namesOf(searchTopics(index, 'fath', {}, headings))).toBe('');
});

test('a word that no topic is about may be meant for one that sounds the same', () => {
  const rows = [
    { n: 'ALTAR', s: 'altar', r: 46, e: 9 },
    { n: 'LAVER', s: 'laver', r: 20, e: 3 },
  ];
  // Here the heading of LAVER does have the word, and still only the topic that sounds like it is
  // found.
  const headings = [' sacrifice ', ' between the alter and the tabernacle '];
  expect(namesOf(searchTopics(rows, 'alter', {}, headings))).toBe('ALTAR');
});

test.each([
  ['obedient', 'OBEDIENCE'],
  ['adulteress', 'ADULTERY'],
  ['peacemakers', 'PEACE'],
])('"%s" leads to the topic of which it is made, %s, before any that only mentions it', (word, topic) => {
  const rows = indexOf('heifer', 'obedience', 'adultery', 'peace');
  // Only HEIFER has the word in a heading, written as its stem, and it must not appear in the
  // result at all.
  const headings = [` ${stem(word)} `, '', '', ''];
  expect(namesOf(searchTopics(rows, word, {}, headings))).toBe(topic);
});

test('a word that means something else than another of its root leads to none of its topics', () => {
  const headings = [' covenant between nations ', ' treat kindly '];
  // TREATY begins with "treat", so matching by beginnings alone would bring it in beside WIFE.
  expect(namesOf(searchTopics(indexOf('treaty', 'wife'), 'treat your wife', {}, headings))).toBe('WIFE');
});

test.each([
  ['who is the anti christ', 'ANTICHRIST'],
  ['what is Armageddon?', 'ARMAGEDDON'],
  ['what animal spoke to Eve', 'EVE'],
  ['the capital of Egypt', 'EGYPT'],
])('"%s" is first about what it asks for, %s', (question, topic) => {
  const others = indexOf(
    'capital punishment',
    'christ',
    'antichrist',
    'second coming',
    'armageddon',
    'animals',
  );
  const rows = [...others, ...indexOf('speaking', 'egypt'), { ...indexOf('eve')[0], c: 'people' }];
  // Equal reference counts leave the order to the wording of the question. Only the first match is
  // checked; rivals such as ANIMALS or CAPITAL PUNISHMENT may follow.
  const [first] = searchTopics(rows.map((row) => ({ ...row, r: 9 })) as TopicIndexEntry[], question).matches;
  expect(first?.name).toBe(topic);
});

test('a name in another spelling leads to whoever has it, too', () => {
  const rows = indexOf('elias', 'elijah', 'melchizedek');
  expect(namesOf(searchTopics(rows, 'Elijah'))).toBe('ELIJAH, ELIAS');
  expect(namesOf(searchTopics(rows, 'Melchisedec'))).toBe('MELCHIZEDEK');
});

test('words that differ by more than a form find nothing of each other', () => {
  expect(namesOf(searchTopics(indexOf('plane'), 'plans to prosper you'))).toBe('');
});

// One letter separates "gracia" from "gracias", yet they lead to different topics, so neither may
// be treated as a slip or a form of the other.
test('a word in another language has its own topics, whatever it has in common with others', () => {
  const rows = indexOf('thankfulness', 'praise', 'grace', 'forgiveness');
  expect(namesOf(searchTopics(rows, '¿Qué es la gracia?'))).toBe('GRACE');
  expect(namesOf(searchTopics(rows, 'gracias'))).toBe('THANKFULNESS, PRAISE');
  expect(namesOf(searchTopics(rows, '¿Qué dice la Biblia sobre el perdón?'))).toBe('FORGIVENESS');
});

test('a misspelt form of a word is rather that word than another', () => {
  // "worying" is one letter away from both "working" and "worrying"; the form of WORRY has to win.
  expect(namesOf(searchTopics(indexOf('working', 'worry', 'organ', 'orphan'), 'worying'))).toBe('WORRY');
  // By letters alone "orfan" is nearer to "organ", one change away, than to "orphan", two away, so
  // the sound has to count.
  expect(namesOf(searchTopics(indexOf('organ', 'orphan'), 'orfans'))).toBe('ORPHAN');
});

test('equal scores go by the number of references, within the category and the limit', () => {
  // The counts become 0, 1 and 0, which puts SIN MONEY first. A limit of 0 means no limit.
  const rows = indexOf('sin offering', 'sin money', 'sin wilderness').map((row, at) => ({
    ...row,
    r: at % 2,
  }));
  expect(namesOf(searchTopics(rows, 'sin', { limit: 0 }))).toBe('SIN MONEY, SIN OFFERING, SIN WILDERNESS');
  expect(namesOf(searchTopics(rows, 'sin', { category: 'all', limit: 1 }))).toBe('SIN MONEY');
  expect(namesOf(searchTopics(rows, 'sin', { category: 'worship' }))).toBe('SIN OFFERING');
});

test('a topic is found by its name in any case, or by one search', async () => {
  const topics = ['FAITH', 'HOLY SPIRIT'].map((n) => ({ n, e: [] }));
  // The search finds HOPE in the shared index, but it isn't among the topics given here, so the
  // result is undefined.
  const found = ['Faith', 'spirit', 'hope', 'xyzzy'].map(
    async (name) => (await findTopic(topics, name, search))?.n,
  );
  expect(await Promise.all(found)).toEqual(['FAITH', 'HOLY SPIRIT', undefined, undefined]);
});

// The whole name is tried before its parts: "Melita (Malta)" is not cut down to MELITA, nor "lot
// the" to LOT. Of two names that are joined, the second serves where the first is no topic, as
// with Edessa and Ephesus. What stands in brackets is not tried by itself, so "Edessa (hope)"
// finds nothing.
test.each([
  ['Ephesus (hope)', 'EPHESUS'],
  ['Edessa (hope)', undefined],
  ['Ephesus — Hope', 'EPHESUS'],
  ['HOPE · Key verses', 'HOPE'],
  ['Pi-Hahiroth / Red Sea', 'PIHAHIROTH'],
  ['Edessa & Ephesus', 'EPHESUS'],
  ['Melita (Malta)', 'MELITA (MALTA)'],
  ['lot the', 'LOT, THE'],
])('what another tool calls "%s" is the topic %s', async (name, topic) => {
  const names = ['HOPE', 'EPHESUS', 'PIHAHIROTH', 'RED SEA', 'MELITA', 'MELITA (MALTA)', 'LOT', 'LOT, THE'];
  const topics = names.map((n) => ({ n, e: [] }));
  // Of these names the shared index has only HOPE, so the other topics have to be found in the
  // list of names itself.
  const searchName = (name: string) => search(name, { isGivenName: true });
  expect((await findTopic(topics, name, searchName))?.n).toBe(topic);
});

// The name can outweigh the row's own mark: EGYPT is marked as people but belongs to places.
test.each([
  [{ n: 'LOVE' }, 'virtues'],
  [{ n: 'RIGHTEOUSNESS' }, 'doctrine'],
  [{ n: 'RESURRECTION' }, 'events'],
  [{ n: 'EGYPT', c: 'people' }, 'places'],
  [{ n: 'AARON', c: 'people' }, 'people'],
  [{ n: 'CHARIOT' }, 'other'],
  [{ n: 'TITHES' }, 'worship'],
  [{ n: 'PEACE OFFERING' }, 'worship'],
  [{ n: 'SIGNS AND WONDERS' }, 'prophetic'],
  [{ n: 'constructor' }, 'other'],
] as const)('%j belongs to %s', (topic, category) => {
  expect(categoryOf(topic)).toBe(category);
});

test('a letter lists its topics of a category by name', () => {
  // HOPE comes first in the index, so this order shows that the list is sorted.
  expect(topicsUnder(index, 'H', 'all').map(({ n }) => n)).toEqual(['HOLY SPIRIT', 'HOPE']);
  expect(topicsUnder(index, 'H', 'virtues').map(({ n }) => n)).toEqual(['HOPE']);
});

test('the topic of the day moves on at local midnight, among the topics of some size', () => {
  const large = indexOf('a', 'b', 'c', 'd', 'e', 'f', 'g').map((row) => ({ ...row, r: 6, e: 3 }));
  // A date with a time but no offset is read as local time, so the change at midnight holds in
  // whatever zone the test runs.
  const at = (time: string) => topicOfDay([...index, ...large], new Date(time))?.n;
  expect([at('2024-03-15T00:01'), at('2024-03-15T23:59'), at('2024-03-16T00:01')]).toEqual(['D', 'D', 'E']);
  // Every row of the shared index has counts of 1, too small for a topic of the day, so there is
  // none.
  expect(topicOfDay(index)).toBeNull();
});

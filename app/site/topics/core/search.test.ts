import { expect, test } from 'vitest';
import { topicOfDay, topicsUnder } from './browse';
import { categoryOf } from './categories';
import { stem } from './query';
import { findTopic, type SearchFilters, searchQuestion, searchTopics } from './search';
import { topicsAbout } from './subjects';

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
);
const search = async (text: string, filters?: SearchFilters) => searchTopics(index, text, filters);
const namesOf = ({ matches }: { matches: { name: string }[] }) => matches.map(({ name }) => name).join(', ');

test('endings come off one after the other', () => {
  const words = 'forgiveness forgiving forgives kindness prayers prayed anger holiness glass witnesses sing';
  expect(words.split(' ').map(stem).join(' ')).toBe(
    'forgive forgiv forgiv kind pray pray ang holi glass witness sing',
  );
});

test.each([
  ['love', 'love', 200],
  ['love', 'love of god', 100],
  ['love', 'lovers', 70],
  ['love', 'false lovers', 55],
  ['love', 'beloved', undefined],
  ['kindness', 'kind', 60],
  ['angels', 'angelic angel', 45],
  ['forgiving', 'forgiveness', 45],
  ['forgiving enemies', 'forgiveness of enemies', 175],
  ['belief', 'unbelief', 30],
  ['rightousness', 'righteousness', 20],
  ['jeruselum', 'jerusalem', 8],
  ['samsen', 'samuel', undefined],
  ['anger', 'angry', undefined],
  ['joy OR peace', 'joy and peace', 230],
  ['"holy spirit" baptism', 'baptism of the holy spirit', 100],
  ['"holy spirit"', 'holy spirit', 40],
])('%s against "%s" scores %s', (text, slug, score) => {
  expect(searchTopics(indexOf(slug), text).matches[0]?.score).toBe(score);
});

test('the Holy Ghost is no ghost', () => {
  const isSorcery = (text: string) => topicsAbout(text).includes('SORCERY');
  expect([isSorcery('ghosts'), isSorcery('baptism of the Holy Ghost')]).toEqual([true, false]);
});

test.each([
  ['grace AND law', 'GRACE AND LAW, LAWFUL GRACE'],
  ['verses about faith and hope', 'FAITH, HOPE, SHIELD OF FAITH'],
  ['grace -law', 'GRACE, LAWFUL GRACE'],
  ['NOT hope', 'HOPE'],
  ['"Holy Spirit"', 'HOLY SPIRIT, BAPTISM OF THE HOLY SPIRIT'],
  ['spirit -"holy spirit"', 'SPIRIT OF HOLY MEN'],
  ['"grace and law"', 'GRACE AND LAW'],
  ['and', ''],
  ['what does the bible say', ''],
  ['-law', ''],
  ['" "', ''],
  ['constructor', ''],
])('%s finds: %s', async (text, names) => {
  expect(namesOf(await search(text))).toBe(names);
});

test('equal scores go by the number of references, within the category and the limit', () => {
  const rows = indexOf('sin offering', 'sin money', 'sin wilderness').map((row, at) => ({
    ...row,
    r: at % 2,
  }));
  expect(namesOf(searchTopics(rows, 'sin', { limit: 0 }))).toBe('SIN MONEY, SIN OFFERING, SIN WILDERNESS');
  expect(namesOf(searchTopics(rows, 'sin', { category: 'all', limit: 1 }))).toBe('SIN MONEY');
  expect(namesOf(searchTopics(rows, 'sin', { category: 'worship' }))).toBe('SIN OFFERING');
});

test.each([
  ['what is hope like', 'FAITH', 'FAITH, HOPE'],
  ['hope', 'UNKNOWN', 'HOPE'],
  ['law -grace', 'GRACE', 'LAW'],
  ['law OR hope', 'HOPE', 'HOPE, LAW, GRACE AND LAW, LAWFUL GRACE'],
])('"%s", taken to be about %s, finds %s', async (typed, subject, names) => {
  expect(namesOf(await searchQuestion(search, typed, subject, {}))).toBe(names);
});

test('a topic is found by its name in any case, or by one search', async () => {
  const topics = ['FAITH', 'HOLY SPIRIT'].map((n) => ({ n, e: [] }));
  const found = ['Faith', 'spirit', 'hope', 'xyzzy'].map(
    async (name) => (await findTopic(topics, name, search))?.n,
  );
  expect(await Promise.all(found)).toEqual(['FAITH', 'HOLY SPIRIT', undefined, undefined]);
});

test.each([
  ['Ephesus (hope)', 'EPHESUS'],
  ['Edessa (hope)', undefined],
  ['Ephesus — Hope', 'EPHESUS'],
  ['Pi-Hahiroth / Red Sea', 'PIHAHIROTH'],
  ['Edessa & Ephesus', 'EPHESUS'],
  ['Melita (Malta)', 'MELITA (MALTA)'],
  ['lot the', 'LOT, THE'],
])('what another tool calls "%s" is the topic %s', async (name, topic) => {
  const names = ['HOPE', 'EPHESUS', 'PIHAHIROTH', 'RED SEA', 'MELITA', 'MELITA (MALTA)', 'LOT', 'LOT, THE'];
  const topics = names.map((n) => ({ n, e: [] }));
  expect((await findTopic(topics, name, search))?.n).toBe(topic);
});

test.each([
  ['LOVE', 'virtues'],
  ['RIGHTEOUSNESS', 'doctrine'],
  ['RESURRECTION', 'events'],
  ['EGYPT', 'places'],
  ['OFFERINGS', 'people'],
  ['PEACE OFFERING', 'worship'],
  ['SIGNS AND WONDERS', 'prophetic'],
  ['constructor', 'other'],
  ['', 'other'],
])('%s belongs to %s', (name, category) => {
  expect(categoryOf(name)).toBe(category);
});

test('a letter lists its topics of a category by name', () => {
  expect(topicsUnder(index, 'H', 'all').map(({ n }) => n)).toEqual(['HOLY SPIRIT', 'HOPE']);
  expect(topicsUnder(index, 'H', 'virtues').map(({ n }) => n)).toEqual(['HOPE']);
});

test('the topic of the day moves on at local midnight, among the topics of some size', () => {
  const large = indexOf('a', 'b', 'c', 'd', 'e', 'f', 'g').map((row) => ({ ...row, r: 6, e: 3 }));
  const at = (time: string) => topicOfDay([...index, ...large], new Date(time))?.n;
  expect([at('2024-03-15T00:01'), at('2024-03-15T23:59'), at('2024-03-16T00:01')]).toEqual(['D', 'D', 'E']);
  expect(topicOfDay(index)).toBeNull();
});

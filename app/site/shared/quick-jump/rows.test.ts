/*
 * Pins down which quick-jump rows a typed text gives, and in what order. `baseRows` returns three
 * groups: what the text names, what answers it, and the searches. Most tests join them with
 * `flat()` and compare titles, so a position in the joined list also shows which group comes
 * first. Where the border between groups matters, a test takes the groups apart itself. Only the
 * Spanish test touches global state, and it restores that at its end.
 */
import { expect, test, vi } from 'vitest';
import { missingFor } from '../../lib/bible/absent-books';
import { createPhrases } from '../i18n/core/phrases';
import spanish from '../locales/es-phrases.json';
import { baseRows, mayBeAnswered } from './rows';
import { savedRows } from './saved';

/**
 * Four recent verses are handed in although three are shown, so the cut is tested too. No answers
 * are given, so the middle group is empty here.
 */
const rowsOf = (typed: string, isDesktop = true) =>
  baseRows(typed, { recent: ['Ruth 1:16', 'Job 19:25', 'Jude 24', 'Acts 2:38'], isDesktop }).flat();
const titlesOf = (typed: string, isDesktop = true) => rowsOf(typed, isDesktop).map(({ title }) => title);

test.each([
  ['John 3:16', 'John 3:16'],
  ['Genesis', 'Genesis (chapter 1)'],
  ['1 Cor. 13', '1 Corinthians 13'],
  ['III John 1', '3 John'],
  ['jude', 'Jude'],
  ['1 John', '1 John (chapter 1)'],
  ['1 John 4:8', '1 John 4:8'],
  ['jhn 3:16-18, 21', 'John 3:16-18, 21'],
  ['Ps 23', 'Psalms 23'],
  ['Song of Songs 2', 'Song of Solomon 2'],
  ['gen1:1', 'Genesis 1:1'],
  ['phil 4:13', 'Philippians 4:13'],
])('%s opens %s, and the reader gets it as typed', (typed, sub) => {
  // The spaces around the text must reach neither the title nor the address. Both carry the text
  // as typed, while `sub` alone shows how it was understood: "1 Cor. 13" stays in the link, "1
  // Corinthians 13" stands below.
  expect(rowsOf(` ${typed} `)[0]).toMatchObject({
    title: `Open ${typed} in the Study Bible`,
    sub,
    to: { address: `/read/?ref=${encodeURIComponent(typed)}` },
  });
});

test('a book stays offered while its name is typed on, but below the answers where that is a word by itself', () => {
  for (const [name, least] of [
    ['1 Corinthians', 4],
    ['Song of Solomon', 4],
    ['Revelation', 3],
  ] as const)
    for (let length = least; length <= name.length; length++) {
      // Each prefix is tried from the shortest that must work: "1 co", "1 cor" and so on up to the
      // full name. The second argument of `expect` names the prefix that failed, which the loop
      // would otherwise hide.
      const typed = name.slice(0, length).toLowerCase();
      expect(baseRows(typed, { recent: [], isDesktop: true })[0][0]?.sub, typed).toBe(`${name} (chapter 1)`);
    }
  // A beginning that is also a word has its book row pushed after the searches, hence the last
  // place.
  expect(titlesOf('philip').at(-1)).toBe('Open Philippians in the Study Bible');
  expect(titlesOf('ecclesia').at(-1)).toBe('Open Ecclesiastes in the Study Bible');
});

test('a list of one chapter that names its book again has one row', () => {
  expect(titlesOf('John 3:16, John 3:18')[0]).toBe('Open John 3:16, 18 in the Study Bible');
});

// The chapter is clamped to those the book has, and the verse is dropped: 151 becomes 150, 0
// becomes 1, and John 3:99 keeps its chapter 3.
test.each([
  ['psalm 151', 'Psalms has 150 chapters.', 'Psalms 150'],
  ['jer 2999', 'Jeremiah has 52 chapters.', 'Jeremiah 52'],
  ['John 3:99', 'John 3 has 36 verses.', 'John 3'],
  ['John 0:16', 'John has 21 chapters.', 'John 1'],
])('%s is past the end, which is said: %s', (typed, missing, ref) => {
  expect(missingFor(typed)).toBe(missing);
  expect(titlesOf(typed)[0]).toBe(`Open ${ref} in the Study Bible`);
});

// Verses of one chapter share a row, even with a gap between them. The last row is cut off because
// it is the topic search.
test('passages of several chapters have a row each', () => {
  expect(titlesOf('romans 8:28, 38-39; 12:1 and ps 23').slice(0, -1)).toEqual([
    'Open Romans 8:28, 38-39 in the Study Bible',
    'Open Romans 12:1 in the Study Bible',
    'Open Psalms 23 in the Study Bible',
  ]);
});

// A number without a language gives both lexicons, Greek first. "constructor" is a name that plain
// objects inherit, so a careless lookup by key would find something for it.
test.each([
  ['g 0025', ["Strong's G25"]],
  ['H-7', ["Strong's H7"]],
  ['strongs 3056', ["Strong's G3056", "Strong's H3056"]],
  ['hebrew 430', ["Strong's H430"]],
  ['G12345', []],
  ['G-', []],
  ['John 3:16 please', []],
  ['constructor', []],
  ['philip', []],
  ['first', []],
  ['church', []],
  ['study together', ['Start Collaboration', 'Join Session…']],
  ['bible reading plan', ['Reading Plans']],
  ['how to read the bible in a year', ['Reading Plans']],
  ['strong', ["Strong's", 'Morph Search — find a Strong’s word']],
  ['note', ['Notebook', 'Study Notebook']],
  ['word st', ['Word Study']],
  ['חסד', ['Look up “חסד”']],
])('%s gives %j, and then the topic', (typed, titles) => {
  // One title more than expected is compared, so an extra row before the topic search fails the
  // test. What follows that search is left open.
  expect(titlesOf(typed).slice(0, titles.length + 1)).toEqual([...titles, `Search topic “${typed}”`]);
});

test('a sentence is looked for among the verses first, a word among the topics', () => {
  const [find, topic] = [
    (text: string) => `Find “${text}” in the Bible`,
    (text: string) => `Search topic “${text}”`,
  ];
  expect(titlesOf('firmament')).toEqual([topic('firmament'), find('firmament')]);
  expect(titlesOf('all things work together')).toEqual([
    find('all things work together'),
    topic('all things work together'),
  ]);
  // A question has several words too, yet the topic goes first. Quotation marks turn even a phrase
  // into a search for verses, and the title is written without them.
  expect(titlesOf('how do I deal with my anger')[0]).toBe(topic('how do I deal with my anger'));
  expect(titlesOf('“the joy of the lord”')[0]).toBe(find('the joy of the lord'));
  expect(titlesOf('G25')).toEqual(["Strong's G25", topic('G25')]);
});

test.each([
  'be strong and courageous',
  'neither jew nor greek',
  'who wrote hebrews',
  'strong tower',
  'sea',
  'god’s plan for my life',
])('nothing comes before what answers "%s"', (typed) => {
  // The middle group is skipped. "strong tower" still gets the Morph Search row, but second among
  // the searches, so `searches[0]` holds the typed text.
  const [before, , searches] = baseRows(typed, { recent: [], isDesktop: true });
  expect(before).toEqual([]);
  expect(searches[0]?.title).toContain(typed);
});

test('what answers a text stands below what it names, and above the searches', () => {
  const answers = [
    { ref: 'Ruth 1:16', text: 'And Ruth said, …' },
    { topic: 'RUTH', references: 1 },
  ];
  const rows = baseRows('ruth', { recent: [], isDesktop: true, answers }).flat();
  expect(rows.map(({ title, sub, to }) => [title, sub, to])).toEqual([
    ['Open ruth in the Study Bible', 'Ruth (chapter 1)', { address: '/read/?ref=ruth' }],
    ['Ruth 1:16', 'And Ruth said, …', { address: '/read/?ref=Ruth%201%3A16' }],
    ['RUTH', 'Topic · 1 reference', { topic: 'RUTH' }],
    ['Search topic “ruth”', expect.any(String), { address: '/builder/index.html#topic=ruth' }],
  ]);
  // A book's bare name may still be answered, as may a text that only begins like a reference. A
  // full reference or a Strong's number may not, nor may "ab", since more than two characters are
  // needed.
  expect(['ruth', 'jesus wept', 'job 2 men', 'Ruth 1:16', 'G25', 'ab'].map(mayBeAnswered)).toEqual([
    true,
    true,
    true,
    false,
    false,
    false,
  ]);
});

// Five rows fit. With own rows near the text and none meant by it, the answers get four places: A
// to D stay, E goes, and "On grace" takes the fifth. With two answers there is room for both own
// rows. A close match is inserted at index 1 instead, giving A, the own row, B, C, D.
test('one of the user’s own things stands among the answers, in place of the last; with several words, after the first', () => {
  const answers = ['A', 'B', 'C', 'D', 'E'].map((topic) => ({ topic, references: 1 }));
  const items = ['On grace', 'By grace', 'Mercy', 'The armour our Saviour gives'].map((title) => ({ title }));
  const answering = (typed: string, given = answers) =>
    baseRows(typed, {
      recent: [],
      isDesktop: true,
      answers: given,
      own: savedRows(items, typed).filter(({ isNear }) => isNear),
    })[1].map(({ title }) => title);
  expect(answering('grace')).toEqual(['A', 'B', 'C', 'D', 'On grace']);
  expect(answering('grace', answers.slice(0, 2))).toEqual(['A', 'B', 'On grace', 'By grace']);
  // The title is spelled "armour" and "Saviour", so this also checks that either spelling finds
  // it.
  expect(answering('armor savior')).toEqual(['A', 'The armour our Saviour gives', 'B', 'C', 'D']);
});

test('nothing typed gives three recent verses and the three panels', () => {
  expect(titlesOf(' ')).toEqual(['Ruth 1:16', 'Job 19:25', 'Jude 24', 'Explorer', 'Library', 'Notebook']);
});

// "Churches" matches by its beginning, and only when `isDesktop` is false.
test('the web edition offers its groups', () => {
  expect(titlesOf('Churches near me', false)[0]).toBe('Gatherwell');
});

test('on a Spanish page the tools are found by both names, and a book is called by its own', () => {
  // Only Genesis has a translated name here. Every other key returns its fallback.
  const QvI18n = { t: (key: string, fallback: string) => (key === 'book.GEN' ? 'Génesis' : fallback) };
  vi.stubGlobal('window', { QvI18n, QvPhrases: createPhrases(spanish) });
  // Tool titles are kept in English from import and translated on each call, so a `window` stubbed
  // after import still takes effect. The typed text is compared with both names, and "cronologia"
  // matches without its accent.
  expect(['cuaderno', 'notebook', 'cronologia'].map((typed) => titlesOf(typed)[0])).toEqual([
    'Cuaderno',
    'Cuaderno',
    'Cronología',
  ]);
  expect(rowsOf('genesis')[0]?.sub).toBe('Génesis (capítulo 1)');
  vi.unstubAllGlobals();
});

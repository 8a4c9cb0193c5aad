/*
 * Holds the Bible text of the built site against its own rules of order, spelling and numbering,
 * against the module with the source's markup, and against single verses written out here. All
 * rows are read once, as the tests load, and shared by name, such as 'GEN 1:1'; no test changes
 * them. The tests that go through the whole text gather what offends in a list, so that one
 * failure shows every such verse.
 */
import { expect, test } from 'vitest';
import { type VerseRow, verseText } from '../app/site/lib/bible/verse-text';
import { META } from '../app/site/strongs/meta';
import { words as wordsOfChrist } from '../app/site/verses/core/words-of-christ';
import { SITE } from '../tools/testing/built';
import { readBook, bible as step } from './bible';
import { readVerses } from './bible/module';

const bible = new Map(META.books.map((book) => [book.id, readBook(`${SITE}/strongs/v`, book)]));
/** Every verse with its name: 'GEN 1:1'. */
const verses = new Map<string, VerseRow>();
for (const [id, rows] of bible) for (const row of rows) verses.set(`${id} ${row[0]}:${row[1]}`, row);

test('every book has all its verses, in order', () => {
  // Within a chapter the verse goes up by one; otherwise it must be verse 1 of the next chapter.
  // After 3:24 only 3:25 or 4:1 will do, and the first row, with none before it, has to be 1:1.
  const follows = ([chapter, verse]: VerseRow, before: VerseRow | undefined) =>
    before?.[0] === chapter ? verse === before[1] + 1 : verse === 1 && chapter === (before?.[0] ?? 0) + 1;
  for (const { id, vcount } of META.books) {
    const rows = bible.get(id) ?? [];
    // The order alone wouldn't show that verses are missing at the end of a book.
    expect(rows.length, id).toBe(vcount);
    expect(rows.filter((row, index) => !follows(row, rows[index - 1]))).toEqual([]);
  }
  // Rows of the same name share one place in the map, so a verse under a wrong name that is
  // already taken makes this total fall short.
  expect(verses.size).toBe(META.counts.verses);
});

test('every verse reads cleanly', () => {
  // After the first pattern come stray or double spaces, a space on the wrong side of punctuation,
  // a space missing beside it, and two words run together, as in "theLord".
  const faults = [
    /[^A-Za-z ,.:;?!'()[\]—-]/, // markup, entities, letters of other scripts
    /^ | $| {2}/,
    / [,.:;?!)\]]|[([] /,
    /[,.:;?!)\]][A-Za-z([]|[A-Za-z][([]/,
    /[a-z][A-Z]/,
    /(?<!joint)-(?!ward)/, // a hyphen in a name
  ];
  // The name is there for the failure's message and is split off before the patterns are tried:
  // the digits of 'GEN 1:1' would trip the first one.
  const texts = [...verses].map(([name, row]) => `${name}|${verseText(row[2])}`);
  expect(texts.filter((line) => faults.some((fault) => fault.test(line.split('|')[1] ?? '')))).toEqual([]);
});

test('the text is that of the source, whatever numbers its words bear', () => {
  const folder = step.sources.module.find(SITE) ?? '';
  const joined = new Set<string>();
  const changed: string[] = [];
  for (const { book, chapter, verse, markup } of readVerses(folder)) {
    // Notes and titles have to be tried before single tags. Otherwise only their tags would go,
    // and their words would stay in the verse.
    const source = markup
      .replace(/<(note|title)\b.*?<\/\1>|<[^>]*>|\\nd |\\\+nd\*|¶/gs, '')
      .replace(/’/g, "'")
      .replace(/æ/gi, (letter) => (letter === 'æ' ? 'ae' : 'Ae'));
    const text = verseText(verses.get(`${book} ${chapter}:${verse}`)?.[2] ?? []);
    // Spaces, hyphens and capitals don't count, so "mid night" and "midnight" are equal here. A
    // verse that has no row gives no letters and is listed as changed.
    const letters = (words: string) => words.replace(/[\s-]/g, '').toLowerCase();
    if (letters(source) !== letters(text)) changed.push(`${book} ${chapter}:${verse}`);
    // The source takes a word apart where each half has a number.
    const apart = new Set(source.match(/[\w']+/g));
    // A word that the source lacks in this verse was joined from parts. Words with a capital are
    // passed over, so "Whosoever" at the head of a sentence isn't listed.
    for (const word of text.match(/[\w']+/g) ?? [])
      if (!apart.has(word) && !/^[A-Z]/.test(word)) joined.add(word);
  }
  expect(changed).toEqual([]);
  // The comparison of letters can't see a joining, so the full list is fixed here: any new joined
  // word fails the test.
  expect([...joined].sort().join(' ')).toBe(
    'boldly burdensome cannot footstool goatskins hereof likeminded midnight shewbread thereby therein whatsoever ' +
      'wherein whereof whereto whereunto wherewith whomsoever whosoever',
  );
});

test('the red letters are those of the source, and where his words are told again', () => {
  const folder = step.sources.module.find(SITE) ?? '';
  const inSource = new Set<string>();
  // One marked phrase is enough to count the whole verse. These keys have dots, 'MAT.26.75',
  // unlike the names in `verses`.
  for (const { book, chapter, verse, markup } of readVerses(folder))
    if (markup.includes('who="Jesus"')) inSource.add(`${book}.${chapter}.${verse}`);
  expect([...inSource].filter((key) => !(key in wordsOfChrist))).toEqual([]);
  // The keys keep the order in which `wordsOfChrist` lists them, so this list must follow it.
  expect(Object.keys(wordsOfChrist).filter((key) => !inSource.has(key))).toEqual([
    'MAT.26.75',
    'MRK.6.9',
    'LUK.22.61',
    'JHN.4.53',
    'JHN.6.41',
    'JHN.13.11',
    'JHN.18.6',
    'JHN.18.9',
    'JHN.21.23',
    // The voice that Peter calls Lord.
    'ACT.10.13',
    'ACT.10.15',
    'ACT.11.7',
    'ACT.11.9',
    '1TI.5.18',
    'REV.16.15',
  ]);
});

test("every Strong's number belongs to a word", () => {
  const wrong: string[] = [];
  for (const [name, [, , tokens, strongs = {}]] of verses) {
    for (const [index, number] of Object.entries(strongs)) {
      // The numbers are kept by the place of their word among the tokens. A place beyond the last
      // token gives an empty text, which has no letter and is reported too.
      const token = tokens[Number(index)] ?? '';
      // "H430" passes, but "H0430" doesn't: zeros in front must be gone.
      if (!/[A-Za-z]/.test(token) || !/^[GH][1-9]\d*$/.test(number)) wrong.push(`${name} ${token} ${number}`);
    }
  }
  expect(wrong).toEqual([]);
});

test.each([
  ['GEN 1:1', 'In the beginning God created the heaven and the earth.'],
  ['GEN 1:3', 'And God said, Let there be light: and there was light.'],
  [
    'EXO 17:16',
    'For he said, Because the LORD hath sworn that the LORD will have war with Amalek from generation to generation.',
  ],
  [
    'EXO 32:32',
    'Yet now, if thou wilt forgive their sin—; and if not, blot me, I pray thee, out of thy book which thou hast written.',
  ],
  [
    'EST 1:1',
    'Now it came to pass in the days of Ahasuerus, (this is Ahasuerus which reigned, from India even unto Ethiopia, over an hundred and seven and twenty provinces:)',
  ],
  ['PSA 23:1', 'The LORD is my shepherd; I shall not want.'],
  [
    'DAN 3:23',
    'And these three men, Shadrach, Meshach, and Abednego, fell down bound into the midst of the burning fiery furnace.',
  ],
  [
    'LUK 20:25',
    "And he said unto them, Render therefore unto Caesar the things which be Caesar's, and unto God the things which be God's.",
  ],
  [
    'JHN 3:16',
    'For God so loved the world, that he gave his only begotten Son, that whosoever believeth in him should not perish, but have everlasting life.',
  ],
  ['JHN 11:35', 'Jesus wept.'],
  [
    'HEB 4:16',
    'Let us therefore come boldly unto the throne of grace, that we may obtain mercy, and find grace to help in time of need.',
  ],
  ['HEB 5:3', 'And by reason hereof he ought, as for the people, so also for himself, to offer for sins.'],
  ['REV 22:21', 'The grace of our Lord Jesus Christ be with you all. Amen.'],
])('%s', (name, text) => {
  // Only the verse itself is compared: the row of PSA 23:1 also holds the psalm's title, which
  // `verseText` leaves out.
  expect(verseText(verses.get(name)?.[2] ?? [])).toBe(text);
});

test.each([
  ['a paragraph', 'GEN 1:6', /^¶ And God said ,/],
  ['a margin note', 'GEN 1:4', / \+ 1\.4 the light from …: Heb \. between the light/],
  ['a psalm’s title', 'PSA 23:1', / \+ 23\.0 A Psalm of David \.$/],
  ['a stanza’s letter', 'PSA 119:9', /^¶ Wherewithal .* \+ 119\.0 ב BETH \.$/],
  ['the close of a letter', 'HEB 13:25', / \+ 13\.25 Written to the Hebrews from Italy by Timothy \.$/],
])('the tokens keep %s', (_, name, tokens) => {
  // Joined by spaces, punctuation stands apart as its own token, hence "said ,". The patterns that
  // begin with ^ or end with $ also fix where the mark or note stands in the row.
  expect(verses.get(name)?.[2].join(' ')).toMatch(tokens);
});

test.each([
  ['1JN 2:23', 'acknowledgeth', 'G3670'], // The phrase is "he that acknowledgeth".
  ['1JN 2:23', 'that', undefined],
  ['2CO 3:4', 'God-ward', 'G2316'], // "God" and "ward" have a number each.
  ['HEB 11:37', 'goatskins', 'G122'], // Two words in Greek, "skins of goats".
  ['MAT 28:19', 'Go', 'G4198'], // "Go ye"
  ['PSA 51:1', 'blot', 'H4229'], // "blot out"
  ['PSA 51:1', 'out', undefined],
  ['EXO 20:2', 'brought', 'H3318'], // "brought thee out"
  ['EXO 34:6', 'passed', 'H5674'], // "passed by"
  ['EXO 34:6', 'before', 'H6440'], // "before him"
  ['GEN 3:13', 'beguiled', 'H5377'], // "beguiled me"
  ['MAT 9:22', 'thee', 'G4571'], // "made thee whole"
  ['JHN 3:16', 'should', undefined], // "should not perish"
  ['JHN 3:16', 'perish', 'G622'],
  ['GEN 2:17', 'surely', 'H4191'], // The Hebrew has "dying thou shalt die".
  ['MAT 13:3', 'sower', 'G4687'], // "a sower went forth to sow" has the word twice.
  ['MAT 13:3', 'sow', 'G4687'],
  ['ROM 1:27', 'lust', 'G3715'], // Here and below, the module gives each word its neighbour's number.
  ['ACT 26:3', 'patiently', 'G3116'],
  ['REV 15:3', 'Lamb', 'G721'],
  ['REV 18:1', 'heaven', 'G3772'],
  ['MAT 16:18', 'this', 'G5026'], // "This" has a number for each of its forms in Greek.
  ['JHN 17:11', 'those', 'G846'], // "Keep them", not "that they may be".
  ['JHN 17:11', 'they', undefined],
])("%s: the Strong's number of %s is %s", (name, word, number) => {
  const [, , tokens = [], strongs = {}] = verses.get(name) ?? [];
  // `indexOf` finds the first token spelled just so, capitals included; a later one of the same
  // spelling isn't looked at. A word that the verse lacks gives undefined as well, so a row that
  // expects undefined needs a word that really stands there.
  expect(strongs[tokens.indexOf(word)]).toBe(number);
});

/*
 * Checks how typed text becomes a search: the spellings sought in the Bible's text, the words
 * suggested, the verses that several words share, and the entries found in the lexicons. The first
 * tests call plain functions, while those after the small lexicon share the one searcher built
 * from it. They expect ids in order, which checks the ranking along with the hits, so a new entry
 * there can change the result of several rows.
 */
import { expect, test } from 'vitest';
import type { OccurrencePair } from '../../lib/bible/concordance';
import { versesWithAll } from '../advanced/rows';
import { createLexiconSearch, isPhraseAt, sharedVerses, soughtBy, suggestWords } from './matching';

// Each term gives a list of spellings, and each spelling is a list of words. "birth right" has
// "birthright" under both of its words, so a verse with just the joined word fulfils both.
test.each([
  [' (God) — LORD’s Love, ', [[['god']], [["lord's"]], [['love']]]],
  ['savior', [[['savior'], ['saviour']]]],
  ['forever', [[['forever'], ['for', 'ever']]]],
  ['loves', [[['loves'], ['loveth']]]],
  [
    'birth right',
    [
      [['birth'], ['birthright']],
      [['right'], ['birthright']],
    ],
  ],
  ['"born again" not', [[['born', 'again']], [['not']]]],
  [
    'truly, truly',
    [
      [
        ['truly', 'truly'],
        ['truly', 'verily'],
        ['verily', 'truly'],
        ['verily', 'verily'],
      ],
    ],
  ],
  ['love -savior -"the World"', [[['love']]], [[['savior'], ['saviour']], [['the', 'world']]]],
])('%s is read as the concordance lists words', (query, wanted, unwanted = []) => {
  expect(soughtBy(query)).toEqual({ wanted, unwanted });
});

test('a long passage is not sought in every spelling that it could have', () => {
  const [spellings = []] = soughtBy(`"${'savior '.repeat(40)}"`).wanted;
  // Each "savior" has two spellings, so six words make 64. From the seventh on, another doubling
  // would pass MAX_SPELLINGS, and only the first spelling is appended.
  expect(spellings.length).toBe(64);
  expect(spellings[0]).toEqual(Array(40).fill('savior'));
});

test('punctuation does not part a phrase, and another word does', () => {
  const tokens = ['Verily', ',', 'verily', ',', 'I', 'say'];
  expect(isPhraseAt(['verily', 'verily'], tokens, 0)).toBe(true);
  // Places count the punctuation too: 2 is the second "verily", and "I" stands between it and
  // "say".
  expect(isPhraseAt(['verily', 'say'], tokens, 2)).toBe(false);
});

test('the first fourteen words that fit are suggested, the most frequent first', () => {
  const words = Array.from({ length: 20 }, (_, index): [string, number] => [`lo${index}`, index]);
  const found = suggestWords([['glory', 99], ...words], 'Lo').map(([word]) => word);
  // The list is cut before it is sorted: lo0 to lo13 fill the fourteen places, and lo14 to lo19
  // are left out though they are more frequent.
  expect([found.length, found[0]]).toEqual([14, 'lo13']);
  expect(suggestWords([['saviour', 9]], 'savior')).toEqual([['saviour', 9]]);
});

test('a verse with all words counts once: by the first place of a word, by the last of a number', () => {
  const lists: OccurrencePair[][] = [
    [
      [9, 1],
      [9, 4],
      [3, 2],
      [5, 0],
    ],
    [
      [3, 7],
      [9, 2],
    ],
  ];
  // Verse 5 is missing from the second list. Verse 9 stands twice in the first, at 1 and at 4:
  // sharedVerses keeps 1, and versesWithAll keeps 4.
  expect(sharedVerses(lists).join(' ')).toBe('9,1 3,2');
  expect(versesWithAll(lists).join(' ')).toBe('9,4 3,2');
});

/**
 * Number keys are walked in ascending order wherever they are written, so H1697 comes before H2557
 * within one rank.
 */
const lexicons = createLexiconSearch(
  {
    G: {
      1: { def: 'like agape' },
      2: { kjv: 'Agape' },
      3: { translit: 'philagápē' },
      4: { translit: 'agápē', lemma: 'ἀγάπη' },
      86: { translit: 'háidēs', lemma: 'ᾅδης', def: 'properly, unseen, i.e. "Hades"' },
      2195: { kjv: 'Zacchaeus' },
      2435: { kjv: 'mercyseat, propitiation' },
      2596: { translit: 'katá', lemma: 'κατά' },
      2962: { translit: 'kýrios', lemma: 'κύριος' },
      4396: { kjv: 'prophet' },
      5330: { kjv: 'Pharisee' },
    },
    H: {
      430: { lemma: 'אֱלֹהִים', translit: 'ʼĕlôhîym' },
      1035: { lemma: 'בֵּית לֶחֶם', translit: 'Bêyth Lechem' },
      1285: { translit: 'bᵉrîyth' },
      2557: { kjv: 'leaven(-ed bread)' },
      2948: { kjv: 'hand breadth' },
      3899: { kjv: '(shew-) bread, food' },
      6854: { translit: 'tsᵉphardêaʻ', kjv: 'frog' },
      7473: { kjv: 'shepherd' },
      1697: { lemma: 'דָּבָר', translit: 'dâbâr' },
      2617: { lemma: 'חֶסֶד', translit: 'chêçêd', kjv: 'mercy, (loving-) kindness' },
      3068: { lemma: 'יְהֹוָה', translit: 'Yᵉhôvâh' },
      3335: { kjv: 'purpose', def: 'to have a plan' },
      3467: { kjv: 'save(-iour), deliver(-er, -ing)' },
      4741: { kjv: 'plane', def: 'a carving chisel' },
      5826: { kjv: 'help, succour' },
      7307: { translit: 'rûwach' },
    },
  },
  {
    words: { G: [], H: Object.assign([], { 2557: 'châmêts|leavened bread', 3899: 'lechem|bread · food' }) },
    sounds: '',
  },
);

// "AGAPE" shows the ranks: G4 is called so, G2 is rendered so, G3 has it within its name and G1
// within its definition. "αγα" only begins a name, which is enough for suggest but not for
// written. "430" is read as G430, which is absent here, and suggest looks no further.
test.each([
  ['search', 'AGAPE', 'G4 G2 G3 G1'],
  ['search', 'prophets', 'G4396'],
  ['search', 'ἀγάπης', 'G4'],
  ['written', 'ἀγάπης', 'G4'],
  ['written', 'αγαπη', 'G4'],
  ['written', 'αγα', ''],
  ['searchAlike', 'Farisees', 'G5330'],
  ['searchAlike', 'Zakeus', 'G2195'],
  ['searchAlike', 'propiciation', 'G2435'],
  ['searchAlike', 'Zakeus the Pharisee', 'G2195 G5330'],
  ['searchAlike', 'prophet of mercyseat', ''],
  ['searchAlike', 'xylophone', ''],
  ['searchAlike', 'xylophone of the Pharisee', ''],
  ['suggest', 'agape', 'G4 G2'],
  ['suggest', 'αγα', 'G4'],
  ['suggest', 'h0430', 'H430'],
  ['suggest', '003', 'G3'],
  ['suggest', '430', ''],
] as const)('in the Greek lexicon, %s "%s" gives: %s', (kind, text, ids) => {
  expect(
    lexicons[kind](text, 'G')
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});

test.each([
  ['elohim', 'H430'],
  ['elohiym', 'H430'],
  ['אלהים', 'H430'],
  ['berith', 'H1285'],
  ['chesed', 'H2617'],
  ['hesed', 'H2617'],
  ['ḥesed', 'H2617'],
  ['lovingkindness', 'H2617'],
  ['ruach', 'H7307'],
  ['ruwach', 'H7307'],
  ['yahweh', 'H3068'],
  ['rooach', 'H7307'],
])('a Hebrew word is found as people type it: %s', (text, id) => {
  // toMatchObject compares the length of the array as well, so a second match would fail the row.
  expect(lexicons.suggest(text, 'H')).toMatchObject([{ id }]);
});

// "save(-iour)" is read as "saviour" too. "helper" finds nothing itself, so search falls back to
// "help". For "bread", H3899 leads by its gloss, while H2948 merely has the letters in "breadth".
test.each([
  ['savior', 'H3467'],
  ['deliverer', 'H3467'],
  ['helper', 'H5826'],
  ['bringer', ''],
  ['plans', 'H3335'],
  // What means the word comes before what only has it.
  ['bread', 'H3899 H2557 H2948'],
])('the Hebrew lexicon has %s by how it renders its words: %s', (text, ids) => {
  expect(
    lexicons
      .search(text, 'H')
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});

// named looks in both lexicons and stops at the first test that finds something. "καθ᾽" has lost
// its vowel, so it is also tried as "κατ" with each vowel added, which gives "κατα". "lov" finds
// nothing, since names, sounds and words of a definition must match whole.
test.each([
  ['κύριοσ', 'G2962'],
  ['κύριος,', 'G2962'],
  ['kurios', 'G2962'],
  ['agapay', 'G4'],
  ['καθ᾽', 'G2596'],
  ['κατ’', 'G2596'],
  ['hades', 'G86'], // Its transliteration has an "i", but its definition names it.
  ['davar', 'H1697'],
  ['brit', 'H1285'],
  ['חֶ֣סֶד', 'H2617'], // With an accent for reading aloud.
  ['\u200fחסד\u200e', 'H2617'],
  ['בֵּֽית־לֶ֖חֶם', 'H1035'],
  ['יְהוָה', 'H3068'],
  ['lov', ''],
  ['…', ''],
])('a word copied from elsewhere, or typed as it sounds, is known: %s', (text, ids) => {
  expect(
    lexicons
      .named(text)
      .map(({ id }) => id)
      .join(' '),
  ).toBe(ids);
});

test('a misspelt English word is that word, and not the beginning of a Hebrew one that sounds alike', () => {
  const found = [...lexicons.search('shepard', 'H'), ...lexicons.searchAlike('shepard', 'H')];
  // searchAlike corrects the word to "shepherd" and returns before it tries beginnings by sound,
  // which keeps H6854 out.
  expect(found.map(({ id }) => id)).toEqual(['H7473']);
});

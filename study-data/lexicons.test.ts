/*
 * Checks the finished Greek and Hebrew lexicon files under SITE. All entries are read once into
 * one map that the tests share. The first tests hold them against the page's counts and the
 * numbers in the verse text; the next look for damage, such as open brackets or words run
 * together; the last compares chosen entries with what they should say.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../app/site/lib/bible/books';
import type { Lexicon, LexiconEntry } from '../app/site/lib/bible/concordance';
import { parseDataFile } from '../app/site/lib/bible/data-file';
import { META } from '../app/site/strongs/meta';
import { SITE } from '../tools/testing/built';
import { readBook } from './bible';

const entries = new Map<string, LexiconEntry>();
// The files key their entries by the bare number, so the letter is put back: G26 and H26 would
// otherwise overwrite each other.
for (const language of ['G', 'H']) {
  const text = readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8');
  for (const [number, entry] of Object.entries(parseDataFile<Lexicon>(text, `LEX_${language}`))) {
    entries.set(language + number, entry);
  }
}

test('there are as many entries as the page says', () => {
  const count = (language: string) => [...entries.keys()].filter((id) => id.startsWith(language)).length;
  expect([count('G'), count('H')]).toEqual([META.counts.greekLex, META.counts.hebrewLex]);
});

test('every number in the text, and every number that an entry cites, has an entry', () => {
  const rows = books.flatMap((book) => readBook(`${SITE}/strongs/v`, book));
  const tagged = rows.flatMap(([, , , strongs = {}]) => Object.values(strongs));
  const cited = JSON.stringify([...entries.values()]).match(/[GH]\d+/g) ?? [];
  expect([...new Set([...tagged, ...cited])].filter((id) => !entries.has(id))).toEqual([]);
});

test('every entry names its word, says what it means, and has no leftovers of markup', () => {
  // A bracketed [idiom] may stay, since the renderings mark idioms so; [phrase] should have become
  // it.
  const leftover = /[<>{}\uFFFD]|--|\(\)|\[phrase]|^[ ;,]| $| {2}/;
  const wrong = [...entries].filter(
    ([, entry]) =>
      !(entry.lemma && entry.translit && entry.pron && (entry.def || entry.kjv)) ||
      Object.values(entry).some((text) => leftover.test(text)),
  );
  expect(wrong).toEqual([]);
});

test('every bracket is closed, and no text ends in the middle of a sentence', () => {
  // The depth is checked at each bracket, not just at the end: "a) (b" has as many opening as
  // closing ones, but falls to -1 at the first.
  const isCut = (text: string) => {
    let depth = 0;
    for (const bracket of text.match(/[()]/g) ?? []) {
      depth += bracket === '(' ? 1 : -1;
      if (depth < 0) return true;
    }
    return depth > 0 || /(?:[;,]|i\.e\.)$/.test(text);
  };
  expect([...entries].filter(([, entry]) => Object.values(entry).some(isCut))).toEqual([]);
});

test('no entry derives a word from itself, and none is printed with words run together', () => {
  // The word boundary keeps G2 from being found in "from G26".
  const citesItself = [...entries].filter(([id, { derivation = '' }]) =>
    new RegExp(`from ${id}\\b`).test(derivation),
  );
  expect(citesItself.map(([id]) => id)).toEqual([]);

  // "forwashing": a word that neither the Bible nor another entry has, though both know what follows "for" or "a".
  const words = (text: string) => text.match(/(?<!\p{L})[a-z]+(?!\p{L})/gu) ?? [];
  // In how many texts a word stands, a text being a verse or an entry; repeats within one text
  // count once.
  const known = new Map<string, number>();
  const learn = (text: string) => {
    for (const word of new Set(words(text))) known.set(word, (known.get(word) ?? 0) + 1);
  };
  for (const book of books)
    for (const [, , tokens] of readBook(`${SITE}/strongs/v`, book)) learn(tokens.join(' '));
  // Definition and renderings make one text, so a faulty word that stands in both still has the
  // count of 1 that isRunTogether looks for.
  const texts = [...entries].map(([id, { def = '', kjv = '' }]) => ({ id, text: `${def} ${kjv}` }));
  for (const { text } of texts) learn(text);
  // For "forwashing" the rest is "washing": the whole must stand in just one text and the rest in
  // more than five. A word that does not fit the pattern looks up the empty string, which is never
  // learnt, and gets 0.
  const isRunTogether = (word: string) =>
    known.get(word) === 1 && (known.get(/^(?:for|a)([a-z]{3,})$/.exec(word)?.[1] ?? '') ?? 0) > 5;
  const found = texts.flatMap(({ id, text }) =>
    words(text)
      .filter(isRunTogether)
      .map((word) => `${id} ${word}`),
  );
  // Real words of this shape, as "aback" is "a" and "back". The pattern starts with a space
  // because each find is written as number and word.
  expect(
    found.filter((word) => !/ (?:aback|ahead|alight|amass|amid|arouse|atry|awhile)$/.test(word)),
  ).toEqual([]);
});

// A row has a number, a label for the test's name and the fields to compare; toMatchObject lets
// the entry have others that the row leaves out.
test.each<[string, string, LexiconEntry]>([
  [
    'G26',
    'a Greek word',
    {
      lemma: 'ἀγάπη',
      translit: 'agápē',
      pron: "ag-ah'-pay",
      derivation: 'from G25 (ἀγαπάω)',
      def: 'love, i.e. affection or benevolence; specially (plural) a love-feast',
      kjv: 'love, (feast of) charity(-ably), dear',
    },
  ],
  ['H2', 'a Hebrew word', { lemma: 'אַב', translit: 'ʼab', pron: 'ab', def: 'father', kjv: 'father' }],
  ['G2962', 'a root without a number', { derivation: 'from κῦρος (supremacy)' }],
  ['G2424', 'a Hebrew root', { derivation: expect.stringContaining('of Hebrew origin (H3091 (') }],
  ['G3588', 'other forms', { derivation: expect.stringMatching(/^including the feminine ἡ, .*article$/) }],
  ['G2537', 'a definition inside the derivation', { derivation: 'of uncertain affinity' }],
  ['G109', 'a semicolon inside brackets', { def: '"air" (as naturally circumambient)' }],
  ['G2316', 'an idiom', { kjv: 'God, god(-ly, -ward), [idiom] exceeding' }],
  ['G256', 'a name as the text has it', { kjv: 'Alphaeus' }],
  ['G25', 'a comparison', { kjv: '(be-)love(-ed). Compare G5368 (φιλέω).' }],
  ['H8052', 'a report, which is heard', { derivation: expect.stringContaining('H8085') }],
  ['G3156', 'a corrected root', { derivation: 'a shorter form of G3161 (Ματταθίας)' }],
  ['G4567', 'a Greek root that was taken for a Hebrew one', { derivation: expect.stringContaining('G4566') }],
  [
    'H5612',
    "a verse's number in the Hebrew Bible",
    { derivation: expect.stringContaining('(Psalm 56:8 (9))') },
  ],
  ['H6726', "no proofreader's notes", { derivation: expect.not.stringMatching(/lemma|corrected/) }],
  [
    'H1253',
    'words run together',
    { def: expect.stringContaining('a soap for washing, or a flux for metals') },
  ],
  ['H802', 'another remark', { def: 'a woman. Often unexpressed in English.' }],
])('%s: %s', (id, _, fields) => {
  expect(entries.get(id)).toMatchObject(fields);
});

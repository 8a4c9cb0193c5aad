/*
 * Compares the renderings and glosses of both built lexicons with the words on which the built
 * text puts their numbers, and the other way round. Entries and rows are read once and shared; the
 * stems by verse and the vocabulary are derived from them, in this order. Words are mostly
 * compared by their stems, so that "loved" answers to "love". Most tests turn each offender into a
 * message and expect an empty list; ids that were found to be in order in spite of the rule are
 * excepted by name.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { englishGloss } from '../../app/site/lib/bible/lexicon';
import { versePlaces } from '../../app/site/lib/bible/verse-text';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';
import { splitOutsideBrackets } from './entry';
import { countRenderings, stemOf, tellingWords } from './renderings';
import { USUAL } from './usual';

/**
 * The files have bare numbers as keys. With the language before it, "26" becomes "G26", as the
 * rows have it.
 */
const entries = ['G', 'H'].flatMap((language) => {
  const text = readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8');
  const lexicon = parseDataFile<Lexicon>(text, `LEX_${language}`);
  return Object.entries(lexicon).map(([number, entry]) => ({ id: language + number, ...entry }));
});

/**
 * The rows no longer tell their book, so the tests that report a place read book by book again.
 */
const rows = books.flatMap((book) => readBook(`${SITE}/strongs/v`, book));

/** The words of an entry's renderings, without their endings. Those in brackets are parts of words, too. */
const renderedBy = (kjv = '') =>
  kjv
    .replace(/\. Compare.*/, '')
    .match(/[A-Za-z]+/g)
    ?.map(stemOf) ?? [];

test('the word that stands most often for another in the text is among its renderings', () => {
  const counts = countRenderings(rows);
  // What only completes another word: "trample under foot", "stony places".
  const completes = new Set(['foot', 'ground', 'him', 'place', 'seed', 'thing'].map(stemOf));
  // The tool looks like a form of "see", as "sawn" does; others are a part of what renders them: "damsel or two".
  const excepted = new Set(['G2031', 'G4249', 'G4359', 'H853', 'H3074', 'H4050', 'H4402', 'H7361']);
  const wrong = entries.flatMap(({ id, kjv }) => {
    const inText = [...(counts.get(id) ?? [])].filter(([word]) => !completes.has(word));
    const terms = renderedBy(kjv);
    // A term may be just the beginning or end of a word, as "loger" is of "astrologer". A single
    // letter has to be the whole word, or "a" would fit whatever begins with it.
    const isRendering = (word: string) =>
      terms.some(
        (term) => term === word || (term.length > 1 && (word.startsWith(term) || word.endsWith(term))),
      );
    const [most = ['', 0]] = inText.toSorted(([, a], [, b]) => b - a);
    // The zero stands in for a number without any counted words, where the maximum of nothing
    // would be minus infinity.
    const known = Math.max(0, ...inText.map(([word, times]) => (isRendering(word) ? times : 0)));
    // From three times on, the best rendering needs more than half the count of the most frequent
    // word: against 10, 5 is reported and 6 passes. With one or two occurrences, it's enough that
    // some rendering occurs at all.
    return kjv && !excepted.has(id) && (most[1] > 2 ? known * 2 <= most[1] : most[1] > 0 && known === 0)
      ? `${id} ${kjv}, but ${most[1]} times "${most[0]}…"`
      : [];
  });
  expect(wrong).toEqual([]);
});

/** The stems of all words in the verses that have a number. */
const verses = new Map<string, Set<string>>();
// Unlike the counts, which take only the word that bears the number, this gives every number of a
// verse the stems of the whole verse.
for (const [, , tokens, strongs = {}] of rows) {
  const stems = tokens.map(stemOf);
  for (const id of new Set(Object.values(strongs))) {
    const words = verses.get(id) ?? new Set();
    for (const stem of stems) words.add(stem);
    verses.set(id, words);
  }
}

// A number that stands in no verse can't be judged and passes, as does an entry without
// renderings.
test('one of the renderings at least stands in the verses of its word', () => {
  const wrong = entries.filter(({ id, kjv }) => {
    const words = [...(verses.get(id) ?? [])];
    return (
      words.length > 0 && kjv && !renderedBy(kjv).some((term) => words.some((word) => word.startsWith(term)))
    );
  });
  expect(wrong.map(({ id, kjv }) => `${id} ${kjv}`)).toEqual([]);
});

test('a word whose definition was taken over from its kin has only the senses of its own verses', () => {
  // Two senses with one English word, or one that the words beside it bring about.
  const excepted = new Set('H674 H801 H924 H1547 H1884 H2479 H3779 H5085 H5732 H7170 H7260'.split(' '));
  const count = (text: string, separator: string) => splitOutsideBrackets(text, separator).length;
  // Senses are parted by semicolons and renderings by commas. Three senses beside two renderings
  // mean that at least one sense has no rendering of its own, and probably came along from the
  // kindred entry. Definitions with a sense that begins with a capital, as names do, are left out.
  const wrong = entries.flatMap(({ id, derivation = '', def = '', kjv = '' }) => {
    const isKin = /^\(Aramaic\)|variation|meaning the same/.test(derivation) && !/(?:^|; )[A-Z]/.test(def);
    return isKin && count(def, ';') > count(kjv, ',') && !excepted.has(id) ? `${id} ${def}: ${kjv}` : [];
  });
  expect(wrong).toEqual([]);
});

test('a mistake that the numbers no longer make is in no entry', () => {
  const renderingsOf = (number: string) => entries.find(({ id }) => id === number)?.kjv;
  expect(renderingsOf('H7650')).not.toContain('feed');
  expect(renderingsOf('H7794')).toContain('wall (by mistake for H7791');
});

test('no rendering belongs to the word beside it', () => {
  // All have been read. Most render both words together ("breed worms", "lefthanded"), have an irregular form in the
  // text ("beheld"), or are an ancient variant.
  const excepted = new Set(
    `G156 G235 G474 G591 G619 G848 G1223 G1325 G1519 G1520 G2089 G2192 G2300 G2596 G2919 G2983 G3004 G3761 G4051
    G4060 G4280 G4314 G4991 G5023 G5127 G5485 H127 H539 H935 H1121 H1145 H1390 H1578 H1692 H1697 H1789 H1847
    H1980 H2302 H2370 H2530 H2603 H2671 H2675 H2706 H2856 H3027 H3427 H3605 H3772 H3808 H3820 H4029 H5375
    H5381 H5437 H6049 H6154 H6440 H6496 H6541 H7311 H7361 H7582 H7716 H8193`.split(/\s+/),
  );
  const own = countRenderings(rows);
  /** By number, the words of its verses that stand for another one, and those that stand for none. */
  const [others, bare] = [new Map<string, Set<string>>(), new Map<string, Set<string>>()];
  // For each number of a verse, the words on other places are sorted by whether they bear a
  // number. In a verse with H1 on "father" and H2 on "house", "house" goes to the others of H1,
  // and "father" to those of H2.
  for (const [, , tokens, strongs = {}] of rows) {
    const places = versePlaces(tokens);
    for (const id of new Set(places.flatMap((place) => strongs[place] ?? [])))
      for (const place of places) {
        const words = strongs[place] ? others : bare;
        if (strongs[place] !== id)
          words.set(id, (words.get(id) ?? new Set()).add(stemOf(tokens[place] ?? '')));
      }
  }
  // From three letters on, the beginning of the other word is enough; shorter stems have to be
  // equal, or "he" would fit "heart".
  const isLike = (a: string, b: string) =>
    a === b || (a.length > 2 && b.length > 2 && (a.startsWith(b) || b.startsWith(a)));
  const wrong = entries.flatMap(({ id, kjv = '' }) =>
    splitOutsideBrackets(kjv.replace(/\. Compare.*/, ''), ',').flatMap((part) => {
      const term = part.trim();
      // An idiom is rendered together with the words beside it, by definition.
      if (/idiom|margin|by (?:mistake|exchange)/.test(term)) return [];
      const words = tellingWords(term).map(stemOf);
      const stands = (stems: Iterable<string> = []) =>
        [...stems].some((stem) => words.some((word) => isLike(word, stem)));
      const isBeside = words.some((word) => others.get(id)?.has(word));
      // A rendering is reported only if a word of it stands under another number in these verses,
      // and none of its words resembles one that bears this number or one that bears none. The
      // first comparison is exact and the other two are loose, so doubt favours the rendering.
      return isBeside && !stands(own.get(id)?.keys()) && !stands(bare.get(id)) && !excepted.has(id)
        ? `${id} "${term}" stands there for other numbers only`
        : [];
    }),
  );
  expect(wrong).toEqual([]);
});

/** The stems of all words in the text. */
const vocabulary = new Set([...verses.values()].flatMap((words) => [...words]));

/** Whether one word becomes the other with a letter added, left out or changed: "smut" and "shut". */
function isMisprint(a: string, b: string): boolean {
  // Behind the common beginning, the rests are compared without the first letter of both, of the
  // first, or of the second: a letter changed, added or left out. "smut" and "shut" leave "mut"
  // and "hut", and both then "ut". Equal words also give true, so callers have to rule them out.
  let start = 0;
  while (start < a.length && a[start] === b[start]) start++;
  const [restA, restB] = [a.slice(start), b.slice(start)];
  return restA.slice(1) === restB.slice(1) || restA.slice(1) === restB || restA === restB.slice(1);
}

test('no rendering is a misprint of a word in its verses', () => {
  const wrong = entries.flatMap(({ id, kjv = '' }) =>
    // Whole words only: "mid(-night)" and "(six-) teen" are two parts of one.
    (kjv.match(/(?<![\w-]|\w[()]|-\)\s*)[A-Za-z]+(?![\w)-]|\(-)/g) ?? []).flatMap((word) => {
      const stem = stemOf(word);
      // What occurs anywhere in the text is a real word. Stems of one or two letters would be a
      // single change away from too many others.
      if (vocabulary.has(stem) || stem.length < 3) return [];
      const meant = [...(verses.get(id) ?? [])].find(
        (other) => isMisprint(stem, other) && !stem.startsWith(other) && !stem.endsWith(other),
      );
      return meant ? `${id} "${word}", and its verses have "${meant}…"` : [];
    }),
  );
  expect(wrong).toEqual([]);
});

test('no gloss has a part of a word, such as "loger" for "(astro-) loger"', () => {
  const known = [...vocabulary];
  const wrong = entries.flatMap((entry) => {
    const gloss = englishGloss(entry);
    const stems = gloss.match(/[A-Za-z]+/g)?.map(stemOf) ?? [];
    // Only the beginning of a word in the text counts here, not its end as in the first test,
    // since an end is the very fragment to be found.
    const isWhole = (stem: string) => vocabulary.has(stem) || known.some((word) => word.startsWith(stem));
    return /\(-|-\)/.test(gloss) || !stems.every(isWhole) ? `${entry.id} ${gloss}` : [];
  });
  expect(wrong).toEqual([]);
});

test('a gloss begins with what the text has most often, in its usual form', () => {
  const counts = countRenderings(rows);
  // Parts of several words, and idioms: "any man", "among" for קֶרֶב.
  const excepted = new Set(
    'G1538 G5023 G5100 H3474 H4261 H4513 H6013 H6381 H6823 H6903 H7130 H8267 H8482 H8543'.split(' '),
  );
  const wrong = entries.flatMap((entry) => {
    const [most = ['', 0]] = [...(counts.get(entry.id) ?? [])].toSorted(([, a], [, b]) => b - a);
    const [first = ''] = englishGloss(entry).split(' · ');
    // Of a gloss with several words, such as "trespass offering", the most frequent one decides.
    // It has to reach the highest count, so a tie passes, and numbers whose top word occurs fewer
    // than ten times aren't judged.
    const times = Math.max(
      ...first.split(/[ -]/).map((word) => counts.get(entry.id)?.get(stemOf(word)) ?? 0),
    );
    return most[1] < 10 || times === most[1] || excepted.has(entry.id) || USUAL.has(entry.id)
      ? []
      : `${entry.id} ${first}, but ${most[1]} times "${most[0]}…"`;
  });
  expect(wrong).toEqual([]);
});

test.each([
  ['H3519', 'glory'],
  ['H4687', 'commandment'],
  ['H3027', 'hand'],
  ['H4970', 'when'],
  ['H817', 'trespass offering'],
  ['H7665', 'break'],
  ['G4983', 'body'],
  ['G4119', 'more'],
  ['G4203', 'commit fornication'],
  ['G1632', 'pour out'],
])('%s is "%s" before anything else', (number, word) => {
  const entry = entries.find(({ id }) => id === number);
  expect(englishGloss(entry ?? {}).split(' · ')[0]).toBe(word);
});

test("a name's entry has each way in which the text spells it", () => {
  // "Beth-el" becomes "bethel" and "David's" becomes "david", so neither hyphens nor possessives
  // make another spelling.
  const plain = (name: string) => name.replace(/-|'s?$/g, '').toLowerCase();
  /** "Canaanit" of "Canaanitish" and "Canaanites". */
  const root = (name: string) => name.replace(/(?<=it)(?:e|es|ish|ess)$|s$/, '');
  // Names that the text renders by their meaning, in whole or in part.
  const translated = new Set(['H883', 'H1120', 'H3068', 'H3069', 'H3072', 'H3074']);
  const spelt = new Map<string, Set<string>>();
  for (const [, , tokens, strongs = {}] of rows)
    for (const place of versePlaces(tokens)) {
      const [id = '', name = ''] = [strongs[place], tokens[place]];
      if (id && /^[A-Z]/.test(name)) spelt.set(id, (spelt.get(id) ?? new Set()).add(plain(name)));
    }
  const wrong = entries.flatMap(({ id, def = '', kjv = '' }) => {
    if (!/^(?:an? )?[A-Z]/.test(def) || translated.has(id)) return [];
    const known = kjv.match(/[A-Z][\w-]+/g)?.map((name) => root(plain(name))) ?? [];
    // Either may be the longer one: "canaanites" in the text begins with the known "canaanit", and
    // a longer rendering may begin with the root of the name in the text. An entry whose
    // renderings have no capitalized word passes below.
    const missing = [...(spelt.get(id) ?? [])].filter(
      (name) => !known.some((other) => name.startsWith(other) || other.startsWith(root(name))),
    );
    return missing.length > 0 && known.length > 0 ? `${id} ${kjv} lacks ${missing}` : [];
  });
  expect(wrong).toEqual([]);
});

/** Words that stand in so many renderings that they tell nothing. */
const LIGHT = new Set(
  `a an the of to in into on upon up by for from with at as be been being is are was were am art have had hath he him his
  she her it they them their thou thee thy ye you your we us our i me my that which who this these one all and or not no
  so do did will would shall should may make made out off away down forth unto again over there back near fast about
  aside abroad asunder together own once even thus but while moreover`.split(/\s+/),
);

test('a number stands on a word that renders it, where there is one beside', () => {
  // Both words have a part in what these mean: "fell asleep", "his men".
  const excepted = new Set([
    'G846',
    'G1917',
    'G2837',
    'H816',
    'H2764',
    'H4220',
    'H4402',
    'H4639',
    'H6605',
    'H7646',
  ]);
  const terms = new Map(entries.map(({ id, kjv }) => [id, new Set(renderedBy(kjv))]));
  const isRendering = (token: string, id: string) => {
    const stem = stemOf(token);
    const known = [...(terms.get(id) ?? [])];
    // Four letters are enough to link related words: the term "break" also accepts "breach".
    return known.some((term) => term === stem || (term.length > 2 && stem.startsWith(term.slice(0, 4))));
  };
  const wrong = books.flatMap((book) =>
    readBook(`${SITE}/strongs/v`, book).flatMap(([chapter, verse, tokens, strongs = {}]) =>
      versePlaces(tokens).flatMap((place) => {
        const [id = '', word = ''] = [strongs[place], tokens[place]];
        // "These things" are one word of the Greek.
        if (!id || excepted.has(id) || word === 'things' || isRendering(word, id)) return [];
        // Only direct neighbours without a number of their own are candidates, the one before
        // first. Beyond either end of the verse there is no token, and the empty string in its
        // place is too short to be chosen.
        const better = [place - 1, place + 1]
          .filter((beside) => !strongs[beside])
          .map((beside) => tokens[beside] ?? '')
          .find((other) => other.length > 2 && !LIGHT.has(other.toLowerCase()) && isRendering(other, id));
        return better ? `${book.id} ${chapter}:${verse} ${id} on "${word}" instead of "${better}"` : [];
      }),
    ),
  );
  expect(wrong).toEqual([]);
});

/** Where the Old Testament is in Aramaic, by chapter and verse. */
const ARAMAIC: [book: string, from: number, to: number][] = [
  ['GEN', 31_047, 31_047],
  ['EZR', 4_008, 6_018],
  ['EZR', 7_012, 7_026],
  ['JER', 10_011, 10_011],
  ['DAN', 2_004, 7_028],
];

test('Aramaic numbers stand only where the text is Aramaic', () => {
  // The derivation's opening mark tells which entries are Aramaic. Only these are looked for, so a
  // Hebrew number inside an Aramaic passage isn't reported.
  const aramaic = new Set(
    entries.filter((entry) => entry.derivation?.startsWith('(Aramaic)')).map(({ id }) => id),
  );
  const wrong = books.flatMap((book) =>
    readBook(`${SITE}/strongs/v`, book).flatMap(([chapter, verse, tokens, strongs = {}]) => {
      // Chapter and verse as one number make a range across chapters a plain comparison: Daniel
      // 3:1 is 3001, between 2004 and 7028. Both ends belong to the range, and a verse within it
      // is passed over as a whole.
      const at = chapter * 1000 + verse;
      if (ARAMAIC.some(([id, from, to]) => id === book.id && at >= from && at <= to)) return [];
      return versePlaces(tokens)
        .filter((place) => aramaic.has(strongs[place] ?? ''))
        .map((place) => `${book.id} ${chapter}:${verse} ${strongs[place]} on "${tokens[place]}"`);
    }),
  );
  expect(wrong).toEqual([]);
});

import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { englishGloss } from '../../app/site/lib/bible/lexicon';
import { readBook } from '../bible';
import { countRenderings, stemOf } from './renderings';

const entries = ['G', 'H'].flatMap((language) => {
  const text = readFileSync(`build/app/site/strongs/lexicon_${language}.js`, 'utf8');
  const lexicon = parseDataFile<Lexicon>(text, `LEX_${language}`);
  return Object.entries(lexicon).map(([number, entry]) => ({ id: language + number, ...entry }));
});

const rows = books.flatMap((book) => readBook('build/app/site/strongs/v', book));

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
  // The tool looks like a form of "see".
  const excepted = new Set(['H4050']);
  const wrong = entries.flatMap(({ id, kjv }) => {
    const inText = [...(counts.get(id) ?? [])].filter(([word]) => !completes.has(word));
    const terms = renderedBy(kjv);
    const isRendering = (word: string) =>
      terms.some(
        (term) => term === word || (term.length > 1 && (word.startsWith(term) || word.endsWith(term))),
      );
    const [most = ['', 0]] = inText.toSorted(([, a], [, b]) => b - a);
    const known = Math.max(0, ...inText.map(([word, times]) => (isRendering(word) ? times : 0)));
    return kjv && !excepted.has(id) && most[1] > 2 && known * 2 <= most[1]
      ? `${id} ${kjv}, but ${most[1]} times "${most[0]}…"`
      : [];
  });
  expect(wrong).toEqual([]);
});

/** The stems of all words in the verses that have a number. */
const verses = new Map<string, Set<string>>();
for (const [, , tokens, strongs = {}] of rows) {
  const stems = tokens.map(stemOf);
  for (const id of new Set(Object.values(strongs))) {
    const words = verses.get(id) ?? new Set();
    for (const stem of stems) words.add(stem);
    verses.set(id, words);
  }
}

test('one of the renderings at least stands in the verses of its word', () => {
  // Its only verse has it in the place of H8293.
  const mistagged = new Set(['H8281']);
  const wrong = entries.filter(({ id, kjv }) => {
    const words = [...(verses.get(id) ?? [])];
    return (
      words.length > 0 &&
      kjv &&
      !mistagged.has(id) &&
      !renderedBy(kjv).some((term) => words.some((word) => word.startsWith(term)))
    );
  });
  expect(wrong.map(({ id, kjv }) => `${id} ${kjv}`)).toEqual([]);
});

/** The stems of all words in the text. */
const vocabulary = new Set([...verses.values()].flatMap((words) => [...words]));

/** Whether one word becomes the other with a letter added, left out or changed: "smut" and "shut". */
function isMisprint(a: string, b: string): boolean {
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
      if (vocabulary.has(stem) || stem.length < 3) return [];
      const meant = [...(verses.get(id) ?? [])].find(
        (other) => isMisprint(stem, other) && !stem.startsWith(other) && !stem.endsWith(other),
      );
      return meant ? `${id} "${word}", and its verses have "${meant}…"` : [];
    }),
  );
  expect(wrong).toEqual([]);
});

test('no gloss of a Hebrew word has a part of a word, such as "loger" for "(astro-) loger"', () => {
  const known = [...vocabulary];
  const wrong = entries.flatMap((entry) => {
    const gloss = englishGloss(entry);
    const stems = gloss.match(/[A-Za-z]+/g)?.map(stemOf) ?? [];
    const isWhole = (stem: string) => vocabulary.has(stem) || known.some((word) => word.startsWith(stem));
    return entry.id.startsWith('H') && (/\(-|-\)/.test(gloss) || !stems.every(isWhole))
      ? `${entry.id} ${gloss}`
      : [];
  });
  expect(wrong).toEqual([]);
});

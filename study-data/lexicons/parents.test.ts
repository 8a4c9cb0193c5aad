/*
 * Holds what the Hebrew lexicon says about kinship against the verses of the Old Testament. On
 * loading, it gathers from the lexicon the spellings of each name, and from the verses the parents
 * that the text seems to give each named person; the first test joins the two. The other two tests
 * need no verses: they compare an entry's derivation with definitions. Each test collects its
 * offenders in a list that has to be empty, so that a failure shows them together.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { versePlaces } from '../../app/site/lib/bible/verse-text';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';

const lexicon = parseDataFile<Lexicon>(readFileSync(`${SITE}/strongs/lexicon_H.js`, 'utf8'), 'LEX_H');
const entries = Object.entries(lexicon).map(([number, entry]) => ({ id: `H${number}`, ...entry }));

/** A person's names in the text, by the name that the definitions give him. */
const inText = new Map<string, Set<string>>();
// Entries whose definitions begin with the same name share one set, which also has that name
// itself. Without its hyphens, a rendering such as "Abi-albon" is one match, "Abialbon", instead
// of a piece of it.
for (const { def = '', kjv = '' } of entries) {
  const [name] = /^[A-Z][\w'-]+/.exec(def) ?? [];
  const rendered = kjv.replaceAll('-', '').match(/[A-Z]\w+/g) ?? [];
  if (name) inText.set(name, new Set([...(inText.get(name) ?? [name]), ...rendered]));
}

/** Makes the name in it that of the parent of whoever is named next. */
const PARENT =
  /(?:[Ss]ons?|[Cc]hildren|daughters?)(?: also)? of ([A-Z]\w+)|(?!He )([A-Z]\w+) (?:begat|had|called)|(?:born|bare) (?:un)?to ([A-Z]\w+)|unto ([A-Z]\w+) (?:were|was) born|([A-Z]\w+)'s (?:sons?|firstborn|daughter)/g;

/** The parents that the text gives a name in its verses. */
const parents = new Map<string, Set<string>>();
for (const book of books.slice(0, 39)) {
  const verses: string[] = [];
  for (const [, , tokens, strongs = {}] of readBook(`${SITE}/strongs/v`, book)) {
    const places = versePlaces(tokens);
    for (const place of places) {
      const id = strongs[place] ?? '';
      if (!/^[A-Z]/.test(lexicon[id.slice(1)]?.def ?? '')) continue;
      // A list of sons can run on for verses after "the sons of", so up to twelve earlier verses
      // of the same book are searched as well.
      const before = [...verses.slice(-12), ...tokens.slice(0, place)].join(' ');
      // Each alternative of the pattern has a group of its own, so the one that is filled holds
      // the name.
      const named = [...before.matchAll(PARENT)].map(([, ...names]) => names.find((name) => name));
      const [, father] = /^(?:the )?son of ([A-Z]\w+)/.exec(tokens.slice(place + 1).join(' ')) ?? [];
      const known = parents.get(id) ?? new Set();
      // Both guesses are kept: the father named right after the word, and the nearest parent
      // before it. "Children of Israel" is mostly the people, and would hide a parent named
      // earlier.
      for (const name of [father, named.findLast((name) => name !== 'Israel' && name !== 'Judah')])
        if (name) known.add(name);
      parents.set(id, known);
    }
    verses.push(places.map((place) => tokens[place]).join(' '));
  }
}

/** The text tells it in another way: by the mother's name, or by "the ten sons of Haman" after theirs. */
const OTHERWISE_TOLD = new Set(
  `H118 H152 H209 H350 H583 H630 H742 H743 H747 H836 H938 H1315 H1514 H1813 H2055 H2175 H3084 H3224 H3435
  H3507 H3818 H3819 H4080 H4091 H4122 H4807 H5321 H5513 H6005 H6334 H6534 H6577 H7103 H7163 H7610 H7744
  H8352`.split(/\s+/),
);

test('who is called a son or daughter of someone is that in the text', () => {
  const checked = entries.filter(({ id }) => !OTHERWISE_TOLD.has(id));
  const wrong = checked.flatMap(({ id, def = '' }) => {
    const claims = def.matchAll(
      /(?<!grand)(?:sons?|daughter) of (?:King |the )?([A-Z][\w'-]+)|([A-Z][\w-]+)'s (?:son|daughter)/g,
    );
    const inVerses = [...(parents.get(id) ?? [])];
    // The name is in the first group for "son of Haman" and in the second for "Haman's son"; the
    // default brings both into `other`. One parent from any verse is enough, but a claim about
    // someone for whom no parent was found is reported.
    return [...claims].flatMap(([claim, one, other = one ?? '']) => {
      const names = inText.get(other) ?? new Set([other]);
      return inVerses.some((name) => names.has(name)) ? [] : `${id} ${claim}; in the text of ${inVerses}`;
    });
  });
  expect(wrong).toEqual([]);
});

test('a family and its members are named after the one whose name explains theirs', () => {
  const families = entries.flatMap(({ id, derivation = '', def = '' }) => {
    const [, from] = /patronym\w+ from H(\d+)/.exec(derivation) ?? [];
    // Three or four letters are taken, "Gers" of "Gershon", so that a different ending doesn't
    // matter.
    const [, ancestor] = /(?:descendants?|inhabitants?)(?: \([^)]*\))? of ([A-Z]\w{2,3})/.exec(def) ?? [];
    return from && ancestor ? { id, from, ancestor } : [];
  });
  const wrong = families.filter(({ from, ancestor }) => !lexicon[from]?.def?.includes(ancestor));
  expect(wrong).toEqual([]);
  // Were the patterns to match nothing any more, the list above would be empty and prove nothing.
  expect(families.length).toBeGreaterThan(80);
});

test('whoever is called after a town where he lives is not said to be called after a forefather', () => {
  const wrong = entries.filter(
    ({ derivation = '', def = '' }) =>
      /patronym/.test(derivation) && /inhabitant|native/.test(def) && !/descendant/.test(def),
  );
  expect(wrong.map(({ id, derivation, def }) => `${id} ${derivation}; ${def}`)).toEqual([]);
  expect(entries.filter(({ derivation = '' }) => /patrial/.test(derivation)).length).toBeGreaterThan(60);
});

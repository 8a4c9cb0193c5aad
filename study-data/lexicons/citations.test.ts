/*
 * Tests what the finished lexicon entries cite: verses, roots and verbs. A map from each verse to
 * the Strong's numbers of its words serves the first test; the other two look the cited numbers up
 * among the entries themselves. Each collects the citations that fail and expects an empty list.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { books } from '../../app/site/lib/bible/books';
import type { Lexicon } from '../../app/site/lib/bible/concordance';
import { parseDataFile } from '../../app/site/lib/bible/data-file';
import { readPassages } from '../../app/site/lib/bible/references';
import { SITE } from '../../tools/testing/built';
import { readBook } from '../bible';

const entries = ['G', 'H'].flatMap((language) => {
  const text = readFileSync(`${SITE}/strongs/lexicon_${language}.js`, 'utf8');
  const lexicon = parseDataFile<Lexicon>(text, `LEX_${language}`);
  return Object.entries(lexicon).map(([number, entry]) => ({ id: language + number, ...entry }));
});

/** The numbers of each verse's words. */
const numbers = new Map(
  books.flatMap((book) =>
    readBook(`${SITE}/strongs/v`, book).map(([chapter, verse, , strongs = {}]) => [
      `${book.name} ${chapter}:${verse}`,
      new Set(Object.values(strongs)),
    ]),
  ),
);

/** Their dictionary reads a form of the word in a verse where the text's numbers have another, or points to its reason. */
const OTHERWISE_NUMBERED = new Set(
  `H123 H176 H381 H409 H539 H1262 H1756 H1758 H2089 H3605 H3810 H4480 H4482 H4548 H5077 H5879 H6154 H6238
  H6311 H6699 H6958 H7991 H8351`.split(/\s+/),
);

test('a verse that an entry cites has its word', () => {
  const checked = entries.filter(({ id }) => !OTHERWISE_NUMBERED.has(id));
  // The pattern takes a reference with its further verses, but leaves the number of a following
  // book alone: in "Genesis 3:11; 1 Samuel 2:3" the 1 begins the second match.
  const wrong = checked.flatMap(({ id, derivation = '', def = '', kjv = '' }) =>
    [derivation, def, kjv]
      .flatMap(
        (text) =>
          text.match(
            /(?:[1-3] )?[A-Z][a-z]+(?: of [A-Z][a-z]+)? \d+:\d+(?:[,;] ?\d+(?!\d| [A-Z])(?::\d+)?)*/g,
          ) ?? [],
      )
      .flatMap((cited) => {
        const passages = readPassages(cited);
        // On an empty list "every" is true, so without the check of the length a citation that
        // yields no passage would pass.
        const isFound =
          passages.length > 0 &&
          passages.every(({ book, c, v }) => numbers.get(`${book.name} ${c}:${v}`)?.has(id));
        return isFound ? [] : `${id} ${cited}`;
      }),
  );
  expect(wrong).toEqual([]);
});

/** What is called after a name: damask, what fell from Zeus, and brightness after the month of flowers. */
const NAMED_AFTER = new Set(['G1356', 'G2059', 'G2105', 'H1833', 'H2122']);

test('no common word derives from a proper name that merely looks like its root', () => {
  const byId = new Map(entries.map((entry) => [entry.id, entry]));
  // A small letter must follow the capital, so a definition that begins with "I" and a space is
  // not taken for a name.
  const isName = ({ def = '', kjv = '' }) => /^[A-Z][a-z]/.test(def) && /^[A-Z]/.test(kjv);
  const wrong = entries.flatMap(({ id, derivation = '', def = '', kjv = '' }) => {
    // A common word has no capital at the start of its definition nor anywhere in its renderings.
    // An entry without a definition is skipped.
    if (!/^[^A-Z]/.test(def) || /[A-Z]/.test(kjv) || NAMED_AFTER.has(id)) return [];
    const roots = derivation.matchAll(
      /(?:(?:^|[;)] |or [^ ]+ )from|feminine of|denominative from|(?<!form )corresponding to) ([GH]\d+)/g,
    );
    // A root without an entry counts as no name and is not reported.
    return [...roots].flatMap(([, root = '']) =>
      isName(byId.get(root) ?? {}) ? `${id} ${kjv} from ${root} ${byId.get(root)?.def}` : [],
    );
  });
  expect(wrong).toEqual([]);
});

test('a participle is that of a verb', () => {
  const byId = new Map(entries.map((entry) => [entry.id, entry]));
  const isVerb = ({ derivation = '', def = '' }) =>
    derivation.includes('a primitive root') || /^(?:[a-z]+, )?(?:to|I) /.test(def);
  const participles = entries.flatMap(({ id, derivation = '' }) =>
    [...derivation.matchAll(/participle of ([GH]\d+)/g)].map(([, verb = '']) => ({ id, verb })),
  );
  const wrong = participles.filter(({ verb }) => !isVerb(byId.get(verb) ?? {}));
  expect(wrong.map(({ id, verb }) => `${id} of ${verb}`)).toEqual([]);
  // Guards the pattern above: if it found no participles, the list of wrong ones would be empty
  // too.
  expect(participles.length).toBeGreaterThan(130);
});

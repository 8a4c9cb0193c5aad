/*
 * Searches the source text of the site and the build tools for the keys and phrases they ask for,
 * and compares these with the language files in both directions. The sources are read once, when
 * the module loads, and all but the last test work on that one list through regular expressions.
 * The last test compares `en.json` with `es.json` alone.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { unescapeHtml } from '../../lib/basics/markup';
import { books } from '../../lib/bible/books';
import { createPhrases } from '../i18n/core/phrases';
import en from './en.json';
import es from './es.json';
import phrases from './es-phrases.json';

const root = join(import.meta.dirname, '../../../..');
/**
 * Tests and their `test-` helpers are left out, so a key or text that only a test mentions doesn't
 * count as used.
 */
const sources = ['app/site', 'tools/building'].flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.(ts|html)$/.test(file) && !/\.test\.ts$|(^|\/)test-/.test(file))
    .map((file) => ({ file, text: readFileSync(join(root, folder, file), 'utf8') })),
);

const keys = Object.keys(en).filter((key) => key !== '_meta');
/**
 * The part before the first dot, once each: `atlas.btn.maps` gives `atlas`. The last of the key
 * shapes accepts a quoted string only if it begins with one of these.
 */
const groups = [...new Set(keys.map((key) => key.split('.')[0]))].join('|');

/** A key is known by the call or the attribute that is given it, or, in a table, by its group. */
const KEY_SHAPES = [
  /\bt\(\s*'([\w.]+)'/g,
  /\bdata-i18n(?:-html|-ph)?="([\w.]+)"/g,
  /[",](?:title|aria-label):([\w.]+)(?=[,"])/g,
  new RegExp(`'((?:${groups})\\.[\\w.]+)'`, 'g'),
];

/** The beginning of a key that a script puts together. */
const FAMILY = /\bt\(\s*`([\w.]+)\$\{/g;

/**
 * Takes the first capturing group of each match as the key, so every shape must put its key there
 * and carry the `g` flag, without which `matchAll` throws.
 */
const found = (shape: RegExp) =>
  sources.flatMap(({ file, text }) => [...text.matchAll(shape)].map(([, key = '']) => ({ file, key })));

test('every key that a page or a script names has a text', () => {
  const named = KEY_SHAPES.flatMap(found);
  // A known find shows that the search works; with nothing found, the check after it would pass on
  // an empty list.
  expect(named).toContainEqual({ file: 'atlas/page.html', key: 'atlas.btn.maps' });
  expect(
    named.filter(({ key }) => !keys.includes(key)),
    'keys for en.json and es.json',
  ).toEqual([]);
  // For a key built as `book.${id}` only `book.` can be read, so it is enough that some key begins
  // so.
  expect(found(FAMILY).filter((family) => !keys.some((key) => key.startsWith(family.key)))).toEqual([]);
});

/** A value may hold texts of its own. */
const VALUE = /\$\{(?:[^{}`]|`[^`]*`|\{[^{}]*\})*\}/g;
/**
 * `VALUE` has no capturing group of its own, so group one stays the whole text between the
 * backticks.
 */
const WITH_VALUES = new RegExp(`\\bphrase\`((?:[^$\`]|${VALUE.source})+)\``, 'g');

test('every text with values that a script asks for has a phrase', () => {
  const KNOWN = '(known)';
  const { text } = createPhrases(Object.fromEntries(Object.keys(phrases).map((known) => [known, KNOWN])));
  const asked = found(WITH_VALUES).map(({ file, key }) => {
    // `Duplicated: ${name}` becomes `Duplicated: {}`, the form in which the phrases are keyed.
    return { file, text: key.replace(VALUE, '{}').replaceAll('\\n', ' ') };
  });
  expect(asked).toContainEqual({ file: 'notebook/actions/note-actions.ts', text: 'Duplicated: {}' });
  // A text without a single letter, only signs and values, needs no translation.
  expect(asked.filter((one) => /\p{L}/u.test(one.text) && !text(one.text).includes(KNOWN))).toEqual([]);
});

/** A text may go on in the next line, or in the next string, and its signs may be escaped. */
const inOneLine = (source: string) =>
  unescapeHtml(source)
    .replace(/['"`]\s*\+\s*['"`]/g, '')
    .replace(/\\(?=['"`])/g, '')
    .replace(/\s+/g, ' ');

test('what es-phrases.json translates is still said so: whoever rewords a text rewords it there, too', () => {
  const passages = ['Psalm', ...books.map(({ name }) => name)].map((name) => `${name} 1:1`);
  // Joined by line breaks, which `inOneLine` has removed from the sources, so no phrase is found
  // across the seam of two files.
  const said = [...sources.map(({ text }) => inOneLine(text)), ...passages].join('\n');
  // `nounFor` makes the plurals.
  const isSaid = (phrase: string) =>
    phrase
      .replace(/\. 1:1$/, '.')
      .split('{}')
      .every((part) => said.includes(part.trim()) || said.includes(part.trim().replace(/s$/, '')));
  expect(Object.keys(phrases).filter((phrase) => !isSaid(phrase))).toEqual([]);
});

test('no English text stands in for a Spanish one', () => {
  // Words that are the same in both languages. A new one belongs here, or the test takes it for a
  // forgotten translation; names of books are exempt anyway.
  const alike = ['Atlas', 'CSV', 'Gatherwell', 'Kelderwick', 'Markdown', 'NT', 'Personal', 'Tutorial'];
  const spanish = new Map<string, unknown>(Object.entries(es));
  const untranslated = Object.entries(en).filter(
    ([key, text]) => text === spanish.get(key) && !key.startsWith('book.') && !alike.includes(String(text)),
  );
  expect(untranslated).toEqual([]);
});

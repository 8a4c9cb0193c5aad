/*
 * Checks the notices at two levels. The first two tests write tiny packages and site sources, have
 * them bundled, and pass the resulting source paths to `notices`, so what counts as shipped
 * follows from the bundle. The last reads a notices file that must already exist under
 * `APPLICATION`.
 */
import { readFileSync } from 'node:fs';
import { expect, test } from 'vitest';
import { APPLICATION } from '../testing/built';
import { buildSmallSite } from '../testing/small-site';
import { NOTICES_FILE, notices } from './notices';

function packageOf(folder: string, about: object, files: Record<string, string>): Record<string, string> {
  const name = folder.split('/node_modules/').at(-1);
  const all = { 'package.json': JSON.stringify({ name, version: '1.0.0', ...about }), ...files };
  return Object.fromEntries(
    Object.entries(all).map(([path, text]) => [`node_modules/${folder}/${path}`, text]),
  );
}

test('the notices hold every package of which something ships, and no other', async () => {
  const { sources } = await buildSmallSite({
    ...packageOf('maps', {}, { 'index.js': "import 'inner'; maps();", 'LICENSE.md': 'Terms of maps' }),
    ...packageOf('maps/node_modules/inner', { license: 'ISC', author: 'Ann' }, { 'index.js': 'inner();' }),
    ...packageOf(
      '@faces/book',
      {},
      { 'a.woff2': 'glyphs', LICENSE: 'Terms of code', 'OFL.txt': 'Terms of font' },
    ),
    ...packageOf(
      'unused',
      { sideEffects: false },
      { 'index.js': 'export const a = 1;', LICENSE: 'Not shipped' },
    ),
    'shared/map.ts': "import 'maps'; import { a } from 'unused'; () => a;",
    'shared/faces.css': '@font-face { src: url("@faces/book/a.woff2") }',
  });
  // Nothing of `unused` survives bundling: it declares no side effects, and the arrow function
  // that mentions `a` is itself dropped.
  const text = notices(sources, [{ work: 'A lexicon', licence: 'Public domain', note: 'Shortened.' }]);
  // Blank lines and those starting with `=` are skipped, then the first line left. The order
  // matters too: credited works precede packages, and `inner` sorts by its own name, not under
  // `maps`.
  expect(
    text
      .split('\n')
      .filter((line) => /^[^=]/.test(line))
      .slice(1),
  ).toEqual([
    ...['A lexicon', 'Public domain', 'Shortened.'],
    ...['@faces/book 1.0.0', 'Terms of code', 'Terms of font'],
    ...['inner 1.0.0', 'Licence: ISC', 'By Ann'],
    ...['maps 1.0.0', 'Terms of maps'],
  ]);
});

test('a package without any licence is not shipped', async () => {
  const { sources } = await buildSmallSite({
    ...packageOf('stray', {}, { 'index.js': 'stray();' }),
    'shared/stray.ts': "import 'stray';",
  });
  // The call is wrapped because `notices` throws synchronously, before `expect` could receive a
  // value.
  expect(() => notices(sources, [])).toThrow('stray would be shipped, but names no licence');
});

test("the application's notices name its fonts, its libraries, what is inside these, and its Bible text", () => {
  const text = readFileSync(`${APPLICATION}/${NOTICES_FILE}`, 'utf8');
  for (const name of [
    'SIL Open Font License',
    'lit-html',
    'Denis Pushkarev',
    'Gildas Lormeau',
    'King James',
  ]) {
    expect(text).toContain(name);
  }
});

/*
 * Runs `writeBuild` and `isBuilt` against real folders, where the record of one call decides what
 * the next one removes or spares.
 */
import { readFileSync, rmSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { folderWith } from '../testing/folder';
import { filesIn } from './files';
import { isBuilt, writeBuild } from './output';

const files = (contents: Record<string, string>) => new Map(Object.entries(contents));

test('a build takes the place of the last one, and leaves the study data alone', () => {
  // The app folder lies one level down because the record is written beside it, as `app.json`.
  const app = join(folderWith({ 'app/site/verses.json': '[]' }), 'app');
  writeBuild(app, files({ 'site/a.js': 'old', 'site/a.js.map': '{}' }), 'first');
  writeBuild(app, files({ 'site/a.js': 'new' }), 'second');
  // The map was in the first record only, so it goes; `verses.json` was in neither, so it stays.
  expect(filesIn(app)).toEqual(['site/a.js', 'site/verses.json']);
  expect(readFileSync(join(app, 'site/a.js'), 'utf8')).toBe('new');
});

test('a build is spared only where the last one was made from the same, and is whole', () => {
  const app = join(folderWith(), 'app');
  const first = files({ 'a.js': 'first', 'b.js': 'first' });
  expect(isBuilt(app, 'first')).toBe(false);
  writeBuild(app, first, 'first');
  expect([isBuilt(app, 'first'), isBuilt(app, 'second')]).toEqual([true, false]);

  rmSync(join(app, 'b.js'));
  expect(isBuilt(app, 'first')).toBe(false);
  writeBuild(app, first, 'first');
  expect(isBuilt(app, 'first')).toBe(true);

  // `a.js` is written as a file first, so nothing can be put inside it and the write throws. By
  // then the record has lost its `madeFrom`, which matches neither state.
  const breakingOff = files({ 'a.js': 'second', 'b.js': 'second', 'a.js/no-folder': '' });
  expect(() => writeBuild(app, breakingOff, 'second')).toThrow();
  expect([isBuilt(app, 'first'), isBuilt(app, 'second')]).toEqual([false, false]);
});

import { spawnSync } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import type { Page } from '../../app/site/page-parts';
import { folderWith } from '../testing/folder';
import { buildSmallSite } from '../testing/small-site';

type Case = [name: string, files: Record<string, string>, pages: Partial<Page>[], message: RegExp];

const counter = 'let count = 0; export const next = () => ++count;';
const using = (path: string) => `import { next } from '${path}'; window.next = next;`;

test.each<Case>([
  [
    'a value that a script exports',
    { 'shared/notes.ts': 'export const KEY = {};' },
    [],
    /shared\/notes\.ts exports KEY.*dataTables/,
  ],
  [
    "a table's name in another script than its own",
    { 'tool/tool.ts': 'export const META = {};' },
    [{ atOnce: ['tool/tool'] }],
    /tool\/tool\.ts exports META/,
  ],
  [
    "a value from another module's folder",
    { 'shared/notes/counter.ts': counter, 'shared/tray.ts': using('./notes/counter') },
    [],
    /shared\/tray\.ts takes a value from shared\/notes\/counter\.ts.*import type/,
  ],
  [
    'a value that lib/ takes from a page',
    {
      'tool/counter.ts': counter,
      'lib/a.ts': using('../tool/counter'),
      'shared/tray.ts': "import '../lib/a';",
    },
    [],
    /lib\/a\.ts takes a value from tool\/counter\.ts/,
  ],
  [
    "a value from another tool's room",
    { 'tray/counter.ts': counter, 'tool/tool.ts': using('../tray/counter') },
    [{ atOnce: ['tool/tool'] }],
    /tool\/tool\.ts takes a value from tray\/counter\.ts/,
  ],
  [
    'a value that a core takes from a room of its own tool',
    {
      'tray/counter.ts': counter,
      'tray/core/items.ts': using('../counter'),
      'shared/tray.ts': "import '../tray/core/items';",
    },
    [],
    /tray\/core\/items\.ts takes a value from tray\/counter\.ts/,
  ],
  [
    'a script inside another',
    { 'tool/a.ts': "import './b';", 'tool/b.ts': 'window.b = 1;' },
    [{ atOnce: ['tool/a', 'tool/b'] }],
    /tool\/a\.ts takes a value from tool\/b\.ts/,
  ],
  [
    "a page's file in two of its scripts",
    { 'tool/counter.ts': counter, 'tool/a.ts': using('./counter'), 'tool/b.ts': using('./counter') },
    [{ atOnce: ['tool/a'], onDemand: ['tool/b'] }],
    /tool\/counter\.ts lands in tool\/a\.ts and in tool\/b\.ts.*move it to lib\//,
  ],
  [
    'a variable at the top of lib/',
    { 'lib/ui/counter.ts': counter },
    [],
    /lib\/ui\/counter\.ts has "let count"/,
  ],
  ["a variable at the top of a tool's core/", { 'tray/core/counter.ts': counter }, [], /has "let count"/],
  ['one that is exported', { 'lib/open.ts': '\nexport let open: boolean;' }, [], /has "let open"/],
  [
    'the loading of a script that no page names',
    {
      'tool/a.ts': "import { loadScript } from '../lib/page/load-script'; loadScript('/tool/b.js');",
      'tool/b.ts': '',
    },
    [{ atOnce: ['tool/a'] }],
    /tool\/a\.ts loads \/tool\/b\.js.*onDemand/,
  ],
  [
    'a script that a page lists twice',
    { 'shared/notes.ts': '' },
    [{ atOnce: ['shared/notes'], deferred: ['shared/notes'] }],
    /\/tool\/ would load shared\/notes\.js twice/,
  ],
  ['two pages in one place', {}, [{}, { path: '/tool/index.html' }], /Two pages .* tool\/index\.html/],
])('the build refuses %s', async (_, files, pages, message) => {
  await expect(buildSmallSite(files, pages)).rejects.toThrow(message);
});

test("scripts may share types, styles, packages, lib/ and tools' cores, and ask for a module that is yet to come", async () => {
  const script = `import type { Note } from '../shared/notes';
    import { createCounter } from '../lib/counter';
    import { total } from '../tray/core/total';
    import { loadScript } from '../lib/page/load-script';
    import { draw } from 'drawing';
    import css from './look.css';
    draw(css, createCounter(), total, loadScript('/shared/coming.js'));`;
  const files = {
    'shared/notes.ts': 'export interface Note {}',
    'lib/counter.ts': 'export function createCounter() {\n  let count = 0;\n  return () => ++count;\n}',
    'tray/core/total.ts': 'export const total = 1;',
    'tray/panel.ts': 'export const panel = 1;',
    'shared/tray.ts': "import { panel } from '../tray/panel'; window.tray = panel;",
    'node_modules/drawing/index.js': "export { draw } from './draw.js';",
    'node_modules/drawing/draw.js': 'export const draw = console.log;',
    'tool/look.css': 'main {}',
    'tool/a.ts': script,
    'tool/b.ts': script,
  };
  await expect(buildSmallSite(files, [{ atOnce: ['tool/a', 'tool/b'] }])).resolves.toBeDefined();
});

test("lint refuses the browser's own boxes, and lets ours pass", () => {
  const { linter } = JSON.parse(readFileSync('biome.json', 'utf8'));
  const cwd = folderWith({
    'biome.json': JSON.stringify({ linter }),
    'bare.ts': "alert('Saved');",
    'by-window.ts': "window.prompt('Name');",
    'ours.ts': "import { confirm } from './questions';\nawait confirm('Delete?');",
  });
  const biome = resolve('node_modules/@biomejs/biome/bin/biome');
  const { stderr } = spawnSync(process.execPath, [biome, 'lint', '--colors=off'], { cwd, encoding: 'utf8' });
  expect(new Set(stderr.match(/^[\w-]+\.ts/gm))).toEqual(new Set(['bare.ts', 'by-window.ts']));
  expect(stderr).toContain('Import alert from lib/ui/overlays/questions');
});

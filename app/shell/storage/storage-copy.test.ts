import { randomBytes } from 'node:crypto';
import { once } from 'node:events';
import {
  cpSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  utimesSync,
  writeFileSync,
} from 'node:fs';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'esbuild';
import { afterAll, afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { MessageBox } from '../../host/shell';
import { findBrowser } from '../find-browser';
import { openBrowserWindow } from '../window/window';
import { openParts, readPart, restorePart } from './parts-script';

const disk = vi.hoisted(() => ({ blocks: 1, bsize: 2 ** 20, bavail: 10_000 }));
vi.mock('node:fs', async (importOriginal) => ({
  ...(await importOriginal<typeof import('node:fs')>()),
  statfsSync: () => disk,
}));

const eventually = (check: () => unknown) => vi.waitFor(check, { timeout: 20_000 });

const server = createServer((_, response) => {
  response.setHeader('Content-Type', 'text/html');
  response.end('<!doctype html><title>Page</title><script>firstRead = localStorage.getItem("note")</script>');
});
beforeAll(() => once(server.listen(0, '127.0.0.1'), 'listening'));
afterAll(() => void server.close());

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'quorvel-storage-'));
});
afterEach(() => rmSync(folder, { recursive: true, maxRetries: 5 }));

const storage = () => join(folder, 'browser/Default/Local Storage');
const copy = () => join(folder, `page-storage-${(server.address() as AddressInfo).port}.json`);
const readCopy = () => readFileSync(copy(), 'utf8');

async function openPage({ copies = true, areRecent = true } = {}) {
  const boxes: MessageBox[] = [];
  const closed = vi.fn();
  const window = openBrowserWindow(
    { program: findBrowser() ?? '', profile: join(folder, 'browser'), switches: ['headless=new'] },
    {
      width: 800,
      height: 600,
      minWidth: 0,
      minHeight: 0,
      onClosed: closed,
      onWindowRequest() {},
      onNavigate: () => true,
    },
    {
      overlay: {
        install: async () => {},
        showMenus() {},
        cancelBoxes() {},
        ask: async (box) => boxes.push(box),
      },
      deniesPermissions: false,
      ask() {},
      ...(copies && { copies: { folder, areRecent } }),
    },
  );
  window.load(`http://127.0.0.1:${(server.address() as AddressInfo).port}/`);

  async function run(expression: string): Promise<unknown> {
    const options = { expression, returnByValue: true, awaitPromise: true };
    // A page that opens anew meanwhile never answers.
    const silence = new Promise<never>((_, reject) =>
      setTimeout(reject, 5000, new Error('The page has gone.')),
    );
    const { result } = await Promise.race([window.send('Runtime.evaluate', options), silence]);
    return result.value;
  }
  await eventually(async () =>
    expect(await run('document.title + document.readyState')).toBe('Pagecomplete'),
  );
  return {
    boxes,
    run,
    async close() {
      window.close();
      await eventually(() => expect(closed).toHaveBeenCalled());
    },
  };
}

/** Stores on two days, of which the second removes something. */
async function useTwoDays(): Promise<void> {
  const first = await openPage();
  await first.run('localStorage.setItem("note", "In the beginning"); localStorage.setItem("other", "Gone")');
  await first.close();
  cpSync(storage(), join(folder, 'first day'), { recursive: true });
  const second = await openPage();
  await second.run('localStorage.setItem("note", "John 3:16"); localStorage.removeItem("other")');
  await second.run('void (onpagehide = () => localStorage.setItem("last", "Amen"))');
  await second.close();
}

const all = '({ ...localStorage, qv_changes_v1: firstRead })';

const emptyStorage = () => rmSync(storage(), { recursive: true });

test.each<[string, () => unknown]>([
  ['begins with an empty storage', emptyStorage],
  [
    'falls back to an earlier one',
    () => {
      emptyStorage();
      cpSync(join(folder, 'first day'), storage(), { recursive: true });
    },
  ],
  [
    'falls back to an earlier value of one key',
    async () => {
      const page = await openPage({ copies: false });
      await page.run('localStorage.setItem("note", "In the beginning")');
      await page.close();
    },
  ],
])('a page finds all that was stored when the browser %s', async (_, lose) => {
  await useTwoDays();
  await lose();
  const page = await openPage();
  expect(await page.run(all)).toEqual({ note: 'John 3:16', last: 'Amen', qv_changes_v1: 'John 3:16' });
  await page.close();
});

test('what was stored without a copy stays as it is, and what was removed stays removed', async () => {
  await useTwoDays();
  const earlier = await openPage({ copies: false });
  await earlier.run('localStorage.setItem("note", "Ruth"); localStorage.removeItem("last")');
  await earlier.close();
  const page = await openPage({ areRecent: false });
  expect(await page.run(all)).toEqual({ note: 'Ruth', qv_changes_v1: 'Ruth' });
  await eventually(() => expect(readCopy()).not.toMatch(/John|Amen/));
  await page.close();
});

test('the copy is for its user alone, and loses what a sign-out removes', async () => {
  const page = await openPage();
  await page.run('localStorage.setItem("note", "John 3:16")');
  await eventually(() => expect(readCopy()).toContain('John 3:16'));
  expect(statSync(copy()).mode & 0o077).toBe(0);
  await page.run('localStorage.removeItem("note")');
  await eventually(() => expect(readCopy()).not.toContain('John 3:16'));
  await page.close();
});

test.each([
  ['the browser has lost them', () => []],
  ['the browser has lost page storage, too', () => [storage()]],
  ['the copy of page storage is lost, too', () => [copy()]],
])('parts of stores come back when %s, and go at sign-out', async (_, others) => {
  const part = { part: { name: 'notebook~07', version: 'a1' }, text: 'In the beginning' };
  const copies = () => readdirSync(copy().replace('.json', '-parts'));
  const read = `(${openParts})().then((database) => (${readPart})(database, 'notebook~07'))`;

  const first = await openPage();
  await first.run(`(${openParts})().then((database) => (${restorePart})(database, ${JSON.stringify(part)}))`);
  await first.run('localStorage.setItem("notes~", "a1")');
  await eventually(() => expect(copies()).toEqual(['notebook~07.a1.json']));
  await first.close();
  const lost = [join(folder, 'browser/Default/IndexedDB'), ...others()];
  for (const path of lost) rmSync(path, { recursive: true });
  // Who was cut off while copying has left these.
  for (const name of ['notebook~07.z9.json', 'notebook~07.b2.json.new']) {
    const file = join(copy().replace('.json', '-parts'), name);
    writeFileSync(file, JSON.stringify({ ...part, text: 'In the' }));
    utimesSync(file, 0, 0);
  }

  const second = await openPage();
  await eventually(async () => expect(await second.run(read)).toEqual(part));
  await second.run('localStorage.removeItem("notes~")');
  await eventually(() => expect(copies()).toEqual([]));
  await second.close();
});

test('a part whose file is gone hides no other, and comes back from its copy', async () => {
  const names = ['notebook~07', 'notebook~08', 'notebook~09'];
  const texts = names.map(() => JSON.stringify(randomBytes(100_000).toString('base64')));
  const first = await openPage();
  for (const [index, name] of names.entries()) {
    const part = { part: { name, version: 'a1', owner: null, follows: null }, text: texts[index] };
    await first.run(
      `(${openParts})().then((database) => (${restorePart})(database, ${JSON.stringify(part)}))`,
    );
  }
  await first.run('localStorage.setItem("notes~", "a1")');
  await eventually(() => expect(readdirSync(copy().replace('.json', '-parts'))).toHaveLength(3));
  await first.close();
  const databases = join(folder, 'browser/Default/IndexedDB');
  const files = readdirSync(databases, { recursive: true, withFileTypes: true }).filter(
    (entry) => entry.isFile() && entry.parentPath.includes('.blob'),
  );
  expect(files).toHaveLength(3);
  rmSync(join(files[1]?.parentPath ?? '', files[1]?.name ?? ''));

  const { outputFiles } = await build({
    entryPoints: [join(import.meta.dirname, '../../site/lib/store/parts-database.ts')],
    bundle: true,
    write: false,
    globalName: 'site',
  });
  const second = await openPage();
  const read = 'site.partsDatabase().read("notebook", new Map())';
  const found = await second.run(
    `${outputFiles[0]?.text}; ${read}.then((all) => all.map(({ value }) => JSON.stringify(value)))`,
  );
  expect(found).toEqual(texts);
  await second.close();
});

test('a full disk takes nothing, says so, and is written to again when there is room', async () => {
  const page = await openPage();
  const write = 'try { localStorage.setItem("note", "Ruth"), "saved" } catch ({ name }) { name }';
  await page.run('void addEventListener("storage", () => localStorage.setItem("refused", "Amen"))');
  disk.bavail = 200;
  await eventually(() => expect(page.boxes).toHaveLength(1));
  expect(await page.run(write)).toBe('saved');
  disk.bavail = 20;
  await eventually(async () => expect(await page.run(write)).toBe('QuotaExceededError'));
  expect(page.boxes.map(({ message }) => message)).toEqual(['Your disk is almost full', 'Your disk is full']);
  disk.bavail = 10_000;
  await eventually(async () => expect(await page.run('localStorage.refused')).toBe('Amen'));
  await page.close();
});

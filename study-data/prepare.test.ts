/*
 * Runs `prepare` and `clearOutdated` on throwaway sites with two chained steps, and reads the
 * outcome from the lines logged and the files left behind. The second step reads the first one's
 * output, so a change of source has to travel through both. The last test instead asks the server
 * at `origin` for the real files, by the records in `build/study-data`. That path and the code
 * folders in a step's state are relative, so the tests must start in the project's root.
 */
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test } from 'vitest';
import { origin } from '../tools/testing/built';
import { clearOutdated, prepare } from './prepare';
import { swordModule } from './sources';
import type { Source, Step } from './step';
import { STEPS } from './steps';

/** A site with two steps: one copies a source's text into two files, the other reads what the first has written. */
function createSite() {
  const root = mkdtempSync(join(tmpdir(), 'study-data-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  const place = { site: join(root, 'site'), work: join(root, 'work') };
  const sourceFolder = join(root, 'source');
  const setSource = (text: string) => writeFileSync(join(sourceFolder, 'a'), text);
  mkdirSync(sourceFolder);
  setSource('old');

  const copy = (name: string, from: Source): Step<'from'> => ({
    name,
    title: `the ${name}`,
    sources: { from },
    credits: [],
    make: ({ from }) =>
      new Map(['a', 'b'].map((file) => [`${name}/${file}`, readFileSync(join(from, 'a'), 'utf8')])),
  });
  const source: Source = { find: () => sourceFolder, remedy: 'Install it.' };
  const text = copy('text', source);
  // The source is the first step's output folder, so this step has to come after `text`: before
  // that, there is no folder to list.
  const index = copy('index', { find: (site) => join(site, 'text'), remedy: '' });

  /** What is said while the steps are prepared. */
  async function run(steps: Step[] = [text, index]): Promise<string[]> {
    const said: string[] = [];
    await prepare(steps, place, (line) => said.push(line));
    return said;
  }
  const path = (name: string) => join(place.site, name);
  return { place, source, text, index, copy, setSource, run, path };
}

const BOTH = ['Preparing the text …', 'Preparing the index …'];

test('the steps run once, and again when what they read has changed', async () => {
  const { run, setSource, path } = createSite();
  expect(await run()).toEqual(BOTH);
  expect(await run()).toEqual([]);
  // Five letters instead of three change the file's size, so the state differs even if both writes
  // had the same time.
  setSource('newer');
  expect(await run()).toEqual(BOTH);
  expect(readFileSync(path('index/b'), 'utf8')).toBe('newer');
});

test('an old index is not served beside a new text', async () => {
  const { run, setSource, path, place, text, index } = createSite();
  await run();
  expect(clearOutdated([index], place)).toBe(false);
  setSource('newer');
  await run([text]);
  expect(clearOutdated([index], place)).toBe(true);
  // Forgetting a step deletes the files in its record but leaves their folder, which is why it can
  // still be listed.
  expect(readdirSync(path('index'))).toEqual([]);
});

test('what is made stays when its source has gone', async () => {
  const { run, source, path } = createSite();
  await run();
  // The step holds this same object. Without a folder no state can be compared, and the sizes
  // alone decide.
  source.find = () => undefined;
  expect(await run()).toEqual([]);
  expect(readdirSync(path('text'))).toEqual(['a', 'b']);
});

test('a step that broke off after its first file is not done', async () => {
  const { run, path, text } = createSite();
  // A folder in the place of `text/b` makes the renaming fail after `text/a` is written, so no
  // record follows.
  mkdirSync(path('text/b'), { recursive: true });
  expect((await run([text])).at(-1)).toContain('Could not prepare the text.');
  rmSync(path('text/b'), { recursive: true });
  expect(await run()).toEqual(BOTH);
  expect(readdirSync(path('text'))).toEqual(['a', 'b']);
});

// Both kinds of damage show in the size check: no file, or one byte where the record has three.
test.each([
  ['gone', (file: string) => rmSync(file)],
  ['cut short', (file: string) => writeFileSync(file, 'o')],
])('a file that is %s is made again', async (_, damage) => {
  const { run, path } = createSite();
  await run();
  damage(path('index/a'));
  expect(await run()).toEqual(['Preparing the index …']);
});

test('a source that cannot be had is named, and the other steps go on', async () => {
  const { run, copy, text } = createSite();
  const offline = () => Promise.reject(new Error('There is no network.'));
  // Only `fetch` is replaced. The remedy stays the module's own, and is expected behind the
  // network error.
  const absent = copy('atlas', { ...swordModule('sword-absent', 'modules/absent'), fetch: offline });
  expect(await run([absent, text])).toEqual([
    expect.stringMatching(
      /^Could not prepare the atlas. There is no network. Install the package sword-absent/,
    ),
    'Preparing the text …',
  ]);
});

test.each(STEPS)('$title: served, and kept by no browser beyond the next preparing', async ({ name }) => {
  const { sizes } = JSON.parse(readFileSync(`build/study-data/${name}.json`, 'utf8'));
  for (const path of Object.keys(sizes)) {
    const { status, headers } = await fetch(`${origin}/${path}`, { method: 'HEAD' });
    expect([status, headers.get('Cache-Control')], path).toEqual([200, 'no-store']);
  }
});

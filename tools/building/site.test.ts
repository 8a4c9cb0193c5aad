/*
 * Builds small sites and checks what comes out, partly by reading the built files and partly by
 * running the pages in a browser. Most tests hand `buildSmallSite` a few sources and page entries;
 * the one on the README reads the real site folder instead.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { SourceMap } from 'node:module';
import { expect, test } from 'vitest';
import { openPage } from '../testing/page';
import { buildSmallSite, repliesFrom } from '../testing/small-site';
import { textOf } from './files';

test('a page is a folder or a file, and a release has only what is meant for users', async () => {
  const { files } = await buildSmallSite(
    {
      'shared/README.md': '',
      'shared/locales/en.json': '{}',
      'shared/notes.test.ts': '',
      'gallery/gallery.ts': '',
    },
    [
      { path: '/' },
      { path: '/journey/message-bank.html' },
      { path: '/gallery/', deferred: ['gallery/gallery'], developmentOnly: true },
    ],
    { packaged: true },
  );
  // The three scripts come with the small site itself. The gallery is gone along with its script,
  // since a release drops pages marked `developmentOnly` before it works out which scripts are
  // wanted.
  expect([...files.keys()].sort()).toEqual([
    'index.html',
    'journey/message-bank.html',
    'shared/desktop-flag.js',
    'shared/desktop-shell.js',
    'shared/early-fields.js',
    'shared/locales/en.json',
  ]);
  expect(textOf(files, 'shared/desktop-shell.js')).not.toContain('sourceMappingURL');
});

test('a release without accounts says nothing of them on its pages', async () => {
  // The span holds a line break and another element, so the removal must run across lines and stop
  // at the closing tag of the same name. The space before it has to go too.
  const text = `<p>All is here. <span data-for-accounts>With an account, it follows
    <em>you</em>.</span></p>`;
  const { files } = await buildSmallSite({ 'tool/page.html': text }, [{}], { packaged: true });
  expect(textOf(files, 'tool/index.html')).toContain('<p>All is here.</p>');
});

test('the addresses of scripts and styles change with any file of the site, and only then', async () => {
  const addresses = async (changed: Record<string, string>) => {
    const { files } = await buildSmallSite(
      { 'tool/a.ts': '', 'tool/b.ts': '', 'tool/a.css': '', ...changed },
      [{ styles: ['tool/a'], atOnce: ['tool/a'], deferred: ['tool/b'] }],
    );
    return [...(textOf(files, 'tool/index.html').match(/(?<=(src|href)=")[^"]+\.(js|css)[^"]*/g) ?? [])];
  };
  const before = await addresses({});
  // Without this, an empty list would satisfy both comparisons below.
  expect(before).toHaveLength(4);
  expect(await addresses({})).toEqual(before);
  // The page names neither file: one is a script that is built because it lies in shared/, the
  // other is served as it stands. Both count towards the one fingerprint that the addresses carry.
  for (const changed of ['shared/on-demand.ts', 'shared/locales/en.json']) {
    const after = await addresses({ [changed]: '1' });
    expect(after.filter((address) => before.includes(address))).toEqual([]);
  }
});

test('a data table is reached by its bare name, and the rest of its script stays private', async () => {
  // The string looks like an export clause, so a build that merely searched the script's text for
  // one could cut into the data. The alias tells the published name from the private one.
  const site = await buildSmallSite(
    { 'strongs/meta.ts': "const table = { words: 'export{a};' };\nexport { table as META };" },
    [{ atOnce: ['strongs/meta'] }],
  );
  const page = await openPage('/tool/', { replies: repliesFrom(site) });
  expect(await page.evaluate('[META.words, typeof table]')).toEqual(['export{a};', 'undefined']);
});

test('a library that was written as a module runs as a classic script, and its font is served', async () => {
  // `import.meta` is a syntax error in a classic script, so the build has to replace it with
  // something whose `url` is undefined; only then does the fallback give 'nowhere'.
  const site = await buildSmallSite(
    {
      'node_modules/writer/index.js': "export const home = import.meta.url ?? 'nowhere';",
      'node_modules/writer/Book.ttf': 'glyphs',
      'shared/writer.ts': `import { home } from 'writer';
        import font from 'writer/Book.ttf';
        window.writer = { home, font };`,
    },
    [{ atOnce: ['shared/writer'] }],
  );
  const page = await openPage('/tool/', { replies: repliesFrom(site) });
  expect(await page.evaluate('writer.home')).toBe('nowhere');
  // Fetching the imported value proves that it is an address under which the font's bytes are
  // served.
  expect(await page.evaluate('fetch(writer.font).then((reply) => reply.text())')).toBe('glyphs');
});

test("a developer's build leads from a script back to the line of its source", async () => {
  const { files } = await buildSmallSite(
    { 'strongs/meta.ts': "export const META = {};\n\nconsole.log('here');" },
    [{ atOnce: ['strongs/meta'] }],
  );
  const script = textOf(files, 'strongs/meta.js');
  // The pattern drops the leading slash and the query, which leaves the map's key in `files`.
  const [, mapFile = ''] = /sourceMappingURL=\/(.*)\?/.exec(script) ?? [];
  // All that stands before `console` gives its position in the built script: the line is the
  // number of breaks, the column the length of the last piece. Both count from zero, as does
  // `originalLine`, so 2 means the third line of the source.
  const lines = script.slice(0, script.indexOf('console')).split('\n');
  const map = new SourceMap(JSON.parse(textOf(files, mapFile)));
  expect(map.findEntry(lines.length - 1, lines.at(-1)?.length ?? 0)).toMatchObject({
    originalSource: 'meta.ts',
    originalLine: 2,
    originalColumn: 0,
  });
});

test('shared/README.md has a line for each file that is served from its folder', () => {
  // Names are taken from table cells in backticks. Neither pattern allows a second dot, so tests
  // and declaration files are left out on both sides, and a name listed twice in the table fails
  // the comparison.
  const told = readFileSync('app/site/shared/README.md', 'utf8').match(/(?<=\| `)[\w-]+\.(ts|css)(?=` +\|)/g);
  const served = readdirSync('app/site/shared').filter((name) => /^[\w-]+\.(ts|css)$/.test(name));
  expect(told?.toSorted()).toEqual(served.sort());
});

test('each script can draw by itself, but a page runs the drawing library once', async () => {
  // The escaped `\${` survives into the script as a placeholder of its own template, while the
  // inner one is filled in here with the id.
  const drawing = (id: string) => `import { html, render } from 'lit-html';
    render(html\`<p>\${'${id}'}</p>\`, document.body.appendChild(document.createElement('div')));`;
  // The page lists b before a, so the texts below also show that scripts run in the page's order,
  // not by name.
  const site = await buildSmallSite({ 'shared/a.ts': drawing('a'), 'shared/b.ts': drawing('b') }, [
    { atOnce: ['shared/b', 'shared/a'] },
  ]);
  const page = await openPage('/tool/', { replies: repliesFrom(site) });
  expect(await page.locator('p').allInnerTexts()).toEqual(['b', 'a']);
  // The library adds an entry to this global list each time its code runs, so a second copy would
  // make the length 2.
  expect(await page.evaluate('litHtmlVersions.length')).toBe(1);
});

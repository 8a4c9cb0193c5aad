import { readdirSync, readFileSync } from 'node:fs';
import { extname, join, relative, resolve } from 'node:path';
import { build as bundle, type Plugin } from 'esbuild';
import {
  MASTER_ADMIN_EMAIL,
  SUPABASE_ANON_KEY,
  SUPABASE_LIBRARY,
  SUPABASE_LIBRARY_HASH,
  SUPABASE_URL,
  USER_DATA,
  WEBSITE_URL,
} from '../app/settings';
import { type EarlyPart, everyPage, type Page } from '../app/site/page-parts';
import { pages } from '../app/site/pages';
import { backendKeys } from '../backend/keys';
import type { Files } from './build';

const siteFolder = resolve('app/site');

/** Everything of the site that ships with the application, by path below build/app. */
export async function buildSite({ packaged = false } = {}): Promise<Files> {
  const shown = pages.filter((page) => !(packaged && page.developmentOnly));
  const [scripts, styles] = await Promise.all([
    bundleScripts(unique([...sharedFiles('.ts'), ...shown.flatMap(scriptsOf)])),
    bundleStyles(unique([...sharedFiles('.css'), ...shown.flatMap((page) => page.styles)])),
  ]);
  const files: Files = new Map([...scripts, ...styles, ...plainFiles()]);
  for (const page of shown) files.set(`${page.path.slice(1)}index.html`, pageHtml(page, files));
  return new Map([...files].map(([path, content]) => [`site/${path}`, content]));
}

function scriptsOf(page: Page): string[] {
  const early = (page.early ?? []).map((part) => (typeof part === 'string' ? part : part.inline));
  return [
    ...early.filter((name) => !name.endsWith('.css')),
    ...(page.atOnce ?? []),
    ...(page.deferred ?? []),
  ];
}

/** Modules load one another, so every file directly in shared/ is served, listed by a page or not. */
function sharedFiles(ending: string): string[] {
  return readdirSync(join(siteFolder, 'shared'))
    .filter((name) => name.endsWith(ending) && !name.endsWith('.test.ts'))
    .map((name) => `shared/${name.slice(0, -ending.length)}`);
}

/** Each listed script becomes one classic script of the same name, with the lib/ code it uses inside. */
async function bundleScripts(names: string[]): Promise<Map<string, string>> {
  const result = await bundle({
    entryPoints: names.map((name) => join(siteFolder, `${name}.ts`)),
    outbase: siteFolder,
    outdir: siteFolder,
    bundle: true,
    write: false,
    metafile: true,
    format: 'esm',
    target: 'chrome110',
    charset: 'utf8',
    // Names stay, so that a user's error report can be read.
    minifyWhitespace: true,
    minifySyntax: true,
    loader: { '.css': 'text' },
    define: pageSettings(),
    logLevel: 'warning',
    plugins: [keepModulesApart(names), drawOnlyWhereUsed],
  });
  const exported = new Map(
    Object.entries(result.metafile.outputs).map(([path, output]) => [resolve(path), output.exports]),
  );
  return new Map(
    result.outputFiles.map((file) => [
      sitePath(file.path),
      classicScript(file.text, exported.get(file.path) ?? []),
    ]),
  );
}

/** The settings that scripts reach by name; site/settings.d.ts declares them. */
function pageSettings(): Record<string, string> {
  if (!SUPABASE_LIBRARY.startsWith('/shared/') && !SUPABASE_LIBRARY_HASH) {
    throw new Error('A client library from elsewhere needs its hash, in QUORVEL_SUPABASE_LIBRARY_HASH.');
  }
  const settings = {
    WEBSITE_URL,
    MASTER_ADMIN_EMAIL,
    SUPABASE_URL,
    SUPABASE_LIBRARY,
    SUPABASE_LIBRARY_HASH,
    SUPABASE_ANON_KEY: SUPABASE_ANON_KEY || backendKeys(join(USER_DATA, 'backend')).anonKey,
  };
  return Object.fromEntries(Object.entries(settings).map(([name, value]) => [name, JSON.stringify(value)]));
}

/**
 * Keeps the script's names to itself, but for what it exports: that becomes constants which the page's later
 * scripts reach by their bare names.
 */
function classicScript(code: string, exports: string[]): string {
  if (exports.length === 0) return `(() => {\n"use strict";\n${code}})();\n`;
  const body = code.replace(/export\s*\{([^}]*)\};?/, (_, list: string) => {
    const members = list.split(',').map((item) => item.trim().split(' as ').reverse().join(': '));
    return `return { ${members.join(', ')} };\n`;
  });
  return `const { ${exports.join(', ')} } = (() => {\n"use strict";\n${body}})();\n`;
}

/** Styles with what they import; fonts come along from their packages. */
async function bundleStyles(names: string[]): Promise<Files> {
  const result = await bundle({
    entryPoints: names.map((name) => join(siteFolder, `${name}.css`)),
    outbase: siteFolder,
    outdir: siteFolder,
    publicPath: '/',
    assetNames: 'shared/fonts/[name]',
    bundle: true,
    write: false,
    charset: 'utf8',
    loader: { '.woff2': 'file', '.woff': 'empty' },
    logLevel: 'warning',
  });
  return new Map(result.outputFiles.map((file) => [sitePath(file.path), file.contents]));
}

/** Images, locale files and other data that are served as they stand. */
function plainFiles(): Files {
  const built = new Set(['.ts', '.css', '.html']);
  const names = readdirSync(siteFolder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile() && !built.has(extname(entry.name)) && entry.name !== 'tsconfig.json')
    .map((entry) => sitePath(join(entry.parentPath, entry.name)));
  return new Map(names.map((name) => [name, readFileSync(join(siteFolder, name))]));
}

function pageHtml(page: Page, files: Files): string {
  const script = (name: string) => `<script src="/${name}.js"></script>`;
  const early = (part: EarlyPart) => (typeof part === 'string' ? script(part) : inline(part.inline, files));
  return `<!doctype html>
<html lang="en">
<head>
${everyPage.map(early).join('\n')}
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="dark light">
<title>${page.title}</title>
<link rel="icon" href="/favicon.svg">
${[
  ...(page.early ?? []).map(early),
  ...page.styles.map((name) => `<link rel="stylesheet" href="/${name}.css">`),
  ...(page.deferred ?? []).map((name) => `<script defer src="/${name}.js"></script>`),
].join('\n')}
</head>
<body>
${pageBody(page)}
${(page.atOnce ?? []).map(script).join('\n')}
</body>
</html>
`;
}

function inline(name: string, files: Files): string {
  const isStyle = name.endsWith('.css');
  const content = files.get(isStyle ? name : `${name}.js`);
  if (content === undefined) throw new Error(`A page wants ${name} inside, which isn't there.`);
  const text = Buffer.from(content).toString().trim();
  return isStyle ? `<style>${text}</style>` : `<script>${text}</script>`;
}

/** The page's own markup, with the settings it names filled in. */
function pageBody(page: Page): string {
  const settings: Record<string, string> = { WEBSITE_URL, WEBSITE_HOST: new URL(WEBSITE_URL).host };
  return readFileSync(join(siteFolder, page.body), 'utf8').replace(/\{\{(\w+)\}\}/g, (_, name: string) => {
    const value = settings[name];
    if (value === undefined)
      throw new Error(`${page.body} names the setting ${name}, which pages don't have.`);
    return value;
  });
}

/**
 * Refuses an import that would put a second copy of another module's state into a script. Modules meet through
 * the page; only lib/, and the files that belong to one module alone, may be imported.
 */
function keepModulesApart(names: string[]): Plugin {
  const listed = new Set(names);
  return {
    name: 'keep-modules-apart',
    setup(builder) {
      builder.onResolve({ filter: /^\./ }, (args) => {
        if (args.kind === 'entry-point') return undefined;
        const from = sitePath(args.importer);
        const to = sitePath(join(args.resolveDir, args.path)).replace(/\.ts$/, '');
        const own = owner(from) === owner(to) && !listed.has(to);
        if (own || to.startsWith('lib/') || to.endsWith('.css')) return undefined;
        return {
          errors: [
            {
              text:
                `${from} takes a value from ${to}.ts, which would give the page a second copy of that module. ` +
                'Call it through the page (window.Hub?.toast(…)) and take only its types, with "import type"; ' +
                'what both modules need belongs in lib/.',
            },
          ],
        };
      });
    },
  };
}

/** Scripts that import lib/page.ts without drawing anything needn't carry the drawing library. */
const drawOnlyWhereUsed: Plugin = {
  name: 'draw-only-where-used',
  setup(builder) {
    builder.onResolve({ filter: /^lit-html$/ }, async ({ path, pluginData, ...rest }) => {
      if (pluginData === 'resolving') return undefined;
      const found = await builder.resolve(path, { ...rest, pluginData: 'resolving' });
      return { path: found.path, sideEffects: false };
    });
  },
};

/** shared/account.ts and shared/account/… are one module, and so is each page's folder. */
function owner(path: string): string {
  const [folder = '', name = ''] = path.split('/');
  return folder === 'shared' ? `shared/${name.replace(/\.ts$/, '')}` : folder;
}

function sitePath(path: string): string {
  return relative(siteFolder, path).replaceAll('\\', '/');
}

function unique(names: string[]): string[] {
  return [...new Set(names)];
}

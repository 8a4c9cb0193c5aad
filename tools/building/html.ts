import { readFileSync } from 'node:fs';
import { WEBSITE_URL } from '../../app/settings';
import { type EarlyPart, everyPage, type Page } from '../../app/site/page-parts';
import { type Files, textOf } from './files';
import { topBarHtml } from './top-bar';

/** The file that a page is served from. */
export function fileOfPage({ path }: Page): string {
  return path.slice(1) + (path.endsWith('/') ? 'index.html' : '');
}

/** The file that a page means by a name: a script, unless the name ends in .css. */
export function fileNamed(name: string): string {
  return name.endsWith('.css') ? name : `${name}.js`;
}

/** The scripts and styles that a page has from its start. */
export function listedFiles(page: Page): string[] {
  return [
    ...[...everyPage, ...(page.early ?? [])].map((part) => (typeof part === 'string' ? part : part.inline)),
    ...page.styles.map((name) => `${name}.css`),
    ...(page.atOnce ?? []),
    ...(page.deferred ?? []),
  ].map(fileNamed);
}

/** Browsers never keep a page, but keep what it loads for a year: so its addresses carry the fingerprint. */
export function pageHtml(page: Page, markup: string, bundled: Files, fingerprint: string): string {
  const address = (file: string) => `/${file}?v=${fingerprint}`;
  const script = (name: string) =>
    page.inOneFile ? inline(`${name}.js`, bundled) : `<script src="${address(`${name}.js`)}"></script>`;
  const style = (name: string) =>
    page.inOneFile
      ? inline(`${name}.css`, bundled)
      : `<link rel="stylesheet" href="${address(`${name}.css`)}">`;
  const early = (part: EarlyPart) =>
    typeof part === 'string' ? script(part) : inline(fileNamed(part.inline), bundled);
  return `<!doctype html>
<html lang="en">
<head>
${everyPage.map(early).join('\n')}
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<meta name="color-scheme" content="dark light">
${aboutTheBuild(page, bundled, fingerprint)}
<title>${page.title}</title>
<link rel="icon" href="${page.icon ?? '/favicon.svg'}">
${[
  ...(page.head ?? []),
  ...(page.early ?? []).map(early),
  ...page.styles.map(style),
  ...(page.deferred ?? []).map((name) => `<script defer src="${address(`${name}.js`)}"></script>`),
].join('\n')}
</head>
<body${page.tool ? ` data-tool="${page.tool}"` : ''}>
${page.topBar ? topBarHtml(page.topBar) : ''}
${withSettings(markup, page)}
<script>window.QvPhrases?.page()</script>
${(page.atOnce ?? []).map(script).join('\n')}
</body>
</html>
`;
}

/** Tells lib/page/load-script.ts the fingerprint, what the page has or is about to get, and what else there is. */
function aboutTheBuild(page: Page, bundled: Files, fingerprint: string): string {
  const listed = listedFiles(page);
  const others = [...bundled.keys()].filter((file) => /\.(js|css)$/.test(file) && !listed.includes(file));
  const list = (files: string[]) => files.map((file) => `/${file}`).join(' ');
  return `<meta name="build" content="${fingerprint}" data-listed="${list(listed)}" data-others="${list(others)}">`;
}

function inline(file: string, bundled: Files): string {
  const text = textOf(bundled, file).trim();
  return file.endsWith('.css') ? `<style>${text}</style>` : `<script>${text}</script>`;
}

const { version: VERSION } = JSON.parse(readFileSync('package.json', 'utf8'));

function withSettings(markup: string, page: Page): string {
  const settings: Record<string, string> = {
    VERSION,
    WEBSITE_URL,
    WEBSITE_HOST: new URL(WEBSITE_URL).host,
    ...page.insertions,
  };
  return markup.replace(/\{\{(\w+)\}\}/g, (_, name: string) => {
    const value = settings[name];
    if (value === undefined)
      throw new Error(`${page.body} names the setting ${name}, which pages don't have.`);
    return value;
  });
}

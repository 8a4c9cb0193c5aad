import { readFileSync } from 'node:fs';
import { extname, join } from 'node:path';
import type { Page } from '../../app/site/page-parts';
import { bundleScripts, bundleStyles } from './bundles';
import { type Built, type Files, filesIn, fingerprintOf, sourcesOf, textOf } from './files';
import { fileNamed, fileOfPage, listedFiles, pageHtml } from './html';
import { refuseSilentFaults } from './refusals';
import { hasAccounts } from './settings';

export interface Site {
  /** The full path of the site's own files. */
  folder: string;
  pages: Page[];
}

/** The site's own files that are built into others or meant for developers; the rest is served as it stands. */
const NOT_SERVED = /\.(ts|css|html|md)$|^tsconfig\.json$|(^|\/)\./;

/** Everything of the site that ships with the application, by its address. */
export async function buildSite({ folder, pages }: Site, { packaged = false } = {}): Promise<Built> {
  const own = filesIn(folder);
  const read = (path: string) => readFileSync(join(folder, path));
  const shown = pages.filter((page) => !(packaged && page.developmentOnly));
  const wanted = wantedFiles(own, shown);
  const [scripts, styles] = await Promise.all([
    bundleScripts(folder, namesOf(wanted, '.js'), packaged),
    bundleStyles(folder, namesOf(wanted, '.css'), packaged),
  ]);
  const bundled: Files = new Map([...scripts.files, ...styles.files]);
  refuseSilentFaults({ pages: shown, own, read, bundled, scripts: scripts.metafile });

  const files = new Map(bundled);
  for (const path of own) if (!NOT_SERVED.test(path)) files.set(path, read(path));
  const fingerprint = fingerprintOf(files);
  if (!packaged) for (const path of wanted) files.set(path, withSourceMap(bundled, path, fingerprint));
  const markupOf = hasAccounts(packaged) ? String : withoutAccounts;
  for (const page of shown) {
    files.set(fileOfPage(page), pageHtml(page, markupOf(read(page.body)), bundled, fingerprint));
  }
  return { files, sources: [scripts, styles].flatMap(({ metafile }) => sourcesOf(metafile, folder)) };
}

/** Leaves out what a page says only to people with accounts: `<p data-for-accounts>…</p>`. */
const withoutAccounts = (markup: Buffer) =>
  markup.toString().replace(/\s*<(\w+) data-for-accounts>.*?<\/\1>/gs, '');

/** What the pages name and, since modules load one another, every script and style directly in shared/. */
function wantedFiles(own: string[], pages: Page[]): string[] {
  const shared = own.filter((path) => /^shared\/[^/]+\.(ts|css)$/.test(path) && !path.endsWith('.d.ts'));
  return [
    ...new Set([
      ...shared.map((path) => path.replace(/\.ts$/, '.js')),
      ...pages.flatMap((page) => [...listedFiles(page), ...(page.onDemand ?? []).map(fileNamed)]),
    ]),
  ];
}

function namesOf(files: string[], ending: string): string[] {
  return files.filter((file) => extname(file) === ending).map((file) => file.slice(0, -ending.length));
}

/** A browser keeps a map as long as its script, so the map's address needs the fingerprint too. */
function withSourceMap(bundled: Files, path: string, fingerprint: string): string {
  return `${textOf(bundled, path)}/*# sourceMappingURL=/${path}.map?v=${fingerprint} */\n`;
}

/*
 * Gathers the terms of all foreign work into one plain text. Paths of bundled sources are cut down
 * to their package folders, and each folder's manifest and licence files are read from disk and
 * framed by `section`. Paths outside any package drop out, and a package that offers neither a
 * licence text nor a licence string makes the whole call throw.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Credit } from '../../study-data/step';

export const NOTICES_FILE = 'THIRD-PARTY-NOTICES.txt';

const LICENCE_FILE = /^(licen[cs]e|copying|notice|ofl)/i;

/** What packages hold within their own files, where nothing else names it. Its licences lie in `licences/`. */
const INSIDE: Record<string, string[]> = { 'pdfjs-dist': ['core-js'], 'foliate-js': ['zip.js'] };

const RULE = '='.repeat(80);

/** The notices for all that ships and isn't ours: the study data, and each package that one of the sources lies in. */
export function notices(sources: string[], credits: Credit[]): string {
  const folders = new Set(sources.flatMap((path) => packageFolder(path) ?? []));
  // Credits keep their given order. Two installed copies of one version give equal texts and so
  // appear once; sorting frees the result from the order of the sources.
  return [
    'Quorvel contains the following works of others, each under its own terms.\n',
    ...credits.map(({ work, licence, note }) => section(work, [licence, note])),
    ...[...new Set([...folders].map(packageNotice))].sort(),
  ].join('\n');
}

function packageFolder(path: string): string | undefined {
  return /^.*\/node_modules\/(@[^/]+\/)?[^/]+/.exec(path.replaceAll('\\', '/'))?.[0];
}

function packageNotice(folder: string): string {
  const read = (file: string) => readFileSync(join(folder, file), 'utf8').replaceAll('\r\n', '\n').trim();
  const { name, version, license, author } = JSON.parse(read('package.json'));
  const title = `${name} ${version}`;
  const texts = readdirSync(folder, { withFileTypes: true })
    .filter((entry) => entry.isFile() && LICENCE_FILE.test(entry.name))
    .map((entry) => read(entry.name));
  for (const work of INSIDE[name] ?? []) {
    texts.push(
      `${name} contains ${work}:`,
      readFileSync(`tools/building/licences/${work}.txt`, 'utf8').trim(),
    );
  }
  if (texts.length > 0) return section(title, texts);
  if (typeof license !== 'string') {
    throw new Error(`The package ${name} would be shipped, but names no licence. Use another one.`);
  }
  // A manifest may give its author as an object or as a plain string.
  return section(title, [`Licence: ${license}`, ...(author ? [`By ${author.name ?? author}`] : [])]);
}

export function section(title: string, paragraphs: string[]): string {
  return `${RULE}\n${title}\n${RULE}\n\n${paragraphs.join('\n\n')}\n`;
}

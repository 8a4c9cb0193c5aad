import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { build as bundle } from 'esbuild';
import type { About } from '../app/about';
import { UPDATE_FEED, WEBSITE_URL } from '../app/settings';
import { STEPS } from '../study-data/steps';
import { buildSite } from './build-site';
import { prepareStudyData } from './study-data';

/** File contents by path relative to the folder they go to. */
export type Files = Map<string, Uint8Array | string>;

const target = 'build/app';

/** Builds the application into build/app, with the study data whose sources this machine has or can fetch. */
export async function build({ packaged = false, studyData = STEPS } = {}): Promise<void> {
  const [programs, site] = await Promise.all([buildPrograms(), buildSite({ packaged })]);
  const missing = await prepareStudyData(studyData);
  if (packaged && missing.length > 0) throw new Error('A release needs all of the study data.');
  const { productName, version } = JSON.parse(readFileSync('package.json', 'utf8'));
  const about: About = { name: productName, version, packaged, build: fingerprint(site) };
  writeChanges(new Map([...programs, ['about.json', JSON.stringify(about)], ...site]));
}

/** Takes the place of what settings.ts reads by these full names: a release keeps the addresses it was made for. */
const ADDRESSES = {
  'process.env.QUORVEL_WEBSITE': JSON.stringify(WEBSITE_URL),
  'process.env.QUORVEL_UPDATES': JSON.stringify(UPDATE_FEED),
};

/** The host process, and the script that the shell draws with. */
async function buildPrograms(): Promise<Files> {
  const common = { bundle: true, write: false, logLevel: 'warning', loader: { '.css': 'text' } } as const;
  const node = { platform: 'node', target: 'node20', format: 'esm', define: ADDRESSES } as const;
  const [host, overlay] = await Promise.all([
    bundle({ ...common, ...node, entryPoints: ['app/main.ts'] }),
    bundle({ ...common, entryPoints: ['app/shell/overlay/overlay.ts'], format: 'iife' }),
  ]);
  return new Map([
    ['main.js', host.outputFiles[0]?.text ?? ''],
    ['overlay.js', overlay.outputFiles[0]?.text ?? ''],
  ]);
}

function fingerprint(files: Files): string {
  const hash = createHash('sha256');
  for (const [path, content] of files) hash.update(path).update(content);
  return hash.digest('hex').slice(0, 16);
}

/**
 * Writes the files that differ from the last build's and removes those it doesn't have any more. What else
 * lies in the folder, such as the study data, stays.
 */
function writeChanges(files: Files): void {
  const list = join(target, 'files.json');
  const before: Record<string, string> = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : {};
  const now: Record<string, string> = {};
  for (const [path, content] of files) {
    now[path] = createHash('sha256').update(content).digest('hex');
    if (now[path] === before[path]) continue;
    mkdirSync(dirname(join(target, path)), { recursive: true });
    writeFileSync(join(target, path), content);
  }
  for (const path of Object.keys(before)) {
    if (!(path in now)) rmSync(join(target, path), { force: true });
  }
  writeFileSync(list, JSON.stringify(now));
}

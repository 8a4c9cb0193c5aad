import { existsSync, readFileSync, rmSync } from 'node:fs';
import { join, resolve } from 'node:path';
import type { About } from '../app/about';
import { preparationFile } from '../app/host/preparation';
import { pages } from '../app/site/pages';
import { stateOf, writeWhole } from '../study-data/output';
import type { Step } from '../study-data/step';
import { CREDITS, STEPS } from '../study-data/steps';
import { type Files, fingerprintOf } from './building/files';
import { NOTICES_FILE, notices } from './building/notices';
import { isBuilt, writeBuild } from './building/output';
import { buildPrograms } from './building/programs';
import { hostSettings, pageSettings } from './building/settings';
import { buildSite } from './building/site';
import { areMade, prepareStudyData } from './study-data';

const target = 'build/app';

/** Whether all that a start needs has been built, from the sources as they are. */
export function isReady(studyData: Step[]): boolean {
  const isCutOff = existsSync(preparationFile(join(target, 'site')));
  return !isCutOff && isBuilt(target, stateOfSources()) && areMade(studyData);
}

/** Builds what opens the window. The rest may follow while it is open. */
export async function buildWindow(): Promise<void> {
  if (isBuilt(target, stateOfSources())) return;
  const { files } = await buildPrograms();
  // The pages that the browser keeps from an earlier build must not show.
  const about = aboutBuild(false, `begun-${Date.now()}`);
  for (const [name, content] of [...files, ['about.json', about] as const]) {
    writeWhole(join(target, name), content, join(target, '..'));
  }
}

/** Builds the application into build/app, with the study data whose sources this machine has or can fetch. */
export async function build({ packaged = false, studyData = STEPS } = {}): Promise<void> {
  // Taken before anything is read: what changes during this build makes the next one run.
  const madeFrom = stateOfSources();
  // A release is always built, and is never taken for a developer's build.
  if (packaged) writeBuild(target, await application(true), 'release');
  else if (!isBuilt(target, madeFrom)) writeBuild(target, await application(false), madeFrom);
  const missing = await prepareStudyData(studyData);
  // A start that was cut off has left it.
  rmSync(preparationFile(join(target, 'site')), { force: true });
  if (packaged && missing.length > 0) throw new Error('A release needs all of the study data.');
}

/** A mark that changes with all that the build reads: our code, the packages and the settings. */
export function stateOfSources(): string {
  return fingerprintOf(
    new Map([
      ['code', stateOf(['app', 'backend', 'study-data', 'tools'])],
      ['settings', JSON.stringify([pageSettings(), hostSettings()])],
      ...['package.json', 'package-lock.json', 'tsconfig.json'].map(
        (file) => [file, readFileSync(file, 'utf8')] as const,
      ),
    ]),
  );
}

async function application(packaged: boolean): Promise<Files> {
  const [programs, site] = await Promise.all([
    buildPrograms(),
    buildSite({ folder: resolve('app/site'), pages }, { packaged }),
  ]);
  return new Map([
    ...[...site.files].map(([path, content]) => [`site/${path}`, content] as const),
    ...programs.files,
    [NOTICES_FILE, notices([...programs.sources, ...site.sources], CREDITS)],
    ['about.json', aboutBuild(packaged, fingerprintOf(site.files))],
  ]);
}

function aboutBuild(packaged: boolean, build: string): string {
  const { productName, version } = JSON.parse(readFileSync('package.json', 'utf8'));
  return JSON.stringify({ name: productName, version, packaged, build } satisfies About);
}

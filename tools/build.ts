import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import type { About } from '../app/about';
import { pages } from '../app/site/pages';
import { stateOf } from '../study-data/output';
import { CREDITS, STEPS } from '../study-data/steps';
import { type Files, fingerprintOf } from './building/files';
import { NOTICES_FILE, notices } from './building/notices';
import { isBuilt, writeBuild } from './building/output';
import { buildPrograms } from './building/programs';
import { hostSettings, pageSettings } from './building/settings';
import { buildSite } from './building/site';
import { prepareStudyData } from './study-data';

const target = 'build/app';

/** Builds the application into build/app, with the study data whose sources this machine has or can fetch. */
export async function build({ packaged = false, studyData = STEPS } = {}): Promise<void> {
  // Taken before anything is read: what changes during this build makes the next one run.
  const madeFrom = stateOfSources();
  // A release is always built, and is never taken for a developer's build.
  if (packaged) writeBuild(target, await application(true), 'release');
  else if (!isBuilt(target, madeFrom)) writeBuild(target, await application(false), madeFrom);
  const missing = await prepareStudyData(studyData);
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
  const { productName, version } = JSON.parse(readFileSync('package.json', 'utf8'));
  const about: About = { name: productName, version, packaged, build: fingerprintOf(site.files) };
  return new Map([
    ...[...site.files].map(([path, content]) => [`site/${path}`, content] as const),
    ...programs.files,
    [NOTICES_FILE, notices([...programs.sources, ...site.sources], CREDITS)],
    ['about.json', JSON.stringify(about)],
  ]);
}

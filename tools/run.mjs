// Runs one of the TypeScript tools of this folder: node tools/run.mjs start
import {
  accessSync,
  constants,
  mkdirSync,
  readdirSync,
  readFileSync,
  rmSync,
  statSync,
  writeFileSync,
} from 'node:fs';
import { dirname, resolve } from 'node:path';
import { pathToFileURL } from 'node:url';

const [major, minor] = process.versions.node.split('.').map(Number);
if (major < 20 || (major === 20 && minor < 19)) {
  console.error(`Quorvel needs Node.js 20.19 or newer; this machine has ${process.version}.`);
  console.error('Get it from https://nodejs.org/en/download and start again.');
  process.exit(1);
}

const [name, ...args] = process.argv.slice(2);
process.chdir(resolve(import.meta.dirname, '..'));
const folder = `build/tools/${name}`;
const outfile = resolve(folder, `${name}.js`);
const record = `${outfile}.json`;
try {
  if (!isUpToDate()) await compile();
  process.argv = [process.argv[0], outfile, ...args];
  // An error then names the lines of our sources. A start is spared the time that it takes to read their map.
  if (name !== 'start') process.setSourceMapsEnabled(true);
  await import(pathToFileURL(outfile).href);
} catch (error) {
  // What is built knows whose accounts it opens, so that no user can take another's.
  if (!isOfAnotherUser(error)) throw error;
  console.error(`Another user has built Quorvel in ${process.cwd()}, and you may not write there.`);
  console.error('Start it from a copy of your own, or have that user give you the folder.');
  process.exit(1);
}

function isOfAnotherUser(error) {
  const { code, path = '' } = error;
  const isInBuild = ['EACCES', 'EPERM'].includes(code) && resolve(path).startsWith(resolve('build'));
  return isInBuild || /build.*permission denied/.test(error.message);
}

function isUpToDate() {
  try {
    const { began, read } = JSON.parse(readFileSync(record, 'utf8'));
    // Unlike a file's date, the time of its last change can't be set back by copying.
    return statSync(outfile).isFile() && read.every((path) => statSync(path).ctimeMs < began);
  } catch {
    return false;
  }
}

async function compile() {
  const began = Date.now();
  // Asked before: the bundler would complain of each file that it may not write.
  mkdirSync(folder, { recursive: true });
  accessSync(folder, constants.W_OK);
  const { build } = await import('esbuild');
  const { metafile } = await build({
    entryPoints: [`tools/${name}.ts`],
    outdir: folder,
    bundle: true,
    // What a tool imports only later is read only then.
    splitting: true,
    platform: 'node',
    target: 'node20',
    format: 'esm',
    packages: 'external',
    sourcemap: 'linked',
    metafile: true,
    logLevel: 'warning',
  });
  // Parts of earlier versions go. Each part's name changes with what is in it.
  for (const file of readdirSync(folder)) {
    if (!metafile.outputs[`${folder}/${file}`]) rmSync(`${folder}/${file}`, { force: true });
  }
  const files = ['tools/run.mjs', ...Object.keys(metafile.inputs)];
  // The folders count as read too: an import by a pattern takes in the files that are added to one.
  writeFileSync(record, JSON.stringify({ began, read: [...new Set([...files, ...files.map(dirname)])] }));
}

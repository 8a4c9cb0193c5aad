import { execFileSync } from 'node:child_process';
import { createHash, createPublicKey, type KeyObject } from 'node:crypto';
import { cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { readAbout } from '../app/about';
import { writeInstalled } from '../app/shell/updates/installation';
import {
  archiveName,
  RELEASE_FOLDER,
  type Release,
  signRelease,
  UPDATE_KEY,
} from '../app/shell/updates/release';

/** Makes of a built application the folder that people install, its archive, and the feed that offers it. */
export function makeRelease(app: string, target: string, privateKey: KeyObject): Release {
  const { version } = readAbout(app);
  if (!/^\d+\.\d+\.\d+$/.test(version)) throw new Error(`No version for a release: ${version}`);
  const root = join(target, RELEASE_FOLDER);
  rmSync(root, { recursive: true, force: true });
  addVersion(app, join(root, version), createPublicKey(privateKey));
  addStartScripts(root);
  writeInstalled(root, { version });

  const archive = archiveName(version);
  execFileSync('tar', ['-czf', archive, RELEASE_FOLDER], { cwd: target });
  const bytes = readFileSync(join(target, archive));
  const hash = createHash('sha256').update(bytes).digest('hex');
  const release = signRelease({ version, size: bytes.length, hash }, privateKey);
  writeFileSync(join(target, 'latest.json'), JSON.stringify(release));
  return release;
}

function addVersion(app: string, folder: string, publicKey: KeyObject): void {
  const { name, productName, description, author } = JSON.parse(readFileSync('package.json', 'utf8'));
  const { version } = readAbout(app);
  const shipped = { name, productName, version, description, author, type: 'module', main: 'main.js' };
  cpSync(app, folder, { recursive: true });
  writeFileSync(join(folder, 'package.json'), JSON.stringify(shipped, null, 2));
  writeFileSync(join(folder, UPDATE_KEY), publicKey.export({ type: 'spki', format: 'pem' }));
}

function addStartScripts(root: string): void {
  const scripts = 'app/shell/updates/start-scripts';
  for (const name of ['quorvel', 'quorvel.cmd']) cpSync(join(scripts, name), join(root, name));
  buildSync({
    entryPoints: [join(scripts, 'start.ts')],
    outfile: join(root, 'start.mjs'),
    bundle: true,
    platform: 'node',
    target: 'node20',
    format: 'esm',
  });
}

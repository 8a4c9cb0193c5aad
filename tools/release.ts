/*
 * Turns a built application into a folder to install, an archive of that folder, and a feed signed
 * for this archive. The application, the public key and Node.js go into a folder named by the
 * version, while the start files lie beside it. Several sources are relative paths, so the working
 * directory has to be the project's root.
 */
import { execFileSync } from 'node:child_process';
import { createHash, createPublicKey, type KeyObject } from 'node:crypto';
import { appendFileSync, copyFileSync, cpSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { buildSync } from 'esbuild';
import { readAbout } from '../app/about';
import { writeInstalled } from '../app/shell/updates/installation';
import {
  archiveName,
  feedName,
  nodeProgram,
  PLATFORM,
  RELEASE_FOLDER,
  type Release,
  signRelease,
  UPDATE_KEY,
} from '../app/shell/updates/release';
import { NOTICES_FILE, section } from './building/notices';
import type { BundledNode } from './bundled-node';

interface ReleaseParts {
  /** The folder of the built application. */
  app: string;
  node: BundledNode;
  platform?: string;
  privateKey: KeyObject;
}

/** Makes of a built application the folder that people install, its archive, and the feed that offers it. */
export function makeRelease(
  target: string,
  { app, node, platform = PLATFORM, privateKey }: ReleaseParts,
): Release {
  const { version } = readAbout(app);
  // Version 1.4.0 passes, while 1.4 and 1.4.0-beta throw here, before the previous release folder
  // is deleted.
  if (!/^\d+\.\d+\.\d+$/.test(version)) throw new Error(`No version for a release: ${version}`);
  const root = join(target, RELEASE_FOLDER);
  rmSync(root, { recursive: true, force: true });
  // This has to come before addNode: it creates the folder, and its copy would overwrite notices
  // that were already added to.
  addVersion(app, join(root, version), createPublicKey(privateKey));
  addNode(join(root, version), node, platform);
  addStartFiles(root);
  writeInstalled(root, { version });

  const archive = archiveName(version, platform);
  // Run within the target, so that the paths in the archive begin with the release folder.
  execFileSync('tar', ['-czf', archive, RELEASE_FOLDER], { cwd: target });
  // Size and hash are those of the finished archive, so one that is packed again needs a new feed
  // too.
  const bytes = readFileSync(join(target, archive));
  const hash = createHash('sha256').update(bytes).digest('hex');
  const release = signRelease({ version, size: bytes.length, hash }, privateKey);
  writeFileSync(join(target, feedName(platform)), JSON.stringify(release));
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

/**
 * The licence is appended to the release's copy of the notices. Those of the build stay as they
 * are, and packing several platforms doesn't pile up sections.
 */
function addNode(folder: string, { program, licence }: BundledNode, platform: string): void {
  copyFileSync(program, join(folder, nodeProgram(platform)));
  appendFileSync(join(folder, NOTICES_FILE), `\n${section('Node.js', [licence.trim()])}`);
}

function addStartFiles(root: string): void {
  const scripts = 'app/shell/updates/start-scripts';
  for (const name of ['quorvel', 'quorvel.cmd', 'README.txt']) cpSync(join(scripts, name), join(root, name));
  cpSync('app/site/favicon-512.png', join(root, 'quorvel.png'));
  buildSync({
    entryPoints: [join(scripts, 'start.ts')],
    outfile: join(root, 'start.mjs'),
    bundle: true,
    platform: 'node',
    target: 'node20',
    format: 'esm',
  });
}

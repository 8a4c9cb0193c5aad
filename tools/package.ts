/*
 * Packs a release for each platform named on the command line, or for the default one if none is.
 * The key and the Node.js programs are fetched before the single build, whose result then serves
 * all platforms in turn.
 */
import { createPrivateKey, generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { SIGNING_KEY, SUPABASE_ANON_KEY, UPDATES_URL } from '../app/settings';
import { archiveName, feedName, PLATFORM } from '../app/shell/updates/release';
import { build } from './build';
import { fetchNode } from './bundled-node';
import { makeRelease } from './release';

const platforms = process.argv.length > 2 ? process.argv.slice(2) : [PLATFORM];
const privateKey = createPrivateKey(readFileSync(SIGNING_KEY || ownKey()));
// Before the build: whatever can't be had is told at once.
const nodes = platforms.map((platform) => [platform, fetchNode(platform)] as const);
await build({ packaged: true });
// Each turn empties the unpacked folder and fills it anew, so the one that stays in the end is the
// last platform's.
for (const [platform, node] of nodes) {
  const { version } = makeRelease('release', { app: 'build/app', node, platform, privateKey });
  // The archive goes first, since a feed that came before it would offer what can't be downloaded
  // yet.
  console.log(`Quorvel ${version} for ${platform} is in release/${archiveName(version, platform)}.
To publish it, put that and then ${feedName(platform)} where ${UPDATES_URL} is served.`);
}
if (!SUPABASE_ANON_KEY) {
  console.log('Nobody can sign in with it: no service for accounts was named. README.md says how.');
}

/** The file of the key that is used where none is named. Installed copies accept only updates signed with the same. */
function ownKey(): string {
  const file = join(homedir(), '.quorvel-signing-key.pem');
  // A key once made is used again, so that later releases are signed with the same one.
  if (existsSync(file)) return file;
  const { privateKey } = generateKeyPairSync('ed25519');
  writeFileSync(file, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
  console.log(`Made a new signing key, ${file}. Keep it safe and secret: without it no copy can be updated.`);
  return file;
}

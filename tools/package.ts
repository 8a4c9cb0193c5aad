import { createPrivateKey, generateKeyPairSync } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { SUPABASE_ANON_KEY, UPDATE_FEED } from '../app/settings';
import { archiveName } from '../app/shell/updates/release';
import { build } from './build';
import { makeRelease } from './release';

/**
 * The signing key that is used unless another is named. An installed copy accepts only updates signed with the key of
 * its own release.
 */
const ownKey = join(homedir(), '.quorvel-signing-key.pem');
const keyFile = process.env.QUORVEL_SIGNING_KEY ?? ownKey;

if (keyFile === ownKey && !existsSync(ownKey)) {
  const { privateKey } = generateKeyPairSync('ed25519');
  writeFileSync(keyFile, privateKey.export({ type: 'pkcs8', format: 'pem' }), { mode: 0o600 });
  console.log(
    `Made a new signing key, ${keyFile}. Keep it safe and secret: without it no copy can be updated.`,
  );
}
await build({ packaged: true });
const { version } = makeRelease('build/app', 'release', createPrivateKey(readFileSync(keyFile)));
console.log(`Quorvel ${version} is in release/Quorvel.
To publish it, put ${archiveName(version)} and then latest.json where ${UPDATE_FEED} is served.`);
if (!SUPABASE_ANON_KEY) {
  console.log('Nobody can sign in with it: no service for accounts was named. README.md says how.');
}

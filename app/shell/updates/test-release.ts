// The smallest application that updates itself. It writes what happens to it into the file TEST_LOG, and quits
// when it knows the outcome of its one check.
import { appendFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { readAbout } from '../../about';
import { chooseVersion } from './installation';
import { confirmStart, createUpdater } from './updater';

/**
 * The variable TEST_ANSWER chooses what happens once an update is downloaded.
 */
const { TEST_LOG = '', TEST_ANSWER } = process.env;
const about = readAbout(import.meta.dirname);
say(`${about.version} runs`);
// Ahead of the check, so that this version counts as working even where the check fails.
await confirmStart(about);

const updater = createUpdater({ about, quit });
updater.autoDownload = true;
// Read when the process exits. So `process.exit()` below installs the update, while SIGKILL runs
// no exit handler and leaves it merely downloaded.
updater.autoInstallOnQuit = true;
updater.on('updateAvailable', ({ version }) => say(`${version} available`));
updater.on('updateNotAvailable', () => end('up to date'));
updater.on('error', (error) => end((error as Error).message));
updater.on('updateDownloaded', ({ version }) => {
  say(`${version} downloaded`);
  if (TEST_ANSWER?.startsWith('restart')) updater.quitAndInstall();
  else if (TEST_ANSWER === 'power cut') process.kill(process.pid, 'SIGKILL');
  else process.exit();
});
await updater.check().catch((error) => end(error.message));

async function quit(): Promise<void> {
  if (TEST_ANSWER !== 'restart, then stay') process.exit();
  // `quitAndInstall` puts the installation off in a microtask once this function has fulfilled.
  // `setImmediate` comes after that, so `chooseVersion` sees the state that a second start would
  // find.
  setImmediate(() => end(`a second start takes ${chooseVersion(dirname(import.meta.dirname))}`));
}

function say(text: string): void {
  appendFileSync(TEST_LOG, `${text}\n`);
}

function end(text: string): void {
  say(text);
  process.exit();
}

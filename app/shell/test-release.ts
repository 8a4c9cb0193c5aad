// The smallest application that updates itself. It writes what happens to it into the file TEST_LOG.
import { appendFileSync } from 'node:fs';
import { readAbout } from '../about';
import { confirmStart, createUpdater } from './updater';

/**
 * Takes one application through an update and logs each step as a line: the start is confirmed
 * first, then the listeners are attached, and only then does the check begin that they report on.
 */
const { TEST_LOG = '', TEST_ANSWER } = process.env;
const say = (text: string) => appendFileSync(TEST_LOG, `${text}\n`);
const about = readAbout(import.meta.dirname);

say(`${about.version} runs`);
await confirmStart(about);
const updater = createUpdater({ about, quit: () => process.exit() });
updater.autoDownload = true;
updater.autoInstallOnQuit = true;
updater.logger = { ...console, info() {} };
updater.on('updateAvailable', ({ version }) => say(`${version} available`));
updater.on('updateNotAvailable', () => say('up to date'));
updater.on('error', (error) => say((error as Error).message));
updater.on('updateDownloaded', ({ version }) => {
  say(`${version} downloaded`);
  if (TEST_ANSWER === 'restart') updater.quitAndInstall();
  // No exit handler runs after SIGKILL, but the line above is already in the file, since `say`
  // writes synchronously.
  if (TEST_ANSWER === 'power cut') process.kill(process.pid, 'SIGKILL');
});
await updater.check().catch((error) => say(error.message));

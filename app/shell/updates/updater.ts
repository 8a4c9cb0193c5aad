import { EventEmitter } from 'node:events';
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import type { About } from '../../about';
import type { Updater } from '../../host/updater';
import { UPDATES_URL } from '../../settings';
import { addDesktopEntry } from './desktop-entry';
import { fetchOffer, fetchUpdate, requireRoom } from './fetch-update';
import {
  installDownloaded,
  keepVersion,
  postponeInstalling,
  readInstalled,
  removeUnused,
  writeInstalled,
} from './installation';
import { archiveName, feedName, isGenuine, isNewer, type Release, UPDATE_KEY } from './release';
import { restart } from './restart';

/** In a release, the folder that holds the folder of each version. */
const root = dirname(import.meta.dirname);

/**
 * The updater of an installed release. The application calls `confirmStart` once it stands, and nothing at
 * quit: a downloaded update is installed when the process ends. `quit` fulfils only when the user chose to stay.
 */
export function createUpdater({ about, quit }: { about: About; quit(): Promise<void> }): Updater {
  // An `error` without any listener would end the process.
  const events = new EventEmitter().on('error', () => {});
  let fetching = false;
  let restarting = false;

  const updater: Updater = {
    autoDownload: false,
    autoInstallOnQuit: false,
    logger: console,
    on: (event, listener) => events.on(event, listener),
    async check() {
      const release = await latestRelease();
      const { version } = release;
      const { downloaded, tried } = readInstalled(root);
      if (!isNewer(version, about.version)) {
        events.emit('updateNotAvailable');
      } else if (version === tried) {
        throw new Error(
          `${about.name} ${version} did not start on this computer, so ${about.version} stays.`,
        );
      } else if (version === downloaded) {
        events.emit('updateDownloaded', { version });
      } else {
        if (!fetching) requireRoom(release, root);
        events.emit('updateAvailable', { version });
        if (updater.autoDownload && !fetching) download(release);
      }
    },
    quitAndInstall() {
      // At once: who can't wait and starts the application while this process ends gets the new version too.
      installDownloaded(root);
      restarting = true;
      quit().then(stay);
    },
  };

  function stay(): void {
    restarting = false;
    try {
      postponeInstalling(root);
    } catch (error) {
      updater.logger.error('Could not put off the update:', error);
    }
  }

  async function download(release: Release): Promise<void> {
    const { version } = release;
    fetching = true;
    try {
      updater.logger.info(`Downloading ${about.name} ${version}`);
      await fetchUpdate(release, `${UPDATES_URL}/${archiveName(version)}`, root);
      writeInstalled(root, { version: about.version, downloaded: version });
      events.emit('updateDownloaded', { version });
    } catch (error) {
      events.emit('error', error);
    } finally {
      fetching = false;
    }
  }

  // Not earlier: a second start while this process runs must not use up the new version's one try. Such a start
  // ends here too, but before `autoInstallOnQuit` is set.
  process.once('exit', () => {
    try {
      if (updater.autoInstallOnQuit) installDownloaded(root);
      if (restarting) restart(root);
    } catch (error) {
      updater.logger.error('Could not install the update:', error);
    }
  });

  return updater;
}

/**
 * Says that this version works: the server runs, and the window is open if there is one. Only then does the
 * version before it go; an update that never says so gives way to it at the next start.
 */
export async function confirmStart({ packaged, name, version }: About): Promise<void> {
  if (!packaged) return;
  try {
    addDesktopEntry(root, name);
  } catch (error) {
    console.error('Could not list the application on the desktop:', error);
  }
  try {
    keepVersion(root, version);
    await removeUnused(root);
  } catch (error) {
    console.error('Could not tidy up after the update:', error);
  }
}

async function latestRelease(): Promise<Release> {
  const release = await fetchOffer(`${UPDATES_URL}/${feedName()}`);
  if (isGenuine(release, readFileSync(join(import.meta.dirname, UPDATE_KEY)))) return release;
  throw new Error(`The release offered at ${UPDATES_URL} is not signed by the makers of Quorvel.`);
}

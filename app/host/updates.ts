/*
 * Checks for updates on a timer or on request and turns the updater's events into message boxes. A
 * check only starts the work; its outcome arrives later through the listeners, which rely on
 * `manualUpdateCheck` on the host to decide whether the user is told. The host also holds the
 * current timer, the version last offered and the flag that keeps prompts to one at a time.
 * Listeners are attached before the first check is scheduled, so that its outcome is heard.
 */
import type { Host } from './host';
import type { MessageBox } from './shell';
import { currentWindow } from './window';

const FIRST_CHECK = 8000;
const CHECK_INTERVAL = 4 * 60 * 60 * 1000;

/** Lets a release keep itself up to date; a development build has no updates. */
export function setupAutoUpdater(host: Host): void {
  if (!host.about.packaged) return;
  attempt('Could not configure the auto-updater:', () => {
    host.updater.autoDownload = true;
    host.updater.autoInstallOnQuit = true;
    host.updater.logger = console;
  });
  attempt('Could not attach auto-updater listeners:', () => listenToUpdater(host));
  scheduleCheck(host, FIRST_CHECK);
}

/** Says whether a check was started. Its outcome is shown only when the user asked for it. */
export function checkForUpdates(host: Host, manual: boolean): boolean {
  if (!host.about.packaged) {
    if (manual) {
      showUpdateDialog(host, {
        kind: 'info',
        title: 'Updates unavailable',
        message: 'Updates are only available in packaged builds.',
        detail:
          'This development build cannot check for desktop updates. Install the packaged app to receive updates.',
        buttons: ['OK'],
      });
    }
    return false;
  }

  // Set before the check, since its events rely on it. It stays until the next check, so a
  // download that ends long after a manual check is offered even if that version was declined
  // before.
  host.manualUpdateCheck = manual;
  const failed = (error: unknown) => {
    console.error('Update check failed:', error);
    tellOfFailure(host, error);
  };
  try {
    host.updater.check().catch(failed);
    return true;
  } catch (error) {
    failed(error);
    return false;
  }
}

/** Runs what may fail without harm to the application. */
export function attempt(failure: string, action: () => void): void {
  try {
    action();
  } catch (error) {
    console.error(failure, error);
  }
}

function scheduleCheck(host: Host, delay: number): void {
  // Each run sets the next timer, so clearing the one kept here ends the whole chain. It does not
  // wait for the check's outcome.
  host.updateTimer = setTimeout(() => {
    checkForUpdates(host, false);
    scheduleCheck(host, CHECK_INTERVAL);
  }, delay);
}

function listenToUpdater(host: Host): void {
  const { updater, about } = host;

  updater.on('error', (error) => {
    console.error('Auto-updater error:', error);
    tellOfFailure(host, error);
  });
  updater.on('updateAvailable', () =>
    tellWhoAsked(host, {
      kind: 'info',
      title: 'Update available',
      message: 'An update is available and is downloading now.',
      detail: `You can keep using ${about.name} while it downloads.`,
      buttons: ['OK'],
    }),
  );
  updater.on('updateNotAvailable', () =>
    tellWhoAsked(host, {
      kind: 'info',
      title: "You're up to date",
      message: "You're up to date",
      detail: `${about.name} ${about.version} is the latest version.`,
      buttons: ['OK'],
    }),
  );
  updater.on('updateDownloaded', async ({ version = about.version }) => {
    // Each check finds it again, and the question would lie over a sermon that is being preached.
    if (version === host.offeredUpdate && !host.manualUpdateCheck) return;
    const answer = await showUpdateDialog(host, {
      kind: 'info',
      title: 'Update ready',
      message: `${about.name} ${version} is ready to install`,
      detail: 'Restart now to apply the update. Your local study data is not affected.',
      buttons: ['Restart and install', 'Later'],
    });
    // A dropped or failed prompt gives undefined and is not remembered, so the next check can
    // offer this version again. 'Later' is 1, which leaves the installation to
    // `autoInstallOnQuit`.
    if (answer !== undefined) host.offeredUpdate = version;
    if (answer === 0) attempt('Could not install the update:', () => updater.quitAndInstall());
  });
}

/**
 * An error with an empty message falls back to its string form: `new Error('')` is shown as
 * 'Error'.
 */
function tellOfFailure(host: Host, error: unknown): void {
  tellWhoAsked(host, {
    kind: 'warning',
    title: 'Update check failed',
    message: 'Update check failed',
    detail: (error instanceof Error && error.message) || String(error),
    buttons: ['OK'],
  });
}

function tellWhoAsked(host: Host, box: MessageBox): void {
  if (host.manualUpdateCheck) showUpdateDialog(host, box);
}

/** Shows one prompt at a time: another that comes meanwhile is dropped and has no answer. */
async function showUpdateDialog(host: Host, box: MessageBox): Promise<number | undefined> {
  // No await lies between this test and setting the flag, so two events cannot both pass.
  if (host.updatePromptOpen) return undefined;
  host.updatePromptOpen = true;
  try {
    // Without `await` the `finally` would free the prompt while the box is still open, and a
    // rejection would escape the `catch`.
    return await host.shell.showMessage(box, currentWindow(host));
  } catch (error) {
    console.error('Could not show the update prompt:', error);
    return undefined;
  } finally {
    host.updatePromptOpen = false;
  }
}

import { accessSync, constants, mkdirSync } from 'node:fs';
import { join } from 'node:path';
import { readAbout } from './about';
import { createHost } from './host/host';
import { live, startFailure } from './host/life';
import { startServer } from './host/server';
import { CACHE_DIR_NAME, OPEN_COMMAND, USER_DATA } from './settings';
import { showDesktopBox } from './shell/desktop-box';
import { hasDisplay } from './shell/display';
import { findBrowser } from './shell/find-browser';
import { createShell } from './shell/shell';
import { confirmStart, createUpdater } from './shell/updates/updater';

const about = readAbout(import.meta.dirname);
const siteRoot = join(import.meta.dirname, 'site');
const cacheRoot = join(USER_DATA, CACHE_DIR_NAME);
const browser = findBrowser();

if (browser && hasDisplay) {
  await openInWindow(browser);
} else {
  const text = `${about.name} draws its window with Chromium, Google Chrome or Microsoft Edge.\nPlease install one of them, and start ${about.name} again.`;
  if (hasDisplay && tell(text)) process.exit(1);
  await serveForBrowser();
}

/** Says why no window opens. True where nobody looks at a terminal, which would also name the pages' address. */
function tell(text: string): boolean {
  console.log(text);
  return !process.stdout.isTTY && showDesktopBox(text);
}

/** Without this folder no window can open, and nothing would be kept. */
function needUserData(): void {
  try {
    mkdirSync(USER_DATA, { recursive: true });
    accessSync(USER_DATA, constants.W_OK);
  } catch {
    tell(
      `${about.name} can't write into the folder for what you keep:\n${USER_DATA}\nSee whom it belongs to, and start ${about.name} again.`,
    );
    process.exit(1);
  }
}

async function openInWindow(browser: string): Promise<void> {
  needUserData();
  const shell = createShell({
    name: about.name,
    userData: USER_DATA,
    browser,
    openCommand: OPEN_COMMAND,
    build: about.build,
  });
  const updater = createUpdater({ about, quit: () => shell.quit() });
  onStopSignal(() => shell.quitUnasked());
  const host = createHost({
    shell,
    updater,
    about,
    platform: process.platform,
    startServer: () => startServer(siteRoot, cacheRoot),
  });
  await live(host);
  if (host.mainWindow) await confirmStart(about);
}

/** Serves the pages for any browser, where no display or no browser is there to draw the window. */
async function serveForBrowser(): Promise<void> {
  try {
    const { origin } = await startServer(siteRoot, cacheRoot);
    onStopSignal(() => process.exit());
    console.log(`${about.name} is ready: open ${origin}/ in your browser.`);
    await confirmStart(about);
  } catch (error) {
    console.error(startFailure(error));
    process.exit(1);
  }
}

/** Ends the application when the system asks. It hears the second signal too: a terminal that closes may send two. */
function onStopSignal(stop: () => void): void {
  for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.on(signal, stop);
}

import { PORT } from '../settings';
import { registerIpc } from './channels';
import type { Host } from './host';
import { buildMenu } from './menu';
import { AlreadyRunning } from './server';
import type { ShellWindow } from './shell';
import { attempt, setupAutoUpdater } from './updates';
import { createWindow } from './window';

/** The life of the application in its window, from start to quit. */
export async function live(host: Host): Promise<void> {
  const { shell, platform } = host;
  let opening = true;

  shell.addSwitch('autoplay-policy', 'no-user-gesture-required');
  if (!(await shell.requestSingleInstanceLock())) return shell.quit();

  const openAgain = () =>
    startApp(host).catch(() => {
      // The first opening explains its failure itself, in a box that must stay until it has been read.
      if (!opening) shell.quit();
    });
  shell.on('activate', openAgain);
  shell.on('secondInstance', () => {
    if (host.mainWindow) bringToFront(host.mainWindow);
    else openAgain();
  });
  shell.on('windowAllClosed', () => {
    stopServer(host);
    if (platform !== 'darwin') shell.quit();
  });
  shell.on('willQuit', () => {
    clearTimeout(host.updateTimer);
    stopServer(host);
  });

  await shell.whenReady();
  shell.denyPermissions();
  registerIpc(host);
  buildMenu(host);
  try {
    await startApp(host);
  } catch (error) {
    await shell.showError(`${host.about.name} could not start`, startFailure(error));
    // Another start may have found the cause gone and opened the window meanwhile.
    if (!host.mainWindow) return shell.quit();
  }
  opening = false;
  attempt('Auto-updater setup failed:', () => setupAutoUpdater(host));
}

/** Fulfils when the server runs and the main window is open. */
export function startApp(host: Host): Promise<void> {
  host.starting ??= openServerAndWindow(host).finally(() => {
    host.starting = undefined;
  });
  return host.starting;
}

async function openServerAndWindow(host: Host): Promise<void> {
  if (!host.server) {
    const { server, origin } = await host.startServer();
    host.server = server;
    host.localOrigin = origin;
  }
  if (!host.mainWindow) createWindow(host);
}

function stopServer(host: Host): void {
  const { server } = host;
  host.server = undefined;
  host.localOrigin = '';
  server?.close();
  server?.closeAllConnections();
}

/** What the user reads when the local server can't start. */
export function startFailure(error: unknown): string {
  if (error instanceof AlreadyRunning) {
    return `Quorvel is already running on this computer. If you have started it yourself, open ${error.address} in your browser, or close it and start Quorvel again. If it is another user's, they could read what you write there: set QUORVEL_PORT to a free port instead.`;
  }
  const portTaken = (error as NodeJS.ErrnoException).code === 'EADDRINUSE';
  const cause = portTaken
    ? `Port ${PORT} is in use by another program. Close that program and start Quorvel again, or set QUORVEL_PORT to a free port. What you have saved belongs to port ${PORT} and will not show on another one.`
    : String(error);
  return `The bundled study library could not be loaded.\n\n${cause}`;
}

function bringToFront(window: ShellWindow): void {
  if (window.isMinimized) window.restore();
  window.show();
  window.focus();
}

/*
 * Ties the channels that pages call to functions of the host and hands back what those return.
 */
import type { Host } from './host';
import { checkForUpdates } from './updates';
import { loadLauncher, openExternal } from './window';

/** Answers what pages ask through `qvDesktop`. */
export function registerIpc(host: Host): void {
  const { shell, about, platform } = host;
  shell.handle('qv:open-external', (_sender, address) => openExternal(host, address));
  // A request without a sender falls back to the main window.
  shell.handle('qv:home', (sender) => loadLauncher(host, sender ?? host.mainWindow));
  shell.handle('qv:app-info', () => ({ name: about.name, version: about.version, platform }));
  shell.handle('qv:check-for-updates', () => checkForUpdates(host, true));
}

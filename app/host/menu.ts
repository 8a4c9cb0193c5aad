/*
 * Builds the application's menu from the host's name and platform and hands it to the shell in one
 * piece. Items with a role leave the work to the shell; the others call functions of the host when
 * clicked.
 */
import { EXCLUDED_NOTE, WEBSITE_URL } from '../settings';
import type { Host } from './host';
import type { Menu, MenuItem } from './shell';
import { checkForUpdates } from './updates';
import { currentWindow, loadLauncher, openExternal } from './window';

/**
 * Runs before the first start in `live`, when there may be no window yet. The click handlers
 * therefore look up the current window at the time of the click, not here.
 */
export function buildMenu(host: Host): void {
  const mac = host.platform === 'darwin';
  const command = mac ? 'Cmd' : 'Ctrl';
  const about: MenuItem = { label: `About ${host.about.name}`, click: () => showAbout(host) };

  // Goes in front of the other menus on macOS only; elsewhere it is built but left out.
  const application: Menu = {
    label: host.about.name,
    items: [
      about,
      'separator',
      { role: 'services' },
      'separator',
      { role: 'hide' },
      { role: 'hideOthers' },
      { role: 'showAll' },
      'separator',
      { role: 'quit' },
    ],
  };

  host.shell.setMenu([
    ...(mac ? [application] : []),
    {
      label: 'File',
      items: [
        { label: 'Home', shortcut: `${command}+H`, click: () => loadLauncher(host, currentWindow(host)) },
        'separator',
        { role: 'quit' },
      ],
    },
    {
      label: 'Edit',
      items: [
        { role: 'undo' },
        { role: 'redo' },
        'separator',
        { role: 'cut' },
        { role: 'copy' },
        { role: 'paste' },
        { role: 'delete' },
        'separator',
        { role: 'selectAll' },
      ],
    },
    {
      label: 'View',
      items: [
        { role: 'reload' },
        { role: 'forceReload' },
        { role: 'toggleDevTools' },
        'separator',
        { role: 'resetZoom' },
        { role: 'zoomIn' },
        { role: 'zoomOut' },
        'separator',
        { role: 'toggleFullScreen' },
      ],
    },
    { label: 'Window', items: [{ role: 'minimize' }, { role: 'close' }] },
    {
      label: 'Help',
      items: [
        {
          label: 'Check for Updates...',
          shortcut: `${command}+Shift+U`,
          // `true` marks the check as the user's own, so they hear of its outcome.
          click: () => checkForUpdates(host, true),
        },
        { label: `${host.about.name} on the Web`, click: () => openExternal(host, WEBSITE_URL) },
        'separator',
        about,
      ],
    },
  ]);
}

/**
 * Reads name and version from the host's `about`, and adds the platform and the note on what is
 * excluded.
 */
function showAbout(host: Host): void {
  const { name, version } = host.about;
  host.shell.showMessage(
    {
      kind: 'info',
      title: `About ${name}`,
      message: name,
      detail: `Version ${version}\nPlatform: ${host.platform}\n\n${EXCLUDED_NOTE}`,
      buttons: ['OK'],
    },
    currentWindow(host),
  );
}

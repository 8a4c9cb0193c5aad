import type { Host } from './host';
import type { ShellWindow } from './shell';

/** Opens the main window on the launcher. */
export function createWindow(host: Host): ShellWindow {
  const window = host.shell.openWindow({
    title: host.about.name,
    width: 1440,
    height: 900,
    minWidth: 1000,
    minHeight: 680,
    background: '#050505',
    onClosed() {
      if (host.mainWindow === window) host.mainWindow = undefined;
    },
    onWindowRequest(address) {
      if (isLocalUrl(host, address)) window.load(address);
      else openExternal(host, address);
    },
    onNavigate(address) {
      const local = isLocalUrl(host, address);
      if (!local) openExternal(host, address);
      return local;
    },
  });
  host.mainWindow = window;
  loadLauncher(host, window);
  return window;
}

/** Says whether there was a window, and a server to load the launcher from. */
export function loadLauncher(host: Host, window: ShellWindow | undefined): boolean {
  if (!window || window.isDestroyed || !host.localOrigin) return false;
  window.load(`${host.localOrigin}/`);
  return true;
}

/** The window that a menu item or a message box belongs to. */
export function currentWindow(host: Host): ShellWindow | undefined {
  return host.shell.focusedWindow() ?? host.mainWindow;
}

function isLocalUrl(host: Host, address: string): boolean {
  return host.localOrigin !== '' && URL.canParse(address) && new URL(address).origin === host.localOrigin;
}

/** Opens web and e-mail addresses outside the application; says whether this was one. */
export function openExternal(host: Host, address: unknown): boolean {
  if (typeof address !== 'string' || !URL.canParse(address)) return false;
  if (!['http:', 'https:', 'mailto:'].includes(new URL(address).protocol)) return false;
  host.shell.openExternal(address);
  return true;
}

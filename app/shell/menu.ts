import type { Menu, MenuItem, MenuRole } from '../host/shell';
import type { MenuView } from './overlay/protocol';

/** The window that a menu item acts on. */
export interface MenuTarget {
  /** Sends a command of the debugging protocol to the page. */
  send(method: string, params?: object): Promise<unknown>;
  quit(): void;
}

interface StandardItem {
  label: string;
  shortcut?: string;
  macShortcut?: string;
}

/** On macOS the browser's own application menu has the other four, which only the system can carry out. */
const STANDARD: Partial<Record<MenuRole, StandardItem>> = {
  quit: { label: 'Quit', shortcut: 'Ctrl+Q' },
  undo: { label: 'Undo', shortcut: 'Ctrl+Z' },
  redo: { label: 'Redo', shortcut: 'Ctrl+Shift+Z' },
  cut: { label: 'Cut', shortcut: 'Ctrl+X' },
  copy: { label: 'Copy', shortcut: 'Ctrl+C' },
  paste: { label: 'Paste', shortcut: 'Ctrl+V' },
  delete: { label: 'Delete' },
  selectAll: { label: 'Select All', shortcut: 'Ctrl+A' },
  reload: { label: 'Reload', shortcut: 'Ctrl+R' },
  forceReload: { label: 'Force Reload', shortcut: 'Ctrl+Shift+R' },
  toggleDevTools: { label: 'Toggle Developer Tools', shortcut: 'Ctrl+Shift+I', macShortcut: 'Cmd+Alt+I' },
  resetZoom: { label: 'Actual Size', shortcut: 'Ctrl+0' },
  zoomIn: { label: 'Zoom In', shortcut: 'Ctrl++' },
  zoomOut: { label: 'Zoom Out', shortcut: 'Ctrl+-' },
  toggleFullScreen: { label: 'Toggle Full Screen', shortcut: 'F11', macShortcut: 'Ctrl+Cmd+F' },
  minimize: { label: 'Minimize', shortcut: 'Ctrl+M' },
  close: { label: 'Close', shortcut: 'Ctrl+W' },
};

const EDITING: MenuRole[] = ['undo', 'redo', 'cut', 'copy', 'paste', 'delete', 'selectAll'];

/** What the overlay draws of the host's menus. */
export function menuView(menus: Menu[], platform: NodeJS.Platform = process.platform): MenuView[] {
  return menus.map(({ label, items }, menu) => ({
    label,
    items: items
      .flatMap((item, index) => itemView(item, `${menu}.${index}`, platform) ?? [])
      .filter((item, index, all) => item !== 'separator' || all[index - 1] !== 'separator'),
  }));
}

function itemView(
  item: MenuItem,
  id: string,
  platform: NodeJS.Platform,
): MenuView['items'][number] | undefined {
  if (item === 'separator') return item;
  if (!('role' in item)) return { id, label: item.label, shortcut: item.shortcut };
  const standard = STANDARD[item.role];
  if (!standard) return;
  const browserShortcut = item.role !== 'quit' && item.role !== 'minimize';
  return { id, label: standard.label, shortcut: shortcutOf(item.role, platform), browserShortcut };
}

function shortcutOf(role: MenuRole, platform: NodeJS.Platform): string {
  const { shortcut = '', macShortcut = shortcut.replace('Ctrl', 'Cmd') } = STANDARD[role] ?? {};
  return platform === 'darwin' ? macShortcut : shortcut;
}

/** Carries out the item that came back from the overlay. */
export async function chooseItem(menus: Menu[], id: string, target: MenuTarget): Promise<void> {
  const [menu = -1, index = -1] = id.split('.').map(Number);
  const item = menus[menu]?.items[index];
  if (!item || item === 'separator') return;
  if ('click' in item) item.click();
  else if (item.role === 'quit') target.quit();
  else if (item.role === 'minimize') await minimize(target);
  else await press(item.role, target);
}

async function minimize({ send }: MenuTarget): Promise<void> {
  const { windowId } = (await send('Browser.getWindowForTarget')) as { windowId: number };
  await send('Browser.setWindowBounds', { windowId, bounds: { windowState: 'minimized' } });
}

/** Gives the page or the browser the item's key, so that the menu does what the key does. */
async function press(role: MenuRole, { send }: MenuTarget): Promise<void> {
  const shortcut = shortcutOf(role, process.platform);
  const key = EDITING.includes(role) ? editingKey(role, shortcut) : browserKey(shortcut);
  await send('Input.dispatchKeyEvent', { type: 'rawKeyDown', ...key });
  if ('key' in key) await send('Input.dispatchKeyEvent', { ...key, type: 'keyUp', commands: [] });
}

/** Goes to the page first: some fields undo by themselves. The command is for those that leave it to the browser. */
function editingKey(role: MenuRole, shortcut: string) {
  if (!shortcut) return { commands: [role] };
  const { modifiers, windowsVirtualKeyCode } = keyOf(shortcut);
  const letter = shortcut.slice(-1);
  const key = shortcut.includes('Shift') ? letter : letter.toLowerCase();
  return { modifiers, windowsVirtualKeyCode, key, code: `Key${letter}`, commands: [role] };
}

/** Has no name; by that the overlay knows it, and keeps it from the page. */
function browserKey(shortcut: string) {
  const { modifiers, windowsVirtualKeyCode } = keyOf(shortcut);
  // Without the second code, the browser's own shortcuts don't act.
  return { modifiers, windowsVirtualKeyCode, nativeVirtualKeyCode: windowsVirtualKeyCode };
}

const MODIFIERS = Object.entries({ Alt: 1, Ctrl: 2, Cmd: 4, Shift: 8 });
const KEY_CODES: Record<string, number> = { '+': 187, '-': 189, F11: 122 };

function keyOf(shortcut: string) {
  const [, held = '', key = ''] = /^(.*\+)?(.+)$/.exec(shortcut) ?? [];
  return {
    modifiers: MODIFIERS.reduce((sum, [name, bit]) => (held.includes(name) ? sum + bit : sum), 0),
    windowsVirtualKeyCode: KEY_CODES[key] ?? key.charCodeAt(0),
  };
}

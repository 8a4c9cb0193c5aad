import { tellAll } from '../../lib/basics/listeners';
import { loadScript } from '../../lib/page/load-script';
import { isSplitPane, whenParsed } from '../../lib/page/page';
import { followStored, readText, writeText } from '../../lib/store/storage';
import type { ZanTheme } from '../theme';

type Theme = 'light' | 'dark';
export type ThemePreference = Theme | 'auto';
export type ThemeListener = (theme: Theme, preference: ThemePreference) => void;

const STORAGE_KEY = 'zan_theme_v1';
const GROUNDS: Record<Theme, string> = { dark: '#050505', light: '#fafafa' };

const systemDark = matchMedia('(prefers-color-scheme: dark)');
const listeners = new Set<ThemeListener>();
let preference = storedPreference();
let lastToggle = 0;

function isPreference(value: unknown): value is ThemePreference {
  return value === 'light' || value === 'dark' || value === 'auto';
}

function storedPreference(): ThemePreference {
  const stored = readText(STORAGE_KEY);
  return isPreference(stored) ? stored : 'auto';
}

function shownTheme(): Theme {
  if (preference !== 'auto') return preference;
  return systemDark.matches ? 'dark' : 'light';
}

/** Marks the page with its theme. Styles know the dark one by several marks, which always change together. */
function apply(): void {
  const theme = shownTheme();
  const { documentElement: root, body } = document;
  body.classList.toggle('theme-dark', theme === 'dark');
  body.classList.toggle('theme-light', theme === 'light');
  body.dataset.theme = theme;
  root.dataset.themeEarly = theme;
  root.classList.toggle('theme-dark-early', theme === 'dark');
  root.classList.toggle('theme-light-early', theme === 'light');
  root.style.colorScheme = theme;
  root.style.background = GROUNDS[theme];
  tellAll(listeners, theme, preference);
}

function set(next: ThemePreference): void {
  if (!isPreference(next)) return;
  preference = next;
  writeText(STORAGE_KEY, next);
  apply();
}

/** Flips the theme, but once for a click: a button may carry the page's own click handler beside ours. */
function toggle(): void {
  const now = Date.now();
  if (now - lastToggle < 50) return;
  lastToggle = now;
  set(shownTheme() === 'dark' ? 'light' : 'dark');
}

/** Makes the page's theme buttons work. A pane of the split view has none: the split page's own serves both panes. */
function wireButtons(): void {
  if (isSplitPane()) return;
  for (const button of document.querySelectorAll<HTMLElement>('#btnTheme, [data-theme-toggle]')) {
    if (button.dataset.themeWired === '1') continue;
    button.dataset.themeWired = '1';
    button.addEventListener('click', toggle);
  }
}

export function createTheme(): ZanTheme {
  apply();
  // The accent is the theme's companion: no page lists its module.
  void loadScript('/shared/accent.js');
  whenParsed(wireButtons);
  systemDark.addEventListener('change', () => {
    if (preference === 'auto') apply();
  });
  // The panes of the split view follow the button of the split page.
  followStored(STORAGE_KEY, () => {
    preference = storedPreference();
    apply();
  });
  return {
    get: () => preference,
    set,
    toggle,
    cycle: toggle,
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

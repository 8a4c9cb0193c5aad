import { createTheme, type ThemeListener, type ThemePreference } from './theme/theme';

export interface ZanTheme {
  get(): ThemePreference;
  set(preference: ThemePreference): void;
  /** Flips between light and dark; never back to auto. */
  toggle(): void;
  cycle(): void;
  /** Calls back after every change with the theme shown and the preference; returns what unregisters it. */
  onChange(listener: ThemeListener): () => void;
}

declare global {
  interface Window {
    ZanTheme?: ZanTheme;
  }
}

window.ZanTheme ??= createTheme();

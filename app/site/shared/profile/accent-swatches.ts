/*
 * Draws the accent colours as buttons and sets the one that is pressed. Accent and theme are read
 * afresh at each drawing, and a press draws again, so the mark follows what was set and not a
 * variable kept here.
 */
import { ACCENT_KEY } from '../../lib/page/accent';
import { html, render } from '../../lib/page/page';
import { readText, writeText } from '../../lib/store/storage';
import { part } from '../account/core/page-parts';

/** Colours that read well, with a shade for each theme. */
const ACCENT_PRESETS = [
  { key: 'burgundy', label: 'Burgundy', light: '#7a1f2b', dark: '#a83243' },
  { key: 'sapphire', label: 'Sapphire', light: '#1a4fa3', dark: '#4a82d4' },
  { key: 'forest', label: 'Forest', light: '#1e6b3a', dark: '#3fa862' },
  { key: 'amber', label: 'Amber', light: '#96620a', dark: '#d4922a' },
  { key: 'slate', label: 'Slate', light: '#3b5268', dark: '#7aa0c0' },
  { key: 'rose', label: 'Rose', light: '#9b2157', dark: '#d45e95' },
];

export function mountAccentPicker(): void {
  const container = part('acctAccentSwatches');
  if (!container) return;
  // Lower case, because the presets are written so and are compared as text.
  const accent = (window.ZanAccent?.get() ?? readText(ACCENT_KEY) ?? '').toLowerCase();
  const theme = currentTheme();

  const swatches = ACCENT_PRESETS.map((preset) => {
    // Either shade counts: "#7a1f2b" and "#a83243" both mark Burgundy, so a choice made in one
    // theme stays marked in the other.
    const isActive = accent === preset.light || accent === preset.dark;
    const choose = () => {
      // The theme is asked for again at the press, as it may have changed since the drawing.
      const shade = preset[currentTheme()];
      if (window.ZanAccent) window.ZanAccent.set(shade);
      else writeText(ACCENT_KEY, shade);
      mountAccentPicker();
    };
    return html`<button type="button" class="acct-accent-swatch ${isActive ? 'active' : ''}" data-preset=${preset.key}
      style="background: ${preset[theme]}" title=${preset.label} aria-label=${preset.label} aria-pressed=${isActive}
      @click=${choose}></button>`;
  });
  render(swatches, container);
}

function currentTheme(): 'dark' | 'light' {
  const isDark =
    document.documentElement.dataset.themeEarly === 'dark' || document.body.classList.contains('theme-dark');
  return isDark ? 'dark' : 'light';
}

import { clamp } from '../basics/values';

export const ACCENT_KEY = 'zan_accent_v1';
export const DEFAULT_ACCENT = '#7a1f2b';

/** A value as an accent colour: as it stands when it is "#" and six digits, else the site's own. */
export function asAccent(value: unknown): string {
  return typeof value === 'string' && /^#[0-9a-f]{6}$/i.test(value) ? value : DEFAULT_ACCENT;
}

/** Puts a colour, and what follows from it, in the place of the site's own accent. */
export function showAccent(accent: string): void {
  const style = document.getElementById('zan-accent-override') ?? document.createElement('style');
  const rules = accentRules(accent);
  document.documentElement.dataset.accent = accent;
  // The same rules once more would have every element styled anew.
  if (style.textContent === rules) return;
  style.id = 'zan-accent-override';
  style.textContent = rules;
  document.head.append(style);
}

/** The styles that put an accent in place: one line for the light theme, one for the dark. */
export function accentRules(accent: string): string {
  const channels = [1, 3, 5].map((at) => Number.parseInt(accent.slice(at, at + 2), 16));
  const shifted = (by: number) => `rgb(${channels.map((channel) => clamp(channel + by, 0, 255)).join(', ')})`;
  const faded = (alpha: number) => `rgba(${channels.join(', ')}, ${alpha})`;
  const light = {
    '--accent': accent,
    '--accent-hover': shifted(-18),
    '--accent-tint': faded(0.08),
    '--accent-soft': shifted(110),
    '--focus': `0 0 0 3px ${faded(0.15)}`,
  };
  const dark = {
    '--accent': shifted(40),
    '--accent-hover': shifted(60),
    '--accent-tint': faded(0.12),
    '--accent-soft': faded(0.15),
    '--focus': `0 0 0 3px ${faded(0.3)}`,
  };
  return `${rule('html[data-accent]', light)}\n${rule('html[data-accent][data-theme-early="dark"]', dark)}`;
}

function rule(selector: string, values: Record<string, string>): string {
  const declarations = Object.entries(values).map(([name, value]) => `${name}: ${value};`);
  return `${selector} { ${declarations.join(' ')} }`;
}

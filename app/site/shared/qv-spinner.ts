import { escapeHtml } from '../lib/basics/markup';
import { STAR } from '../lib/ui/states';

export interface SpinnerOptions {
  /** In pixels; 24 unless given, never below 12. */
  size?: number | string;
  label?: unknown;
  /** Star and label side by side; false puts the label below. */
  inline?: boolean;
  tone?: 'accent' | 'ink' | 'muted';
}

/** The star that turns while something loads. Its looks are in the page chrome's styles. */
export interface QVSpinner {
  html(options?: SpinnerOptions): string;
  el(options?: SpinnerOptions): Element;
  markup(options?: SpinnerOptions): string;
}

declare global {
  interface Window {
    QVSpinner?: QVSpinner;
  }
}

const TONES = new Map([
  ['accent', 'var(--accent, #7a1f2b)'],
  ['ink', 'var(--ink, #1a1a1a)'],
  ['muted', 'var(--ink-3, #8a8a8a)'],
]);

function html({ size = 24, label = '', inline = true, tone = 'accent' }: SpinnerOptions = {}): string {
  const width = Math.max(12, Number.parseInt(String(size), 10) || 24);
  const text = String(label ?? '');
  return (
    `<span class="qv-spin qv-spin--${inline === false ? 'stack' : 'inline'}" role="status" aria-live="polite">` +
    `<svg class="qv-spin__star" width="${width}" height="${width}" viewBox="0 0 32 32" aria-hidden="true" focusable="false">` +
    `<path d="${STAR}" fill="${TONES.get(tone) ?? TONES.get('accent')}"/></svg>` +
    `${text && `<span class="qv-spin__label">${escapeHtml(text)}</span>`}</span>`
  );
}

function el(options?: SpinnerOptions): Element {
  const holder = document.createElement('template');
  holder.innerHTML = html(options);
  return holder.content.firstElementChild as Element;
}

window.QVSpinner = { html, el, markup: html };

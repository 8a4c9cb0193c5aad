import type { TemplateResult } from 'lit-html';
import { html, nothing } from '../page/page';
import { phrase } from '../page/translate';
import { icon } from './icon';
import * as icons from './icons';

/** The site's mark, on a grid of 32 × 32. */
export const STAR = 'M16 0 19 13 32 16 19 19 16 32 13 19 0 16 13 13Z';

interface StateOptions {
  /** A line among other things, as in a rail, instead of the middle of an empty place. */
  compact?: boolean;
  /** The module's own class. */
  className?: string;
}

interface EmptyOptions extends StateOptions {
  /** An icon or a sign. */
  mark?: unknown;
  title?: string;
  /** Buttons or links: the way to the first entry. */
  actions?: unknown;
}

interface FailedOptions extends StateOptions {
  title?: string;
  /** Without it there is no button. */
  retry?: () => unknown;
  retryLabel?: string;
}

/** What stands where there is nothing. The text says why, or what would bring something. */
export function emptyState(text: string | TemplateResult, options: EmptyOptions = {}) {
  return html`<div class=${classes(options)}>${parts(text, options)}</div>`;
}

/** What is said above a list, such as that it has only a part of what was searched. */
export const hintAbove = (hint?: string) =>
  hint ? html`<p class="hub-hint" role="status">${hint}</p>` : nothing;

export function loadingState(label = 'Loading…', options: StateOptions = {}) {
  const size = options.compact ? 14 : 28;
  return html`<div class=${classes(options)} role="status">
    <svg class="qv-spin__star" width=${size} height=${size} viewBox="0 0 32 32" aria-hidden="true">
      <path d=${STAR} fill="var(--accent-ink)"></path>
    </svg>
    <p>${phrase(label)}</p>
  </div>`;
}

/** What stands where something couldn't be had, which is never to be shown as "there is nothing". */
export function failedState(text: string, options: FailedOptions = {}) {
  const { compact, retry, retryLabel = 'Retry' } = options;
  const mark = compact ? undefined : icon(icons.alert);
  const actions =
    retry &&
    html`<button type="button" class=${compact ? 'hub-btn-small' : nothing} @click=${() => retry()}>${phrase(retryLabel)}</button>`;
  return html`<div class=${classes(options)} role="alert">${parts(text, { ...options, mark, actions })}</div>`;
}

function classes({ compact, className }: StateOptions): string {
  return ['hub-state', compact && 'compact', className].filter(Boolean).join(' ');
}

function parts(text: string | TemplateResult, { mark, title, actions }: EmptyOptions) {
  return [
    mark ? html`<span class="hub-state-mark" aria-hidden="true">${mark}</span>` : nothing,
    title ? html`<p class="hub-state-title">${phrase(title)}</p>` : nothing,
    html`<p>${phrase(text)}</p>`,
    actions ? html`<div class="hub-actions">${actions}</div>` : nothing,
  ];
}

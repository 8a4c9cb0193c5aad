import { books } from '../../lib/bible/books';
import { bookName } from '../../lib/bible/shown-name';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { strongs } from '../page-names';
import { state } from '../state';
import type { Scope } from './occurrences';

export function wireScopeControls(): void {
  const options = books.map(
    ({ id, test }) => html`<option value=${id}>${phrase(test)} · ${bookName(id)}</option>`,
  );
  render(html`<option value="">— All books —</option>${options}`, bookSelect());
  bookSelect().addEventListener('change', () => setBookFilter(bookSelect().value));
  for (const button of scopeButtons()) {
    button.addEventListener('click', () => narrowTo(button.dataset.scope as Scope, null));
  }
  updateScopeBtns();
}

/** Shows the occurrences in one book. An empty id clears the filter. */
export function setBookFilter(id: string): void {
  narrowTo('all', id || null);
}

function narrowTo(scope: Scope, bookFilter: string | null): void {
  // The results of a lexicon search are entries, which stand in no book.
  if (state.mode === 'lex') {
    updateScopeBtns();
    return;
  }
  keepTo(scope, bookFilter);
  if (state.occ && state.tab !== 'about') strongs.applyScope();
}

/** Sets what the results are narrowed to from now on. */
export function keepTo(scope: Scope, bookFilter: string | null): void {
  Object.assign(state, { scope, bookFilter });
  updateScopeBtns();
}

/** What the results are narrowed to; empty where they are all. */
export function scopeName(): string {
  const { scope, bookFilter } = state;
  if (bookFilter) return bookName(bookFilter);
  return scope === 'all' ? '' : phrase(scope);
}

function updateScopeBtns(): void {
  for (const button of scopeButtons()) {
    const isActive = !state.bookFilter && button.dataset.scope === state.scope;
    button.ariaPressed = String(button.classList.toggle('active', isActive));
  }
  bookSelect().value = state.bookFilter ?? '';
}

function scopeButtons(): NodeListOf<HTMLElement> {
  return elementById('scope').querySelectorAll('[data-scope]');
}

function bookSelect(): HTMLSelectElement {
  return elementById('booksel') as HTMLSelectElement;
}

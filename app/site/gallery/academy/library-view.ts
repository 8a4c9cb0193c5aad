/*
 * Turns one plain state object into the markup of a catalog page. Nothing here keeps state or asks
 * a server: every press and keystroke goes out through the actions handed in, and whoever holds
 * the state changes it and renders again. The state's name picks between a loading, failed or
 * sign-in message and the toolbar with its shelf of cards.
 */
import type { Borrow, CatalogItem } from '../../academy/core/records';
import type { CatalogPage } from '../../academy/library/catalog';
import { counted, dotted } from '../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { type Choice, filterChips } from '../../lib/ui/choices';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';

export interface LibraryPage {
  /**
   * 'ready' has no branch of its own in content(): whatever isn't one of the other four falls
   * through to the shelf, so a further state needs a branch there.
   */
  state: 'starting' | 'visitor' | 'making' | 'ready' | 'failed';
  /** What is being made, or what went wrong. */
  progress?: string;
  search: string;
  /**
   * Undefined stands for every subject; it is the value of the “All” chip.
   */
  subject: string | undefined;
  /**
   * Both users bear its absence: the toolbar then offers “All” alone, and the shelf shows its
   * empty state.
   */
  found?: CatalogPage;
  borrows: Borrow[];
}

interface Actions {
  /**
   * Takes only what changed, so typing keeps the chosen subject and choosing a subject keeps the
   * typed words.
   */
  find(news: Partial<Pick<LibraryPage, 'search' | 'subject'>>): void;
  open(item: CatalogItem): void;
  borrow(item: CatalogItem): void;
  /**
   * Wants the id of the loan, not that of the title.
   */
  giveBack(borrowId: string): void;
  signIn(): void;
}

export function libraryView(page: LibraryPage, actions: Actions) {
  return html`<header class="hub-page-head">
      <hgroup>
        <h1>The academy’s library</h1>
        <p>What its pages show of the catalog, with a file of every kind that can be read here.</p>
      </hgroup>
    </header>
    ${content(page, actions)}`;
}

function content(page: LibraryPage, actions: Actions) {
  const { state, progress = '' } = page;
  if (state === 'starting') return loadingState('Opening the library…');
  if (state === 'making') return loadingState(progress);
  if (state === 'failed') return failedState(`The library can’t be shown. ${progress}`);
  if (state === 'visitor') {
    return emptyState('Sign in, and an academy with a library of its own is made for you.', {
      title: 'Nobody is signed in',
      actions: html`<button type="button" class="hub-btn-primary" @click=${actions.signIn}>Sign in</button>`,
    });
  }
  return html`<section class="hub-stack" aria-label="Titles">${toolbar(page, actions)} ${shelf(page, actions)}</section>`;
}

function toolbar({ search, subject, found }: LibraryPage, { find }: Actions) {
  const subjects = (found?.facets.subject ?? []).map(
    ({ value, count }): Choice<string | undefined> => [value, html`${value} <small>${count}</small>`],
  );
  return html`<div class="hub-actions">
    <input type="search" placeholder="Search the library…" aria-label="Search the library" .value=${search}
      @input=${(event: Event) => find({ search: fieldValue(event) })}>
    ${filterChips('Subject', [[undefined, 'All'], ...subjects], subject, (choice) => find({ subject: choice }))}
  </div>`;
}

function shelf({ found, borrows }: LibraryPage, actions: Actions) {
  // A missing result and a total of 0 both end here, so the code below can rely on found.
  if (!found?.total) return emptyState('No title matches your search.', { title: 'Nothing found' });
  const cards = found.items.map((item) => {
    // A loan counts only while it is 'active'; one with another status leaves the card as if there
    // were none.
    const loan = borrows.find(({ item_id, status }) => item_id === item.id && status === 'active');
    return card(item, loan, actions);
  });
  return html`<p class="hub-hint">${counted(found.total, 'title')}</p><ul class="hub-cards">${cards}</ul>`;
}

function card(item: CatalogItem, loan: Borrow | undefined, { open, borrow, giveBack }: Actions) {
  const { title, author, published_year, description, subjects, digital_seats } = item;
  // Compared with null alone: any number, even 0, makes the title one to borrow, and so would a
  // field left undefined.
  const isRare = digital_seats !== null;
  return html`<li class="hub-card">
    <h2 class="hub-title">${title}</h2>
    <p class="hub-hint">${dotted(author, published_year)}</p>
    ${description ? html`<p class="hub-excerpt">${description}</p>` : nothing}
    <footer class="hub-row">
      <div class="hub-row-main hub-chips">${subjects.map((subject) => html`<span class="hub-chip">${subject}</span>`)}</div>
      <button type="button" class="hub-btn-small" @click=${() => open(item)}>Read</button>
      ${isRare && !loan ? html`<button type="button" class="hub-btn-small" @click=${() => borrow(item)}>Borrow</button>` : nothing}
      ${loan ? html`<button type="button" class="hub-btn-small" @click=${() => giveBack(loan.id)}>Return</button>` : nothing}
    </footer>
  </li>`;
}

import { html } from '../../lib/page/page';
import type { NotebookPage } from './state';

export function setSearch(page: NotebookPage, text: string): void {
  page.state.search = text;
  page.render();
}

/** The button that ends a search, for the list and the editor when it has left them empty. */
export function clearSearchButton(page: NotebookPage) {
  return html`<button type="button" data-nb="clearsearch" @click=${() => setSearch(page, '')}>Clear search</button>`;
}

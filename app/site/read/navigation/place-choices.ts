import { repeat } from 'lit-html/directives/repeat.js';
import { missingFor } from '../../lib/bible/absent-books';
import { findBook } from '../../lib/bible/book-names';
import { type Book, books } from '../../lib/bible/books';
import { passagesMeant } from '../../lib/bible/references';
import { bookName } from '../../lib/bible/shown-name';
import { html, nothing, render, scrollWithin } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { unaccentedKey } from '../core/references';

/**
 * The books whose name or code holds what was typed into a filter, and the one that it is short for; of whole references or a
 * misspelt name, those that they mean.
 */
export function matchingBooks(filter: string): Book[] {
  const [query, meant] = [unaccentedKey(filter), findBook(filter)];
  const found = books.filter(
    (book) =>
      book === meant || [bookName(book.id), book.id].some((name) => unaccentedKey(name).includes(query)),
  );
  if (found.length > 0) return found;
  // A misspelt name is known for one before a number.
  const passages = [filter, `${filter} 1`].map(passagesMeant).find(({ length }) => length > 0);
  return books.filter((book) => passages?.some((passage) => passage.book === book));
}

interface BookChoice {
  filter: string;
  /** The book that is chosen now. */
  current: string;
  /** The book that Enter would choose. */
  suggested?: string | undefined;
  pick(id: string): void;
}

/** Draws books to choose from, by testament. */
export function showBooks(list: HTMLElement, choice: BookChoice): void {
  const found = matchingBooks(choice.filter);
  // A list box holds nothing but options: why there are none is told as a status.
  list.role = found.length > 0 ? 'listbox' : 'status';
  render(bookChoice(found, choice), list);
}

function bookChoice(found: Book[], { filter, current, suggested, pick }: BookChoice) {
  if (found.length === 0) {
    const query = filter.trim().toLowerCase();
    return noChoice(missingFor(filter) ?? t('reader.search.noResults', 'No results for “{q}”', { q: query }));
  }
  const button = ({ id }: Book) =>
    html`<button
      type="button"
      role="option"
      class="choice ${id === current ? 'active' : ''} ${id === suggested ? 'sugg' : ''}"
      aria-selected=${id === current}
      @click=${() => pick(id)}
    >${bookName(id)}</button>`;
  const testament = (test: Book['test'], name: string) => {
    const group = found.filter((book) => book.test === test);
    if (group.length === 0) return nothing;
    return html`<div class="choice-books" role="group" aria-label=${name}>
      <div class="choice-testament" aria-hidden="true">${phrase(name)}</div>
      ${repeat(group, ({ id }) => id, button)}
    </div>`;
  };
  return [
    testament('OT', t('reader.oldTestament', 'Old Testament')),
    testament('NT', t('reader.newTestament', 'New Testament')),
  ];
}

/** Tells why there is nothing to choose from. */
export function noChoice(reason: string) {
  return html`<p class="choice-none">${phrase(reason)}</p>`;
}

interface NumberChoice {
  /** The numbers run from 1 to this. */
  last: number;
  current: number | null;
  label(number: number): string;
  pick(number: number): void;
}

/** Chapters or verses to choose from. */
export function numberChoice({ last, current, label, pick }: NumberChoice) {
  return Array.from({ length: last }, (_, index) => {
    const number = index + 1;
    return html`<button
      type="button"
      class="choice ${number === current ? 'active' : ''}"
      aria-label=${label(number)}
      aria-current=${number === current}
      @click=${() => pick(number)}
    >${number}</button>`;
  });
}

export function chapterLabel(number: number): string {
  return t('reader.chapter', 'Chapter {n}', { n: number });
}

/** Scrolls a list to its active entry when that is out of sight. */
export function showActive(list: HTMLElement): void {
  scrollWithin(list, list.querySelector<HTMLElement>('.active'));
}

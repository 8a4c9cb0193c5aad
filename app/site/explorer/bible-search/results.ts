import { guard } from 'lit-html/directives/guard.js';
import { keyed } from 'lit-html/directives/keyed.js';
import { counted } from '../../lib/basics/wording';
import { missingFor } from '../../lib/bible/absent-books';
import { markedText } from '../../lib/bible/marked-text';
import { type BookPassage, missingOf, writePassage, writePassages } from '../../lib/bible/references';
import { readerLink } from '../../lib/links/resource';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type GrowingList, growingList } from '../../lib/ui/growing-list';
import { toast } from '../../lib/ui/overlays/notice';
import { emptyState } from '../../lib/ui/states';
import { createSearchAnswers } from '../../topics/core/answers';
import { answerChips } from '../../topics/core/views';
import { explorer } from '../frame/page-names';
import { selectionBar } from './selection-bar';

export interface KjvHit {
  /** The book's code. */
  id: string;
  c: number;
  v: number;
  /** All that was searched, a psalm's title too. Empty in the row that leads to a typed reference. */
  text: string;
  /** What the verse says, as it goes to other tools. */
  said: string;
  ref: string;
}

export interface Search {
  /** Empty where there is nothing to search for. */
  q: string;
  /** The words and phrases that are marked in the verses. */
  terms: string[];
  hits: KjvHit[];
  /** Says that not all of them have the very words. */
  remark?: string;
  /** What the query is where it is references: then no text is searched. */
  refs: BookPassage[];
  /** Whether all books are searched. */
  isWhole: boolean;
  /** The book that the scan has come to. */
  waitsFor?: string;
  /** Not one book could be read. */
  hasFailed?: boolean;
  /** The reference of the chosen row. */
  selected?: string;
}

export const RESULT_CAP = 200;
const ROWS_AT_ONCE = 50;

let drawn: Search | undefined;
let growing: GrowingList | undefined;
const answersFor = createSearchAnswers('#qbox', () => drawn && drawSearch(drawn));

export function drawSearch(search: Search): void {
  growing ??= growingList(ROWS_AT_ONCE, null, () => drawn && drawSearch(drawn));
  if (drawn !== search) growing.rewind();
  drawn = search;
  const results = elementById('kjvSearchResults');
  const found = search.hits.map(({ ref }) => ref);
  const answers = answersFor({ text: search.q, found, isWhole: search.isWhole }) ?? [];
  const isAnswered = search.refs.length === 0 && answers.length > 0;
  const status = elementById('kjvSearchStatus');
  render(phrase(statusOf(search, isAnswered)), status);
  // Who sees the rows that lead to a typed reference needn't be told of them.
  status.classList.toggle('visually-hidden', search.refs.length > 0 && !missingFor(search.q));
  const list = keyed(search, listOf(search, growing.begin(search.hits), isAnswered));
  const remark = search.remark ? html`<p class="hub-hint">${phrase(search.remark)}</p>` : nothing;
  render([search.q && search.refs.length === 0 ? answerChips(answers) : nothing, remark, list], results);
  growing.followEnd(results);
  const bar = elementById('kjvSelBar');
  bar.hidden = !search.selected;
  render(search.selected ? selectionBar(search.selected) : nothing, bar);
}

function statusOf({ q, refs, hits: { length }, waitsFor, hasFailed }: Search, isAnswered: boolean): string {
  if (!q) return '';
  const missing = missingFor(q);
  if (missing) return missing;
  if (refs.length > 0) return phrase`Go to ${writePassages(refs)}`;
  if (waitsFor) return phrase`Searching ${waitsFor}… ${length} found`;
  if (hasFailed) return 'Could not load Bible text.';
  if (length === 0)
    return isAnswered ? 'No verse has these words. This may be meant:' : `No results for “${q}”`;
  const count = counted(length, 'result');
  return length === RESULT_CAP ? phrase`${count} (first ${RESULT_CAP})` : count;
}

function listOf(search: Search, hits: KjvHit[], isAnswered: boolean) {
  const { q, refs, waitsFor, hasFailed, selected } = search;
  if (refs.length > 0) {
    // What lies past its book's end is told, and leads nowhere.
    const known = refs.filter((passage) => !missingOf([passage]));
    return known.map((passage) => {
      const { book, c, v } = passage;
      return rowOf(
        { id: book.id, c, v: v ?? 1, text: '', said: '', ref: writePassage(passage) },
        search,
        false,
      );
    });
  }
  if (hits.length > 0) {
    const bookmarks = new Set(window.ZanLibrary?.list('bookmark').map((mark) => mark.ref));
    return hits.map((hit) => {
      const isMarked = bookmarks.has(hit.ref);
      return guard([hit, isMarked, hit.ref === selected], () => rowOf(hit, search, isMarked));
    });
  }
  if (!q || waitsFor || hasFailed || missingFor(q)) return nothing;
  // A Greek or Hebrew word, in whatever letters, is in none.
  const address = `/strongs/?q=${encodeURIComponent(q)}`;
  const actions = html`<a class="hub-btn-quiet" href="/explorer/?q=${encodeURIComponent(q)}">Search the topics ›</a>
    <a class="hub-btn-quiet" href=${address}>Search the concordance and its lexicons ›</a>`;
  if (isAnswered) return html`<div class="hub-actions">${actions}</div>`;
  return emptyState(`No verses match “${q}”. Try fewer words, or remove exclusions.`, { actions });
}

function rowOf({ id, c, v, text, said, ref }: KjvHit, search: Search, isMarked: boolean) {
  function choose({ target, currentTarget }: Event): void {
    if ((target as Element).closest('a, button')) return;
    search.selected = ref;
    drawSearch(search);
    (currentTarget as HTMLElement).focus({ preventScroll: true });
  }
  function openPanel(event: Event): void {
    // In the split view, the reader in the other pane has taken the click.
    if (event.defaultPrevented) return;
    event.preventDefault();
    explorer.openVersePanel(ref, id, c, v);
  }
  const actions = () =>
    window.QvActions?.trigger(
      { type: 'verse', ref, text: said, meta: { source: 'Explorer' } },
      { ariaLabel: phrase`Actions for ${ref}`, title: 'Actions' },
    );

  return html`<div class="exp-hit ${ref === search.selected ? 'selected' : ''}" tabindex="0" data-ref=${ref}
    data-book=${id} data-ch=${c} data-v=${v} @click=${choose}
    @keydown=${(event: KeyboardEvent) => event.key === 'Enter' && choose(event)}>
    <a class="exp-verse-ref hub-ref" href=${readerLink(ref)} @click=${openPanel}>${text ? ref : phrase`Go to ${ref}`}</a>
    ${text ? html`<p class="hub-quote" data-passage=${ref}>${markedText(search.terms, text)}</p>` : nothing}
    <div class="hub-actions">${text ? bookmarkToggle(ref, isMarked) : nothing}${guard([ref], actions)}</div>
  </div>`;
}

function bookmarkToggle(ref: string, isMarked: boolean) {
  const toggle = () =>
    window.ZanLibrary ? window.ZanLibrary.toggleBookmark(ref) : toast('Library not available');
  return html`<button type="button" class="hub-icon-btn hub-btn-small" title="Bookmark verse" aria-label="Bookmark ${ref}"
    aria-pressed=${isMarked} @click=${toggle}>${isMarked ? '★' : '☆'}</button>`;
}

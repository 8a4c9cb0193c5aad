import { keyed } from 'lit-html/directives/keyed.js';
import { markedText } from '../../lib/bible/marked-text';
import { html, nothing, render } from '../../lib/page/page';
import { t } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import { displayRef } from '../chapter/loaded-books';
import type { Asked, Position } from '../core/address';
import { element } from '../elements';

export interface SearchHit {
  bid: string;
  chapter: number;
  verse: number;
  text: string;
}

interface SearchResults {
  query: string;
  /** What the hits have in common. */
  terms: string[];
  /** The places that the query names, if it consists of references. */
  targets: Asked[];
  /** What was found, in the order of the Bible; a list of its own for each search. */
  hits: SearchHit[];
  /** Whether these are all the hits; there may be more to come. */
  isComplete: boolean;
  goTo(position: Position): void;
}

/** A search ends when it has found so many verses. */
export const MAX_HITS = 30;

const list = () => element('irsResults');
const rows = () => [...list().querySelectorAll<HTMLElement>('[role="option"]')];

export function showResults(results: SearchResults): void {
  const { query, targets, hits, isComplete } = results;
  const status = isComplete ? countText(hits.length) : t('reader.search.searching', 'Searching…');
  render(status, element('irsStatus'));
  const isEmpty = isComplete && targets.every(({ missing }) => missing) && hits.length === 0;
  const message = targets[0]?.missing ?? t('reader.search.noResults', 'No results for “{q}”', { q: query });
  // A list box holds nothing but options: why there are none is told as a status.
  list().role = isEmpty ? 'status' : 'listbox';
  // Rows are kept while a search goes on, and with them the active one.
  render(isEmpty ? emptyState(message) : keyed(hits, resultRows(results)), list());
}

export function clearResults(): void {
  list().role = 'listbox';
  for (const part of ['irsStatus', 'irsResults']) render(nothing, element(part));
}

function countText(n: number) {
  if (n === 0) return nothing;
  if (n === 1) return t('reader.search.resultsOne', '{n} result', { n });
  const count = t('reader.search.results', '{n} results', { n });
  return n === MAX_HITS ? html`${count}<span>${t('reader.search.first30', '(first 30)')}</span>` : count;
}

function resultRows({ terms, targets, hits, goTo }: SearchResults) {
  return [
    targets.filter(({ missing }) => !missing).map((target) => jumpRow(target, goTo)),
    hits.map((hit) => hitRow(hit, terms, goTo)),
  ];
}

function jumpRow(target: Position, goTo: SearchResults['goTo']) {
  const ref = displayRef(target);
  return html`<button type="button" class="hub-row" role="option" aria-selected="false" @click=${() => goTo(target)}>
    <b>${t('reader.search.goTo', 'Go to {ref}', { ref })}</b> <span>${ref}</span>
  </button>`;
}

function hitRow({ bid, chapter, verse, text }: SearchHit, terms: string[], goTo: SearchResults['goTo']) {
  return html`<button type="button" class="hub-row" role="option" aria-selected="false" @click=${() => goTo({ bid, c: chapter, v: verse })}>
    <b>${displayRef({ bid, c: chapter, v: verse })}</b> <span>${markedText(terms, text)}</span>
  </button>`;
}

/** Marks the next or previous row, round and round; the first or last when none is marked. */
export function irsMoveActive(delta: number): void {
  const { length } = rows();
  const active = rows().findIndex(isActive);
  const next = active < 0 && delta < 0 ? length - 1 : (active + delta + length) % length;
  markRow(next);
  rows()[next]?.scrollIntoView({ block: 'nearest' });
}

/** Goes where the marked row leads; false when none is marked. */
export function irsActivateActive(): boolean {
  const active = rows().find(isActive);
  active?.click();
  return active !== undefined;
}

/** Marks the row at an index; -1 for none. */
export function markRow(marked: number): void {
  for (const [index, row] of rows().entries()) row.ariaSelected = String(index === marked);
}

const isActive = (row: HTMLElement) => row.ariaSelected === 'true';

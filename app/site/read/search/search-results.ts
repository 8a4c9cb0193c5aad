import { keyed } from 'lit-html/directives/keyed.js';
import { withEllipsis } from '../../lib/basics/wording';
import { englishName } from '../../lib/bible/books';
import { markedText } from '../../lib/bible/marked-text';
import { openAddress } from '../../lib/links/open';
import { html, nothing, render } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import type { Answer } from '../../shared/quick-answers/answers';
import { shownAnswer } from '../../topics/core/views';
import { displayRef } from '../chapter/loaded-books';
import { type Asked, placesAsked } from '../core/address';
import { element } from '../elements';

export interface SearchHit {
  bid: string;
  chapter: number;
  verse: number;
  text: string;
}

export const refOf = ({ bid, chapter, verse }: SearchHit) => `${englishName(bid)} ${chapter}:${verse}`;

interface SearchResults {
  query: string;
  /** What the hits have in common. */
  terms: string[];
  /** The places that the query names, if it consists of references. */
  targets: Asked[];
  /** Whether the query only begins their name, and is a word by itself, which its answers explain. */
  isWord: boolean;
  /** What answers the query as a whole. */
  answers: Answer[];
  /** What was found, in the order of the Bible; a list of its own for each search. */
  hits: SearchHit[];
  /** Says that not all of them have the very words; or nothing. */
  remark: string;
  /** Whether these are all the hits; there may be more to come. */
  isComplete: boolean;
  goTo(place: Asked): void;
  openTopic(name: string): void;
}

/** A search ends when it has found so many verses. */
export const MAX_HITS = 30;

/** A passage that answers has several verses, and the row only has to say which. */
const MOST_OF_ANSWER = 120;

const list = () => element('irsResults');
const rows = () => [...list().querySelectorAll<HTMLElement>('[role="option"]')];

export function showResults(results: SearchResults): void {
  const { query, targets, answers, hits, remark, isComplete } = results;
  const isEmpty =
    isComplete && targets.every(({ missing }) => missing) && answers.length === 0 && hits.length === 0;
  const count = countText(results);
  const line = [count, remark && html`<span>${count === nothing ? nothing : '· '}${phrase(remark)}</span>`];
  if (isComplete) render(isEmpty ? nothing : line, element('irsStatus'));
  else showSearching();
  const message = targets[0]?.missing ?? t('reader.search.noResults', 'No results for “{q}”', { q: query });
  // A list box holds nothing but options: why there are none is told as a status.
  list().role = isEmpty ? 'status' : 'listbox';
  // Rows are kept while a search goes on, and with them the active one.
  render(isEmpty ? emptyState(message) : keyed(hits, resultRows(results)), list());
}

/** Leaves the list as it is. */
export function showSearching(): void {
  render(t('reader.search.searching', 'Searching…'), element('irsStatus'));
}

export function clearResults(): void {
  list().role = 'listbox';
  for (const part of ['irsStatus', 'irsResults']) render(nothing, element(part));
}

/** The hits that don't stand among the answers. */
function otherHits({ answers, hits }: SearchResults): SearchHit[] {
  const answering = new Set(answers.map((answer) => 'ref' in answer && answer.ref));
  return hits.filter((hit) => !answering.has(refOf(hit)));
}

/** Counts the rows below, unless there may be more hits than these. */
function countText(results: SearchResults) {
  const { answers, hits } = results;
  if (hits.length === 0) return nothing;
  const areFirst = hits.length === MAX_HITS;
  const n = areFirst ? MAX_HITS : answers.length + otherHits(results).length;
  if (n === 1) return t('reader.search.resultsOne', '{n} result', { n });
  const count = t('reader.search.results', '{n} results', { n });
  return areFirst ? html`${count}<span>${t('reader.search.first30', '(first 30)')}</span>` : count;
}

function resultRows(results: SearchResults) {
  const { terms, targets, isWord, answers, goTo, openTopic } = results;
  const verseRow = (place: Asked, text: unknown) =>
    row(nameOf(place), html`<span>${text}</span>`, () => goTo(place));
  const places = targets.filter(({ missing }) => !missing).map((target) => jumpRow(target, goTo));
  const answering = answers.map((answer) => {
    if ('ref' in answer)
      return placesAsked(answer.ref).map((place) =>
        verseRow(place, markedText(terms, withEllipsis(answer.text, MOST_OF_ANSWER))),
      );
    const [address, name, line] = shownAnswer(answer);
    const choose = () => ('topic' in answer ? openTopic(answer.topic) : openAddress(address));
    return row(name, html`<small>${line}</small>`, choose);
  });
  return [
    ...(isWord ? [answering, places] : [places, answering]),
    otherHits(results).map(({ bid, chapter, verse, text }) =>
      verseRow({ bid, c: chapter, v: verse }, markedText(terms, text)),
    ),
  ];
}

function row(name: string, more: unknown, choose: () => void) {
  return html`<button type="button" class="hub-row" role="option" aria-selected="false" @click=${choose}>
    <b>${name}</b> ${more}
  </button>`;
}

const nameOf = (place: Asked) => displayRef(place) + (place.lastChapter ? `-${place.lastChapter}` : '');

function jumpRow(target: Asked, goTo: SearchResults['goTo']) {
  const ref = nameOf(target);
  return row(t('reader.search.goTo', 'Go to {ref}', { ref }), html`<span>${ref}</span>`, () => goTo(target));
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

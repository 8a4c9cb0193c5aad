import type { Language } from '../../lib/bible/concordance';
import { englishGloss, parseStrongsId } from '../../lib/bible/lexicon';
import { elementById, html, nothing, render } from '../../lib/page';
import { loadWords } from '../data/files';
import { strongs } from '../page-names';
import { lemmaView } from '../pieces';
import { activeLexicon } from '../state';
import { loadLexiconSearch } from './lexicon-search';
import { suggestWords } from './matching';

interface Suggestion {
  /** What it writes into the field and searches for: a word, or an entry's id. */
  text: string;
  row: unknown;
}

let suggestList: Suggestion[] = [];
/** The row chosen with the arrow keys; -1 for none. */
let suggestSel = -1;
/** Counts what has made earlier suggestions obsolete, so that those that waited for their data stay away. */
let run = 0;

export function searchField(): HTMLInputElement {
  return elementById('search') as HTMLInputElement;
}

export function wireSearchBox(): void {
  const field = searchField();
  field.addEventListener('input', onSearchInput);
  field.addEventListener('keydown', onSearchKey);
  // The first key finds the words there.
  field.addEventListener('focus', () => loadWords().catch(() => {}));
  // The drawer can take the focus once it has begun to show.
  elementById('openSearch').addEventListener('click', () => {
    requestAnimationFrame(() => requestAnimationFrame(() => field.focus()));
  });
}

export function hideSuggestions(): void {
  run++;
  showSuggestions([]);
}

export function emptySearchBox(): void {
  searchField().value = '';
  hideSuggestions();
}

async function onSearchInput(): Promise<void> {
  const text = searchField().value.trim();
  const language = activeLexicon();
  if (!text || (!language && parseStrongsId(text))) return hideSuggestions();
  const thisRun = ++run;
  const found = await (language ? lexSuggest(text, language) : wordSuggest(text)).catch(() => []);
  if (thisRun === run) showSuggestions(found);
}

async function wordSuggest(text: string): Promise<Suggestion[]> {
  return suggestWords(await loadWords(), text).map(([word, count]) => ({
    text: word,
    row: html`<span class="hub-row-main">${word}</span> <small>${count.toLocaleString()}</small>`,
  }));
}

async function lexSuggest(text: string, tabLanguage: Language): Promise<Suggestion[]> {
  return (await loadLexiconSearch()).suggest(text, tabLanguage).map(({ id, language, entry }) => {
    const gloss = englishGloss(entry);
    return {
      text: id,
      row: html`<span class="hub-row-main">
        <b>${id}</b> ${lemmaView(entry.lemma, language)}
        ${entry.translit ? html`<i class="suggest-accent">${entry.translit}</i>` : nothing}
        ${gloss ? html`<small class="suggest-accent">${gloss}</small>` : nothing}
      </span>`,
    };
  });
}

function onSearchKey(event: KeyboardEvent): void {
  if (event.isComposing) return;
  if (event.key === 'Enter') {
    event.preventDefault();
    if (suggestSel >= 0) pickSuggest(suggestSel);
    else strongs.doSearch(searchField().value);
  }
  if (suggestList.length === 0) return;
  if (event.key === 'Escape') hideSuggestions();
  const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
  if (!step) return;
  event.preventDefault();
  suggestSel = Math.min(Math.max(suggestSel + step, 0), suggestList.length - 1);
  draw();
  elementById('suggest').querySelector('.sel')?.scrollIntoView({ block: 'nearest' });
}

function pickSuggest(index: number): void {
  const text = suggestList[index]?.text;
  if (!text) return;
  searchField().value = text;
  strongs.doSearch(text);
}

function showSuggestions(list: Suggestion[]): void {
  suggestList = list;
  suggestSel = -1;
  draw();
  elementById('suggest').scrollTop = 0;
}

function draw(): void {
  const press = (index: number) => (event: MouseEvent) => {
    if (event.button !== 0) return;
    // The field keeps the focus.
    event.preventDefault();
    pickSuggest(index);
  };
  const rows = suggestList.map(
    ({ row }, index) => html`<div id="suggest-${index}" role="option" aria-selected=${index === suggestSel}
      class="hub-row compact ${index === suggestSel ? 'sel' : ''}" @mousedown=${press(index)}>${row}</div>`,
  );
  const box = elementById('suggest');
  render(rows, box);
  box.hidden = rows.length === 0;
  searchField().ariaExpanded = String(!box.hidden);
  searchField().setAttribute('aria-activedescendant', suggestSel < 0 ? '' : `suggest-${suggestSel}`);
}

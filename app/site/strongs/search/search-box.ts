import type { Language } from '../../lib/bible/concordance';
import { englishGloss, strongsMeant } from '../../lib/bible/lexicon';
import { elementById, html, nothing } from '../../lib/page/page';
import { createSuggestions, type Suggestions } from '../../lib/ui/suggestions';
import { loadLexiconSearch, loadWords } from '../data/files';
import { strongs } from '../page-names';
import { lemmaView } from '../pieces';
import { activeLexicon } from '../state';
import { scriptOf, suggestWords } from './matching';

interface Suggestion {
  /** What the suggestion writes into the field and searches for: a word, or an entry's id. */
  text: string;
  row: unknown;
}

let suggestions: Suggestions<Suggestion> | undefined;
/** Counts what has made earlier suggestions obsolete, so that those that waited for their data stay away. */
let run = 0;

export function searchField(): HTMLInputElement {
  return elementById('search') as HTMLInputElement;
}

export function wireSearchBox(): void {
  const field = searchField();
  suggestions = createSuggestions<Suggestion>(
    { id: 'suggest', label: 'Suggestions', inPlace: true, row: ({ row }) => row, take: pickSuggest },
    elementById('suggest'),
  );
  field.addEventListener('input', onSearchInput);
  field.addEventListener('keydown', onSearchKey);
  // The words are fetched at the focus, so that the first key finds them there.
  field.addEventListener('focus', () => loadWords().catch(() => {}));
  // The focus waits a moment: the drawer can take it only once it has begun to show. Typing replaces the last search.
  elementById('openSearch').addEventListener('click', () => {
    requestAnimationFrame(() =>
      requestAnimationFrame(() => {
        field.focus();
        field.select();
      }),
    );
  });
}

export function hideSuggestions(): void {
  run++;
  suggestions?.hide();
}

export function emptySearchBox(): void {
  searchField().value = '';
  hideSuggestions();
}

async function onSearchInput(): Promise<void> {
  const text = searchField().value.trim();
  const language = activeLexicon();
  if (!text || (!language && strongsMeant(text).length > 0)) return hideSuggestions();
  const thisRun = ++run;
  const found = await (language ? lexSuggest(text, scriptOf(text) ?? language) : wordSuggest(text)).catch(
    () => [],
  );
  if (thisRun === run) suggestions?.show(searchField(), found);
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
  suggestions?.onKey(event);
  if (event.key !== 'Enter' || event.isComposing || event.defaultPrevented) return;
  event.preventDefault();
  strongs.doSearch(searchField().value);
}

function pickSuggest({ text }: Suggestion): void {
  searchField().value = text;
  strongs.doSearch(text);
}

import { messageOf } from '../lib/basics/errors';
import type { Language } from '../lib/bible/concordance';
import { englishGloss, parseStrongsId } from '../lib/bible/lexicon';
import { html, nothing } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { failedState } from '../lib/ui/states';
import { moveAlong } from '../lib/ui/tabs';
import { strongs } from './page-names';
import type { LexiconMatch } from './search/matching';

/** A word in its own script. */
export function lemmaView(lemma: string | undefined, language: Language, className = '') {
  if (!lemma) return nothing;
  return language === 'H'
    ? html`<span class="${className} hb" lang="he" dir="rtl">${lemma}</span>`
    : html`<span class="${className} gk" lang="grc">${lemma}</span>`;
}

/** A Strong's number that opens its entry. */
export function idChip(id: string) {
  return html`<button type="button" class="st-id" @click=${() => strongs.doSearch(id)}>${id}</button>`;
}

const MOST_ENTRIES = 6;

/** The first of the entries that were found, each to be opened. */
export function entryChips(entries: LexiconMatch[]) {
  return html`<span class="st-found hub-chips">${entries.slice(0, MOST_ENTRIES).map(
    ({ id, language, entry }) => html`<button type="button" class="hub-chip"
        @click=${() => strongs.loadStrong(id)}>${id} ${lemmaView(entry.lemma, language)} ${englishGloss(entry)}</button>`,
  )}</span>`;
}

/** A text with a chip for each number that the pattern's one group finds in it. */
export function withIdChips(text: string, pattern: RegExp) {
  return text
    .split(pattern)
    .map((part, index) => (index % 2 ? idChip(parseStrongsId(part)?.id ?? part) : part));
}

/** A field of a lexicon entry, unless the entry lacks it. What is `about` a word takes its name along. */
export function fieldView(label: string, value: unknown, about?: string) {
  return value
    ? html`<div class="lf"><h3 class="hub-eyebrow">${phrase(label)}</h3><p data-about=${about ?? nothing}>${value}</p></div>`
    : nothing;
}

export function lexiconFailure(error: unknown, retry: () => unknown) {
  const title = 'Could not load lexicon data. Please refresh the page and try again.';
  return failedState(messageOf(error), { title, retry });
}

export function indexFailure(sought: string, retry: () => unknown) {
  return failedState(phrase`Could not load index for "${sought}".`, { retry });
}

/** Makes many small buttons one stop for the Tab key: the arrow keys move among them. */
export function arrowKeysAmong(selector: string) {
  return (event: KeyboardEvent) => moveAlong(event, selector);
}

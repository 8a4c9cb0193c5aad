import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { emptyState } from '../../lib/ui/states';
import type { WordStudyEntry } from '../dictionary';
import { getNote } from '../notes/editor';
import { page } from '../page-names';
import { countIn, currentList, inLanguage } from './listing';
import { breadcrumb, entryLink } from './pieces';
import type { ViewState } from './view-state';

export function homeView({ lang }: ViewState) {
  const { title, subtitle, entries, categories } = DATA;
  const admitted = inLanguage(DATA, lang);
  const card = (cat: string) => html`<div class="hub-card">
    <h2 class="hub-title"><button type="button" class="hub-card-link" @click=${() => page.selectCat(cat)}>${phrase(cat)}</button></h2>
    <footer class="hub-hint">${countIn(admitted, cat)} entries</footer>
  </div>`;
  return html`${breadcrumb()}
    <header class="hub-page-head"><hgroup><h1>${phrase(title)}</h1>
      <p>${phrase(subtitle)}. An interactive, Strong's-keyed whole-Bible study companion spanning the Old and New Testaments.
        ${entries.length} entries across ${categories.length} categories — search a word or Strong's number, browse by
        category or A–Z, or open the reference guides in the sidebar.</p></hgroup></header>
    <div class="hub-cards ws-categories">${categories.map(card)}</div>`;
}

export function listView(state: ViewState) {
  const entries = currentList(DATA, state, getNote);
  const title = titleOf(state);
  return html`${breadcrumb(title)}
    <header class="hub-page-head"><h1><bdi>${title}</bdi> <small class="ws-count">(${entries.length})</small></h1></header>
    ${
      entries.length > 0
        ? html`<div class="hub-cards" @click=${ignoreSecondClick}>${entries.map(entryCard)}</div>`
        : nothingFound(state.q)
    }`;
}

/** The dictionary has no words in Greek and Hebrew letters, but the lexicons do. */
function nothingFound(q: string) {
  const address = `/strongs/?q=${encodeURIComponent(q)}`;
  const actions =
    q && html`<a class="hub-btn-quiet" href=${address}>Search the concordance and its lexicons ›</a>`;
  return emptyState('No entries match your search.', { actions });
}

function titleOf({ cat, letter, q }: ViewState): string {
  if (cat) return phrase(cat);
  if (letter) return `${phrase('Entries')} — ${letter}`;
  return q ? `${phrase('Search:')} "${q}"` : phrase('All Entries');
}

function entryCard(entry: WordStudyEntry) {
  const { id, headword, words, cat } = entry;
  const noteBadge = getNote(id).trim()
    ? html` <span class="hub-badge hub-accent" title="You have a private note on this entry">✎ Note</span>`
    : nothing;
  const wordLine = words.map(
    ({ translit, strong }, index) =>
      html`${index > 0 ? ' · ' : nothing}<span><i>${translit}</i> ${strong}</span>`,
  );
  const content = html`<h2 class="hub-title">${headword}${noteBadge}</h2>
    <p class="hub-hint">${wordLine}</p>
    <footer><span class="hub-chip">${phrase(cat)}</span></footer>`;
  return entryLink(entry, content, 'hub-card ws-entry-card');
}

/*
 * Draws the sidebar's four parts from one view state, each into its own container, which must
 * already be in the page. The chosen language sets the counts beside the categories and decides
 * which letters can be pressed, while the guides ignore it. Clicks go to page and change nothing
 * here.
 */
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { page } from '../page-names';
import { GUIDES } from './guides';
import { countIn, initialOf, inLanguage } from './listing';
import type { Guide, LanguageFilter, ViewState } from './view-state';

const LANGUAGES: [LanguageFilter, label: string, title: string][] = [
  ['all', 'All', 'Show entries in every language'],
  ['he', 'Hebrew', "Show only entries with Hebrew Strong's numbers"],
  ['gk', 'Greek', "Show only entries with Greek Strong's numbers"],
];

export function buildSidebar(state: ViewState): void {
  render(languageBar(state), elementById('langBar'));
  render(categoryList(state), elementById('catList'));
  render(letterBar(state), elementById('azBar'));
  render(guideList(), elementById('fmList'));
}

/**
 * Each button counts the entries for its own code, not for the chosen one, so the numbers stay the
 * same when the filter changes.
 */
function languageBar({ lang }: ViewState) {
  return LANGUAGES.map(
    ([code, label, title]) => html`<button type="button" title=${title} aria-pressed=${code === lang}
      @click=${() => page.setLang(code)}>${phrase(label)} <small>${inLanguage(DATA, code).length}</small></button>`,
  );
}

/**
 * "All Entries" is marked on the home view and a category in its list, so an open entry marks
 * neither.
 */
function categoryList({ view, cat, q, lang }: ViewState) {
  const admitted = inLanguage(DATA, lang);
  return [
    row('All Entries', () => page.goHome(), admitted.length, view === 'home' && !q),
    ...DATA.categories.map((label) =>
      row(label, () => page.selectCat(label), countIn(admitted, label), view === 'list' && label === cat),
    ),
  ];
}

function letterBar({ letter: current, lang }: ViewState) {
  // A letter is live if some admitted entry has it as its initial; the others are disabled, so
  // they can't open an empty list.
  const live = new Set(inLanguage(DATA, lang).map(initialOf));
  return [...'ABCDEFGHIJKLMNOPQRSTUVWXYZ'].map(
    (letter) => html`<button type="button" class="hub-btn-quiet" ?disabled=${!live.has(letter)}
      aria-current=${letter === current ? 'page' : nothing} @click=${() => page.selectLetter(letter)}>${letter}</button>`,
  );
}

function guideList() {
  return Object.entries(GUIDES).map(([guide, { label }]) => row(label, () => page.showFM(guide as Guide)));
}

/**
 * A count of 0 is shown, while a row without a count, as for the guides, gets no number.
 */
function row(label: string, open: () => void, count?: number, isCurrent = false) {
  return html`<button type="button" class="hub-row compact" aria-current=${isCurrent ? 'page' : nothing} @click=${open}>
    <span class="hub-row-main">${phrase(label)}</span> ${count === undefined ? nothing : html`<small>${count}</small>`}
  </button>`;
}

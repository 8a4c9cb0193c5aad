/*
 * Switches between the concordance, the two lexicons and the About view, and keeps the buttons in
 * step. Presses pass through `clickTab` or `toggleLex`, which decide between leaving a lexicon and
 * opening a tab; `setTab` then changes `state.tab`, marks the buttons and chooses what to draw
 * from the mode, query and results left in the shared state.
 */
import type { Language } from '../../lib/bible/concordance';
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { idsOfLabel } from '../advanced/rows';
import { strongs } from '../page-names';
import { emptySearchBox, searchField } from '../search/search-box';
import { activeLexicon, LEXICON_TABS, state, type TabName } from '../state';
import { renderAbout } from './about';
import { historyRecorder } from './history';
import { renderConcHome } from './home';

const TABS: TabName[] = ['conc', 'gk', 'hb', 'about'];

const PLACEHOLDERS = {
  G: 'Search Greek lexicon (love, agapao, G2424)…',
  H: 'Search Hebrew lexicon (spirit, ruwach, H7307)…',
  words: "Word · Strong's (G3056, H3068) · phrase",
};

/**
 * To be called once: with two listeners on a button, the second call would undo the toggle of the
 * first.
 */
export function wireTabs(): void {
  for (const tab of TABS) elementById(`tab-${tab}`).addEventListener('click', () => clickTab(tab));
  for (const button of browseButtons()) {
    button.addEventListener('click', () => toggleLex(button.dataset.lexicon as Language));
  }
}

/**
 * With `noRender` only the state and the buttons change, and the caller must draw the view itself.
 */
export function setTab(tab: TabName, { noRender = false } = {}): void {
  const before = state.tab;
  // Taken before `state.tab` is overwritten, for it compares the old tab with the new one.
  const showsEntry = before === tab && state.mode === 'strong';
  state.tab = tab;
  markTabs();
  if (noRender) return;

  const language = activeLexicon();
  if (language) {
    emptySearchBox();
    // For `G`, a query `G26` is reopened, while `love` or `H430` leads to `G1`.
    const isItsEntry = new RegExp(`^${language}\\d+$`).test(state.query ?? '');
    if (!showsEntry) strongs.loadStrong(isItsEntry ? `${state.query}` : `${language}1`);
  } else if (tab === 'about') {
    // Pressing the tab again must not add a second entry to the history.
    if (before !== tab) renderAbout();
  } else if (state.mode === 'word' && state.query && !state.occ) {
    // The search was left before it had found anything.
    strongs.doSearch(state.query);
  } else if (state.mode === 'word' && state.occ?.length) {
    // They are a step on from there, to which Back leads.
    const { query } = state;
    // Only the way from About adds an entry here. A query that `idsOfLabel` can read is recorded
    // as an advanced search, so that going back rebuilds its rows.
    if (before === 'about') historyRecorder()({ view: idsOfLabel(`${query}`) ? 'adv' : 'word', query });
    strongs.applyScope();
  } else {
    // Also reached after a search that found nothing: its empty list is truthy, so it isn't run
    // again, but has no length to show.
    renderConcHome();
  }
}

/** A lexicon's tab leads back to the concordance when it is pressed again. */
export function clickTab(tab: TabName): void {
  if (tab === state.tab && activeLexicon()) goConc();
  else setTab(tab);
}

export function toggleLex(language: Language): void {
  if (activeLexicon() === language) goConc();
  else browseLex(language);
}

export function goConc(): void {
  emptySearchBox();
  setTab('conc');
}

/**
 * Starts at the first entry, unlike `setTab`, which may return to the one that was left. Hence
 * `noRender`, without which two entries would be loaded.
 */
export function browseLex(language: Language): void {
  setTab(LEXICON_TABS[language], { noRender: true });
  emptySearchBox();
  strongs.loadStrong(`${language}1`);
}

function markTabs(): void {
  for (const tab of TABS) {
    const button = elementById(`tab-${tab}`);
    button.classList.toggle('active', tab === state.tab);
    // Null takes the attribute away from the tabs that aren't current.
    button.ariaCurrent = tab === state.tab ? 'page' : null;
  }
  for (const button of browseButtons()) {
    // `toggle` returns whether the class is now set, so the look and the pressed state can't
    // differ.
    button.ariaPressed = String(
      button.classList.toggle('active', button.dataset.lexicon === activeLexicon()),
    );
  }
  searchField().placeholder = phrase(PLACEHOLDERS[activeLexicon() ?? 'words']);
}

function browseButtons(): NodeListOf<HTMLElement> {
  return document.querySelectorAll('[data-lexicon]');
}

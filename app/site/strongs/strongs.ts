/*
 * Starts the Strong's page. Functions from the notes, search, results and navigation modules are
 * first copied onto window, then init sets up the controls and listeners and ends by calling
 * arrive. The copies are made once: a wrapper put on window later reaches callers that go through
 * window, while calls through the imports here still run the unwrapped function.
 */
import { elementById, html } from '../lib/page/page';
import { takeVerses } from '../lib/writing/copied-verses';
import { mountToolRail } from '../words/core/tool-rail';
import { drawAdvSearch } from './advanced/panel';
import { verseFiles } from './data/files';
import { loadStrong } from './entry/lookup';
import { renderAbout } from './navigation/about';
import { arrive, followReading, restoreEntry } from './navigation/arrival';
import { sNavPush } from './navigation/history';
import { fillQuickWords, renderConcHome } from './navigation/home';
import { browseLex, clickTab, goConc, setTab, toggleLex, wireTabs } from './navigation/tabs';
import * as noteEditor from './notes/editor';
import * as notes from './notes/store';
import { drawActionMenusWhenLoaded } from './results/action-menu';
import { applyScope, printWholeList } from './results/results';
import { wireScopeControls } from './results/scope-controls';
import { shownVerses } from './results/verse-card';
import { doSearch } from './search/dispatch';
import { wireSearchBox } from './search/search-box';

// What other modules call, and may replace by wrappers of their own.
Object.assign(window, notes, noteEditor, {
  loadStrong,
  applyScope,
  doSearch,
  setTab,
  clickTab,
  toggleLex,
  goConc,
  browseLex,
  renderConcHome,
  renderAbout,
  sNavPush,
});

/** The numbers of words, and the title above a psalm. */
const NOT_IN_VERSE = '.st-id, em';

/**
 * Arrival stands last, so the search box, the tabs, the rail and the history listener are already
 * in place when it runs.
 */
function init(): void {
  wireSearchBox();
  wireScopeControls();
  wireTabs();
  fillQuickWords();
  drawAdvSearch();
  fillRightRail();
  drawActionMenusWhenLoaded();
  printWholeList();
  window.addEventListener('popstate', ({ state }) => restoreEntry(state));
  // Copying and dragging share one handler on document, so a selection anywhere in the page goes
  // through it.
  for (const type of ['copy', 'dragstart'] as const)
    document.addEventListener(type, (event) => takeVerses(event, shownVerses, NOT_IN_VERSE));
  followReading();
  arrive();
}

/**
 * The emptyHint goes through html because it holds markup; the other texts are plain strings.
 */
function fillRightRail(): void {
  mountToolRail(elementById('railRight'), {
    tray: {
      source: "Strong's",
      emptyHint: html`Collect from this page with the <b>+ Builder</b> button on a verse or lexicon entry. Or type a reference below to add one directly.`,
      hint: 'Items sync across every tool via the Builder Tray.',
      placeholder: 'Add: John 3:16…',
      addLabel: '+ Add',
      namesLanguage: true,
      builderButton: 'on each item',
      verses: verseFiles,
    },
    explore: {
      hint: 'The Explorer overlays the whole app — topical concordance, compare, cross-refs, memorize, journal. Open it to search and send verses back here.',
    },
  });
}

// This follows the assignment to window, so the shared names exist before any start-up step runs.
init();

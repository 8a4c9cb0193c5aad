/*
 * Starts the reading page: it puts the shared state and functions on `window`, draws a
 * placeholder, connects buttons, rails and document events, and then loads the passage that the
 * address names. The names on `window` have to be there before `init` runs, because `init` and its
 * handlers reach them through `reader`. After that the page is driven by events: clicks turn
 * chapters, history events follow the address, and a change of language redraws the parts that
 * hold translated text.
 */
import { escapeHtml } from '../lib/basics/markup';
import { books } from '../lib/bible/books';
import { bookName } from '../lib/bible/shown-name';
import { verseText } from '../lib/bible/verse-text';
import { html, render } from '../lib/page/page';
import { t } from '../lib/page/translate';
import { closeRails } from '../lib/ui/rails';
import { backToRead, showArticle } from './chapter/article';
import { takePassage } from './chapter/copy-by-hand';
import { toggleInterlinear, updateInterlinearBtn } from './chapter/interlinear';
import { renderRead } from './chapter/render';
import { selectVerse } from './chapter/selection';
import { studyArticles } from './chapter/study-texts';
import { parseRef } from './core/references';
import { element } from './elements';
import { onClick, updateOverlayChrome, wireFrame } from './frame';
import { initBookmarks, renderBookmarks } from './left-rail/bookmarks';
import { initPassages, renderQuick } from './left-rail/passages';
import { initPlansWidget, renderRailPlans } from './left-rail/plans-widget';
import { wireRailBrowser } from './left-rail/rail-browser';
import { goToBook, navigate, nextChap, prevChap } from './navigation/navigation';
import { handleHashChange, loadFromHash } from './navigation/position';
import { wireRefPicker } from './navigation/ref-picker';
import { syncSelectors, updateRefBar } from './navigation/selectors';
import { editUserNote } from './notes/note-editor';
import './notes/notes-api';
import { type ReaderPage, reader } from './page-names';
import { initSearch, irsOpen } from './search/search';
import { initReadSettings } from './settings/reading-settings';
import { initFontScale } from './settings/text-size';
import { initStudyRail, renderStudy } from './study-rail/study-rail';

// The names that other modules call, and may replace by wrappers of their own.
Object.assign(window, {
  state: { view: 'read', bid: 'GEN', c: 1, v: null, editing: null, deletingNote: null },
  BOOKS: books,
  curRows: [],
  renderRead,
  selectVerse,
  renderStudy,
  editUserNote,
  goToBook,
  navigate,
  prevChap,
  nextChap,
  loadFromHash,
  showArticle,
  backToRead,
  parseRef,
  bookName,
  // Binds `escapeHtml`, so that callers pass the tokens alone.
  joinVerse: (tokens: string[]) => verseText(tokens, escapeHtml),
  closeMobileRails: closeRails,
  updateOverlayChrome,
  // The search button calls it in its markup, by which tutorials find that button.
  irsOpen,
} satisfies ReaderPage & Record<string, unknown>);

function init(): void {
  render(html`<p class="rp-empty">${t('reader.loading', 'Loading Bible…')}</p>`, element('readPane'));
  wireFrame();
  updateRefBar();
  wireRailBrowser();
  wireRefPicker();
  // A double click turns one page. Whoever clicks on goes on.
  for (const id of ['navPrev', 'cnPrev']) onClick(id, ({ detail }) => detail !== 2 && reader.prevChap());
  // `detail` counts the clicks in quick succession: four of them give 1, 2, 3, 4, and turn three
  // pages, as only the second is skipped. A press from the keyboard has 0 and turns the page too.
  for (const id of ['navNext', 'cnNext']) onClick(id, ({ detail }) => detail !== 2 && reader.nextChap());
  initPassages();
  listArticles();
  initPlansWidget();
  initFontScale();
  initReadSettings();
  initBookmarks();
  initSearch();
  initStudyRail();
  onClick('btnInterlinear', toggleInterlinear);
  updateInterlinearBtn();
  // `hashchange` comes a moment after Back and Forward: a verse that is selected in between would undo them.
  window.addEventListener('popstate', ({ state }) => state && handleHashChange());
  // Also needed beside `popstate`, which is passed over above when its entry has no state. For an
  // entry with state both events may arrive, so the handler has to bear a second call for the same
  // address.
  window.addEventListener('hashchange', handleHashChange);
  document.addEventListener('i18n:changed', redrawEverything);
  document.addEventListener('copy', takePassage);
  document.addEventListener('dragstart', takePassage);
  reader.loadFromHash();
  updateOverlayChrome();
}

function listArticles(): void {
  // The title is renamed, since `t` would hide the translating function here.
  const link = ({ id, t: title }: { id: string; t: string }) =>
    html`<button type="button" class="rail-entry hub-row compact" @click=${() => showArticle(id)}>${title}</button>`;
  render(studyArticles().map(link), element('railArticles'));
}

/** Draws the page in the chosen language, whose texts have arrived. An article on screen stays as it is. */
function redrawEverything(): void {
  // `curRows` starts out empty, so a language that arrives before the first chapter doesn't draw
  // one without verses.
  const isReading = reader.state.view === 'read' && reader.curRows.length > 0;
  if (isReading) reader.renderRead(0, { keepSelection: true });
  reader.renderStudy();
  renderRailPlans();
  syncSelectors();
  renderQuick();
  renderBookmarks();
}

// Must stay below the assignment to `window`: loading the address needs `reader.state` and the
// functions set there.
init();

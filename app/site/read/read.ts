import { books } from '../lib/books';
import { escapeHtml } from '../lib/markup';
import { html, render } from '../lib/page';
import { t } from '../lib/text';
import { verseText } from '../lib/verse-text';
import { backToRead, showArticle } from './article';
import { initBookmarks, renderBookmarks } from './bookmarks';
import { bookName } from './books';
import { element } from './elements';
import { onClick, updateOverlayChrome, wireFrame } from './frame';
import { toggleInterlinear, updateInterlinearBtn } from './interlinear';
import { goToBook, navigate, nextChap, prevChap } from './navigation';
import { editUserNote } from './note-editor';
import { reader } from './page-names';
import { initPassages, renderQuick } from './passages';
import { initPlansWidget, renderRailPlans } from './plans-widget';
import { handleHashChange, loadFromHash } from './position';
import { wireRailBrowser } from './rail-browser';
import { closeMobileRails } from './rails';
import { initReadSettings } from './reading-settings';
import { wireRefPicker } from './ref-picker';
import { parseAnyRef, parseRef } from './references';
import { renderRead } from './render';
import { initSearch } from './search';
import { selectVerse } from './selection';
import { syncSelectors, updateRefBar } from './selectors';
import { studyArticles } from './study-data';
import { initStudyRail, renderStudy } from './study-rail';
import { initFontScale } from './text-size';

// What other modules call, and may replace by wrappers of their own.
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
  parseAnyRef,
  bookName,
  joinVerse: (tokens: string[]) => verseText(tokens, escapeHtml),
  closeMobileRails,
  updateOverlayChrome,
});

function init(): void {
  render(html`<p class="rp-empty">${t('reader.loading', 'Loading Bible…')}</p>`, element('readPane'));
  wireFrame();
  updateRefBar();
  wireRailBrowser();
  wireRefPicker();
  for (const id of ['navPrev', 'cnPrev']) onClick(id, () => reader.prevChap());
  for (const id of ['navNext', 'cnNext']) onClick(id, () => reader.nextChap());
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
  window.addEventListener('hashchange', handleHashChange);
  document.addEventListener('i18n:changed', redrawEverything);
  reader.loadFromHash();
  updateOverlayChrome();
}

function listArticles(): void {
  const link = ({ id, t: title }: { id: string; t: string }) =>
    html`<button type="button" class="rail-entry" @click=${() => showArticle(id)}>${title}</button>`;
  render(studyArticles().map(link), element('railArticles'));
}

/** The texts of the chosen language have arrived. An article on screen stays as it is. */
function redrawEverything(): void {
  if (reader.state.view === 'read') reader.renderRead(0, { keepSelection: true });
  reader.renderStudy();
  renderRailPlans();
  syncSelectors();
  renderQuick();
  renderBookmarks();
}

init();

/*
 * Wires up the word-study page when the module runs, and redraws it from the navigation state. The
 * data and handlers go on window first, then the search box and the tool rail are set up, and only
 * after that does the initial load run. Each call of render reads the state anew, rebuilds the
 * sidebar, draws the view into main and binds what belongs to the drawn elements. The entry in
 * view is shared through the page object: render sets it before viewOf reads it.
 */
import { render as draw, elementById, html, whenParsed } from '../lib/page/page';
import { closeRails } from '../lib/ui/rails';
import { emptyState } from '../lib/ui/states';
import { oneTabStop } from '../lib/ui/tab-stop';
import { mountToolRail } from '../words/core/tool-rail';
import { guideView } from './browse/guides';
import { entryById } from './browse/listing';
import { homeView, listView } from './browse/lists';
import { currentState, initialLoad, navigation } from './browse/navigation';
import { buildSidebar } from './browse/sidebar';
import type { ViewState } from './browse/view-state';
import { entryActions } from './entry/actions';
import { initEntryMedia } from './entry/media';
import { entryView, pronunciation } from './entry/view';
import { noteControls, showNote } from './notes/editor';
import { page, type WordStudyControls, type WordStudyPage } from './page-names';

const main = elementById('main');
const search = elementById('search') as HTMLInputElement;

// The satisfies check makes a missing or mistyped global fail at compile time. Of two spreads with
// the same name, the later one would win.
Object.assign(window, {
  WS_DATA: DATA,
  CURRENT_ENTRY: undefined,
  render,
  ...navigation,
  ...entryActions,
  ...noteControls,
  wsSpeakWord: pronunciation.speak,
} satisfies WordStudyPage & WordStudyControls);

function render(): void {
  const state = currentState();
  // Taken before anything is drawn: once its element has left the document, activeElement no
  // longer names it.
  const focused = document.activeElement;
  // Has to precede viewOf, which takes the entry from here and not from the state. Other views
  // leave the former entry in place.
  if (state.view === 'entry') page.CURRENT_ENTRY = entryById(DATA, state.entryId);

  buildSidebar(state);
  draw(viewOf(state), main);
  showNote();
  void initEntryMedia();
  bindActionMenus();

  // A drawer would take the search box away in the middle of a word.
  if (focused !== search) closeRails();
  // The keyboard goes on in the new view when its place went with the old one.
  if (focused && !focused.isConnected) main.focus({ preventScroll: true });
}

function viewOf(state: ViewState): unknown {
  switch (state.view) {
    case 'list':
      return listView(state);
    case 'entry':
      return page.CURRENT_ENTRY ? entryView(page.CURRENT_ENTRY) : emptyState('Entry not found.');
    case 'frontmatter':
      return guideView(state.fm);
    default:
      return homeView(state);
  }
}

function bindActionMenus(): void {
  // An early render may come before QvActions is there, and then binds nothing; the call after
  // parsing makes up for it.
  window.QvActions?.attachAll(main);
}

search.addEventListener('input', () => page.onSearch(search.value));
// Enter has nothing left to search, since each input event has passed the text on already.
search.addEventListener('keydown', ({ key }) => key === 'Enter' && closeRails());
mountToolRail(elementById('railRight'), {
  tray: {
    source: 'Word-Study',
    emptyHint: html`Collect from any tool with the <b>＋ Builder</b> button on a verse, a Strong’s entry, or a word-study entry. Or type a reference below to add one directly.`,
    hint: 'Items sync across every tool via the Builder Tray. Open the Builder to drop them into a document.',
    addLabel: '＋ Add',
    newestFirst: true,
    builderButton: 'below the list',
  },
  explore: {
    hint: 'The Explorer overlays the whole hub — topical concordance, compare, cross-refs, memorize, journal. Open it to search and send verses back to the tray.',
    topicOfTheDay: true,
  },
  closesOnOutsideClick: true,
});
initialLoad();
oneTabStop(elementById('catList'), 'button', 'column');
oneTabStop(elementById('azBar'), 'button');
// The action menu is among the deferred scripts.
whenParsed(bindActionMenus);

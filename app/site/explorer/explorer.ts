/*
 * Puts the Explorer page together. It creates the modes, publishes through `explorer` what other
 * modules look up there, and wires the command bar, the rail and the export. Whatever needs the
 * modules behind window.ChatHistory and window.BuilderTray waits for modes.whenReady().
 */
import { books, englishName } from '../lib/bible/books';
import { elementById } from '../lib/page/page';
import { onSignOut } from '../lib/store/account';
import { createBibleSearch } from './bible-search/search';
import { startBrowseRail } from './browse/rail';
import { startSavedSearches } from './browse/saved-searches';
import { startSuggestions } from './browse/suggestions';
import { startExport } from './export/dialog';
import { watchExportBar } from './export/export-bar';
import { startSharing } from './export/share';
import { forgetShown, writeAddress } from './frame/address';
import { setQuery, wireCommandBar } from './frame/command-bar';
import { type ExplorerPage, explorer } from './frame/page-names';
import { createModes } from './modes/controller';
import { followDeepLinks, followSessionLinks, followSteps } from './modes/deep-links';
import { hearRecalls } from './modes/recall';
import { clearAnswerArea, renderConvoShellIfIdle, syncFromHistory } from './standard/ask';
import { foundFor } from './standard/preview';
import { resolveTypedRef } from './study/references';
import { chapterRows, loadBookVerses, textOfVerse } from './study/verses';
import { migrateLegacyBookmarks } from './topic/bookmarks';
import { refreshTopicHead } from './topic/topic-view';
import { createVersePanel } from './verse-panel/verse-panel';

const modes = createModes();

// Comes before the wiring below, because other modules don't import these but read them from
// `explorer` when they need them, as updateExportBar does with ExplorerModes.
Object.assign(explorer, {
  ExplorerModes: modes,
  QvKjvSearch: createBibleSearch(modes),
  ...createVersePanel(),
  renderConvoShellIfIdle,
  foundFor,
  _expLoadMeta: async () => books,
  _expLoadBookVerses: loadBookVerses,
  _expVerseText: textOfVerse,
  _expChapterRows: chapterRows,
  _expBookName: englishName,
  _expResolveTypedRef: resolveTypedRef,
} satisfies ExplorerPage);

wireCommandBar();
hearRecalls();
startSuggestions();
startSavedSearches();
startExport();
watchExportBar();
// An early click isn't lost: the library opens as soon as the modes are ready.
elementById('expLibBtn').addEventListener('click', () =>
  modes.whenReady().then(() => window.ChatHistoryUI?.open()),
);

/** After a sign-out, neither the page nor its address tells the next person what was asked. */
function leaveNothing(): void {
  clearAnswerArea();
  explorer.QvKjvSearch.clear();
  setQuery('');
  writeAddress({ q: null, hq: null, pg: null }, 'replace', {});
  forgetShown();
}

// By now every shared module has run.
modes.whenReady().then(() => {
  window.BuilderTray?.attachPanel(elementById('railBody'));
  migrateLegacyBookmarks();
  // Both listeners are in place before the links below are followed, so they also hear a change to
  // the history that a link brings about.
  window.ChatHistory?.onChange(syncFromHistory);
  window.ChatHistory?.onChange(refreshTopicHead);
  onSignOut(leaveNothing);
  startSharing();
  // Not awaited, so the links are followed while the topics still load; a failed load shows in the
  // rail and stops nothing here.
  startBrowseRail();
  followDeepLinks();
  followSessionLinks();
  followSteps();
});

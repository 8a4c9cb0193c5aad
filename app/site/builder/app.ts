import { adoptWords } from '../collab/core/left-words';
import { noteInAddress } from '../lib/links/parameters';
import { whenLeft } from '../lib/page/leaving';
import { atNextSignIn } from '../lib/page/next-sign-in';
import { elementById, isSplitPane, whenParsed } from '../lib/page/page';
import { collect } from './core/coverage';
import {
  BX_AUDIENCE_LABEL,
  BX_AUDIENCE_OPTIONS,
  BX_DEFAULT_SECTIONS,
  BX_KIND_LABEL,
  BX_KIND_LIST_SERMON,
  BX_KIND_LIST_STUDY,
} from './core/kinds';
import { BX_TEMPLATES } from './core/templates';
import { openChecklist } from './dialogs/checklist';
import { openCoverage } from './dialogs/coverage';
import { openFindReplace } from './dialogs/find-replace';
import { openLibrary } from './dialogs/library';
import { openModal } from './dialogs/modal';
import { openShortcutsModal } from './dialogs/shortcuts';
import { openSnapshots } from './dialogs/snapshots';
import { openTemplatePicker } from './dialogs/template-picker';
import { endPhrase, keepHistory, settle } from './documents/history';
import { deleteDoc, duplicateDoc, newBlank, openDoc, sendSectionToNewDoc } from './documents/list';
import { noteInHistory, openFirst } from './documents/opening';
import { keepPlaceOnLeaving, returnToText } from './documents/return';
import {
  loadDocs,
  markDirty,
  saveOnLeaving,
  saveWhenThereIsRoom,
  showSaveStatus,
  takeNews,
} from './documents/saving';
import { layOutAllSections, scrollToActiveSection } from './documents/scrolling';
import {
  addSection,
  deleteSection,
  duplicateSection,
  moveSection,
  setActiveSection,
} from './documents/sections';
import { type Change, currentDoc, drawBy, findDoc, redraw, state, toast } from './documents/state';
import { builderData, docs, snapshots } from './documents/stores';
import { updateWordCount } from './documents/word-count';
import { builderExports } from './exports/exports';
import { builderAi } from './rail/ai-client';
import { followWords, rail } from './rail/rail';
import { legacyTray } from './rail/tray-entries';
import { createRichEditor } from './rich-editor/rich-editor';
import { asksForSermon, readDocDeepLink } from './shell/deep-link';
import { renderStatusPill, showFields } from './shell/fields';
import { refreshOutline } from './shell/outline';
import { followTopicLinks } from './shell/topic-link';
import { wire } from './shell/wiring';
import { autocomplete } from './verses/autocomplete';
import { createVerseService } from './verses/verse-service';
import { markQuotedVerses, renderDoc, repaintDoc } from './writing/centre';
import { exitFocusMode, focusOn, toggleFocusMode } from './writing/focus-mode';
import { wireDropTarget } from './writing/verse-drop';

Object.assign(window, {
  BX_TEMPLATES,
  BX_KIND_LABEL,
  BX_KIND_LIST_SERMON,
  BX_KIND_LIST_STUDY,
  BX_DEFAULT_SECTIONS,
  BX_AUDIENCE_OPTIONS,
  BX_AUDIENCE_LABEL,
});
window.BX_Data = builderData;
window.BX_DebugRecovery = builderData.debugRecovery;
window.BX_Snapshots = snapshots;
window.BX_Verse = createVerseService();
window.BX_Autocomplete = autocomplete;
window.BX_RichEditor = createRichEditor();
window.BX_Editor = { render: (doc) => renderDoc(doc), wireDropTarget };
window.BX_QuickPoints = { render: (doc) => renderDoc(doc, 'quickpoints') };
window.BX_Devotional = { render: (doc) => renderDoc(doc, 'devotional') };
window.BX_Teaching = { render: (doc) => renderDoc(doc, 'teaching') };
window.BX_UI = { openModal };
window.BX_AI = builderAi;
window.BX_Tray = legacyTray;
window.BX_Rail = rail;
window.BX_Library = { open: openLibrary };
window.BX_Exports = builderExports;
window.BX_Checklist = { open: openChecklist };
window.BX_FindReplace = { open: openFindReplace };
window.BX_Coverage = { open: openCoverage, collect };
window.BX_App = {
  doc: currentDoc,
  docs: () => [...state.docs],
  _renderStatusPill: renderStatusPill,
  activeSectionId: () => state.activeSectionId,
  setActiveSection,
  markDirty(docId) {
    // What is put into the text from beside it goes on with no phrase, and none with it.
    if (!docId) endPhrase();
    markDirty(docId);
    if (!docId) endPhrase();
  },
  refreshOutline,
  rerenderEditor(scroll) {
    redraw();
    if (scroll) scrollToActiveSection();
  },
  addSection,
  deleteSection,
  moveSection,
  duplicateSection,
  sendSectionToNewDoc,
  toggleFocusMode,
  exitFocusMode,
  openShortcutsModal,
  newFromTemplate: openTemplatePicker,
  newBlank,
  openDoc,
  duplicateDoc,
  deleteDoc,
  openSnapshots,
  openLibrary,
  openExport: builderExports.open,
  openTemplatePicker,
  toast,
  _state: state,
};

/** Draws every view that shows the documents. */
function draw(change: Change): void {
  settle();
  if (change === 'words') {
    repaintDoc();
    refreshOutline();
    followWords();
    return;
  }
  // A key that comes before the document is nobody's.
  elementById('editor').inert = elementById('railLeft').inert = state.isOpening;
  keepToSections();
  noteInHistory();
  tellAddress();
  renderDoc(currentDoc());
  refreshOutline();
  showFields();
  updateWordCount();
  rail.render();
}

/**
 * Once a document is open, what the address has asked for is done, and isn't asked for again at the next reload. But the split
 * view loads a pane again from its address, after a swap, say, and two panes may have two documents.
 */
function tellAddress(): void {
  const { currentId } = state;
  if (currentId) noteInAddress({ doc: isSplitPane() ? currentId : '', new: '' });
}

/** The active section and the focused one may have been deleted, here or elsewhere. */
function keepToSections(): void {
  const ids = currentDoc()?.sections.map(({ id }) => id) ?? [];
  if (!ids.includes(state.activeSectionId)) state.activeSectionId = ids[0] ?? '';
  if (!ids.includes(state._focusSectionId)) focusOn('');
}

/** How long sections out of sight wait for their layout, which the page's fonts and colours would each undo. */
const OPENING_MS = 700;

function boot(): void {
  loadDocs();
  adoptWords(state.docs);
  wire();
  drawBy(draw);
  showSaveStatus();
  builderData.onRemoteDocsUpdate(() => {
    takeNews();
    if (currentDoc() || state.isOpening) return;
    if (state.isMissing) void (findDoc(readDocDeepLink(location)) && openAsked());
    // On a new device they come one after the other, and the newest not as the first.
    else if (state.docs.length > 0) void openAsked(docs.whole());
  });
  saveOnLeaving();
  whenLeft(keepHistory);
  saveWhenThereIsRoom();
  window.addEventListener('pagehide', keepPlaceOnLeaving);
  window.addEventListener('beforeprint', markQuotedVerses);
  if (asksForSermon(location)) newBlank('sermon');
  else void openAsked();
  // The centre is on screen before the tray asks for its verses.
  requestAnimationFrame(rail.init);
  setTimeout(layOutAllSections, OPENING_MS);
  followTopicLinks();
}

async function openAsked(allAreThere?: Promise<unknown>): Promise<void> {
  const linkedId = readDocDeepLink(location);
  if (await openFirst(linkedId, allAreThere)) returnToText(findDoc(linkedId) !== undefined);
  if (!currentDoc()) atNextSignIn(() => currentDoc() ?? void openAsked());
}

whenParsed(boot);

/*
 * Runs the Topical Explorer dialog: it holds the state, loads the topics when they are first
 * needed, searches them, and draws the whole view again after a change. Almost every action ends
 * in the update function, which merges the change into the state and then either searches, picks
 * the topic of the day or starts loading. Search results come later and are taken only if they
 * still fit the state. The letter of the A–Z list lives on the window and the saved searches in
 * their own store, so both are read afresh at each drawing.
 */
import { debounced } from '../../lib/basics/timing';
import { followInReader } from '../../lib/links/open';
import { addStyle } from '../../lib/page/page';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { focusInside, type Overlay, redraw } from '../../lib/ui/overlays/layers';
import { toastAction } from '../../lib/ui/overlays/notice';
import { oneTabStop } from '../../lib/ui/tab-stop';
import { explorerUrl } from '../../research/core/address';
import { recallReceived } from '../../research/core/recall';
import { createFieldAnswers, topicsWithAnswers } from '../core/answers';
import { topicOfDay } from '../core/browse';
import { isReceived, savedId } from '../core/saved-items';
import { createSavedStore } from '../core/saved-store';
import css from './modal.css';
import { type ModalActions, type ModalState, modalView } from './modal-view';
import type { ModalTab, SearchedTopics, ZanTopicExplorer } from './types';

declare global {
  interface Window {
    /** The letter of the Topical Explorer's A–Z list. */
    _zanTeLetter?: string;
  }
}

const TYPING_PAUSE_MS = 180;

/** The dialog "Topical Explorer". It comes onto the page when it is first opened. */
export function createModal(
  loadTopics: () => Promise<SearchedTopics>,
): Pick<ZanTopicExplorer, 'open' | 'close'> {
  const state: ModalState = { tab: 'search', query: '', category: 'all' };
  // The callback names a variable declared on the next line, so it must not run before this
  // function has got past that line.
  const saved = createSavedStore(() => dialog?.isOpen() && draw());
  let dialog: Overlay | undefined;
  const updateSoon = debounced(TYPING_PAUSE_MS, update);
  const answersTo = createFieldAnswers('#zan-te-q');

  function draw(): void {
    const shown = { ...state, letter: window._zanTeLetter ?? 'A', saved: saved.live() };
    if (dialog) redraw(modalView(shown, actions), dialog.element);
  }

  /** Takes a change, and brings what is found in the index up to date. */
  function update(change: Partial<ModalState> = {}): void {
    // This update already covers the text for which a delayed one was waiting.
    updateSoon.cancel();
    Object.assign(state, change);
    const { index, search, tab } = state;
    if (index && search) {
      // Earlier matches stay in sight until the new ones arrive. An empty query clears them at
      // once.
      if (state.query.trim()) void find(search);
      else Object.assign(state, { matches: undefined, ofTheDay: topicOfDay(index) });
    } else if (tab !== 'saved') {
      state.hasFailed = false;
      // The loaded topics are themselves the change: they are merged into the state as index and
      // search, and this second run then takes the branch above. The saved tab needs no topics and
      // starts no loading.
      loadTopics().then(update, showFailure);
    }
    draw();
  }

  /** Shows the topics together with what the top search answers, so that nothing moves under the pointer. */
  async function find(search: SearchedTopics['search']): Promise<void> {
    const { category } = state;
    const query = state.query.trim();
    const { matches, answers } = await topicsWithAnswers(
      query,
      (words) => search(words, { category }),
      answersTo,
    );
    // An answer that comes late is dropped. If "fa" answers when the box already says "faith",
    // nothing is drawn; a mere blank added at the end doesn't matter, as both sides are trimmed.
    if (state.query.trim() !== query || state.category !== category) return;
    Object.assign(state, { matches, answers });
    draw();
  }

  function showFailure(): void {
    state.hasFailed = true;
    draw();
  }

  function show(change: Partial<ModalState>): void {
    // Takes the topic of the day away. The update sets it again only for an empty query with the
    // topics loaded.
    update({ ofTheDay: undefined, ...change });
  }

  const actions: ModalActions = {
    close: () => dialog?.close(),
    chooseTab: (tab) => show({ tab }),
    chooseCategory: (category) => update({ category }),
    chooseLetter(letter) {
      window._zanTeLetter = letter;
      update();
    },
    type(text) {
      // The text is stored at once and only the search waits, so saving or pressing Enter during
      // the pause uses what was just typed.
      state.query = text;
      updateSoon();
    },
    search: () => update(),
    save() {
      const q = state.query.trim();
      if (q && saved.saveSearch({ q, cat: state.category })) window.ZanLibrary?.toast('Search saved');
    },
    run(record) {
      const { q, n = '', cat } = record;
      // A record without a query searches for its topic's name: with n "Grace" and no category,
      // the search tab opens on "Grace" in all categories.
      if (!isReceived(record)) return show({ tab: 'search', query: q ?? n, category: cat || 'all' });
      dialog?.close();
      // What was received is recalled on the page if it has the explorer's modes; otherwise the
      // browser goes to an address that carries the record's id.
      if (!window.ExplorerModes) location.assign(explorerUrl('', savedId(record)));
      else recallReceived(record);
    },
    remove(record) {
      if (!saved.remove(record)) return;
      draw();
      toastAction('Removed from your saved searches', 'Undo', () => {
        // The closure keeps the removed record, so undoing needs nothing from the list.
        saved.restore(record);
        draw();
      });
    },
  };

  function ensureUI(): Overlay {
    addStyle('zan-te-style', css);
    dialog ??= createOverlay();
    return dialog;
  }

  function createOverlay(): Overlay {
    const overlay = createDialog({
      label: 'Topical Explorer',
      // The tab and the loaded topics outlast closing, so the next opening needs no second load.
      // Cancelling keeps a delayed update from running after the dialog is gone.
      onClose() {
        updateSoon.cancel();
        Object.assign(state, { query: '', category: 'all' });
      },
    });
    // The listener sits on the dialog's element, so it also serves links that later drawings put
    // in.
    overlay.element.addEventListener('click', (event) => followInReader(event, overlay.close));
    oneTabStop(overlay.element, '.zan-te-letters button');
    oneTabStop(overlay.element, '#zan-te-letter a');
    return overlay;
  }

  function open(query?: string, tab?: ModalTab): void {
    // The name taken from the overlay shadows this function, so the call below opens the dialog
    // and doesn't recurse. The content is drawn before that call.
    const { element, open } = ensureUI();
    show({ query: query || state.query, tab: tab || state.tab });
    open();
    // An open dialog doesn't move the focus by itself, when it turns from another tab to the search.
    if (state.tab === 'search') focusInside(element);
  }

  return { open, close: actions.close };
}

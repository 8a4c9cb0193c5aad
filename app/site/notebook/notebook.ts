/*
 * Starts the notebook, or shows a shared note in its place when the address has a `share`
 * parameter. The normal start creates one page object and hands it to the watchers of the panel,
 * the focus mode, the text and the lock, so they work on the same state. Later repaints follow the
 * parsed document, the sign-in and the goals.
 */
import { elementById, whenParsed } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { isRecord } from '../lib/store/storage';
import { allPrepared } from '../lib/ui/prepared';
import { oneTabStopInRows } from '../lib/ui/tab-stop';
import { whileBusy } from '../lib/ui/while-busy';
import { createNotebookPage } from './controller';
import { addRefObj, pushRef, pushThing } from './core/references/attach';
import { wordCard } from './core/references/cards';
import { runRelayed } from './core/relayed';
import { addNotebookStyles } from './core/views/styles';
import { watchFocusMode } from './editor/focus-mode';
import { returnToText } from './editor/return';
import { keepTagOnLeaving } from './editor/tags';
import { guardUnlocked } from './locking/lock';
import { watchDetailPanel } from './panel/detail-panel';
import { showSharedNote } from './sharing/shared-note';
import type { NotebookPage } from './shell/state';
import { openStats } from './stats/stats-dialog';

const address = new URLSearchParams(location.search);
const shareId = address.get('share');
if (shareId) void showSharedNote(shareId);
else startNotebook();

function startNotebook(): void {
  addNotebookStyles();
  const page = createNotebookPage(address.get('note'));
  document.querySelector('[data-rail-toggle="left"]')?.setAttribute('title', phrase('Toggle note list'));
  elementById('btnStats').addEventListener(
    'click',
    whileBusy(async () => {
      // The notes are loaded after the wait, not before it, so whatever was stored meanwhile is
      // counted too.
      if (await allPrepared({ thenOpens: true })) openStats(page.notebook.load().notes);
    }),
  );
  oneTabStopInRows(elementById('nb-folder-strip'), {
    rows: '.nb-folder',
    main: '.nb-folder .hub-row',
    more: '.nb-folder .hub-icon-btn',
    way: 'column',
  });
  watchDetailPanel(page);
  watchFocusMode(page);
  keepTagOnLeaving();
  void returnToText(page);
  guardUnlocked(page);
  hearOtherWindows(page);
  // The goal row waits for the sign-in, and for the journey's goals.
  whenParsed(() => {
    page.repaint();
    window.JourneyGoals?.onChange(page.repaint);
  });
  window.CloudAccount?.onAuthChange(() => page.repaint());
  // `repaint` is passed here without its object, as it is to `onChange` above, so it must not
  // depend on `this`.
  void window.CloudAccount?.ready.then(page.repaint);
  // Also of what was deleted or locked where nobody could take its page back.
  void window.CloudAccount?.ready.then(() => page.notebook.withdraw());
}

/** Verses and words that are posted to the page go to the note in the editor. */
function hearOtherWindows(page: NotebookPage): void {
  window.addEventListener('message', ({ origin, data }) => {
    // Other windows can post here as well, so a message needs this origin, the shape of a record
    // and a truthy `zanNotebook` before its content is used.
    if (origin !== location.origin || !isRecord(data) || !data.zanNotebook) return;
    runRelayed(data, {
      pushRef: (ref, source) => void pushRef(page, ref, source),
      pushWord: (word) => void addRefObj(page, wordCard(word)),
      pushThing: (thing) => void pushThing(page, thing),
    });
  });
}

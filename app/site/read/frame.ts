import { keyName } from '../lib/ui/command-key';
import { isForField } from '../lib/ui/field-keys';
import { isInLayer, isPageCovered } from '../lib/ui/overlays/layers';
import { closeRailsFromOutside, isRailOpen } from '../lib/ui/rails';
import { oneTabStop } from '../lib/ui/tab-stop';
import { markTab, tabKeys } from '../lib/ui/tabs';
import { holdPlace } from './chapter/hold-place';
import { displayRef } from './chapter/loaded-books';
import { scrolledPercent } from './chapter/reading-area';
import { deselectVerse } from './chapter/selection';
import { wireTextFocus } from './chapter/text-focus';
import { element } from './elements';
import { updateRailBrowserActive } from './left-rail/rail-browser';
import { nextChap, prevChap } from './navigation/navigation';
import { isRefPopoverOpen } from './navigation/ref-picker';
import { putNoteAside } from './notes/note-editor';
import { reader } from './page-names';
import { irsOpen, isSearchOpen } from './search/search';
import { changeTextSize } from './settings/text-size';

/** The frame of the page: the left rail's tabs, rails as drawers, keys, swipes and the progress bar. */
export function wireFrame(): void {
  wireTabs();
  wireTabStops();
  closeRailsFromOutside();
  document.addEventListener('keydown', handleKey);
  document.addEventListener('keydown', pressLinkButton);
  const readWrap = element('readWrap');
  readWrap.addEventListener('scroll', showProgress, { passive: true });
  wireSwipe(readWrap);
  holdPlace();
  wireTextFocus();
  titlePaper();

  onClick('btnMyLibrary', () => window.ZanLibrary?.open());
  onClick('btnNotesPanel', () => window.QvNotesPanel?.open());
  onClick('btnMorph', () => window.QvMorphSearch?.open());
}

/** A sheet, and the file that it is saved as, are called by the chapter. */
function titlePaper(): void {
  let title = '';
  addEventListener('beforeprint', () => {
    title = document.title;
    if (reader.state.view === 'read') document.title = displayRef({ ...reader.state, v: null });
  });
  addEventListener('afterprint', () => {
    document.title = title;
  });
}

export function onClick(id: string, listener: (event: MouseEvent) => void): void {
  element(id).addEventListener('click', listener);
}

function wireTabs(): void {
  element('railTabs').addEventListener('keydown', tabKeys);
  for (const tab of document.querySelectorAll<HTMLElement>('[data-rail-tab]')) {
    tab.addEventListener('click', () => {
      markTab(tab);
      for (const pane of document.querySelectorAll<HTMLElement>('[data-rail-pane]')) {
        pane.hidden = pane.dataset.railPane !== tab.dataset.railTab;
      }
      // The lists can scroll to the current place only now that they are to be seen.
      updateRailBrowserActive();
    });
  }
}

/** Whoever goes by the Tab key comes past each list in one step. */
function wireTabStops(): void {
  const places = ['railBookList', 'railChapGrid', 'refPopBooks', 'refPopChaps', 'refPopVerses'];
  for (const id of places) oneTabStop(element(id), '.choice');
  for (const id of ['quick', 'railArticles']) oneTabStop(element(id), '.rail-entry');
  oneTabStop(element('railTools'), 'a');
  oneTabStop(element('chapnavTools'), 'button');
  const pane = element('readPane');
  oneTabStop(pane, '.verse', 'column');
  const stopAtWord = oneTabStop(pane, '.ilex');
  // From a verse the way leads to its own words, and from anywhere else to those of the selected verse.
  const stopAtWordsOf = (verse: Element | null | undefined) =>
    stopAtWord(verse?.nextElementSibling?.querySelector<HTMLElement>('.ilex'));
  pane.addEventListener('focusin', ({ target }) => {
    stopAtWordsOf(target instanceof Element && target.matches('.verse') ? target : undefined);
  });
  new MutationObserver(() => stopAtWordsOf(pane.querySelector('.verse[aria-current="true"]'))).observe(pane, {
    subtree: true,
    attributeFilter: ['aria-current'],
  });
}

/** Marks the page while the reference picker or the search lies over it. */
export function updateOverlayChrome(): void {
  document.documentElement.classList.toggle('qv-reader-overlay', isCovered());
}

function isCovered(): boolean {
  return isRefPopoverOpen() || isSearchOpen();
}

function handleKey(event: KeyboardEvent): void {
  const { key, metaKey, ctrlKey, altKey, shiftKey, repeat } = event;
  const command = metaKey || ctrlKey;
  if (command && !shiftKey && keyName(event) === 'F') {
    event.preventDefault();
    irsOpen();
  } else if (isPageCovered() || isInLayer(event)) {
    return;
  } else if (key === 'Escape') {
    stepBack(event);
  } else if (isForField(event) || isCovered()) {
    return;
  } else if (key === 'ArrowLeft' && !command && !altKey && !repeat) {
    prevChap();
  } else if (key === 'ArrowRight' && !command && !altKey && !repeat) {
    nextChap();
  } else if ((key === '=' || key === '+') && !command) {
    changeTextSize(1);
  } else if (key === '-' && !command) {
    changeTextSize(-1);
  }
}

/** With nothing over the page, Escape leaves the note that is being edited, or else the selected verse. */
function stepBack(event: KeyboardEvent): void {
  if (reader.state.editing) {
    putNoteAside();
    // The press is used up: a rail that is open as a drawer waits for the next one.
    event.preventDefault();
  } else if (reader.state.v && !isForField(event) && !isRailOpen()) {
    // Whoever closes a drawer may want to select more of the text that it covered.
    deselectVerse();
  }
}

/** Links that act as buttons answer to the keys of buttons. */
function pressLinkButton(event: KeyboardEvent): void {
  const { target, key } = event;
  if (key !== 'Enter' && key !== ' ') return;
  if (!(target instanceof HTMLElement) || !target.matches('a[role="button"]:not([href])')) return;
  event.preventDefault();
  target.click();
}

function showProgress(): void {
  element('readProgress').style.width = `${scrolledPercent()}%`;
}

/** A quick, level swipe of one finger turns the page; not over interlinear words, which are links. */
function wireSwipe(area: HTMLElement): void {
  let start: { x: number; y: number; time: number } | undefined;
  area.addEventListener(
    'touchstart',
    ({ touches: [touch, second], target, timeStamp }) => {
      const inInterlinear = target instanceof Element && target.closest('.interlinear-row');
      start =
        touch && !second && !inInterlinear
          ? { x: touch.clientX, y: touch.clientY, time: timeStamp }
          : undefined;
    },
    { passive: true },
  );
  area.addEventListener(
    'touchend',
    ({ changedTouches: [touch], timeStamp }) => {
      if (!touch || !start || timeStamp - start.time > 600) return;
      const across = touch.clientX - start.x;
      const down = touch.clientY - start.y;
      if (Math.abs(across) <= 60 || Math.abs(across) <= 1.6 * Math.abs(down)) return;
      if (across < 0) nextChap();
      else prevChap();
    },
    { passive: true },
  );
}

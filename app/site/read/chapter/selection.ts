import { scrollToMiddleOf } from '../../lib/page/page';
import { NO_RANGE } from '../core/address';
import { element } from '../elements';
import { updateBookmarkBtn } from '../left-rail/bookmarks';
import { writeHistory } from '../navigation/movement';
import { updateRefBar } from '../navigation/selectors';
import { draftFor, isWritingNote } from '../notes/note-drafts';
import { reader } from '../page-names';
import { openStudyRailMobile } from '../study-rail/study-drawer';
import { markSelection } from './verse-marks';
import { canonicalKey } from './verse-resource';

/** Selects a verse. With `scroll` it comes to the reading area's middle; `quiet` leaves a closed study rail closed. */
export function selectVerse(verse: number, scroll = false, quiet = false): void {
  const { state } = reader;
  if (verse !== state.v) Object.assign(state, NO_RANGE);
  state.v = verse;
  const key = canonicalKey(verse);
  if (state.editing !== key && !isWritingNote()) state.editing = draftFor(key)?.isOpen ? key : null;
  if (state.deletingNote !== verse) state.deletingNote = null;
  markSelection();
  if (scroll) scrollToVerse(verse);
  reader.renderStudy();
  if (!quiet) openStudyRailMobile();
  showPlace();
}

/** Scrolls to a verse three times, for the chapter may still be settling, unless another is selected meanwhile. */
function scrollToVerse(verse: number): void {
  const paragraph = document.getElementById(`v-${verse}`);
  const scroll = () => {
    if (reader.state.v === verse && paragraph?.isConnected) scrollToMiddleOf(element('readWrap'), paragraph);
  };
  scroll();
  requestAnimationFrame(scroll);
  setTimeout(scroll, 60);
}

export function deselectVerse(): void {
  Object.assign(reader.state, { v: null, editing: null, deletingNote: null, ...NO_RANGE });
  markSelection();
  reader.renderStudy();
  showPlace();
}

function showPlace(): void {
  // The address of a link that hasn't been followed yet says where to go.
  if (history.state) writeHistory(reader.state, 'replaceState');
  updateBookmarkBtn();
  updateRefBar();
}

/** Selects all verses from the selected one to this one. */
export function setVerseRange(verse: number): void {
  const { state } = reader;
  // The browser takes a click with Shift for the end of a stretch of text.
  getSelection()?.removeAllRanges();
  if (!state.v) {
    reader.selectVerse(verse);
    return;
  }
  state.rangeEnd = verse === state.v && !state.rangeStart ? null : verse;
  state.others = null;
  reader.selectVerse(state.v, false, !state.rangeEnd);
  // The range's card stands at the top.
  if (state.rangeEnd) element('railRight').scrollTop = 0;
}

export function clearVerseRange(): void {
  const { state } = reader;
  Object.assign(state, NO_RANGE);
  if (state.v) reader.selectVerse(state.v, false, true);
}

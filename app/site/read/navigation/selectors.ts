/*
 * Brings the controls around the text in line with `reader.state`: the reference button, the
 * picker, the rail, and the buttons for turning pages, pinning and bookmarking. Nothing is passed
 * in, so the state has to be set before syncSelectors is called.
 */
import { t } from '../../lib/page/translate';
import { displayRef, loadedRows, maxChapter } from '../chapter/loaded-books';
import { element } from '../elements';
import { updateBookmarkBtn } from '../left-rail/bookmarks';
import { updatePinBtn } from '../left-rail/passages';
import { updateRailBrowserActive } from '../left-rail/rail-browser';
import { reader } from '../page-names';
import { neighbours } from './adjacent-books';
import { isRefPopoverOpen, renderRefPopover } from './ref-picker';

/** Brings everything that shows or chooses the place in line with it. */
export function syncSelectors(): void {
  updateRefBar();
  updateRailBrowserActive();
  // A closed picker can wait, because opening it draws it anew.
  if (isRefPopoverOpen()) renderRefPopover();
  updateNavButtons();
  updatePinBtn();
  updateBookmarkBtn();
}

export function updateRefBar(): void {
  const place = displayRef(reader.state);
  element('refTriggerTxt').textContent = place;
  element('refTrigger').ariaLabel = `${t('reader.ref.openPicker', 'Open reference picker')} — ${place}`;
}

function updateNavButtons(): void {
  const { bid, c } = reader.state;
  const { previous, next } = neighbours(bid);
  // At a book's edge the buttons go on to the neighbouring book. They are disabled only where
  // there is none, as before Genesis 1.
  const disabled = {
    navPrev: c === 1 && !previous,
    cnPrev: c === 1 && !previous,
    navNext: c >= maxChapter(loadedRows(bid)) && !next,
    cnNext: c >= maxChapter(loadedRows(bid)) && !next,
  };
  for (const [id, isDisabled] of Object.entries(disabled))
    element(id).toggleAttribute('disabled', isDisabled);
}

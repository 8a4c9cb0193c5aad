/*
 * Brings the reference label, the rail, the open picker and the chapter buttons in line with the
 * place in `reader.state`. `syncSelectors` runs them all and is meant for after the place has
 * changed; nothing is remembered here, so a call can be repeated freely.
 */
import { t } from '../lib/text';
import { bookName, loadedRows, maxChapter } from './books';
import { element } from './elements';
import { neighbours } from './neighbours';
import { reader } from './page-names';
import { updateRailBrowserActive } from './rail-browser';
import { isRefPopoverOpen, renderRefPopover } from './ref-picker';

/** Brings everything that shows or chooses the place in line with it. */
export function syncSelectors(): void {
  updateRefBar();
  updateRailBrowserActive();
  if (isRefPopoverOpen()) renderRefPopover();
  updateNavButtons();
}

/** The current place as people write it: "John 3:16". */
export function refLabelText(): string {
  // Without a verse the label ends at the chapter: "John 3".
  const { bid, c, v } = reader.state;
  return `${bookName(bid)} ${c}${v ? `:${v}` : ''}`;
}

export function updateRefBar(): void {
  const place = refLabelText();
  element('refTriggerTxt').textContent = place;
  element('refTrigger').ariaLabel = `${t('reader.ref.openPicker', 'Open reference picker')} — ${place}`;
}

export function updateNavButtons(): void {
  const { bid, c } = reader.state;
  const { previous, next } = neighbours(bid);
  // Chapter 1 blocks the way back only if no book comes before; the last chapter, or a number
  // beyond it, blocks the way on only if none follows.
  const disabled = {
    navPrev: c === 1 && !previous,
    cnPrev: c === 1 && !previous,
    navNext: c >= maxChapter(loadedRows(bid)) && !next,
    cnNext: c >= maxChapter(loadedRows(bid)) && !next,
  };
  for (const [id, isDisabled] of Object.entries(disabled))
    element(id).toggleAttribute('disabled', isDisabled);
}

import { element } from '../elements';
import { reader } from '../page-names';
import { displayRef } from './loaded-books';

const SCROLL_KEYS = ['PageUp', 'PageDown', 'ArrowUp', 'ArrowDown', 'Home', 'End', ' '];
/** The buttons after which the user reads on, since what they do is done at once. */
const BRIEF_BUTTONS = [
  ...['navPrev', 'navNext', 'cnPrev', 'cnNext'],
  ...['fontDec', 'fontInc', 'btnPinChap', 'btnBookmarkPos', 'btnInterlinear'],
];

/** Gives the text the focus whenever the user may be reading, for the browser's keys scroll what has it. */
export function focusText(): void {
  element('readWrap').focus({ preventScroll: true });
}

/**
 * Tells whoever hears the page where it has gone. The focus goes along from what is no longer there, and from the left
 * rail, where the user has chosen a place; what turns the pages keeps it for the next press.
 */
export function takeFocusAlong(focused: Element | null): void {
  if (!focused || focused === document.body || !document.hasFocus()) return;
  const hasChosen = element('railLeft').contains(focused) && !focused.closest('.rail-turn');
  if (hasChosen || !focused.isConnected) focusText();
  else element('readNews').textContent = displayRef(reader.state);
}

/** Keeps the focus in the text when such a button is clicked: Space would press it again instead of scrolling. */
export function wireTextFocus(): void {
  const leaveKeysToText = (event: Event) => {
    event.preventDefault();
    focusText();
  };
  for (const id of BRIEF_BUTTONS) element(id).addEventListener('mousedown', leaveKeysToText);
}

/** Takes a key that scrolls to the text, unless a rail has the focus, or a button that Space presses. */
export function passToText({ key, target }: KeyboardEvent): void {
  if (!SCROLL_KEYS.includes(key)) return;
  const isInBar = target instanceof Element && target.closest('.hub-topbar, .chapnav');
  if (target === document.body || (isInBar && key !== ' ')) focusText();
}

import { element } from '../elements';

const SCROLL_KEYS = ['PageUp', 'PageDown', 'ArrowUp', 'ArrowDown', 'Home', 'End', ' '];
/** What they do is done at once, and the user reads on. */
const BRIEF_BUTTONS = [
  ...['navPrev', 'navNext', 'cnPrev', 'cnNext'],
  ...['fontDec', 'fontInc', 'btnPinChap', 'btnBookmarkPos', 'btnInterlinear'],
];

/** The browser scrolls what has the focus: so the text gets it whenever the user may be reading. */
export function focusText(): void {
  element('readWrap').focus({ preventScroll: true });
}

/** After a click on such a button, Space would press it again instead of scrolling. */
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

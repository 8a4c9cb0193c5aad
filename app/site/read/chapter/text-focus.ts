import { takesLetters } from '../../lib/ui/field-keys';
import { isOverPage } from '../../lib/ui/overlays/layers';
import { element } from '../elements';
import { reader } from '../page-names';
import { displayRef } from './loaded-books';

const SCROLL_KEYS = ['PageUp', 'PageDown', 'ArrowUp', 'ArrowDown', 'Home', 'End', ' '];
/** What Space presses. */
const PRESSED = 'button, summary, [role="button"]';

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

/**
 * After a click, and after Escape, the user reads on: Space would press the last button again instead of scrolling.
 * Only whoever goes by the Tab key keeps their place among the buttons.
 */
export function wireTextFocus(): void {
  // What the click does gives the focus first.
  window.addEventListener('click', ({ detail }) => detail > 0 && setTimeout(leaveKeysToText));
  // And what the key has closed gives it back.
  window.addEventListener('keyup', ({ key }) => key === 'Escape' && leaveKeysToText());
}

function leaveKeysToText(): void {
  const focused = document.activeElement;
  const isInUse = focused instanceof HTMLElement && (takesLetters(focused) || isOverPage(focused));
  if (!isInUse) focusText();
}

/** Takes a key that scrolls to the text, unless a rail has its own use for it, or a button that Space presses. */
export function passToText({ key, target, defaultPrevented }: KeyboardEvent): void {
  if (!SCROLL_KEYS.includes(key) || defaultPrevented || !(target instanceof Element)) return;
  const rail = target.closest('.hub-rail');
  const isTaken = rail && rail.scrollHeight > rail.clientHeight;
  if (isTaken || element('readWrap').contains(target) || (key === ' ' && target.matches(PRESSED))) return;
  focusText();
}

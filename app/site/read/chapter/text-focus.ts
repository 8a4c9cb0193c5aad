import { railsAreDrawers } from '../../lib/page/page';
import { takesLetters } from '../../lib/ui/field-keys';
import { isOverPage } from '../../lib/ui/overlays/layers';
import { element } from '../elements';
import { reader } from '../page-names';
import { displayRef } from './loaded-books';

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
  const isLost = !focused.isConnected && document.activeElement === document.body;
  if (hasChosen || isLost) focusText();
  else element('readNews').textContent = displayRef(reader.state);
}

/**
 * Here the text takes the focus itself after a click, since a verse has its own use for Space, and after Escape whoever
 * goes by the Tab key reads on, too.
 */
export function wireTextFocus(): void {
  // What the click does gives the focus first.
  window.addEventListener('click', ({ detail }) => detail > 0 && setTimeout(leaveKeysToText));
  // And what the key has closed gives it back.
  window.addEventListener('keyup', ({ key }) => key === 'Escape' && leaveKeysToText());
}

function leaveKeysToText(): void {
  // On a busy machine, the user may be typing beside this pane by now.
  if (!document.hasFocus()) return;
  const focused = document.activeElement;
  if (!(focused instanceof HTMLElement && isInUse(focused))) focusText();
}

function isInUse(focused: HTMLElement): boolean {
  const rail = focused.closest('.hub-rail');
  // An open drawer lies over the text, and a closed one is out of sight with what has the focus there.
  if (rail && railsAreDrawers()) return rail.classList.contains('open');
  return takesLetters(focused) || isOverPage(focused) || isLedTo(focused);
}

/** Whether a link has led to it, as a footnote's number to its source: nothing else beside the text is so focused. */
const isLedTo = (focused: HTMLElement) =>
  focused.matches('[tabindex="-1"]') && !element('readWrap').contains(focused);

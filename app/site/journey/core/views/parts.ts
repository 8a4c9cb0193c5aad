import { fieldValue, html, render } from '../../../lib/page/page';

/**
 * Draws a list whose entries move and go. The focus moves with its entry; where that has gone, it falls to the box, from
 * which the Tab key goes on into the list.
 */
export function drawList(view: unknown, box: HTMLElement): void {
  const focused = document.activeElement;
  const hadFocus = focused instanceof HTMLElement && box.contains(focused);
  render(view, box);
  if (!hadFocus || document.activeElement === focused) return;
  box.tabIndex = -1;
  (focused.isConnected ? focused : box).focus({ preventScroll: true });
}

/** What no text has. */
export const NOWHERE = 'zqx';

/** `find` is asked as the field gets the focus: else its first key would wait until all texts are read. */
export function searchField(
  placeholder: string,
  label: string,
  text: string,
  onInput: (text: string) => void,
  find: (text: string) => unknown,
) {
  return html`<input type="search" placeholder=${placeholder} aria-label=${label} .value=${text}
    @focus=${() => find(NOWHERE)} @input=${(event: Event) => onInput(fieldValue(event))}>`;
}

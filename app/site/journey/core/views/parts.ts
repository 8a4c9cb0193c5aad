import { fieldValue, html, nothing, render } from '../../../lib/page/page';
import { MAX_SYNCED_SIZE } from '../../../lib/store/account';
import { readText } from '../../../lib/store/storage';

/** Says that a store has outgrown the account, for as long as it has. */
export function sizeWarning({ key }: { key: string }, things: string) {
  if ((readText(key)?.length ?? 0) <= MAX_SYNCED_SIZE) return nothing;
  return html`<p class="jn-too-large hub-message hub-warn" role="status">Your ${things} are too large to sync with your
    account (512 KB at most). They are kept on this device. Delete some to sync again.</p>`;
}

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

export function searchField(
  placeholder: string,
  label: string,
  text: string,
  onInput: (text: string) => void,
) {
  return html`<input type="search" placeholder=${placeholder} aria-label=${label} .value=${text}
    @input=${(event: Event) => onInput(fieldValue(event))}>`;
}

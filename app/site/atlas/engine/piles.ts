/*
 * Adds to a mark's popup a list of buttons for all marks on its pile, as pileOf from
 * marks-apart.ts gives them. The popup's own mark is among them as the current one, and the others
 * open their own popups.
 */
import type { Marker, Popup } from 'leaflet';
import { html, render } from '../../lib/page/page';
import { nameOf, shownMark } from '../core/marks';
import { pileOf } from './marks-apart';

const CURRENT = '.popup-pile > [aria-current="true"]';

/** Where marks lie on each other, the popup of each leads to the others. */
export function addPile(popup: Popup): void {
  const own: Marker | undefined = Reflect.get(popup, '_source');
  const pile = own ? pileOf(own) : [];
  const content = popup.getElement()?.querySelector('.leaflet-popup-content');
  // A mark that lies on no pile has an empty one, and its popup stays as it is.
  if (pile.length === 0 || !content) return;

  function open(marker: Marker): void {
    marker.openPopup();
    marker.getPopup()?.getElement()?.querySelector<HTMLElement>(CURRENT)?.focus({ preventScroll: true });
  }
  const stop = (marker: Marker) => {
    const name = marker.options.title || nameOf(marker);
    // A copy, since a node has only one parent and the mark itself would leave the map.
    const sign = shownMark(marker)?.sign.cloneNode(true);
    return html`<button type="button" aria-current=${marker === own} @click=${() => open(marker)}>
      <span class="popup-pile-sign">${sign}</span>${name}</button>`;
  };
  const box = Object.assign(document.createElement('div'), { className: 'popup-pile' });
  render(html`<p>Close together here</p>${pile.map(stop)}`, box);
  const actions = content.querySelector('.popup-actions');
  if (actions) actions.before(box);
  else content.append(box);
  const current = box.querySelector<HTMLElement>(CURRENT);
  // Measured only once the box is in the popup. A button at 340 in a box at 40, 200 high, gives
  // 340 - 40 - 100 = 200.
  box.scrollTop = (current?.offsetTop ?? 0) - box.offsetTop - box.clientHeight / 2;
}

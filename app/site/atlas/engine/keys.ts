import type { Control, Marker, Popup } from 'leaflet';
import type { LeafletMap } from '../../lib/map/map';
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { onSpareEscape } from '../../lib/ui/overlays/layers';
import { oneTabStop } from '../../lib/ui/tab-stop';

/** The map by keyboard: its marks are one stop for the Tab key, the open card is the next, and Escape leads back. */
export function serveKeys(map: LeafletMap): void {
  const [marks, cards] = [map.getPane('markerPane'), map.getPane('popupPane')];
  if (!marks || !cards) return;
  oneTabStop(elementById('toolList'), 'button');
  const stopAtMark = oneTabStop(marks, '.leaflet-interactive', 'order');
  let card: Popup | undefined;
  function stopAtItsMark(): void {
    const own: Partial<Marker> | undefined = Reflect.get(card ?? {}, '_source');
    const mark = own?.getElement?.();
    if (marks?.contains(mark ?? null)) stopAtMark(mark);
  }
  map.on('popupopen', ({ popup }) => {
    card = popup;
    stopAtItsMark();
  });

  function closeCard(): void {
    const hadFocus = cards?.contains(document.activeElement);
    map.closePopup();
    if (hadFocus) marks?.querySelector<HTMLElement>('[tabindex="0"]')?.focus();
  }
  onSpareEscape(closeCard);
  // Whoever comes by way of other marks has moved the map. Under a click it keeps still.
  cards.addEventListener('focusin', ({ target }) => {
    if (!card?.isOpen() || !(target as Element).matches(':focus-visible')) return;
    stopAtItsMark();
    Reflect.get(card, '_adjustPan').call(card);
  });
  cards.addEventListener('keydown', (event) => {
    const isOnCross = event.target instanceof Element && event.target.matches('.leaflet-popup-close-button');
    if (event.key !== 'Enter' || !isOnCross) return;
    event.preventDefault();
    closeCard();
  });
}

/** The choice of tiles opens by Enter. The library closes it again for the mouse alone. */
export function serveTileChoice(choice: Control.Layers): void {
  const box = choice.getContainer();
  const opener = box?.querySelector<HTMLElement>('.leaflet-control-layers-toggle');
  if (opener) opener.title = phrase('Layers');
  box?.addEventListener('keydown', (event) => {
    if (event.key === 'Enter' && event.target === opener)
      box.querySelector<HTMLElement>('input:checked')?.focus();
    if (event.key !== 'Escape') return;
    event.preventDefault();
    choice.collapse();
    opener?.focus();
  });
  box?.addEventListener('focusout', ({ relatedTarget }) => {
    if (!box.contains(relatedTarget as Node | null) && !box.matches(':hover')) choice.collapse();
  });
}

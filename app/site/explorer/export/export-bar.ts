/*
 * Shows the export bar while the present mode has a result, and names the sender of one that was
 * received. An observer on the places of the results sets off each update, so the modes needn't
 * report anything.
 */
import { elementById, html, nothing, render } from '../../lib/page/page';
import { giftOf } from '../../research/core/saved';
import { explorer } from '../frame/page-names';
import { shownResult } from './gather';
import { receivedOnShow } from './received';

/** Where the modes show their results. */
const PLACES = ['qanswer', 'qvdt-mount', 'pg-panel-host', 'bhs-mount'];

/** Offers to pass on what is shown, and tells from whom it came. */
export function updateExportBar(): void {
  const mode = explorer.ExplorerModes.getMode();
  elementById('expExportBar').hidden = shownResult(mode).length === 0;
  const received = receivedOnShow(mode);
  render(
    received?.senderName ? html`<div class="hub-gift"><p>${giftOf(received)}</p></div>` : nothing,
    elementById('expGift'),
  );
}

export function watchExportBar(): void {
  const observer = new MutationObserver(updateExportBar);
  for (const id of PLACES) {
    // An attribute alone can change the outcome: shownResult takes a standard answer only with
    // “data-whole”, and nothing from a hidden place.
    observer.observe(elementById(id), {
      childList: true,
      subtree: true,
      characterData: true,
      attributeFilter: ['data-whole', 'hidden'],
    });
  }
}

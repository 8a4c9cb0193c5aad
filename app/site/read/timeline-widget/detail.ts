/*
 * Shows one timeline event in a dialog and leads from its references to the verse in the reader.
 * The module remembers the last dialog, so that opening another event or following a reference
 * closes it first. A dialog takes its element out of the page when it closes.
 */
import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { capitalised } from '../../lib/basics/wording';
import { readerLink } from '../../lib/links/resource';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView, createDialog } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { withBookName } from '../../timeline/core/books';
import { placesAsked } from '../core/address';
import { eraStyle, findEvent } from './events';

const DETAIL_ID = 'qvTlDetail';

/**
 * This isn't reset when the reader closes the dialog, so `close` may be called on one that is
 * closed already.
 */
let detail: Overlay | undefined;

export function showDetail(eventId: string): void {
  const event = findEvent(eventId);
  // Stands before the closing, so an unknown id leaves an open dialog as it is.
  if (!event) return;
  closeDetail();
  const dialog = createDialog({ id: DETAIL_ID, label: event.name, onClose: () => dialog.element.remove() });
  render(detailView(event), dialog.element);
  dialog.open();
  detail = dialog;
}

function closeDetail(): void {
  detail?.close();
}

function detailView({ name, era, dateApprox, desc, figures, refs }: BibleTimelineEvent) {
  const refLink = (ref: string) => {
    // The link keeps a real address, but a click on it stays in the page and moves the reader
    // there.
    const follow = (event: Event) => {
      event.preventDefault();
      window.QvTimeline?.gotoRef(ref);
    };
    return html`<a href=${readerLink(ref)} @click=${follow}>${withBookName(ref)}</a>&nbsp; `;
  };
  return html`<article class="qv-tl-card hub-modal narrow" style=${eraStyle(era)}>
    ${closeButtonView(closeDetail)}
    <p class="qv-tl-era">${phrase(capitalised(era)).toUpperCase()} · ${dateApprox}</p>
    <h2>${name}</h2>
    <p>${desc}</p>
    ${figures.length > 0 ? html`<p><strong>Key Figures: </strong>${figures.join(', ')}</p>` : nothing}
    ${refs.length > 0 ? html`<p><strong>References: </strong>${refs.map(refLink)}</p>` : nothing}
  </article>`;
}

export function gotoRef(ref: string): void {
  closeDetail();
  // Only the first place in the reference is followed, and a chapter without a verse leads to its
  // verse 1. If no place is found, the dialog is closed and the reader stays.
  const [place] = placesAsked(ref);
  if (place) window.goToBook?.(place.bid, place.c, place.v ?? 1, undefined, place.rangeEnd, place.others);
}

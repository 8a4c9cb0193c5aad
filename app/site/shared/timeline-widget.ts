import { keyed } from 'lit-html/directives/keyed.js';
import type { BibleTimelineEvent } from '../bible/timeline-events';
import { capitalised } from '../lib/basics/wording';
import { readerLink } from '../lib/links/resource';
import { addStyle, html, nothing, render, whenParsed } from '../lib/page/page';
import { closeButtonView, createDialog } from '../lib/ui/overlays/dialog';
import type { Overlay } from '../lib/ui/overlays/layers';
import { watchStudyRail } from '../read/core/study-rail';
import css from '../read/timeline-widget/timeline-widget.css';
import { eraColor } from '../timeline/core/eras';

/** Lists the events of the book that the reader shows, in a box of its study rail. */
export interface QvTimeline {
  /** Opens a dialog that tells about the event. */
  showDetail(eventId: string): void;
  /** Closes the dialog, and takes the reader to a reference of an event: "GEN 1:1". */
  gotoRef(ref: string): void;
  /** Opens the page with all events. */
  openFull(): void;
  /** Draws the box for the book on screen. */
  refresh(): void;
}

declare global {
  interface Window {
    QvTimeline?: QvTimeline;
  }
}

const BOX_ID = 'qvTimelineWidget';
const DETAIL_ID = 'qvTlDetail';
/** The reader has its place by then. */
const FIRST_DRAWN_MS = 600;

let detail: Overlay | undefined;

/** The page goes without the table of events when its script could not be loaded. */
function findEvent(id: string): BibleTimelineEvent | undefined {
  return typeof TIMELINE_EVENTS === 'undefined'
    ? undefined
    : TIMELINE_EVENTS.find((event) => event.id === id);
}

function refresh(): void {
  const rail = document.getElementById('studyPane');
  const book = window.state?.bid;
  if (!rail || !book) return;
  let box = document.getElementById(BOX_ID);
  if (!box) {
    box = document.createElement('div');
    box.id = BOX_ID;
    rail.append(box);
  }
  render(keyed(book, boxView(book)), box);
}

function boxView(book: string) {
  const openTimeline = (event: Event) => {
    event.preventDefault();
    window.QvTimeline?.openFull();
  };
  return html`<a class="qv-tl-full" href="/timeline/" @click=${openTimeline}>Full Timeline →</a>
    <details class="hub-disclosure">
      <summary>📅 Biblical Timeline</summary>
      ${eventsView(book)}
    </details>`;
}

function eventsView(book: string) {
  if (typeof BOOK_EVENTS === 'undefined') return html`<p class="hub-hint">Timeline loading…</p>`;
  const events = (BOOK_EVENTS[book] ?? []).flatMap((id) => findEvent(id) ?? []);
  if (events.length === 0) return html`<p class="hub-hint">No timeline events for this book.</p>`;
  return html`<div class="qv-tl-events">${events.map(eventRow)}</div>`;
}

function eventRow({ id, name, dateApprox, refs, era }: BibleTimelineEvent) {
  const places = refs.slice(0, 2).join(', ');
  return html`<button type="button" class="hub-edge" style=${eraStyle(era)} @click=${() => window.QvTimeline?.showDetail(id)}>
    <strong>${name}</strong>
    <span class="qv-tl-era">${capitalised(era)}</span>
    <small>${dateApprox}${places && ` · ${places}`}</small>
  </button>`;
}

function eraStyle(era: string): string {
  return `--era: ${eraColor(era)}`;
}

function showDetail(eventId: string): void {
  const event = findEvent(eventId);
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
    const follow = (event: Event) => {
      event.preventDefault();
      window.QvTimeline?.gotoRef(ref);
    };
    return html`<a href=${readerLink(ref)} @click=${follow}>${ref}</a>&nbsp; `;
  };
  return html`<article class="qv-tl-card hub-modal narrow" style=${eraStyle(era)}>
    ${closeButtonView(closeDetail)}
    <p class="qv-tl-era">${era.toUpperCase()} · ${dateApprox}</p>
    <h2>${name}</h2>
    <p>${desc}</p>
    ${figures.length > 0 ? html`<p><strong>Key Figures: </strong>${figures.join(', ')}</p>` : nothing}
    ${refs.length > 0 ? html`<p><strong>References: </strong>${refs.map(refLink)}</p>` : nothing}
  </article>`;
}

function gotoRef(ref: string): void {
  closeDetail();
  const place = window.parseRef?.(ref);
  if (place) window.goToBook?.(place.id, place.c, place.v ?? 1);
}

window.QvTimeline = {
  showDetail,
  gotoRef,
  openFull: () => void window.open('/timeline/', '_blank'),
  refresh,
};

addStyle('qv-timeline-css', css);
whenParsed(() => {
  watchStudyRail(() => {
    if (!document.getElementById(BOX_ID)) refresh();
  });
  setTimeout(refresh, FIRST_DRAWN_MS);
});

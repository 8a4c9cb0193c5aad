/*
 * Puts a box with the timeline events of the open book into the study rail. The rail clears such
 * boxes away when the place changes, so a check kept by `keepInStudyRail` calls `refresh` whenever
 * the box is missing. `refresh` also redraws a box that is still there.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { capitalised } from '../../lib/basics/wording';
import { addStyle, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withBookName } from '../../timeline/core/books';
import { keepInStudyRail } from '../core/study-rail';
import { eraStyle, findEvent } from './events';
import css from './timeline-widget.css';

const BOX_ID = 'qvTimelineWidget';

export function addTimelineBox(): void {
  addStyle('qv-timeline-css', css);
  keepInStudyRail(() => {
    // Adding the box changes the rail's children too; the look for its id keeps that from leading
    // to another drawing.
    if (!document.getElementById(BOX_ID)) refresh();
  });
}

export function refresh(): void {
  const rail = document.getElementById('studyPane');
  const book = window.state?.bid;
  if (!rail || !book) return;
  let box = document.getElementById(BOX_ID);
  if (!box) {
    box = document.createElement('div');
    box.id = BOX_ID;
    rail.append(box);
  }
  // Keyed by the book: another book gets a new box with its list folded up, while a redraw for the
  // same book leaves an opened list open.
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
  // The table is a global of another script, and `typeof` is the test that doesn't throw while the
  // name is undeclared.
  if (typeof BOOK_EVENTS === 'undefined') return html`<p class="hub-hint">Timeline loading…</p>`;
  // Ids without an event drop out: three ids of which one is unknown give two rows.
  const events = (BOOK_EVENTS[book] ?? []).flatMap((id) => findEvent(id) ?? []);
  if (events.length === 0) return html`<p class="hub-hint">No timeline events for this book.</p>`;
  return html`<div class="qv-tl-events">${events.map(eventRow)}</div>`;
}

function eventRow({ id, name, dateApprox, refs, era }: BibleTimelineEvent) {
  // Two references at most. With none, `places` is empty and the dot before it goes too, so the
  // date stands alone.
  const places = refs.slice(0, 2).map(withBookName).join(', ');
  return html`<button type="button" class="hub-edge" style=${eraStyle(era)} @click=${() => window.QvTimeline?.showDetail(id)}>
    <strong>${name}</strong>
    <span class="qv-tl-era">${phrase(capitalised(era))}</span>
    <small>${dateApprox}${places && ' · '}${places}</small>
  </button>`;
}

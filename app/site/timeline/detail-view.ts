/*
 * Draws the detail panel of the timeline from one event, and the same markup with empty values
 * when there is none. Nothing is kept here between two calls: the caller passes the event and the
 * way to close, and the links come from the event's id, place and references. The action menus are
 * made by a global that may be absent, and the panel does without them then.
 */
import { guard } from 'lit-html/directives/guard.js';
import type { BibleTimelineEvent } from '../bible/timeline-events';
import { copyLink } from '../lib/export/clipboard';
import { html } from '../lib/page/page';
import { phrase } from '../lib/page/translate';
import { closeButtonView } from '../lib/ui/overlays/dialog';
import { withBookName } from './core/books';
import { eraColor, eraLabel } from './core/eras';
import { eventResource, eventUrl, placeUrl, refUrl, scriptureResource } from './links';

/** The panel with the details of an event. Without one, it is the panel as it waits out of sight. */
export function detailView(event: BibleTimelineEvent | undefined, close: () => void) {
  // Each field has an empty default, so that one template serves both states. Empty lists also
  // hide the sections for figures and references.
  const { id = '', era = '', name = '', dateApprox = '', desc = '', figures = [], refs = [] } = event ?? {};
  // An empty address hides the Atlas button, and its click handler checks for it again.
  const place = event ? placeUrl(event) : '';
  // The guard calls triggers again only when it gets another event object, so drawing the panel
  // anew keeps the menus that are there. An event changed in place would keep its old ones.
  return html`<div class="tl-detail-head" style="--era: ${eraColor(era)}">
      <p id="dlEra" class="hub-eyebrow">${eraLabel(era)}</p>
      <h2 id="dlName">${name}</h2>
      <p id="dlDate">${dateApprox}</p>
      ${closeButtonView(close, { id: 'dlClose', label: 'Close event details' })}
    </div>
    <div class="tl-detail-body">
      <div id="dlActions" class="hub-actions">
        <span class="tl-detail-qva">${guard([event], () => event && triggers(event))}</span>
        <button type="button" id="dlCopyLink" class="hub-btn-small" title="Copy a shareable link to this event"
          @click=${() => event && copyLink(eventUrl(id), 'Event link copied')}>🔗 Copy link</button>
        <button type="button" id="dlAtlas" class="hub-btn-small" title="Show this place on the Atlas" ?hidden=${!place}
          @click=${() => place && location.assign(place)}>◈ Show on Atlas</button>
      </div>
      <p id="dlDesc" data-about=${name}>${desc}</p>
      <section id="dlFigsWrap" ?hidden=${figures.length === 0}>
        <h3 class="hub-eyebrow">Key Figures</h3>
        <div id="dlFigs" class="hub-chips">
          ${figures.map((figure) => html`<span class="tl-detail-figure hub-chip">${figure}</span>`)}
        </div>
      </section>
      <section id="dlRefsWrap" ?hidden=${refs.length === 0}>
        <h3 class="hub-eyebrow">Scripture References</h3>
        <div id="dlRefs" class="hub-chips">
          ${refs.map((ref) => html`<a class="tl-ref-btn hub-chip" href=${refUrl(ref)}>${withBookName(ref)}</a>`)}
        </div>
      </section>
    </div>`;
}

/**
 * Gives the menus for the event and for its Scripture. Without QvActions both are undefined, and
 * with an empty reference the second is an empty string: either way nothing is drawn.
 */
function triggers(event: BibleTimelineEvent) {
  const scripture = scriptureResource(event);
  const label = phrase`Scripture actions for ${scripture.ref}`;
  return [
    window.QvActions?.trigger(eventResource(event), {
      label: 'Event actions',
      title: 'Event actions — Notebook, Builder, copy, share…',
      glyph: '⋯ Event',
    }),
    scripture.ref && window.QvActions?.trigger(scripture, { label, title: label, glyph: '⋯ Scripture' }),
  ];
}

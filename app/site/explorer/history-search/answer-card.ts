/*
 * Turns an answer's markdown into a card, in two ways. While the text is coming, unfinishedCard
 * gives a template of all the markdown so far, to be drawn again as it grows. Once it is whole,
 * buildAnswerCard splits it into text, timeline and pictures and returns a finished element, whose
 * gallery boxes are filled later as the picture lookups end.
 */
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { copyAnswer } from '../../research/core/copied-answer';
import { ERAS } from './filters';
import { inlineMarkup, renderMarkdown } from './markdown';
import { fetchWikimediaThumb } from './pictures';
import { readAnswer, type TimelineItem, type VisualRef } from './sections';

const MAX_PICTURES = 8;
const MAX_CAPTION = 90;

/** An answer while it comes, or as far as it came. */
export function unfinishedCard(q: string, markdown: string, { isComing = true } = {}) {
  // No panels here: timeline and pictures are split off only from a whole answer.
  return html`<article class="hub-card exp-answer bhs-answer" aria-busy=${isComing}>
    <header><h2 class="hub-title">${q}</h2></header>
    <div class="bd ${isComing ? 'streaming' : ''}">${unsafeHTML(renderMarkdown(markdown))}</div>
  </article>`;
}

/** A whole answer. It is built once, and its pictures come into it by themselves. */
export function buildAnswerCard(id: string, q: string, markdown: string, era: string): HTMLElement {
  const { text, timeline, pictures } = readAnswer(markdown, new URL(MEDIA_COMMONS_URL).host);
  // An era that isn't in the list is shown by its bare id; "all" gets no badge.
  const eraLabel = ERAS.find((known) => known.id === era)?.label ?? era;

  const card = document.createElement('article');
  card.className = 'hub-card exp-answer bhs-answer';
  Object.assign(card.dataset, { turnId: id, resultName: q.trim() });
  // The pictures are cut to MAX_PICTURES before the items are built, so twelve references start
  // eight lookups, not twelve.
  render(
    html`<header>
        <h2 class="hub-title">${q}</h2>
        ${era === 'all' ? nothing : html`<span class="hub-badge hub-accent">${eraLabel}</span>`}
        <div class="hub-actions">
          <button type="button" class="hub-btn-text" title="Copy answer" @click=${() => copyAnswer(markdown, 'Copied to clipboard')}>Copy</button>
        </div>
      </header>
      <div class="bd">${unsafeHTML(renderMarkdown(text))}</div>
      ${timeline.length > 0 ? panel('⌛', 'Historical Timeline', html`<ol class="bhs-timeline hub-steps">${timeline.map(timelineEntry)}</ol>`) : nothing}
      ${pictures.length > 0 ? panel('◈', 'Visual References & Maps', html`<div class="bhs-gallery">${pictures.slice(0, MAX_PICTURES).map(buildGalleryItem)}</div>`) : nothing}`,
    card,
  );
  return card;
}

function panel(sign: string, title: string, body: unknown) {
  return html`<details class="hub-disclosure" open>
    <summary><span class="exp-sign" aria-hidden="true">${sign}</span> ${phrase(title)}</summary>
    ${body}
  </details>`;
}

function timelineEntry({ date, text }: TimelineItem) {
  return html`<li>${date ? html`<b class="bhs-date">${date}</b>` : nothing}${unsafeHTML(inlineMarkup(text))}</li>`;
}

function buildGalleryItem(picture: VisualRef) {
  // The box and the licence are real elements rather than template parts, so that the lookup can
  // change them after the card's one rendering.
  const box = Object.assign(document.createElement('div'), { className: 'bhs-thumb' });
  const placeholder = Object.assign(document.createElement('span'), { textContent: '◻', ariaHidden: 'true' });
  box.append(placeholder);
  const license = Object.assign(document.createElement('small'), { textContent: picture.license });
  // The lookup isn't awaited: the figure is returned with its placeholder and the licence that the
  // answer gave.
  fetchWikimediaThumb(picture).then((found) => {
    // The card must be on the page by the time the lookup ends, or the picture is dropped. This
    // also skips cards that have been removed meanwhile.
    if (!found || !box.isConnected) return;
    license.textContent = found.license;
    const image = new Image();
    // The placeholder goes only once the image has loaded. If loading fails, the image goes
    // instead and the placeholder stays.
    image.addEventListener('load', () => placeholder.remove());
    image.addEventListener('error', () => image.remove());
    // The source is set last, so that lazy loading and the cross-origin mode already hold when the
    // request is made.
    box.prepend(
      Object.assign(image, {
        alt: picture.caption,
        loading: 'lazy',
        decoding: 'async',
        crossOrigin: 'anonymous',
        src: found.src,
      }),
    );
  });
  // The visible caption ends after MAX_CAPTION characters, while the image's alternative text
  // keeps it whole.
  return html`<figure>
    ${box}
    <figcaption>${picture.caption.slice(0, MAX_CAPTION)} ${license}</figcaption>
  </figure>`;
}

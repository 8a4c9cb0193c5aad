/*
 * Holds the small pieces that the cards share: a renderer that fills an element by its id, and
 * templates for signs, two-line texts, progress bars and empty cards.
 */
import { html, nothing, render } from '../../lib/page/page';
import { noneYet } from '../../lib/ui/none-yet';

/**
 * Does nothing where the page has no element with this id, so a card can be left out of the
 * markup.
 */
export function draw(id: string, view: unknown): void {
  const box = document.getElementById(id);
  if (box) render(view, box);
}

export const sign = (glyph: string) => html`<span class="dbx-sign" aria-hidden="true">${glyph}</span>`;

export function twoLines(title: string, line: string) {
  return html`<span class="hub-row-main">
    <span class="hub-excerpt">${title}</span>${
      line ? html`<small><span class="hub-excerpt">${line}</span></small>` : nothing
    }
  </span>`;
}

/**
 * Expects a percentage from 0 to 100. It is hidden from screen readers, so the caller must give
 * the figure in words too.
 */
export function bar(pct: number, id?: string) {
  return html`<progress id=${id ?? nothing} max="100" value=${pct} aria-hidden="true"></progress>`;
}

/** What an empty card shows: that there is nothing yet, and the way to the first entry. */
export function invitation(title: string, text: string, link: { label: string; href: string }) {
  return noneYet(text, { title, actions: html`<a href=${link.href}>${link.label}</a>` });
}

import { parseProse, proseView } from '../../../lib/ask/prose';
import { escapeHtml, unescapeHtml } from '../../../lib/basics/markup';
import { isBlocked } from '../../../lib/links/sections';
import { addStyle, html, nothing, render, scrollBehavior, withLineBreaks } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { type CorpusSource, citedSource, isRestricted, libraryLink, sourceName } from './replies';
import css from './views.css';

const CITATION = /\[(\d+(?:,\s*\d+)*)\]/;
const FOUND_MS = 1600;

export const addResearchStyles = () => addStyle('dr-views-css', css);

/** A result is drawn once, into elements of its own: other modules watch for new cards, and add to them. */
export function show(view: unknown, region: Element): void {
  const drawn = document.createDocumentFragment();
  render(view, drawn);
  region.replaceChildren(drawn);
}

export const when = (condition: unknown, view: () => unknown) => (condition ? view() : nothing);

/** The anchor of a source's card. The suffix keeps the sources of several answers apart. */
const sourceId = (number: number, suffix: string) => `dr-src-${number}${suffix}`;

/** A narrative answer, whose citation marks lead to its sources. `link` makes links of what stands between them. */
export function answerView(answer: string, suffix: string, link: (text: string) => unknown = withLineBreaks) {
  const chips = (numbers: string) =>
    numbers
      .split(',')
      .map((number, index) => [index > 0 ? ' ' : nothing, citationChip(Number(number), suffix)]);
  const draw = (text: string) =>
    text.split(CITATION).map((part, index) => (index % 2 ? chips(part) : link(part)));
  return proseView(parseProse(answer), draw, (heading) => html`<h3 class="dr-h">${phrase(heading)}</h3>`);
}

export function citationChip(number: number, suffix: string) {
  const id = sourceId(number, suffix);
  // The address says which mode or verse the page shows, and has to stay as it is.
  const reveal = (event: Event) => {
    event.preventDefault();
    const card = document.getElementById(id);
    card?.scrollIntoView({ block: 'center', behavior: scrollBehavior() });
    card?.focus({ preventScroll: true });
    card?.classList.add('dr-found');
    setTimeout(() => card?.classList.remove('dr-found'), FOUND_MS);
  };
  return html`<a class="dr-cite" href="#${id}" @click=${reveal}>[${number}]</a>`;
}

/** An excerpt whose matches are marked. Nothing else in it is markup. */
export function snippetView(snippet: string) {
  const escaped = escapeHtml(snippet).replace(/&lt;(\/?)b&gt;/g, '<$1b>');
  const tidied = window.QVTextCleanup?.cleanHtml(escaped) ?? escaped;
  return tidied.split(/<b>(.*?)(?:<\/b>|$)/s).map((part, index) => {
    const text = unescapeHtml(part.replace(/<\/?b>/g, ''));
    return index % 2 ? html`<b class="dr-match">${text}</b>` : text;
  });
}

/** Where a source can be read. Where nothing has the library's books, its title is no link. */
export const bookAddress = (source: Parameters<typeof libraryLink>[0]) =>
  isBlocked('/library/') ? nothing : libraryLink(source);

export function sourceTitle(source: CorpusSource, target?: '_blank') {
  if (isRestricted(source))
    return html`<i class="dr-source-title">${source.doc_title || phrase('Restricted source')}</i>`;
  return html`<a class="dr-source-title" href=${bookAddress(source)} target=${target ?? nothing}
    data-slug=${source.doc_slug} data-ord=${source.ordinal}>${source.doc_title || source.doc_slug}</a>`;
}

export function sourcesView(sources: CorpusSource[], suffix: string, target?: '_blank') {
  const card = (source: CorpusSource, index: number) => {
    const restricted = isRestricted(source);
    const meta = restricted
      ? html`<small title="Copyrighted — quoted under fair use">restricted</small>`
      : when(source.ordinal, () => html`<small>§${source.ordinal}</small>`);
    return html`<li class="dr-source ${restricted ? 'dr-source--restricted' : ''}" id=${sourceId(index + 1, suffix)}
      data-cited=${citedSource(source, index)} tabindex="-1">
      <div class="dr-source-head">${sourceTitle(source, target)} ${meta}</div>
      ${when(restricted && source.mla_citation, () => html`<p class="dr-source-mla">${source.mla_citation}</p>`)}
      ${when(source.snippet, () => html`<p class="dr-source-snippet" data-source=${sourceName(source)}>${snippetView(source.snippet)}</p>`)}
    </li>`;
  };
  return html`<section class="dr-sources">
    <h3 class="hub-eyebrow">Sources</h3>
    ${when(sources.length, () => html`<ol>${sources.map(card)}</ol>`)}
  </section>`;
}

/** The page's spinner; its words alone where the page has none. */
export function spinner(label: string, { inline = true, plain = `${label}…` } = {}): Node | string {
  return window.QVSpinner?.el({ size: 22, label, inline }) ?? plain;
}

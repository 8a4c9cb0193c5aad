/*
 * Draws three rail tabs into a box that the caller supplies: a way into the Explorer overlay, a
 * form for cross-references, and figures on the open document. Nothing is remembered between
 * drawings; the cross-reference form shows its outcome by drawing itself again with a status.
 * Searches are handed on by filling in another form and pressing its button, so that form must be
 * on the page by then.
 */
import { until } from 'lit-html/directives/until.js';
import { html, nothing, render, submittedText } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readingMinutes } from '../core/contents';
import { collect } from '../core/coverage';
import { barRow, figures } from '../dialogs/coverage';
import { currentDoc } from '../documents/state';
import { railSection } from './parts';

/**
 * A section of 125 words gives barRow 0.5, one of 500 words gives 2; the ratio isn't capped here.
 */
const WORDS_OF_FULL_BAR = 250;

/** A form's handler, which gets the trimmed text of its field. */
const withText = (run: (text: string) => void) => (event: SubmitEvent) => run(submittedText(event));

export function renderExplorer(box: HTMLElement): void {
  // Looked up at each click, so an overlay that loads after the tab was drawn is still found.
  const overlay = () => window.ZanExplorerOverlay;
  const topicLine = (name: string) =>
    html`<button type="button" class="hub-card" @click=${() => overlay()?.openTopic(name)}>Topic of the day: <strong>${phrase(name)}</strong></button>`;
  // No topic and a failed lookup look the same: the line is left out.
  const topic = window.ZanTopicExplorer?.topicOfTheDay().then(
    (found) => (found ? topicLine(found.n) : nothing),
    () => nothing,
  );
  render(
    html`<p class="hub-hint">The Explorer overlays the whole app — topical concordance, compare, cross-refs, memorize, journal. Open it to search and send verses back here.</p>
      <button type="button" @click=${() => overlay()?.open()}>✧ Open Explorer</button>
      <form class="bx-rail-stack" @submit=${withText((text) => text && overlay()?.open({ topic: text }))}>
        <input placeholder="Or search a topic here…" aria-label="Topic" autocomplete="off">
      </form>
      ${until(topic, nothing)}`,
    box,
  );
}

export function renderXref(box: HTMLElement, status = ''): void {
  // An empty field is tested first, so it opens no overlay and merely clears the status. Drawing
  // again changes only the status line, as the template doesn't bind the field's value.
  const search = (ref: string) => renderXref(box, !ref || findInOverlay(ref) ? '' : 'Explorer not loaded.');
  render(
    html`<p class="hub-hint">Enter any verse to find related verses that appear in the same topical concordance entries.</p>
      <form class="bx-rail-stack" @submit=${withText(search)}>
        <input id="bxXrIn" data-takes="references only" placeholder="e.g. John 3:16" aria-label="Verse" autocomplete="off" spellcheck="false">
        <button id="bxXrGo">Find related verses</button>
      </form>
      <p id="bxXrOut" class="hub-hint" role="status">${phrase(status)}</p>`,
    box,
  );
}

/** The overlay shows the search and its results itself. */
function findInOverlay(ref: string): boolean {
  // Opened before the fill, because the overlay's field is looked up straight afterwards; if it
  // isn't there, the false result becomes the status "Explorer not loaded."
  window.ZanExplorerOverlay?.open({ tab: 'xref' });
  return fillAndPress('eovXrIn', 'eovXrGo', ref);
}

/**
 * True means that the field was found, not that a search succeeded. The research tab uses this on
 * the form above, whose submit then uses it again on the overlay's own form.
 */
export function fillAndPress(fieldId: string, buttonId: string, text: string): boolean {
  const field = document.getElementById(fieldId);
  if (!(field instanceof HTMLInputElement)) return false;
  field.value = text;
  document.getElementById(buttonId)?.click();
  return true;
}

export function renderStats(box: HTMLElement): void {
  render(currentDoc() ? statsView() : html`<p class="hub-hint">No document open.</p>`, box);
}

function statsView() {
  const { totalWC, totalVerses, books, parts } = collect(currentDoc());
  // Plain sort goes by character code, so a name that begins with a digit comes before those that
  // begin with a letter.
  const names = Object.keys(books).sort();
  const chips = names.map(
    (name) => html`<span class="hub-chip">${name} <strong>${books[name]}</strong></span>`,
  );
  const rows = parts.map(({ label, wc, verses }) =>
    barRow(label, wc / WORDS_OF_FULL_BAR, phrase(`${wc}w · ${verses}v`)),
  );
  return [
    figures({
      'Total words': totalWC.toLocaleString(),
      'Reading time': `≈${readingMinutes(totalWC)} min`,
      'Verses used': totalVerses,
      'Books touched': names.length,
    }),
    chips.length > 0 ? railSection('Books referenced', html`<div class="hub-chips">${chips}</div>`) : nothing,
    rows.length > 0 ? railSection('By section', html`<div>${rows}</div>`) : nothing,
  ];
}

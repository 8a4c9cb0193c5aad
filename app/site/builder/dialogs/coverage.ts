/*
 * Shows how far a document draws on Scripture: totals at the top, then a bar for each book by
 * Testament, then the verses with their sections. `collect` does the counting, and the rest turns
 * its summary into markup.
 */
import { counted } from '../../lib/basics/wording';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readingMinutes } from '../core/contents';
import { byTestament, type CoverageSummary, collect } from '../core/coverage';
import { currentDoc, toast } from '../documents/state';
import { openModal } from './modal';

export function openCoverage(): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Open a document first');
    return;
  }
  // Counted once, on opening: the dialog does not follow later changes to the text.
  const summary = collect(doc);
  openModal({
    title: phrase`◎ Scripture Coverage — ${doc.title || phrase('Untitled')}`,
    body: html`<div class="hub-stack">
      ${figures({
        'Total verses': summary.totalVerses,
        Books: Object.keys(summary.books).length,
        Words: summary.totalWC.toLocaleString(),
        'Read time': `≈${readingMinutes(summary.totalWC)} min`,
      })}
      ${summary.totalVerses > 0 ? versesView(summary) : html`<p class="hub-hint">No verses attached yet. Add verses to sections to see coverage.</p>`}
    </div>`,
    foot: [{ label: 'Close' }],
  });
}

function versesView({ books, refs }: CoverageSummary) {
  const { OT, NT, other } = byTestament(Object.keys(books));
  // The book with the most verses sets the scale: beside one with 4, a book with 1 gets a quarter
  // of the bar. Without books this would be -Infinity, so the caller shows a hint instead when
  // there are no verses.
  const most = Math.max(...Object.values(books));
  const row = (name: string) => barRow(name, (books[name] ?? 0) / most, books[name]);
  // A group without books leaves out its heading too.
  const group = (heading: string, names: string[]) =>
    names.length > 0
      ? html`<section><h3 class="hub-eyebrow">${heading}</h3>${names.map(row)}</section>`
      : nothing;
  return html`${group(phrase`Old Testament (${counted(OT.length, 'book')})`, OT)}
    ${group(phrase`New Testament (${counted(NT.length, 'book')})`, NT)} ${group('Other', other)}
    <section>
      <h3 class="hub-eyebrow">All ${counted(refs.length, 'verse')}</h3>
      <ul class="hub-list">
        ${refs.map(({ ref, section }) => html`<li class="hub-row"><span class="hub-row-main">${ref}</span> <small>${section}</small></li>`)}
      </ul>
    </section>`;
}

/** A row of large figures, given by their captions. */
export function figures(values: Record<string, string | number>) {
  // The captions are translated, the values shown as they come.
  return html`<div class="hub-stats bx-figures">
    ${Object.entries(values).map(([caption, value]) => html`<div><strong>${value}</strong> <small>${phrase(caption)}</small></div>`)}
  </div>`;
}

/** A name with a bar and a figure. The bar is filled by `share`, from 0 to 1. */
export function barRow(name: string, share: number, figure: unknown) {
  // A share of 1/3 fills 33 of 100, and anything above 1 stops at 100. The bar is hidden from
  // screen readers, since the figure beside it is there to be read.
  return html`<div class="bx-bar-row">
    <span>${phrase(name)}</span> <progress max="100" value=${Math.min(100, Math.round(share * 100))} aria-hidden="true"></progress>
    <small>${figure}</small>
  </div>`;
}

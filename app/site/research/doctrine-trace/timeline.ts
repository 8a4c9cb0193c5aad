/*
 * Draws a trace as a timeline of stages with their verses, witnesses and sources, and later finds
 * a part of it again to highlight. traceView() builds the markup, using verseBlock() for each
 * verse. focusResult() then searches the drawn elements by their class names, so those names tie
 * the two together.
 */
import { dotted } from '../../lib/basics/wording';
import { html, scrollToMiddle } from '../../lib/page/page';
import { isRecord } from '../../lib/store/storage';
import { confirmOnButton } from '../../lib/ui/confirm-on-button';
import { quotationView } from '../../lib/ui/verses-view';
import type { ScriptureWitness } from '../core/deep/replies';
import { text } from '../core/deep/shape';
import { sourceLine, type Trace, witnessLine } from '../core/deep/trace';
import { labelOf, passageNamed, readerLink } from '../core/deep/verse-keys';
import { when } from '../core/deep/views';

const ADDED_MS = 1600;
/**
 * The badge and its tooltip by the trace's mode. A mode that isn't listed counts as well grounded.
 */
const GROUNDS = new Map([
  ['scripture_only', ['Scripture-only', 'No corpus match — built from KJV under Apostolic framing']],
  ['hybrid', ['Hybrid corpus', 'Thin corpus — supplemented by Scripture']],
]);
const WELL_GROUNDED = ['Corpus-grounded', 'Grounded in Apostolic corpus witnesses'];

export function traceView({ mode, summary, stages, sources }: Trace, doctrine: string) {
  const [grounds, hint] = GROUNDS.get(mode) ?? WELL_GROUNDED;
  // A witness names its source by a number counted from 1, hence the minus 1 in the lookup. A
  // number outside the list gives an empty source and doesn't stop the drawing.
  const stageView = ({
    title,
    era,
    summary,
    verses,
    witnesses,
  }: Trace['stages'][number]) => html`<li class="qvdt-stage">
    <div class="qvdt-stage-head">
      <h4 class="qvdt-stage-title">${title}</h4>
      ${when(era, () => html`<span class="hub-badge">${era}</span>`)}
    </div>
    <p class="qvdt-stage-summary">${summary}</p>
    ${verses.map((verse) => verseBlock(verse, doctrine))}
    ${when(witnesses.length, () => html`<p class="qvdt-label hub-eyebrow">Corpus witnesses</p>`)}
    ${witnesses.map(({ quote, sourceIdx }) => {
      const { title, author, year } = sources[sourceIdx - 1] ?? {};
      return html`<figure class="qvdt-witness dr-witness hub-edge">
        <blockquote data-source=${dotted(title, author, year)}>“${quote}”</blockquote>
        <figcaption>${witnessLine(sourceIdx, sources)}</figcaption>
      </figure>`;
    })}
  </li>`;
  // The panel reads data-asked to see whether the trace on show answers the same doctrine, and if
  // so keeps it while a new one is fetched.
  return html`<header class="hub-head" data-asked=${doctrine}>
      <h3 class="qvdt-term hub-title large">Doctrine Trace — ${doctrine}</h3>
      <span class="hub-badge" title=${hint}>${grounds}</span>
    </header>
    ${when(summary, () => html`<p class="qvdt-summary dr-lead">${summary}</p>`)}
    <ol class="qvdt-timeline hub-steps">${stages.map(stageView)}</ol>
    ${when(
      sources.length,
      () => html`<section class="qvdt-sources dr-sources">
        <h4 class="hub-eyebrow">Sources</h4>
        ${sources.map((source, index) => html`<p class="qvdt-source">[${index + 1}] ${sourceLine(source)}</p>`)}
      </section>`,
    )}`;
}

/**
 * A reference that names no known passage still gets its card: the label is shown, and the links
 * lead to the reader's start page.
 */
function verseBlock(witness: ScriptureWitness, doctrine: string) {
  const label = labelOf(witness);
  const passage = passageNamed(witness);
  const address = passage ? readerLink(passage) : '/read/';
  const open = () => {
    if (passage && window.openVersePanel) {
      // A passage without a verse number, such as a whole chapter, opens at verse 1.
      window.openVersePanel(label, passage.book.id, passage.c, passage.v ?? 1);
    } else location.assign(address);
  };
  const add = ({ currentTarget, detail }: MouseEvent) => {
    // The click count is above 1 from the second click of a double click, so the verse is added
    // once. A click by keyboard counts 0 and passes. A null from pushVerse means no confirmation
    // is shown.
    if (detail > 1 || window.BuilderTray?.pushVerse(label, `Doctrine Trace: ${doctrine}`) === null) return;
    confirmOnButton(currentTarget as HTMLElement, 'Added ✓', ADDED_MS);
  };
  return html`<div class="qvdt-verse dr-verse-card">
    <button type="button" class="qvdt-verse-ref hub-ref hub-btn-text hub-accent" @click=${open}>${label}</button>
    <p class="hub-quote">${witness.text ? quotationView(label, witness.text) : html`<i class="hub-hint">(verse text unavailable)</i>`}</p>
    <div class="hub-actions">
      <a class="dr-to-tray hub-btn-text" href=${address} target="_blank">Open in reader</a>
      ${when(
        window.BuilderTray?.pushVerse,
        () =>
          html`<button type="button" class="dr-to-tray hub-btn-text" @click=${add}>Add to Builder</button>`,
      )}
    </div>
  </div>`;
}

/** The parts of a trace in which a focus's text is looked for, in this order. */
const SEARCHED = ['stage-title', 'source', 'verse-ref', 'stage-summary', 'witness', 'verse-text', 'term'];

/** Highlights the part of a trace that holds what the focus names, or the stage of that number. */
export function focusResult(region: HTMLElement, focus: unknown): void {
  // The old highlight goes first, so it also disappears when the new focus matches nothing.
  for (const hit of region.querySelectorAll('.exp-lib-hit')) hit.classList.remove('exp-lib-hit');
  const names = isRecord(focus)
    ? [focus.resultName, focus.ref, focus.title, focus.term, focus.label, focus.turnId]
    : [focus];
  // The first name that isn't empty is used, and the others are not tried if it fails. Case is
  // ignored, so "calloway" finds "Ruth A. Calloway".
  const needle = names.map(text).find(Boolean)?.trim().toLowerCase();
  if (!needle) return;
  // The kind of part outranks the place on the page: a match in any stage's title comes before one
  // in a source. The number is tried last and counts from 0, so "0" is the first stage, provided
  // that no searched part contains a "0". Text that is no number gives NaN and so no stage.
  const target =
    SEARCHED.flatMap((part) => [...region.querySelectorAll(`.qvdt-${part}`)]).find(({ textContent }) =>
      textContent?.toLowerCase().includes(needle),
    ) ?? region.querySelectorAll('.qvdt-stage')[Number.parseInt(needle, 10)];
  if (!target) return;
  target.classList.add('exp-lib-hit');
  scrollToMiddle(target);
}

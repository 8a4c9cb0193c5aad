import { missingIn } from '../../lib/bible/absent-books';
import { askedPassages } from '../../lib/bible/asked';
import { type BookPassage, byChapter, writePassage, writePassages } from '../../lib/bible/references';
import { copyAndTell, copyPassage } from '../../lib/export/clipboard';
import { readerLink } from '../../lib/links/resource';
import { html, nothing, submittedText, takeSubmittedText } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { redraw } from '../../lib/ui/overlays/layers';
import { excerptView } from '../core/views';
import { pageContext } from './context';
import { say, sendToBible, sendToBuilder, sendToNotebook } from './sending';
import type { ShowTab } from './types';
import { rowsOf, textOf } from './verses';

export const UNREADABLE = 'Could not parse that reference. Try "John 3:16" or "Rom 8:28".';

const COPIED = 'Copied to clipboard';

/** A tab that is one view of what it shows. `draw` brings it up to date while it is in sight. */
export function tabOf(view: () => unknown): { show: ShowTab; draw(): void } {
  let box: HTMLElement | undefined;
  function draw(): void {
    if (box?.isConnected) redraw(view(), box);
  }
  return {
    draw,
    show(shown) {
      box = shown;
      draw();
    },
  };
}

/** What can be done with a verse, in words under it. */
export function verseAction(label: string, run: () => unknown, isEmphasised = false) {
  return html`<button type="button" class="hub-btn-text ${isEmphasised ? 'hub-accent' : ''}" @click=${run}>${label}</button>`;
}

interface VerseCard {
  /** Its book is loaded. */
  passage: BookPassage;
  note?: string;
  /** What stands in the place of a text that the book doesn't have. */
  missing: string;
  /** What the first two buttons say: the one to the reader, on its own page and elsewhere, and the one to the tray. */
  labels: { inReader: string; toReader: string; toTray: string };
  moreActions?: unknown;
}

/** A passage, of which the card shows the beginning. Link and buttons take all of it. */
export function verseCard({ passage, note, missing, labels, moreActions }: VerseCard) {
  const { tool } = pageContext();
  const ref = writePassage(passage);
  return html`<li class="zan-eov-verse">
    <a class="zan-eov-ref hub-ref" href=${readerLink(ref)}>${ref}</a>
    ${note ? html`<small>${phrase(note)}</small>` : nothing}
    <p class="hub-quote">${excerptView(rowsOf(passage), passage) ?? missing}</p>
    <div class="hub-actions" @click=${ignoreSecondClick}>
      ${verseAction(tool === 'bible' ? labels.inReader : labels.toReader, () => sendToBible(ref), tool === 'bible')}
      ${verseAction(labels.toTray, () => sendToBuilder(ref), tool === 'sermon')}
      ${verseAction('＋ Notebook', () => sendToNotebook(ref))}
      ${verseAction('⧉ Copy', () => copyPassage({ ref, text: textOf(passage) }, `${phrase(ref)} — ${textOf(passage) || missing} (KJV)`, COPIED))}
      ${moreActions}
    </div>
  </li>`;
}

export function copyAllButton(refs: () => BookPassage[]) {
  return html`<button type="button" class="hub-btn-small" @click=${() =>
    copyAndTell(
      [...new Set(refs().map((one) => writePassage(one)))].join('; '),
      COPIED,
    )}>⧉ Copy all refs</button>`;
}

export function blockHead(title: string, count?: string) {
  return html`<h4 class="zan-eov-block-head">${title} ${count ? html`<small>${count}</small>` : nothing}</h4>`;
}

interface ReferenceForm {
  fieldId: string;
  placeholder: string;
  buttonId: string;
  label: string;
  /** Once it has taken a reference, the field is empty for the next. One that can't be read, or isn't in the Bible, stays to be corrected. */
  empties?: true;
  /** Isn't called for an empty field. One that `empties` calls it for each passage of a list. */
  onSubmit(text: string): unknown;
}

/** A field for a reference, and its button. The field's text is its own: other tools fill it from outside. */
export function referenceForm({ fieldId, placeholder, buttonId, label, empties, onSubmit }: ReferenceForm) {
  async function submit(event: SubmitEvent): Promise<void> {
    const text = submittedText(event);
    if (!text) return;
    const passages = empties ? askedPassages(text) : [];
    const missing = empties && missingIn(text, passages);
    if (missing) {
      say(missing);
      return;
    }
    if (empties && passages.length === 0) {
      say(UNREADABLE);
      return;
    }
    if (empties) takeSubmittedText(event);
    const refs = empties ? byChapter(passages).map((together) => writePassages(together)) : [text];
    // Each waits for the last, so that they stand in the order in which they were typed.
    for (const ref of refs) await onSubmit(ref);
  }
  return html`<form class="zan-eov-row hub-field-row" ?data-adds=${empties} @submit=${submit}>
    <input type="text" id=${fieldId} data-takes="references only" autofocus autocomplete="off" placeholder=${placeholder} aria-label="Reference">
    <button id=${buttonId} class="hub-btn-primary">${label}</button>
  </form>`;
}

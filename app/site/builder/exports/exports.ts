/*
 * Brings a document out of the builder as a printed page, a downloaded file or markup on the
 * clipboard. The writers of the formats make the strings; the code here gives them a name and a
 * type and hands them to the browser helpers. The dialog offers the same functions that other code
 * can call directly, so a format behaves alike from both sides. The direct calls work on the
 * document they are given, while the dialog starts from the one that is open.
 */
import { unsafeHTML } from 'lit-html/directives/unsafe-html.js';
import { copyMarkupAndTell } from '../../lib/export/clipboard';
import { download } from '../../lib/export/download';
import { fileStem } from '../../lib/export/file-names';
import { printReport } from '../../lib/export/report';
import { WORD_PAGE_TYPE } from '../../lib/export/word-page';
import { html } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { titleOf } from '../core/blocks';
import type { Doc } from '../core/types';
import { openModal } from '../dialogs/modal';
import { currentDoc, findDoc, toast } from '../documents/state';
import { toEmailMarkup } from './email';
import { toMarkdown } from './markdown';
import { toPlainText } from './plain-text';
import { toPrintMarkup } from './print';
import { type PrintLayout, printStyles } from './print-layouts';
import { toWordFile } from './word-file';

/** The export dialog, and each format by itself. No export changes the document. */
export interface Exports {
  /**
   * Where no document is open, this only shows a message.
   */
  open(): void;
  pdf(doc: Doc, layout?: PrintLayout): void;
  docx(doc: Doc): void;
  md(doc: Doc): void;
  txt(doc: Doc): void;
  /** Copies the markup for an e-mail. */
  emailHtml(doc: Doc): void;
}

/**
 * The ending comes without its dot. A document without a title is saved under a general name, and
 * the message shows the full name of the file.
 */
function save(doc: Doc, ending: string, text: string, type: string): void {
  const name = `${fileStem(doc.title, 'untitled')}.${ending}`;
  download(name, text, type);
  toast(phrase`Exported ${name}`);
}

export const builderExports: Exports = {
  open,
  // unsafeHTML puts the string in as markup and escapes nothing, so toPrintMarkup must have
  // escaped the writer's words. The layout goes to the markup and to the styles, which have to fit
  // each other.
  pdf: (doc, layout) =>
    printReport({
      title: titleOf(doc),
      body: unsafeHTML(toPrintMarkup(doc, layout)),
      styles: printStyles(layout),
    }),
  // The file is a page of markup that Word opens, so it ends in "doc" in spite of the member's
  // name.
  docx: (doc) => save(doc, 'doc', toWordFile(doc), WORD_PAGE_TYPE),
  md: (doc) => save(doc, 'md', toMarkdown(doc), 'text/markdown'),
  txt: (doc) => save(doc, 'txt', toPlainText(doc), 'text/plain'),
  emailHtml: (doc) => copyMarkupAndTell(toEmailMarkup(doc), 'Email HTML copied to clipboard'),
};

function open(): void {
  const doc = currentDoc();
  if (!doc) {
    toast('Nothing to export');
    return;
  }
  // These can be taken off the object because none of them uses `this`.
  const { pdf, docx, md, txt, emailHtml } = builderExports;
  const card = (name: string, description: string, run: (doc: Doc) => void) => {
    // `close` is declared further down. That works because this runs on a click, after openModal
    // has returned.
    const choose = () => {
      // Copying leaves the dialog open. The test compares the functions themselves, so the mail
      // card must be given emailHtml as it is, not wrapped in another function.
      if (run !== emailHtml) close();
      // Looks the document up again at the click, so that the export has its latest state. The one
      // from the opening serves if it can't be found any more.
      run(findDoc(doc.id) ?? doc);
    };
    return html`<button type="button" class="hub-card bx-template" @click=${choose}>
      <span class="hub-title">${phrase(name)}</span> <small>${phrase(description)}</small>
    </button>`;
  };
  // Binds a layout, so that the three PDF cards have the same shape as the others, which take only
  // a document.
  const print = (layout: PrintLayout) => (record: Doc) => pdf(record, layout);
  const group = (heading: string, cards: unknown[]) =>
    html`<section><h3 class="hub-eyebrow">${heading}</h3><div class="hub-cards">${cards}</div></section>`;
  const close = openModal({
    title: asWritten(phrase`Export — ${titleOf(doc)}`),
    boxClass: 'wide bx-exports',
    body: html`<div class="hub-stack">
      ${group('PDF layouts', [
        card('Preaching notes', 'Single-column, generous line-height. Best for the pulpit.', print('notes')),
        card('Handout', 'Two-column layout, compact. Best for the congregation.', print('handout')),
        card('Full manuscript', 'Wide margins, 12pt type. Best for reading verbatim.', print('manuscript')),
      ])}
      ${group('Other formats', [
        card('Word (.doc)', 'Opens in Word, Pages, Google Docs.', docx),
        card('Markdown (.md)', 'Portable plain-text with formatting.', md),
        card('Plain text (.txt)', 'Universal, works everywhere.', txt),
        card(
          'Email / Bulletin HTML',
          'Styled HTML copied to clipboard — paste into email or church bulletin.',
          emailHtml,
        ),
      ])}
    </div>`,
    foot: [{ label: 'Close' }],
  });
}

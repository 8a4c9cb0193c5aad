/*
 * Puts a "Try Export" button on the page and, behind it, a dialog that exports a sample report.
 * The button opens the dialog, whose Export action reads the chosen format and citation style and
 * passes them to exportReport(). The report's content comes from the sample, as lines for plain
 * text and as a page for Word and PDF.
 */
import { printReport } from '../../lib/export/report';
import { elementById, html, render } from '../../lib/page/page';
import { optionsView } from '../../lib/ui/options';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { CITATION_STYLES, saveTextFile, saveWordPage } from '../core/report';
import printStyles from './print.css';
import { reportLines, reportPage, SAMPLE } from './sample-report';

/**
 * The keys are the radio buttons' values, which exportReport() compares, so the two must change
 * together. The labels are only for show.
 */
const FORMATS = { pdf: 'PDF', docx: 'Word (.doc)', txt: 'Plain Text' };

/** The dialog that asks for format and style. It is made at the first use, and kept with its choices. */
let dialog: Overlay | undefined;

/**
 * Whatever isn't "txt" or "docx" is printed, including an undefined format when no radio button is
 * checked.
 */
function exportReport(format: string | undefined, style: string): void {
  if (format === 'txt') saveTextFile(SAMPLE.title, reportLines(style));
  else if (format === 'docx') saveWordPage(SAMPLE.title, reportPage(style));
  else void printReport({ title: SAMPLE.title, body: reportPage(style), styles: printStyles });
}

function createDemoDialog(): Overlay {
  const title = 'Export Research Report';
  const demo = createDialog({ id: 'drExportDialog', label: title });
  // Reads the control at the moment of the call, so the export gets what is selected then and not
  // what was selected when the dialog was made.
  const chosen = (selector: string) => demo.element.querySelector<HTMLInputElement>(selector)?.value;
  const body = html`<div class="hub-stack">
    <p>This will export the demo report below. In the full tool, your active research trace is exported.</p>
    <div class="hub-card">
      <p class="hub-eyebrow">Preview</p>
      <p class="hub-title">${SAMPLE.title}</p>
      <p class="hub-hint">${SAMPLE.sections.length} sections · ${SAMPLE.references.length} references</p>
    </div>
    <fieldset>
      <legend>Format</legend>
      ${Object.entries(FORMATS).map(
        ([format, label]) => html`<label class="hub-check">
          <input type="radio" name="drFormat" value=${format} ?checked=${format === 'pdf'}>${label}
        </label>`,
      )}
    </fieldset>
    <label class="hub-field">Citation Style
      <select id="drCiteStyle">
        ${optionsView(Object.entries(CITATION_STYLES))}
      </select>
    </label>
  </div>`;
  const action = (close: () => void) => {
    close();
    // The controls are read after close(), which works because the dialog's element keeps its
    // content. That is also why choices last until the next opening.
    exportReport(chosen('[name="drFormat"]:checked'), chosen('#drCiteStyle') || 'chicago');
  };
  const foot = [
    { label: 'Cancel', id: 'drCancelBtn' },
    { label: 'Export', id: 'drExportBtn', primary: true, action },
  ];
  render(dialogBox({ title, body, foot, boxClass: 'narrow', closeButton: false }, demo.close), demo.element);
  return demo;
}

function openDemo(): void {
  // Made once. A new dialog at each opening would start again from PDF and the first style.
  dialog ??= createDemoDialog();
  dialog.open();
}

render(html`<button type="button" @click=${openDemo}>Try Export</button>`, elementById('drExportDemo'));

/*
 * Puts a “Try Export” button into `#drExportDemo` as soon as the module loads. The first click
 * builds the dialog, and later clicks open the same one again. Its Export button reads the chosen
 * format and citation style from the fields and gives the sample report to the matching way out: a
 * text file, a Word page or the printer.
 */
import { CITATION_STYLES, RESEARCH_PRINT_STYLES, saveTextFile, saveWordPage } from '../lib/export/research';
import { elementById, html, render } from '../lib/page/page';
import { createDialog, dialogBox } from '../lib/ui/overlays/dialog';
import type { Overlay } from '../lib/ui/overlays/layers';
import { printDocument } from '../lib/ui/print';
import { reportLines, reportPage, SAMPLE } from './sample-report';

const FORMATS = { pdf: 'PDF', docx: 'Word (.doc)', txt: 'Plain Text' };
/**
 * The added rules follow the shared ones, so they win where both are equally specific. Only the
 * printed report gets them.
 */
const PRINT_STYLES = `${RESEARCH_PRINT_STYLES}
  body { font-size: 12pt; line-height: 1.8; }
  h1 { font-size: 22pt; }
  h2 { font-size: 14pt; }
  .date { font-size: 10pt; }
  .date, small { color: #666; }`;

/** Made at the first use, and kept with its choices. */
let dialog: Overlay | undefined;

/**
 * Whatever is neither `txt` nor `docx` is printed, also `undefined` when no format is checked. A
 * format added to `FORMATS` needs a branch here, or it would be printed too.
 */
function exportReport(format: string | undefined, style: string): void {
  if (format === 'txt') saveTextFile(SAMPLE.title, reportLines(style));
  else if (format === 'docx') saveWordPage(SAMPLE.title, reportPage(style), '');
  else void printDocument({ title: SAMPLE.title, body: reportPage(style), styles: PRINT_STYLES });
}

function createDemoDialog(): Overlay {
  const title = 'Export Research Report';
  const demo = createDialog({ id: 'drExportDialog', label: title });
  // Looks the field up when it is called, because the fields are rendered only at the end of this
  // function. It gives `undefined` where nothing matches.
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
        ${Object.entries(CITATION_STYLES).map(([style, label]) => html`<option value=${style}>${label}</option>`)}
      </select>
    </label>
  </div>`;
  const action = (close: () => void) => {
    close();
    // The style falls back to `chicago` when the list gives no value or an empty one.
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
  dialog ??= createDemoDialog();
  dialog.open();
}

render(html`<button type="button" @click=${openDemo}>Try Export</button>`, elementById('drExportDemo'));

/*
 * Exports the shown answer in a format and citation style that the user picks in a dialog. A click
 * on the export button opens the dialog only if the present mode has a result. On “Export”, the
 * result is gathered, completed with missing verse texts and passed to exportResearch.
 */
import { elementById, html, render } from '../../lib/page/page';
import { optionsView } from '../../lib/ui/options';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import type { Overlay } from '../../lib/ui/overlays/layers';
import { toast } from '../../lib/ui/overlays/notice';
import { CITATION_STYLES } from '../../research/core/report';
import { select } from '../frame/elements';
import { explorer } from '../frame/page-names';
import { exportResearch, FORMATS } from './documents';
import { gather, resultWithVerses, shownResult } from './gather';

const TITLE = 'Export Research Results';

export function startExport(): void {
  // The dialog stays on the page, and with it the last choices.
  let dialog: Overlay | undefined;
  elementById('expExportBtn').addEventListener('click', () => {
    if (shownResult(explorer.ExplorerModes.getMode()).length === 0)
      return toast('There is no answer to export yet.');
    dialog ??= createExportDialog();
    dialog.open();
  });
}

function createExportDialog(): Overlay {
  const dialog = createDialog({ id: 'expExportDlg', label: TITLE });
  const choice = (
    label: string,
    id: string,
    options: Record<string, string>,
  ) => html`<label class="hub-field">
    ${label}
    <select id=${id}>${optionsView(Object.entries(options))}</select>
  </label>`;
  const body = html`<div class="hub-stack">
    <p>Exports the current AI answer and all scripture references from this session.</p>
    ${choice('Format', 'expExportFmt', FORMATS)} ${choice('Citation Style', 'expExportCit', CITATION_STYLES)}
  </div>`;

  async function action(): Promise<void> {
    // Closes at once, since fetching the verse texts below can take a moment.
    dialog.close();
    // Read once, so that both steps below concern the same mode, even if the user changes to
    // another during the wait.
    const mode = explorer.ExplorerModes.getMode();
    const research = gather(mode, await resultWithVerses(mode));
    // Both choices are read after the wait, from the closed dialog, whose fields are still in the
    // page.
    exportResearch(research, select('expExportFmt').value, select('expExportCit').value);
  }

  const foot = [
    { label: 'Cancel', id: 'expExportCancel' },
    { label: 'Export', id: 'expExportGo', primary: true, action },
  ];
  render(dialogBox({ title: TITLE, body, foot, boxClass: 'narrow' }, dialog.close), dialog.element);
  return dialog;
}

import { copyText } from '../../lib/export/clipboard';
import { confirmOnButton } from '../../lib/ui/confirm-on-button';
import { asAnswer } from '../core/deep/replies';
import { showStatus } from './answer-area';
import { type Report, SOURCE_TOOL, turnPlainText } from './report';
import { ADDED } from './tray';

interface Target {
  /** Takes the answer over, and tells whether that worked. */
  take(report: Report): boolean | Promise<boolean>;
  done: string;
  failed: string;
}

const CLIPBOARD: Target = {
  take: ({ body }) => body !== '' && copyText(body),
  done: '✓ Copied',
  failed: 'Copy failed.',
};
const NOTEBOOK: Target = {
  take: (report) =>
    Boolean((report.body || report.refs.length > 0) && window.BibleNotebook?.importNote(report)),
  done: ADDED,
  failed: 'Could not add to Notebook.',
};
const TRAY: Target = {
  take: ({ title, body }) =>
    Boolean(body && window.BuilderTray && window.BuilderTray.pushText(title, body, SOURCE_TOOL) !== null),
  done: ADDED,
  failed: 'Could not add to Builder Tray.',
};

/** Copies an answer, or gives it to the notebook or the tray, as its button says. */
export async function handOver(turn: unknown, button: HTMLElement): Promise<void> {
  const { drAct } = button.dataset;
  const { take, done, failed } = drAct === 'copy' ? CLIPBOARD : drAct === 'note' ? NOTEBOOK : TRAY;
  if (await take(turnPlainText(asAnswer(turn)))) confirmOnButton(button, done);
  else showStatus(failed, 'failure');
}

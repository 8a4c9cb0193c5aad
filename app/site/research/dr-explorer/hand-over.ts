/*
 * Hands an answer to one of three places, which share one contract: each takes a report with a
 * link and says whether that worked. The answer first has its verse texts filled in, then becomes
 * one report, from which each place picks what it needs. The result decides between a confirmation
 * on the button and a failure in the status area.
 */
import { confirmOnButton } from '../../lib/ui/confirm-on-button';
import { copyAnswer } from '../core/copied-answer';
import { asAnswer } from '../core/deep/replies';
import { hydrateEvidence } from '../core/deep/verse-texts';
import { showStatus } from './answer-area';
import { type Report, SOURCE_TOOL, turnPlainText } from './report';
import { ADDED, books, linkToAnswer } from './tray';

interface Target {
  /** Takes the answer over, and tells whether that worked. The link leads back to it. */
  take(report: Report, link?: string): boolean | Promise<boolean>;
  done: string;
  failed: string;
}

const CLIPBOARD: Target = {
  take: ({ plain, body }) => plain !== '' && copyAnswer(body, '', plain),
  done: '✓ Copied',
  failed: 'Copy failed.',
};
const NOTEBOOK: Target = {
  take({ title, body, refs }, link) {
    // An answer that isn't kept has no link, so its note gets no reference back.
    const origin = link ? [{ ref: title, text: '', sourceTool: SOURCE_TOOL, link }] : [];
    const note = { title, body, refs: [...refs, ...origin] };
    // Verses alone are enough for a note, but the reference back doesn't count: the test reads
    // refs and not note.refs. An absent notebook ends as false.
    return Boolean((body || refs.length > 0) && window.BibleNotebook?.importNote(note));
  },
  done: ADDED,
  failed: 'Could not add to Notebook.',
};
const TRAY: Target = {
  take({ title, body }, link) {
    const origin = { source: SOURCE_TOOL, link, isPiece: true };
    // Only null means that the tray refused.
    return Boolean(body && window.BuilderTray && window.BuilderTray.pushText(title, body, origin) !== null);
  },
  done: ADDED,
  failed: 'Could not add to Builder Tray.',
};

/** Copies an answer, or gives it to the notebook or the tray, as its button says. */
export async function handOver(turn: unknown, button: HTMLElement): Promise<void> {
  const { drAct } = button.dataset;
  // An action other than 'copy' and 'note' goes to the tray.
  const { take, done, failed } = drAct === 'copy' ? CLIPBOARD : drAct === 'note' ? NOTEBOOK : TRAY;
  const answer = await hydrateEvidence(asAnswer(turn), books);
  if (await take(turnPlainText(answer), linkToAnswer(answer.id))) confirmOnButton(button, done);
  else showStatus(failed, 'failure');
}

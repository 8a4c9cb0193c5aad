import { copyText } from '../../lib/export/clipboard';
import { html, nothing } from '../../lib/page/page';
import { asWritten } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { hasExpired, spacedCode } from '../core/code';
import { FRAME, frameButton } from '../core/frame';
import type { CollabSession } from '../core/rows';

const SAYS_COPIED_MS = 2000;

/** Shows the session's code, to be given to the others, and renews it: it is good for a day. */
export function openInvite(session: CollabSession, { isNew = false } = {}): void {
  let code = session.invite_code;
  let copyLabel: string | undefined;
  let renewal: 'idle' | 'running' | 'failed' = 'idle';
  const split = (between: string) => spacedCode(code || '------', between);

  async function copy(): Promise<void> {
    const isCopied = await copyText(split(' '));
    const label = isCopied ? '✓ Copied!' : code;
    copyLabel = label;
    draw();
    if (!isCopied) return;
    setTimeout(() => {
      copyLabel = undefined;
      draw();
    }, SAYS_COPIED_MS);
  }

  async function renew(): Promise<void> {
    renewal = 'running';
    draw();
    const renewed = await window.QvCollab?.regenCode().catch(() => undefined);
    if (renewed?.invite_code) code = renewed.invite_code;
    renewal = renewed?.invite_code ? 'idle' : 'failed';
    draw();
  }

  const renewLabels = {
    idle: html`${icon(icons.history)} Regenerate code`,
    running: 'Regenerating…',
    failed: 'Failed — try again',
  };
  const body = () => html`<div class="qv-collab-invite">
    <p class="hub-eyebrow">Invite Code</p>
    <button type="button" class="qv-collab-code" title="Click to copy" @click=${copy}>${split('–')}</button>
    <button type="button" class="hub-btn-secondary" @click=${copy}>
      ${copyLabel ?? html`${icon(icons.copy)} Copy code`}
    </button>
    <p class="hub-hint">Share this 6-digit code with your study collaborators. They can join from any Quorvel tool by
      clicking <strong>Join Session</strong> in the Tools menu.</p>
    ${session.passage_anchor ? html`<p>Passage: <strong>${session.passage_anchor}</strong></p>` : nothing}
    <button type="button" class="hub-btn-quiet hub-btn-small" ?disabled=${renewal === 'running'}
      @click=${renew}>${renewLabels[renewal]}</button>
  </div>`;
  const draw = () => dialog.update({ body: body() });

  const dialog = openDialog({
    ...FRAME,
    title: isNew ? 'Session Started!' : 'Invite Others',
    subtitle: asWritten(session.title),
    body: body(),
    foot: [frameButton({ label: isNew ? 'Begin Studying' : 'Done', primary: true, autofocus: true })],
  });
  // Nobody could join by it.
  if (hasExpired(session) && window.QvCollab?.isFacilitator()) void renew();
}

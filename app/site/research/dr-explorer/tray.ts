import { linkOf } from '../../lib/links/resource';
import { confirmOnButton } from '../../lib/ui/confirm-on-button';

const SOURCE = 'evidence-first';
export const ADDED = '✓ Added';

/** Where the research opens that has an answer; nothing for one that isn't the user's. */
export function linkToAnswer(turnId: string | undefined): string | undefined {
  const session = window.ChatHistory?.listAll().find(({ turns }) => turns.some(({ id }) => id === turnId));
  return session && linkOf({ type: 'chat', id: session.id, meta: { mode: 'dr' } });
}

export function sendVerse({ currentTarget }: Event): void {
  const button = currentTarget as HTMLElement;
  const { ref = '', canonical } = button.dataset;
  const tray = window.BuilderTray;
  if (!tray || !ref.trim()) return;
  if (tray.pushVerse(ref.trim(), { source: SOURCE, canonical }) !== null) confirmOnButton(button, ADDED);
}

export function sendClaim({ currentTarget }: Event): void {
  const button = currentTarget as HTMLElement;
  const claim = button.dataset.claim?.trim();
  const tray = window.BuilderTray;
  const link = linkToAnswer(button.closest<HTMLElement>('[data-turn-id]')?.dataset.turnId);
  if (tray && claim && tray.pushText('Claim', claim, { source: SOURCE, link, isPiece: true }) !== null)
    confirmOnButton(button, ADDED);
}

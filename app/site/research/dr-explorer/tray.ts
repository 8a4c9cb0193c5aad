import { linkOf } from '../../lib/links/resource';
import { confirmOnButton } from '../../lib/ui/confirm-on-button';
import { asTurns } from '../core/parse';

const SOURCE = 'evidence-first';
export const ADDED = '✓ Added';

/** Where the research opens that has an answer, be it the user's own or a friend's; nothing for one that isn't kept. */
export function linkToAnswer(turnId: string | undefined): string | undefined {
  const library = window.ChatHistory;
  const research = [...(library?.listAll() ?? []), ...(library?.listSavedItems() ?? [])];
  for (const { id, turns } of turnId ? research : []) {
    const turn = asTurns(turns).find((each) => each.id === turnId);
    if (turn) return linkOf({ type: 'chat', id, meta: { mode: 'dr', q: turn.q } });
  }
  return undefined;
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

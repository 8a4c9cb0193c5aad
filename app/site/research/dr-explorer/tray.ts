import { confirmOnButton } from '../../lib/ui/confirm-on-button';

const SOURCE = 'evidence-first';
export const ADDED = '✓ Added';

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
  if (tray && claim && tray.pushText('Claim', claim, SOURCE) !== null) confirmOnButton(button, ADDED);
}

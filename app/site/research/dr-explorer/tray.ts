/*
 * Sends a single verse or a whole claim to the builder tray, and finds the address that leads back
 * to a kept answer. Both senders give up quietly without a tray or without words to send, and
 * confirm on the button only if the tray didn't return null. The verse loader made here also
 * serves the hand-over of whole answers.
 */
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { linkOf } from '../../lib/links/resource';
import { confirmOnButton } from '../../lib/ui/confirm-on-button';
import type { Answer } from '../core/deep/replies';
import { withTexts } from '../core/deep/verse-texts';
import { evidenceOf } from '../core/in-full';
import { asTurns } from '../core/parse';

export const books = createVerseLoader('/strongs/');

const SOURCE = 'evidence-first';
export const ADDED = '✓ Added';

/** Where the research opens that has an answer, be it the user's own or a friend's; nothing for one that isn't kept. */
export function linkToAnswer(turnId: string | undefined): string | undefined {
  const library = window.ChatHistory;
  const research = [...(library?.listAll() ?? []), ...(library?.listSavedItems() ?? [])];
  // Without an id nothing is searched, or else a turn that has no id either would match undefined.
  // The user's own sessions come first, so they win over a saved item with the same turn.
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

/** A claim goes by its own words, with the verses and quotations under it. */
export async function sendClaim(
  button: HTMLElement,
  claim: Answer['claims'][number],
  sources: Answer['sources'],
): Promise<void> {
  const tray = window.BuilderTray;
  const label = claim.claim.trim();
  if (!tray || !label) return;
  // Looked up before the wait, since a redraw meanwhile could take the button out of its answer.
  const link = linkToAnswer(button.closest<HTMLElement>('[data-turn-id]')?.dataset.turnId);
  const scripture = await withTexts(claim.scripture, books);
  const evidence = evidenceOf({ ...claim, scripture }, sources);
  if (tray.pushText(label, evidence, { source: SOURCE, link, isPiece: true }) !== null)
    confirmOnButton(button, ADDED);
}

import { isMember } from '../../../lib/page/members';

/**
 * Shows the content to a user who is signed in, and the gate to anybody else, as soon as the account has settled. Calls
 * back whenever the content appears. What it returns decides at once, by what is known so far.
 */
export function followSignIn(gate: HTMLElement, content: HTMLElement, onShown: () => void): () => void {
  const account = window.CloudAccount;

  function updateGate(): void {
    const wasShown = !content.hidden;
    gate.hidden = isMember();
    content.hidden = !gate.hidden;
    if (!content.hidden && !wasShown) onShown();
    if (!content.hidden || !wasShown) return;
    // What is open belongs to the user who has left.
    for (const box of document.querySelectorAll('.jn-dialog, .sp-modal')) box.closest('dialog')?.close();
  }

  gate.querySelector('button')?.addEventListener('click', () => account?.openModal('signin'));
  account?.ready.then(updateGate, updateGate);
  account?.onAuthChange(updateGate);
  return updateGate;
}

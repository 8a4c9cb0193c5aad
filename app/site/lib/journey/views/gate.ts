/**
 * Shows the content to a user who is signed in, and the gate to anybody else, as soon as the account has settled. Calls
 * back whenever the content appears. What it returns decides at once, by what is known so far.
 */
export function followSignIn(gate: HTMLElement, content: HTMLElement, onShown: () => void): () => void {
  const account = window.CloudAccount;

  function updateGate(): void {
    const wasShown = !content.hidden;
    gate.hidden = account?.isSignedIn() ?? false;
    content.hidden = !gate.hidden;
    if (!content.hidden && !wasShown) onShown();
    // What was open belongs to the user who has left.
    if (content.hidden && wasShown) for (const dialog of document.querySelectorAll('dialog')) dialog.close();
  }

  gate.querySelector('button')?.addEventListener('click', () => account?.openModal('signin'));
  account?.ready.then(updateGate, updateGate);
  account?.onAuthChange(updateGate);
  return updateGate;
}

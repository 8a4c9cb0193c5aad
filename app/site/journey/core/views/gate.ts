import { isMember } from '../../../lib/page/members';
import { isWithoutAccount } from '../../../lib/store/account';
import { watchUser } from '../../../lib/ui/late';

/** How long the page shows neither gate nor content, while it isn't known who is signed in. */
const ACCOUNT_WAIT_MS = 2000;
const WITHOUT_ACCOUNT_MS = 800;

interface Parts {
  gate: HTMLElement;
  content: HTMLElement;
  /** Whether something of the user's lies on this device. A guest's own work is never shut away. */
  hasWork(): boolean;
  /**
   * Called whenever the content appears. `hasGoneOn` tells whether the user has begun something else while it wasn't known who is
   * signed in.
   */
  onShown(hasGoneOn: () => boolean): void;
}

/**
 * Shows the content to a user who is signed in, to a guest who has work here or goes on without an account, and to
 * anybody else the gate, as soon as the account has settled. Both are hidden at first. What it returns decides at once, by what
 * is known so far.
 */
export function followSignIn({ gate, content, hasWork, onShown }: Parts): () => void {
  const account = window.CloudAccount;
  /** Who has been let in as a guest stays, also without the last study. */
  let isGuest = false;
  let hasLeft = false;
  const hasGoneOn = watchUser();

  function updateGate(): void {
    const [wasShown, wasAtGate] = [!content.hidden, !gate.hidden];
    isGuest ||= !isMember() && !hasLeft && hasWork();
    gate.hidden = isMember() || isGuest;
    content.hidden = !gate.hidden;
    if (!content.hidden && !wasShown) onShown(wasAtGate ? watchUser() : hasGoneOn);
    if (!content.hidden || !wasShown) return;
    // What is open belongs to the user who has left. Whose sign-in has merely ended can still save what they write there.
    const goes = isWithoutAccount() ? '.jn-dialog, .sp-modal' : '.jn-dialog:not(:has(form)), .sp-modal';
    for (const box of document.querySelectorAll(goes)) box.closest('dialog')?.close();
  }

  gate.querySelector('.hub-btn-primary')?.addEventListener('click', () => account?.openModal('signin'));
  gate.querySelector('[data-guest]')?.addEventListener('click', () => {
    isGuest = true;
    updateGate();
  });
  account?.ready.then(updateGate, updateGate);
  setTimeout(updateGate, account ? ACCOUNT_WAIT_MS : WITHOUT_ACCOUNT_MS);
  account?.onAuthChange((user) => {
    isGuest = false;
    hasLeft = !user;
    updateGate();
  });
  return updateGate;
}

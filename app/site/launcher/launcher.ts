/*
 * Readies the home page once, as it loads: it sets the stored text size, takes away cards of
 * blocked sections, shows why the reader has come here and wires the update button. The steps run
 * from top to bottom and depend on the markup being there already.
 */
import { isBlocked } from '../lib/links/sections';
import { markSage, storedSageState } from '../lib/page/sage-state';
import { takeReasonForHome } from '../lib/page/sent-home';
import { phrase } from '../lib/page/translate';
import { showNotice } from '../lib/ui/overlays/notice';
import { outcomeOfLink } from './mailed-link';

const REST_AFTER_CHECK = 5000;
const REASON_MS = 8000;

markSage(storedSageState());

// The list is a fixed snapshot, so removing cards on the way skips none.
for (const card of document.querySelectorAll('.launcher-card')) {
  if (isBlocked(card.getAttribute('href'))) card.remove();
}

const outcome = outcomeOfLink(location.hash);
// The next reload isn't the link's any more, and nobody else reads what stands there.
if (outcome) history.replaceState(null, '', location.pathname + location.search);
/**
 * A reason for being sent home goes before the outcome of a link; the fragment has been cleared by
 * then in either case.
 */
const reason = takeReasonForHome() || outcome;
if (reason) showNotice(reason, REASON_MS);

const button = document.querySelector<HTMLButtonElement>('#qvCheckUpdates');
if (button) {
  // Open in an ordinary browser, the page has nothing to update.
  button.hidden = !window.qvDesktop;
  button.addEventListener('click', () => checkForUpdates(button));
}

async function checkForUpdates(button: HTMLButtonElement): Promise<void> {
  button.disabled = true;
  button.textContent = phrase('Checking...');
  try {
    // A failure is only logged, so the timer below starts either way and the button can't stay
    // disabled.
    await window.qvDesktop?.checkForUpdates();
  } catch (error) {
    console.error('Update check failed:', error);
  }
  setTimeout(() => {
    button.disabled = false;
    button.textContent = phrase('Check for updates');
  }, REST_AFTER_CHECK);
}

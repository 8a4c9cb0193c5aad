import { markSage, storedSageState } from '../lib/page/sage-state';
import { takeReasonForHome } from '../lib/page/sent-home';
import { showNotice } from '../lib/ui/overlays/notice';

const REST_AFTER_CHECK = 5000;
const REASON_MS = 8000;

markSage(storedSageState());

const reason = takeReasonForHome();
if (reason) showNotice(reason, REASON_MS);

const button = document.querySelector<HTMLButtonElement>('#qvCheckUpdates');
if (button) {
  // Open in an ordinary browser, the page has nothing to update.
  button.hidden = !window.qvDesktop;
  button.addEventListener('click', () => checkForUpdates(button));
}

async function checkForUpdates(button: HTMLButtonElement): Promise<void> {
  button.disabled = true;
  button.textContent = 'Checking...';
  try {
    await window.qvDesktop?.checkForUpdates();
  } catch (error) {
    console.error('Update check failed:', error);
  }
  setTimeout(() => {
    button.disabled = false;
    button.textContent = 'Check for updates';
  }, REST_AFTER_CHECK);
}

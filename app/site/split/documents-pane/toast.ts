/*
 * Shows a translated message for 3000 ms, then drops its 'show' class and removes the element at
 * 3350 ms, leaving time to fade.
 */
import { elementById } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

const SHOWN_MS = 3000;
const FADE_MS = 350;

export function showToast(text: string): void {
  const toast = Object.assign(document.createElement('p'), {
    className: 'csd-toast show',
    textContent: phrase(text),
  });
  elementById('cs-toasts').append(toast);
  setTimeout(() => toast.classList.remove('show'), SHOWN_MS);
  setTimeout(() => toast.remove(), SHOWN_MS + FADE_MS);
}

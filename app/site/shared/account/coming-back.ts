import { MINUTE } from '../../lib/basics/dates';

/**
 * Calls when somebody comes back to the page, who may have worked elsewhere meanwhile: it comes into sight, or it stood
 * there all the while, as on a desk, and is touched. While it is in use, it calls once a minute.
 */
export function whenBack(onBack: () => void): void {
  let calledAt = Date.now();
  function touch(): void {
    if (Date.now() - calledAt < MINUTE) return;
    calledAt = Date.now();
    onBack();
  }
  // Whoever reaches for the mouse will write a moment later: by then the other device's words are there.
  for (const type of ['pointermove', 'pointerdown', 'wheel', 'keydown'])
    window.addEventListener(type, touch, { capture: true, passive: true });
  window.addEventListener('focus', onBack);
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') onBack();
  });
}

import { after } from '../basics/timing';

/** So long after the last key somebody may still be in the midst of a sentence. */
const PAUSE_MS = 3000;

/**
 * Gives what fulfils once nobody is typing on the page: what opens by itself takes the focus, and the rest of a sentence
 * would go nowhere.
 */
export function followTyping(): () => Promise<void> {
  let typedAt = 0;
  const note = () => {
    typedAt = Date.now();
  };
  window.addEventListener('input', note, { capture: true });
  return async () => {
    while (Date.now() - typedAt < PAUSE_MS) await after(typedAt + PAUSE_MS - Date.now());
  };
}

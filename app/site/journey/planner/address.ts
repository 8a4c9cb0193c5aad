import { unescaped } from '../../lib/links/resource';

const PREFIX = '#plan=';
const RESTORE_AFTER_LOAD_MS = 500;
const RESTORE_AT_LATEST_MS = 3000;

export function readPlanHash(): string | undefined {
  const { hash } = location;
  return hash.startsWith(PREFIX) ? unescaped(hash.slice(PREFIX.length)) : undefined;
}

/** Changes the address's fragment without a step in the history. */
function replaceHash(hash: string): void {
  history.replaceState(history.state, '', location.pathname + location.search + hash);
}

export function writePlanHash(id: string): void {
  replaceHash(PREFIX + encodeURIComponent(id));
}

/** Takes the plan out of the address. Any other fragment is somebody else's, and stays. */
export function stripPlanHash(): void {
  if (readPlanHash() !== undefined) replaceHash('');
}

/** Puts a plan back into the address once the page has settled: before, the reading plans would answer to it too. */
export function schedulePlanHashRestore(id: string, isShown: () => boolean): void {
  function restore(): void {
    if (isShown() && !location.hash) writePlanHash(id);
  }
  if (document.readyState === 'complete') {
    setTimeout(restore, RESTORE_AFTER_LOAD_MS);
  } else {
    window.addEventListener('load', () => setTimeout(restore, RESTORE_AFTER_LOAD_MS));
    setTimeout(restore, RESTORE_AT_LATEST_MS);
  }
}

import { unescaped } from '../../lib/links/resource';

const PREFIX = '#plan=';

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

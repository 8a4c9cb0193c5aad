import type { KeptSession } from '../session/types';

const MAX_SHOWN = 5;

/**
 * The last sessions of which this device has kept documents or talk, and all earlier ones with documents of the user's. Their
 * code is the way back in.
 */
export function keptSessions(): KeptSession[] {
  const sessions = new Map<string, KeptSession>();
  for (const kept of [...(window.CostudySession?.kept() ?? []), ...(window.CostudyDocs?.kept() ?? [])]) {
    const lastUsed = Math.max(kept.lastUsed, sessions.get(kept.code)?.lastUsed ?? 0);
    sessions.set(kept.code, { ...kept, lastUsed });
  }
  return [...sessions.values()]
    .sort((a, b) => b.lastUsed - a.lastUsed)
    .filter(({ titles }, index) => index < MAX_SHOWN || titles.length > 0);
}

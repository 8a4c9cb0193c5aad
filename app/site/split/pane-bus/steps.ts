import { asText } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';

/** How a reader has come to its chapter, by the keys of the history entries between which it went. */
export interface Step {
  from: string;
  to: string;
  /** By Back or Forward. */
  isReturn: boolean;
}

/** Where this reader was while the one beside it stood at an entry of its own. */
const places = new Map<string, { hash: string; state: unknown }>();

let entry = entryKey();
let isReturn = false;

function entryKey(): string {
  return window.navigation?.currentEntry?.key ?? '';
}

export function followHistory(): void {
  window.navigation?.addEventListener('currententrychange', ({ navigationType }) => {
    // What is replaced stays the same entry, however the user has come to it.
    if (navigationType !== 'replace') isReturn = navigationType === 'traverse';
  });
}

/** The way since the last time. */
export function lastStep(): Step {
  const from = entry;
  entry = entryKey();
  return { from, to: entry, isReturn };
}

/**
 * Goes along with the reader beside this one, within the same history entry, so that one Back undoes the step of both.
 * False where this reader stays: it is there already, or the other has gone back from where this one didn't follow.
 */
export function goAlong(step: unknown, hash: string): boolean {
  const { from, to, isReturn }: Partial<Record<keyof Step, unknown>> = isRecord(step) ? step : {};
  const known = places.get(asText(to));
  if (location.hash) places.set(asText(from), { hash: location.hash, state: history.state });
  const place = known ?? (isReturn ? undefined : { hash, state: null });
  if (!place || place.hash === location.hash) return false;
  history.replaceState(place.state, '', place.hash);
  return true;
}

import { readSession, recordIn, writeSession } from '../store/storage';

const HELD_KEY = 'qv_held_place_v1';

/**
 * Takes the window to an address, where the page finds this in its history entry: what another page kept in its own, such
 * as how far a chapter was scrolled.
 */
export function goWithPlace(address: string, held: unknown): void {
  writeSession(HELD_KEY, { href: new URL(address, location.origin).href, held });
  window.top?.location.assign(address);
}

/** What the page before this one gave it to hold. */
export function takeHeldPlace(): unknown {
  const { href, held } = recordIn(readSession(HELD_KEY));
  if (href !== location.href) return undefined;
  writeSession(HELD_KEY, null);
  return held;
}

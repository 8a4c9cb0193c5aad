import { asText } from '../../lib/basics/values';
import { readSession, recordIn, writeSession } from '../../lib/store/storage';

/** How a reader has come to its chapter, by the keys of the history entries between which it went. */
export interface Step {
  from: string;
  to: string;
  /** By Back or Forward. */
  isReturn: boolean;
}

/**
 * Where each reader stood, by its own history entry and that of the reader beside it. They outlast the page, as the
 * entries do.
 */
const PLACES_KEY = 'qv_split_places_v1';
/** The browser's history is no longer, and a step has two places. */
const MAX_PLACES = 100;

/** The entry at which each pane's reader was left, by the pane. */
const LEFT_KEY = 'qv_split_left_v1';

const { navigationType: arrival, from: before } = window.navigation?.activation ?? {};

/** Whether Back or Forward has loaded this page in the place of another reader, as it does once the split page is reloaded. */
export const hasReturned =
  arrival === 'traverse' && before?.url?.startsWith(`${location.origin}/read/`) === true;

let entry = (hasReturned && before?.key) || entryKey();
let isReturn = hasReturned;

function entryKey(): string {
  return window.navigation?.currentEntry?.key ?? '';
}

/** A reload of the split page gives each pane's entry another key. The places that go by the old one are kept under it. */
function followReload(pane: Element): void {
  const left = recordIn(readSession(LEFT_KEY))[pane.id];
  const isReloaded = window.parent.navigation?.activation?.navigationType === 'reload';
  if (!left || !isReloaded || before?.url !== 'about:blank') return;
  const places = Object.entries(recordIn(readSession(PLACES_KEY)));
  const renamed = places.map(([keys, place]) => [keys.replace(asText(left), entryKey()), place]);
  writeSession(PLACES_KEY, Object.fromEntries(renamed));
}

export function followHistory(): void {
  const { frameElement: pane } = window;
  if (pane) {
    followReload(pane);
    window.addEventListener('pagehide', () => {
      writeSession(LEFT_KEY, { ...recordIn(readSession(LEFT_KEY)), [pane.id]: entryKey() });
    });
  }
  window.navigation?.addEventListener('currententrychange', ({ navigationType, from }) => {
    // What is replaced stays the same entry, however the user has come to it.
    if (navigationType !== 'replace') isReturn = navigationType === 'traverse';
    // A page turned before the last chapter was drawn still leads on from that chapter.
    if (navigationType === 'push') entry = from.key;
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
 * Back and Forward take this one only between places where it has gone along before. False where it stays.
 */
export function goAlong(step: unknown, hash: string): boolean {
  const { from, to, isReturn } = recordIn(step);
  const [left, reached] = [from, to].map((beside) => `${entryKey()} ${asText(beside)}`) as [string, string];
  const { [left]: before, [reached]: after, ...others } = recordIn(readSession(PLACES_KEY));
  if (isReturn && !(before && after)) return false;
  const place = isReturn ? recordIn(after) : { hash, state: null };
  // A reader that has yet to open a chapter stands nowhere.
  const here = location.hash && { hash: location.hash, state: history.state };
  const places = { ...others, [left]: here, [reached]: place };
  writeSession(PLACES_KEY, Object.fromEntries(Object.entries(places).slice(-MAX_PLACES)));
  if (place.hash === location.hash) return false;
  history.replaceState(place.state, '', asText(place.hash));
  return true;
}

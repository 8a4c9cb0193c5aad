/*
 * Puts one list of listeners around the research store. The store's own callback and the writes
 * made here both tell that list. Older stored data is brought over before the keeper is returned,
 * when nobody can be listening yet.
 */
import { tellAll } from '../../lib/basics/listeners';
import { isRecord, readJson } from '../../lib/store/storage';
import { SESSIONS_KEY } from '../core/form';
import { legacySessions } from '../core/legacy';
import { openResearch } from '../core/store';
import type { Library } from '../core/types';

export type Keeper = ReturnType<typeof createKeeper>;

/** The store as the library's members use it: each change is one write, and one word to the listeners. */
export function createKeeper() {
  const listeners: (() => void)[] = [];
  const store = openResearch(() => tellAll(listeners));
  const read = (): Library => ({ state: store.state(), saved: store.saved() });

  function settle(wasKept: boolean): void {
    if (!wasKept) console.warn('[ChatHistory] storage write failed for', SESSIONS_KEY);
    tellAll(listeners);
  }

  const write = (library: Partial<Library>) => settle(store.write(library));

  /** Returns whether the change came to anything. */
  function change(next: (library: Library, now: number) => Library): boolean {
    const before = read();
    const { state, saved } = next(before, Date.now());
    // Compared by identity: `next` must return new objects for what it changes and the same ones
    // for the rest. A change made in place would be neither written nor announced.
    if (state === before.state && saved === before.saved) return false;
    write({ ...(state !== before.state && { state }), ...(saved !== before.saved && { saved }) });
    return true;
  }

  function onChange(listener: () => void): () => void {
    if (typeof listener !== 'function') return () => {};
    // Wrapped, so that a function registered twice has two entries, and each is removed by its own
    // call.
    const registration = () => listener();
    listeners.push(registration);
    return () => {
      // A second call finds nothing. Without the check, an index of -1 would remove the last
      // listener.
      if (listeners.includes(registration)) listeners.splice(listeners.indexOf(registration), 1);
    };
  }

  function upgrade(): void {
    const stored = readJson(SESSIONS_KEY);
    const state = store.state();
    // Deleted sessions count here too, so old conversations aren't brought in again while any
    // record remains.
    const old =
      state.sessions.length === 0
        ? legacySessions(readJson('zanai_convo_v1'), readJson('qv_dr_convo_v1'), Date.now())
        : [];
    if (old.length > 0) store.write({ state: { ...state, sessions: old } });
    else if (!isRecord(stored) || stored.version !== 2) store.write({ state });
  }

  upgrade();
  return { store, read, write, change, settle, onChange };
}

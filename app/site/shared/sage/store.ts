import { tellAll } from '../../lib/basics/listeners';
import { debounced } from '../../lib/basics/timing';
import {
  asSageState,
  markSage,
  SAGE_KEY,
  type SageState,
  sageDefault,
  storedSageState,
} from '../../lib/page/sage-state';
import { followAccount } from '../../lib/store/account';
import { changeTime } from '../../lib/store/latest';
import { followStored, removeKey, writeJson } from '../../lib/store/storage';
import { laterState } from './rules';

export type SageListener = (state: SageState) => void;

export interface SageStore {
  get(): SageState;
  /** Makes a change of the user's: shown, stored, and sent to the account. */
  change(edit: Partial<SageState>): void;
  /** Shows what is stored. */
  refresh(): void;
  onChange(listener: SageListener): () => void;
}

/** Layouts that measure the page, such as maps, measure again once the new size stands. */
const RESIZE_MS = 80;

export function createStore(): SageStore {
  const listeners = new Set<SageListener>();
  let state = storedSageState();
  const resizeSoon = debounced(RESIZE_MS, () => window.dispatchEvent(new Event('resize')));

  function show(next: SageState): void {
    state = next;
    markSage(state);
    document.dispatchEvent(new CustomEvent('sage:change', { detail: { ...state } }));
    tellAll(listeners, { ...state });
    resizeSoon();
  }

  function keep(next: SageState): void {
    writeJson(SAGE_KEY, next);
    show(next);
  }

  const refresh = () => show(storedSageState());

  const account = followAccount<SageState>('sage_mode', {
    getLocal: () => ({ ...state }),
    setLocal(received) {
      const next = asSageState(received);
      if (!next) return;
      if (JSON.stringify(next) !== JSON.stringify(sageDefault)) return keep(next);
      // An account without a choice, or no account any more: the last user's choice must not stay behind.
      removeKey(SAGE_KEY);
      show(next);
    },
    mergeLocal: laterState,
    emptyValue: sageDefault,
    restore(received) {
      const earlier = asSageState(received);
      if (earlier) keep({ ...earlier, updatedAt: changeTime(state.updatedAt) });
    },
  });

  // Only the page where the user made the change sends it to the account; the others follow the storage.
  followStored(SAGE_KEY, refresh);

  return {
    get: () => ({ ...state }),
    change(edit) {
      keep({ ...state, ...edit, updatedAt: changeTime(state.updatedAt) });
      account.changed();
    },
    refresh,
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

import { whenParsed } from '../lib/page/page';
import type { SageState } from '../lib/page/sage-state';
import { drawCards } from './sage/cards';
import { addPopover, type Popover } from './sage/popover';
import { nearestLevel, steppedLevel } from './sage/rules';
import { createStore, type SageListener } from './sage/store';
import { addTrigger } from './sage/trigger';

/** The large-text display, called Zove Vove. Its styles follow the marks that it sets on the page. */
export interface ZanSage {
  get(): SageState;
  /** Returns whether the display is on after the call. */
  setEnabled(on: unknown): boolean;
  /** Turns the display on at the level, 1 to 4, and returns the level. */
  setLevel(level: unknown): number;
  /** Turns the display on, one step larger, or smaller when the number is negative; returns the level. */
  cycle(delta: number): number;
  /** Calls back with the state whenever it is shown anew; returns what unregisters it. */
  onChange(listener: SageListener): () => void;
  /** Shows what is stored. */
  refresh(): void;
  /** Opens the popover; false on a page that doesn't have it. */
  open(): boolean;
  close(returnFocus?: boolean): void;
}

declare global {
  interface Window {
    ZanSage?: ZanSage;
  }
}

function createSage(): ZanSage {
  const store = createStore();
  let popover: Popover | undefined;

  store.refresh();
  whenParsed(() => {
    const trigger = addTrigger(store);
    if (trigger) popover = addPopover(trigger, store);
    store.onChange(() => drawCards(store));
    store.refresh();
  });

  return {
    get: store.get,
    setEnabled(on) {
      const enabled = Boolean(on);
      if (enabled !== store.get().enabled) store.change({ enabled });
      return enabled;
    },
    setLevel(asked) {
      const level = nearestLevel(asked);
      const state = store.get();
      if (!state.enabled || level !== state.level) store.change({ enabled: true, level });
      return level;
    },
    cycle(delta) {
      store.change({ enabled: true, level: steppedLevel(store.get(), delta) });
      return store.get().level;
    },
    onChange: store.onChange,
    refresh: store.refresh,
    open() {
      popover?.open();
      return popover !== undefined;
    },
    close: (returnFocus) => popover?.close(returnFocus),
  };
}

window.ZanSage ??= createSage();

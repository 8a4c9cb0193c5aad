import type { Divergence, SyncBinding, SyncHandle } from '../../shared/account/types';
import { MARKS_ROOM_KEY } from './room-for-marks';
import { readText } from './storage';

/** Names the account whose data lies on this device. */
export const OWNER_KEY = 'zan_sync_owner_v1';

/** Stands where no account is named, and makes way for its name. */
export const ROOM_KEY = 'qv_room_v1';

/** Whether somebody has cleared the browser's storage. A sign-out leaves one of these, however full it is. */
export const isStorageCleared = () =>
  [OWNER_KEY, ROOM_KEY, MARKS_ROOM_KEY].every((key) => readText(key) === null);

/** The id of the user whose work lies on this device, also while their sign-in has ended; null where it is nobody's but its own. */
export const holderId = () => window.CloudAccount?.getUser()?.id ?? readText(OWNER_KEY);

export const isWithoutAccount = () => holderId() === null;

/**
 * Runs when the user has signed out and left nothing here, for what a page still holds of theirs. Whose sign-in has merely
 * ended comes back to it.
 */
export function onSignOut(run: () => void): void {
  window.CloudAccount?.onAuthChange(() => {
    if (isWithoutAccount()) run();
  });
}

export interface AccountLink {
  /** To be called after each local write; does nothing while no account is there. */
  changed(): void;
  /** Fulfils when the account's value has come, or has been waited for long enough: the user may not be signed in. */
  ready(): Promise<void>;
  /** Fulfils when what the account has is here, or out of reach for now; at once where nobody is signed in. */
  pulled(): Promise<void>;
  /** Whether this device and the account have ever had anything of the tool in common. */
  hasMet(): boolean;
  /** Whether this device has ever had all that the account holds, if only nothing. */
  hasArrived(): boolean;
  /** What the account had when this device last met it, as far as that is known. */
  met(): Promise<unknown>;
  /** Whether the account may hold something of which this device has never heard, and can't be asked. */
  isMissing(): boolean;
  /** Whether the account has all changes: fulfils once they are saved, or can't be for now. */
  saved(): Promise<boolean>;
  /** Whether the next window goes on from what page storage has refused, because the account's own database keeps it here. */
  keepsUnstored(): Promise<boolean>;
}

const PULL_MS = 1500;
/** How long a store waits for the account's module, which may never come. */
const ACCOUNT_MS = 10_250;

/** Lets a store follow the account from device to device, as soon as the account module is there. */
export function followAccount<T>(tool: string, binding: SyncBinding<T>): AccountLink {
  let handle: SyncHandle | undefined;
  const bound = awaited();
  const received = awaited();
  function setLocal(value: T, divergence?: Divergence<T>): void {
    binding.setLocal(value, divergence);
    received.resolve();
  }
  const bind = () => {
    handle ??= window.CloudAccount?.bindSync(tool, { ...binding, setLocal });
    if (handle) bound.resolve();
  };
  bind();
  window.addEventListener('qv:account-ready', bind);

  /** Gives the account once it is known who is signed in; nothing on a page without one. */
  async function known(): Promise<SyncHandle | undefined> {
    if (!handle) await Promise.race([bound.promise, allScriptsRan()]);
    await window.CloudAccount?.ready;
    return handle;
  }

  const pulled = async () => (await known())?.pulled();

  return {
    pulled,
    hasMet: () => handle?.hasMet() === true,
    hasArrived: () => handle?.hasArrived() === true,
    met: async () => handle?.met(),
    isMissing: () => handle?.isMissing() === true,
    saved: async () => (await (await known())?.saved()) === true,
    keepsUnstored: async () => (await handle?.keepsUnstored()) === true,
    changed: () => handle?.notifyLocalChange(),
    ready() {
      void bound.promise.then(() => setTimeout(received.resolve, PULL_MS));
      void pulled().then(received.resolve);
      setTimeout(() => handle ?? received.resolve(), ACCOUNT_MS);
      return received.promise;
    },
  };
}

/** A page whose scripts have all run without it has no account. */
function allScriptsRan(): Promise<unknown> | undefined {
  if (document.readyState === 'complete') return undefined;
  return new Promise((resolve) => window.addEventListener('load', resolve, { once: true }));
}

function awaited() {
  let resolve = () => {};
  const promise = new Promise<void>((fulfil) => {
    resolve = fulfil;
  });
  return { promise, resolve };
}

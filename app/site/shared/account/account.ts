/*
 * Builds the account of a page, finds out whether somebody is signed in, and ties the account to
 * the page's events. `createAccount` only puts the parts together; `start` then loads the client
 * if there is a sign-in to read, and otherwise leaves it to a later `connect`. `followPage` passes
 * on connection changes, leaving and coming back, and news from other windows. All of them work on
 * the one `account` object and its `sync`.
 */
import { waitAtMost } from '../../lib/basics/timing';
import { whenLeft } from '../../lib/page/leaving';
import { partsDatabase } from '../../lib/store/parts-database';
import { readJson } from '../../lib/store/storage';
import { otherWindows } from '../../lib/store/windows';
import { type Account, AUTH_STORAGE_KEY, boot, joinSignIn, meetAgain, noticeSignOut } from './auth';
import { whenBack } from './coming-back';
import { askToDiscard, askToTakeOver } from './discard-question';
import { leaveSignedOut } from './farewell';
import { consumeFirstSignupIfPresent } from './first-signup';
import { fetchForOtherPages, followLeftBehind } from './left-behind';
import { followLostRecords } from './lost-records';
import { checkMaintenanceMode } from './maintenance/maintenance';
import { showUnsavedChanges } from './other-pages';
import { refreshProfile } from './profile';
import { createHostedClient } from './service/hosted-client';
import { keepProven } from './service/proof';
import { createSyncService } from './service/service';
import { keepRoomForSignIn } from './service/sign-in-storage';
import { handleBack, handleOffline, handleStorage, handleUnload, restoreQueue } from './sync/page-events';
import { countEditsElsewhere } from './sync/queue';
import { hearPassingRow } from './sync/stamps';
import { createSync } from './sync/state';
import { openVault } from './sync/vault';
import { tellOfTooLarge } from './too-large';
import { followTypedTexts } from './typed-texts';
import { followUnsent } from './unsent';

/** A sign-out waits no longer for the other devices to be told. */
const WITHDRAWAL_MS = 2000;

export function createAccount(): Account {
  // `sync` and `account` need each other, so the functions given here read `account` when they are
  // called. One that ran before the constant below is set would throw a ReferenceError.
  const sync = createSync({
    service: createSyncService(() => account),
    vault: openVault(),
    parts: partsDatabase(),
    storage: window.safeLS ?? localStorage,
    // Anything but a clear false counts as online.
    isOnline: () => navigator.onLine !== false,
    // The browser grants a lock of one name to one holder at a time across all windows of the
    // site, so two of them can't do the same tool's work at once. Different tools don't wait for
    // each other.
    alone: (tool, work) => navigator.locks.request(`qv-sync:${tool}`, work),
    tell: (row) => otherWindows().postMessage(row),
    reopen: (wipes) => (wipes ? leaveSignedOut() : location.reload()),
  });
  keepProven(sync);
  const unsent = followUnsent(sync, () => account.render());
  const account: Account = {
    client: null,
    session: null,
    profile: null,
    mailbox: null,
    authListeners: [],
    mfaFlowActive: false,
    isStarting: false,
    turns: 0,
    sync,
    unsent,
    typed: followTypedTexts(),
    render: () => {},
    onPublished: () => void refreshProfile(account),
    onFreshSignIn: consumeFirstSignupIfPresent,
    // A refusal returns before anything is withdrawn. After a yes, a withdrawal that fails is
    // passed over, so it can't keep the user from signing out.
    async mayDiscard(tools, findLeft) {
      if (!(await askToDiscard(tools, findLeft))) return false;
      await waitAtMost(WITHDRAWAL_MS, unsent.withdraw()).catch(() => {});
      return true;
    },
    mayTakeOver: askToTakeOver,
    takeover: Promise.resolve(),
  };
  return account;
}

/** Finds out who is signed in. Fulfils also where the service can't be used at all. */
export async function start(account: Account): Promise<void> {
  if (!SUPABASE_URL) return account.render();
  keepRoomForSignIn(account.sync.storage);
  // `boot` judges the session that was stored before the page opened, while the default
  // `joinSignIn` serves a page that opened without one.
  if (mayBeSignedIn()) await connect(account, boot);
  else account.render();
  // Not awaited, so a slow answer doesn't delay `ready`.
  void checkMaintenanceMode();
}

/** Whether there is a session, or the answer of a single sign-on. Nobody else needs the client, which is large. */
function mayBeSignedIn(): boolean {
  return readJson(AUTH_STORAGE_KEY) !== undefined || new URLSearchParams(location.search).has('code');
}

/** Loads the client, once for the page: at the latest when somebody wants to sign in, here or on another page. */
export function connect(account: Account, begin = joinSignIn): Promise<void> {
  // Callers share one promise, and the `begin` of the first call is the one that runs. Both
  // handlers go to a single `then`, so an error thrown in `begin` isn't mistaken for a client that
  // couldn't be loaded.
  account.connection ??= createHostedClient().then(
    (client) => {
      account.client = client;
      return begin(account, client);
    },
    (error) => {
      console.error('[Account] init failed', error);
      // Forgotten so that the next call loads anew. The promise already handed out fulfils all the
      // same, with `account.client` still null.
      account.connection = undefined;
      account.render();
    },
  );
  return account.connection;
}

export function followPage(account: Account): void {
  const { sync } = account;
  window.addEventListener('online', () => meetAgain(sync));
  window.addEventListener('offline', () => handleOffline(sync));
  whenLeft(() => handleUnload(sync));
  whenBack(async () => {
    const times = await handleBack(sync);
    if (times) await fetchForOtherPages(sync, times);
  });
  showUnsavedChanges(sync);
  tellOfTooLarge(sync);
  followLostRecords(sync);
  followLeftBehind(sync);
  otherWindows().addEventListener('message', ({ data }) => hearPassingRow(sync, data));
  window.addEventListener('storage', (event) => {
    // A removed key has a null `newValue` and loads nothing. Where the client is loaded already,
    // `connect` just returns the promise it has.
    if (SUPABASE_URL && event.key === AUTH_STORAGE_KEY && event.newValue) void connect(account);
    // Runs for every key, since the sign-out is recognised by the missing current user and not by
    // the key that changed.
    noticeSignOut(account);
    countEditsElsewhere(sync, event);
    handleStorage(sync);
  });
  // The queue is restored from here only once the vault has opened.
  sync.vault.opened.then(() => restoreQueue(sync));
}

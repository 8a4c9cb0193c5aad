import { tellAll } from '../lib/basics/listeners';
import { isSplitPane, whenParsed } from '../lib/page/page';
import { type Account, boot, noticeSignOut, signOut } from './account/auth';
import { createDialog } from './account/dialog';
import { askToDiscard } from './account/discard-question';
import { finishSignOut, leaveSignedOut } from './account/farewell';
import { consumeFirstSignupIfPresent, onFirstSignup } from './account/first-signup';
import { checkMaintenanceMode } from './account/maintenance/maintenance';
import { showUnsavedChanges } from './account/other-pages';
import { isAdmin, refreshMailbox, refreshProfile } from './account/profile';
import { createHostedClient } from './account/service/hosted-client';
import { createSyncService } from './account/service/service';
import { bindSync } from './account/sync/binding';
import {
  handleOffline,
  handleOnline,
  handleStorage,
  handleUnload,
  handleVisible,
  restoreQueue,
} from './account/sync/page-events';
import { sendAlone } from './account/sync/push';
import { createSync } from './account/sync/state';
import { openVault } from './account/sync/vault';
import type { CloudAccount, SyncBinding } from './account/types';
import { createWidget, type Widget } from './account/widget/widget';

function createAccount(): Account {
  const account: Account = {
    client: null,
    session: null,
    profile: null,
    mailbox: null,
    authListeners: [],
    mfaFlowActive: false,
    turns: 0,
    sync: createSync({
      service: createSyncService(() => account),
      vault: openVault(),
      storage: window.safeLS ?? localStorage,
      isOnline: () => navigator.onLine !== false,
      reopen: (wipes) => (wipes ? leaveSignedOut() : location.reload()),
    }),
    render: () => {},
    onPublished: () => void refreshProfile(account),
    onFreshSignIn: consumeFirstSignupIfPresent,
    mayDiscard: askToDiscard,
  };
  return account;
}

/** Finds out who is signed in. Fulfils also where the service can't be used at all. */
async function start(account: Account): Promise<void> {
  try {
    account.client = await createHostedClient();
  } catch (error) {
    console.error('[Account] init failed', error);
    account.render();
    return;
  }
  await boot(account, account.client);
  void checkMaintenanceMode(account.client);
}

function followPage(account: Account): void {
  const { sync } = account;
  window.addEventListener('online', () => handleOnline(sync));
  window.addEventListener('offline', () => handleOffline(sync));
  window.addEventListener('pagehide', () => handleUnload(sync));
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'visible') handleVisible(sync);
  });
  showUnsavedChanges(sync);
  window.addEventListener('storage', () => {
    noticeSignOut(account);
    handleStorage(sync);
  });
  sync.vault.opened.then(() => restoreQueue(sync));
}

function publicFace(
  account: Account,
  ready: Promise<void>,
  openModal: CloudAccount['openModal'],
): CloudAccount {
  const { sync } = account;
  return {
    ready,
    getUser: () => account.session?.user ?? null,
    getProfile: () => account.profile,
    isSignedIn: () => account.session !== null,
    isAdmin: () => isAdmin(account),
    getMailbox: () => account.mailbox,
    refreshMailbox: () => refreshMailbox(account),
    onAuthChange(listener) {
      account.authListeners.push(listener);
      return () => {
        account.authListeners = account.authListeners.filter((other) => other !== listener);
      };
    },
    onFirstSignup,
    bindSync: (tool, binding) => bindSync(sync, tool, binding as SyncBinding<unknown>),
    async cloudSaveNow() {
      if (!account.session) return { ok: false, error: 'not_signed_in' };
      const tools = [...sync.bindings.keys()];
      await Promise.all(tools.map((tool) => sendAlone(sync, tool)));
      return { ok: !tools.some((tool) => sync.failed.has(tool)), count: tools.length };
    },
    onSyncStatusChange(listener) {
      sync.statusListeners.push(listener);
      tellAll([listener], sync.status);
      return () => {
        sync.statusListeners = sync.statusListeners.filter((other) => other !== listener);
      };
    },
    getSyncStatus: () => sync.status,
    openModal,
    refreshProfile: () => refreshProfile(account),
    getAccessToken: () => account.session?.access_token ?? null,
    getSupabaseClient: () => account.client,
    getSupabaseUrl: () => SUPABASE_URL,
    getSupabaseAnonKey: () => SUPABASE_ANON_KEY,
    signOut: async () => void (await signOut(account)),
  };
}

/** Shows the button and the bell as soon as they have a place: the top bar adds a bell unless it finds ours. */
function mountEarly({ mount }: Widget): void {
  if (document.getElementById('acctSlot')) mount();
  else whenParsed(mount);
}

/** What "Sign in" does in a pane of the split view: it has no dialog of its own, and opens the split page's. */
function openAbove(tab?: 'signin' | 'signup'): void {
  if (window.frameElement) window.parent.CloudAccount?.openModal(tab);
}

if (!window.CloudAccount) {
  const account = createAccount();
  finishSignOut(account.sync);
  const ready = start(account);
  const dialog = createDialog(account);
  const widget = createWidget(account, dialog);
  account.render = widget.render;
  followPage(account);
  window.CloudAccount = publicFace(account, ready, isSplitPane() ? openAbove : dialog.open);
  // The split view's own page has the button for both panes.
  if (!isSplitPane()) mountEarly(widget);
  window.dispatchEvent(new Event('qv:account-ready'));
}

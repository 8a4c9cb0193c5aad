/*
 * Sets up the account once per window and publishes it as `window.CloudAccount`, the face that
 * other scripts talk to. `publicFace` wraps the inner account in functions that read its state
 * when called, so callers see a later sign-in or sign-out without asking for a new object. The
 * page's own setup follows at the end: account, start, dialog, widget, page events, and then the
 * event that tells others it is there.
 */
import { tellAll } from '../lib/basics/listeners';
import { isSplitPane } from '../lib/page/page';
import { connect, createAccount, followPage, start } from './account/account';
import { type Account, signOut } from './account/auth';
import { createDialog } from './account/dialog';
import { finishSignOut, noteSignOut } from './account/farewell';
import { onFirstSignup } from './account/first-signup';
import { isAdmin, refreshMailbox, refreshProfile } from './account/profile';
import { finishRestore } from './account/recovery/under-way';
import { bindSync } from './account/sync/binding';
import { sendAlone } from './account/sync/push';
import type { CloudAccount, SyncBinding } from './account/types';
import { createWidget, mountEarly } from './account/widget/widget';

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
        // Builds a new list instead of changing the old one, so a listener that removes itself
        // while all are being told doesn't make another be skipped.
        account.authListeners = account.authListeners.filter((other) => other !== listener);
      };
    },
    onFirstSignup,
    bindSync: (tool, binding) => bindSync(sync, tool, binding as SyncBinding<unknown>),
    forgetCopy: (tool) => sync.vault.drop(tool),
    async cloudSaveNow() {
      if (!account.session) return { ok: false, error: 'not_signed_in' };
      const tools = [...sync.bindings.keys()];
      await Promise.all(tools.map((tool) => sendAlone(sync, tool)));
      // `count` is the number of tools tried, not of those saved: with three bound tools of which
      // one is in `failed`, the answer is `ok: false, count: 3`.
      return { ok: !tools.some((tool) => sync.failed.has(tool)), count: tools.length };
    },
    onSyncStatusChange(listener) {
      sync.statusListeners.push(listener);
      // The new listener hears the present status at once, and needn't wait for the next change.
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
    async connect() {
      // Without a service address nothing is loaded, and the answer is the client as it stands,
      // which is null.
      if (SUPABASE_URL) await connect(account);
      return account.client;
    },
    getSupabaseUrl: () => SUPABASE_URL,
    getSupabaseAnonKey: () => SUPABASE_ANON_KEY,
    typedTexts: () => account.typed.find(),
    async signOut({ discard } = {}) {
      // Noted only after a sign-out that went through: `signOut` gives false without a client, or
      // when the user would rather keep unsaved work.
      if (await signOut(account, discard)) noteSignOut();
    },
  };
}

/** What "Sign in" does in a pane of the split view: it has no dialog of its own, and opens the split page's. */
function openAbove(tab?: 'signin' | 'signup'): void {
  if (window.frameElement) window.parent.CloudAccount?.openModal(tab);
}

if (!window.CloudAccount) {
  const account = createAccount();
  finishSignOut(account.sync);
  const ready = start(account);
  void ready
    .then(() => finishRestore(account))
    .catch(() => console.warn('[Account] a restore waits for the service'));
  const dialog = createDialog(account);
  const widget = createWidget(account, dialog);
  // Takes the place of the empty `render` from `createAccount`; drawing asked for before this line
  // shows nothing.
  account.render = widget.render;
  followPage(account);
  window.CloudAccount = publicFace(account, ready, isSplitPane() ? openAbove : dialog.open);
  // The split view's own page has the button for both panes.
  if (!isSplitPane()) mountEarly(widget);
  // Comes after the assignment, so a listener finds `window.CloudAccount` set. Who is signed in
  // may still be open then: that is what `ready` is for.
  window.dispatchEvent(new Event('qv:account-ready'));
}

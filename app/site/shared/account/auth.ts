import type { AuthChangeEvent, Session, SupabaseClient } from '@supabase/supabase-js';
import { removeKey } from '../../lib/storage';
import { assuranceNeedsMfa, getAssurance, readTokenClaims } from './assurance';
import { handleLostSignIn, handleSignedIn, handleSignedOut, sendEverything } from './sync/session';
import type { Sync } from './sync/state';
import type { AccountUser, Mailbox, Profile } from './types';

/** All that the account module of one page holds. */
export interface Account {
  /** Null until the client library has loaded, and for good when it can't be used. */
  client: SupabaseClient | null;
  sync: Sync;
  /** The published session: proven, with its second factor where the account has one. Nobody else counts as signed in. */
  session: Session | null;
  profile: Profile | null;
  mailbox: Mailbox | null;
  authListeners: ((user: AccountUser | null) => void)[];
  /** The sign-in dialog holds a session that waits for its second factor. Nobody is published meanwhile. */
  mfaFlowActive: boolean;
  /** The user wants the coming sign-out, so their data leaves the device. */
  intentionalSignOut: boolean;
  /** Shows the account's button anew. */
  render(): void;
  /** Runs after a user has been published. */
  onPublished(): void;
  /** Runs after a sign-in that happened now, not one that a page found. */
  onFreshSignIn(user: AccountUser): void;
  /** Asks whether a sign-out may throw away what couldn't be saved. */
  mayDiscard(tools: string[]): Promise<boolean>;
}

/** Where the client keeps its session, for all pages. */
export const AUTH_STORAGE_KEY = 'zan-auth-v1';

const BOOT_LIMIT_MS = 8000;
/** What waits to be saved gets this long before a sign-out goes on. */
const LAST_SAVE_MS = 3000;

/** Publishes a session's user, or nobody. */
export function publish(account: Account, session: Session | null): void {
  account.session = session;
  const { sync } = account;
  sync.session = session ? { userId: session.user.id, token: session.access_token } : undefined;
  account.render();
}

/**
 * Finds out who is signed in when a page opens, and follows what becomes of the sign-in after that. Fulfils with the
 * first answer, at the latest after the time limit; a session found later than that is still published.
 */
export async function boot(account: Account, client: SupabaseClient): Promise<void> {
  // The client answers nothing while its listeners run, so they begin after it has finished.
  client.auth.onAuthStateChange((event, session) => {
    setTimeout(() => handleAuthEvent(account, client, event, session));
  });

  const found = findProvenSession(account, client).then((session) => {
    if (!session || account.session || account.mfaFlowActive) return;
    startSession(account, session);
  });
  const isLate = await Promise.race([
    found.then(() => false),
    new Promise<boolean>((resolve) => setTimeout(resolve, BOOT_LIMIT_MS, true)),
  ]);
  if (isLate)
    console.error('[Account] the stored session could not be read in 8 s; the page goes on signed out');
  account.render();
}

/** The stored session, unless it still needs its second factor: then it ends here. */
async function findProvenSession(account: Account, client: SupabaseClient): Promise<Session | null> {
  try {
    const { data, error } = await client.auth.getSession();
    if (error) throw error;
    if (!data.session) return null;
    if (!assuranceNeedsMfa(await getAssurance(client, data.session))) return data.session;
    // The dialog may have begun a sign-in meanwhile, and then the session is its own.
    if (account.mfaFlowActive) return null;
    console.warn('[Account] clearing an aal1 session that still requires MFA');
    await endSession(client);
  } catch (error) {
    console.error('[Account] the stored session could not be read', error);
  }
  return null;
}

function handleAuthEvent(
  account: Account,
  client: SupabaseClient,
  event: AuthChangeEvent,
  session: Session | null,
): void {
  if (event === 'INITIAL_SESSION') return; // Read and judged when the page opened.
  if (event === 'SIGNED_OUT') {
    endPublishedSession(account);
  } else if (account.mfaFlowActive) {
    if (account.session) publish(account, null);
  } else if (session && SIGN_INS.includes(event) && !isPublished(account, session)) {
    void admitSignIn(account, client, session);
  } else if (account.session) {
    publish(account, session);
  }
}

const SIGN_INS: AuthChangeEvent[] = ['SIGNED_IN', 'MFA_CHALLENGE_VERIFIED'];

/** The client reports a sign-in again each time the window comes to the front; only its token may be new then. */
function isPublished({ session }: Account, other: Session): boolean {
  const signInOf = ({ access_token }: Session) => readTokenClaims(access_token).session_id;
  return session?.user.id === other.user.id && signInOf(session) === signInOf(other);
}

/** A sign-in that the dialog didn't make: on another page, or by single sign-on. */
async function admitSignIn(account: Account, client: SupabaseClient, session: Session): Promise<void> {
  publish(account, null);
  if (assuranceNeedsMfa(await getAssurance(client, session))) {
    console.warn('[Account] ignoring an aal1 session that still requires MFA');
  } else if (!account.mfaFlowActive && !isPublished(account, session)) {
    adoptSession(account, session);
  }
}

/** Publishes a session that has just been proven, and tells everybody. */
export function adoptSession(account: Account, session: Session): void {
  startSession(account, session);
  tellListeners(account, session.user);
  setTimeout(() => account.onFreshSignIn(session.user), 250);
}

function startSession(account: Account, session: Session): void {
  publish(account, session);
  void handleSignedIn(account.sync, { userId: session.user.id, token: session.access_token });
  account.onPublished();
}

function endPublishedSession(account: Account): void {
  const wasSignedIn = account.session !== null;
  const { sync, intentionalSignOut } = account;
  account.intentionalSignOut = false;
  account.profile = null;
  account.mailbox = null;
  publish(account, null);
  tellListeners(account, null);
  if (intentionalSignOut) handleSignedOut(sync);
  else handleLostSignIn(sync, wasSignedIn);
}

function tellListeners(account: Account, user: AccountUser | null): void {
  for (const listener of [...account.authListeners]) {
    try {
      listener(user);
    } catch (error) {
      console.error('[Account] an auth listener failed', error);
    }
  }
}

/** Signs the user out on this device, whatever the service answers, and takes their data off it. */
export async function signOut(account: Account): Promise<boolean> {
  const { client, sync } = account;
  if (!client) return false;
  const unsaved = account.session ? await sendEverything(sync, LAST_SAVE_MS) : [];
  if (unsaved.length > 0 && !(await account.mayDiscard(unsaved))) return false;

  account.intentionalSignOut = true;
  account.mfaFlowActive = false;
  handleSignedOut(sync);
  const error = await endSession(client);
  if (error) {
    console.error('[Account] the service did not confirm the sign-out', error);
    endPublishedSession(account);
  }
  return true;
}

/** Ends the client's session on this device, and answers what kept the service from confirming it. */
export async function endSession(client: SupabaseClient): Promise<unknown> {
  const limit = new Promise<{ error: unknown }>((resolve) =>
    setTimeout(resolve, LAST_SAVE_MS, { error: 'no answer' }),
  );
  const { error } = await Promise.race([client.auth.signOut({ scope: 'local' }), limit]).catch((error) => ({
    error,
  }));
  // The client keeps a session whose end it couldn't tell the service.
  if (error) removeKey(AUTH_STORAGE_KEY);
  return error;
}

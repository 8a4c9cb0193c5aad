import type { AuthChangeEvent, Session, SupabaseClient } from '@supabase/supabase-js';
import { tellAll } from '../../lib/basics/listeners';
import { inSight, waitAtMost } from '../../lib/basics/timing';
import { isSplitPane } from '../../lib/page/page';
import { readJson, recordIn, removeKey } from '../../lib/store/storage';
import { ACCOUNT_MET } from '../../lib/store/withdrawal';
import { tellOfArrival } from './arrival';
import { assuranceNeedsMfa, getAssurance, isProven } from './assurance';
import { readTokenClaims } from './core/token';
import { tellOfEnd } from './farewell';
import { fetchForOtherPages, openLeftBehind, sendForOtherPages } from './left-behind';
import { allPagesSaved } from './other-pages';
import { sealThePast } from './recovery/seal-past';
import { meetOtherTools } from './sync/first-meeting';
import { handleOnline } from './sync/page-events';
import {
  handleLostSignIn,
  handleSignedIn,
  handleSignedOut,
  isAnothers,
  sendEverything,
  unsavedTools,
  unsavedWork,
} from './sync/session';
import { currentUser, getLocalOwner } from './sync/stamps';
import type { Sync } from './sync/state';
import type { TypedTexts } from './typed-texts';
import type { AccountUser, Mailbox, Profile } from './types';
import type { Unsent } from './unsent';

/** All that the account module of one page holds. */
export interface Account {
  /** Null until the client library has loaded, and for good when it can't be used. */
  client: SupabaseClient | null;
  /** Set from when the client begins to load. Fulfils when it is known who is signed in. */
  connection?: Promise<void>;
  sync: Sync;
  unsent: Unsent;
  typed: TypedTexts;
  /** The published session: proven, with its second factor where the account has one. Nobody else counts as signed in. */
  session: Session | null;
  profile: Profile | null;
  mailbox: Mailbox | null;
  authListeners: ((user: AccountUser | null) => void)[];
  /** The sign-in dialog holds a session that waits for its second factor. Nobody is published meanwhile. */
  mfaFlowActive: boolean;
  /** Counts the turns that the sign-in takes: a check that one of them overtook publishes nobody. */
  turns: number;
  /** The stored session is about to be read. What the client tells of one before that is stored by then. */
  isStarting: boolean;
  /** Shows the account's button anew. */
  render(): void;
  /** Runs after a user has been published. */
  onPublished(): void;
  /** Runs after a sign-in that happened now, not one that a page found. */
  onFreshSignIn(user: AccountUser): void;
  /** Asks whether a sign-out may throw away what couldn't be saved, for as long as `findLeft` finds any of it. */
  mayDiscard(tools: string[], findLeft: () => Promise<string[]>): Promise<boolean>;
  /** Asks the same of a sign-in, where another account's work lies on the device. */
  mayTakeOver(tools: string[], findLeft: () => Promise<string[]>): Promise<boolean>;
  /** Fulfils when it is decided whether the last one who wanted to may take another account's place. */
  takeover: Promise<void>;
}

/** Where the client keeps its session, for all pages. */
export const AUTH_STORAGE_KEY = 'zan-auth-v1';

/** A page waits no longer for a new token. */
const RENEWAL_MS = 1500;
/** What waits to be saved gets this long before a sign-out goes on. */
const LAST_SAVE_MS = 3000;

/** Publishes a session's user, or nobody: then no data moves, either. */
export function publish(account: Account, session: Session | null): void {
  account.session = session;
  if (!session) account.sync.userId = undefined;
  account.render();
}

/**
 * Finds out who is signed in when a page opens, and follows what becomes of the sign-in after that. A stored sign-in
 * holds also where the service can't be reached, however old its token: the client renews that later.
 */
export async function boot(account: Account, client: SupabaseClient): Promise<void> {
  followClient(account, client);
  account.isStarting = true;
  const wasSignedIn = storedSession() !== undefined;
  // The client may have to renew the token first, or to redeem the answer of a single sign-on.
  const renewal = client.auth.getSession().catch(() => {});
  if (navigator.onLine !== false) await waitAtMost(RENEWAL_MS, renewal);
  account.isStarting = false;

  const session = storedSession();
  if (session && isProven(session)) {
    void begin(account, session, startSession);
    return;
  }
  account.render();
  if (!session && wasSignedIn) tellOfEnd();
  if (!session) return;
  console.warn('[Account] clearing an aal1 session that still requires MFA');
  await endSession(client);
}

/** Follows the sign-in on a page that opened without one. There may be one by now, made on another page. */
export async function joinSignIn(account: Account, client: SupabaseClient): Promise<void> {
  followClient(account, client);
  const { data } = await client.auth.getSession();
  if (data.session && !account.session && !account.mfaFlowActive)
    await admitSignIn(account, client, data.session);
}

/** The client answers nothing while its listeners run, so what follows on its news waits until it has finished. */
function followClient(account: Account, client: SupabaseClient): void {
  client.auth.onAuthStateChange((event, session) => {
    setTimeout(() => handleAuthEvent(account, client, event, session));
  });
}

function handleAuthEvent(
  account: Account,
  client: SupabaseClient,
  event: AuthChangeEvent,
  session: Session | null,
): void {
  if (event === 'INITIAL_SESSION') return; // Read and judged when the page opened.
  if (session && account.isStarting) return;
  if (event === 'SIGNED_OUT') {
    endPublishedSession(account);
  } else if (account.mfaFlowActive || !session) {
    if (account.session) publish(account, null);
  } else if (isSameSignIn(account.session, session)) {
    // The client reports a sign-in again each time the window comes to the front; only its token may be new.
    const isRenewed = account.session?.access_token !== session.access_token;
    publish(account, session);
    // With the old one, the profile couldn't be read.
    if (isRenewed && !account.profile) account.onPublished();
  } else {
    void admitSignIn(account, client, session);
  }
}

function isSameSignIn(one: Session | null, other: Session): boolean {
  const signInOf = ({ access_token }: Session) => readTokenClaims(access_token).session_id;
  return one?.user.id === other.user.id && signInOf(one) === signInOf(other);
}

/** A sign-in that the dialog didn't make: on another page, or by single sign-on. */
async function admitSignIn(account: Account, client: SupabaseClient, session: Session): Promise<void> {
  publish(account, null);
  const turn = ++account.turns;
  const assurance = await getAssurance(client, session, session.access_token);
  if (account.turns !== turn || account.mfaFlowActive) return;
  if (!assuranceNeedsMfa(assurance)) void adoptSession(account, session);
  else console.warn('[Account] ignoring an aal1 session that still requires MFA');
}

/** Publishes a session that has just been proven, and tells everybody. Fulfils when it is known whether the user stays. */
export function adoptSession(account: Account, session: Session): Promise<void> {
  return begin(account, session, welcome);
}

type Start = (account: Account, session: Session) => void;

/** Begins with a session: at once, unless another account's sign-in has ended on this device, whose data lies here. */
async function begin(account: Account, session: Session, start: Start): Promise<void> {
  if (!isAnothers(account.sync, session.user.id)) return start(account, session);
  // The client reports one sign-in several times.
  account.takeover = account.takeover.catch(() => {}).then(() => takeOver(account, session, start));
  await account.takeover;
}

/**
 * What the other account has left unsent or half-written goes with its data. So the user is asked first, as at a sign-out, and
 * may leave the device as it is. Every window asks, since nobody knows which one they look at, and the first answer holds for
 * all: the others open anew with the next user, or find that there is nobody any more.
 */
async function takeOver(account: Account, session: Session, start: Start): Promise<void> {
  const { client, sync, typed } = account;
  const userId = session.user.id;
  const isOpen = () => storedSession()?.user.id === userId && isAnothers(sync, userId);
  const findLost = async () => (isOpen() ? [...(await typed.find()), ...(await unsavedWork(sync))] : []);
  // The page around a pane asks for it.
  if (isSplitPane()) return;
  await inSight();
  const lost = await findLost();
  const isAllowed = lost.length === 0 || (await account.mayTakeOver(lost, findLost));
  if (!isOpen()) return;
  if (isAllowed) {
    typed.letGo();
    start(account, session);
  } else if (client) {
    await endSession(client);
  }
}

function welcome(account: Account, session: Session): void {
  startSession(account, session);
  tellAll(account.authListeners, session.user);
  setTimeout(() => account.onFreshSignIn(session.user), 250);
}

/** The browser tells only other pages of a write, but this one may show those tools' work too. */
function announceFilled(keys: string[]): void {
  for (const key of keys) window.dispatchEvent(new StorageEvent('storage', { key }));
}

function startSession(account: Account, session: Session): void {
  account.turns += 1;
  publish(account, session);
  void meetAccount(account.sync, handleSignedIn(account.sync, session.user.id));
  account.onPublished();
}

/** Goes on where the connection broke off. */
export function meetAgain(sync: Sync): void {
  handleOnline(sync);
  if (currentUser(sync)) void meetAccount(sync);
}

/** Brings the device and the account together: the page's own tools, and then what other pages have yet to send or fetch. */
function meetAccount(sync: Sync, own?: Promise<void>): Promise<void> {
  async function meet(): Promise<boolean> {
    const meetOthers = async () => {
      const { filled, wasReached } = await meetOtherTools(sync);
      announceFilled(filled);
      return wasReached;
    };
    const [wasReached] = await Promise.all([meetOthers(), own]);
    await sendForOtherPages(sync);
    window.dispatchEvent(new Event(ACCOUNT_MET));
    await fetchForOtherPages(sync);
    return wasReached;
  }
  return tellOfArrival(sync, meet(), () => void meetAccount(sync));
}

function endPublishedSession(account: Account): void {
  const wasSignedIn = account.session !== null;
  account.turns += 1;
  account.profile = null;
  account.mailbox = null;
  publish(account, null);
  tellAll(account.authListeners, null);
  handleLostSignIn(account.sync);
  // Whoever has signed out, on another page, leaves no owner.
  if (wasSignedIn && hasLostSignIn(account)) tellOfEnd();
}

/** Whether the device still waits for a user whose sign-in has ended. */
export function hasLostSignIn({ session, sync }: Account): boolean {
  return !session && getLocalOwner(sync) !== null;
}

/** Another page has signed the user out, perhaps without the service, whose client would tell this one. */
export function noticeSignOut(account: Account): void {
  if (account.session && !currentUser(account.sync)) endPublishedSession(account);
}

/**
 * Signs the user out on this device, whatever the service answers, and takes their data off it. With `discard`, nothing
 * is saved first: there is no account any more that could take it.
 */
export async function signOut(account: Account, discard = false): Promise<boolean> {
  const { client, sync } = account;
  if (!client) return false;
  const unsaved = account.session && !discard ? await saveForTheLastTime(account) : [];
  if (unsaved.length > 0 && !(await account.mayDiscard(unsaved, () => findLeft(account)))) return false;
  account.typed.letGo();

  account.mfaFlowActive = false;
  account.turns += 1;
  publish(account, null);
  const ending = endSession(client);
  handleSignedOut(sync);
  await ending;
  return true;
}

/** Tells what isn't saved when the time is up. */
async function saveForTheLastTime({ client, sync, typed }: Account): Promise<string[]> {
  // The question has pages keep what they can, which is then sent along.
  const typedTexts = await typed.find();
  let end = Date.now() + LAST_SAVE_MS;
  const [othersAreDone] = await Promise.all([
    allPagesSaved(LAST_SAVE_MS),
    sendEverything(sync, LAST_SAVE_MS),
  ]);
  if (othersAreDone && (await openLeftBehind(sync))) {
    end = Date.now() + LAST_SAVE_MS;
    await sendEverything(sync, LAST_SAVE_MS);
  }
  // What was locked a moment ago, in any page, is this sign-in's to seal.
  if (client) await waitAtMost(end - Date.now(), sealThePast(client)).catch(() => {});
  const isKnown = othersAreDone || unsavedTools(sync).length > 0;
  return [...typedTexts, ...(isKnown ? await unsavedWork(sync) : ['Another open page'])];
}

/** What is still unsaved: another window may have sent it by now. */
async function findLeft(account: Account): Promise<string[]> {
  const left = [...(await account.typed.find()), ...(await unsavedWork(account.sync))];
  return left.length > 0 ? left : saveForTheLastTime(account);
}

/** The session as the client has stored it, for all pages. */
function storedSession(): Session | undefined {
  const stored = recordIn(readJson(AUTH_STORAGE_KEY));
  return stored.access_token && recordIn(stored.user).id ? (stored as unknown as Session) : undefined;
}

/** Ends the sign-in that the client holds: on this device at once, whether or not the service can be told. */
export async function endSession(client: SupabaseClient): Promise<void> {
  const session = storedSession();
  // Before all else, or another page could take it up again.
  removeKey(AUTH_STORAGE_KEY);
  // Without a session the client asks nobody, and tells all pages.
  const ending = client.auth.signOut({ scope: 'local' });
  const telling = ending.then(() => session && revoke(client, session));
  try {
    await waitAtMost(LAST_SAVE_MS, telling);
  } catch (error) {
    console.error('[Account] the service was not told of the sign-out', error);
  }
}

async function revoke(client: SupabaseClient, { access_token }: Session): Promise<void> {
  const { error } = await client.auth.admin.signOut(access_token, 'local');
  if (error) throw error;
}

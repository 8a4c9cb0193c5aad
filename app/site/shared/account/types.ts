import type { SupabaseClient } from '@supabase/supabase-js';
import type { PartsAccount } from '../../lib/store/archive';
import type { SyncStatus } from './sync/state';

/** The page's one way to the signed-in user and to the hosted service. */
export interface CloudAccount {
  /** Settles once it is known whether a user is signed in; never rejects. */
  ready: Promise<void>;
  getUser(): AccountUser | null;
  getProfile(): Profile | null;
  isSignedIn(): boolean;
  isAdmin(): boolean;
  getMailbox(): Mailbox | null;
  refreshMailbox(): Promise<Mailbox | null>;
  /** Reports sign-ins and sign-outs after the page has opened; the returned function unregisters. */
  onAuthChange(listener: (user: AccountUser | null) => void): () => void;
  /** Calls back at the first sign-in after a sign-up on this device. */
  onFirstSignup(listener: (user: AccountUser) => void): () => void;
  bindSync<T>(tool: string, binding: SyncBinding<T>): SyncHandle;
  /** Drops this device's copy of the tool's last save: it holds a text that only a passphrase may open from now on. */
  forgetCopy(tool: string): void;
  cloudSaveNow(): Promise<{ ok: boolean; count?: number; error?: string }>;
  onSyncStatusChange(listener: (status: SyncStatus) => void): () => void;
  /** The live object: it changes in place. */
  getSyncStatus(): SyncStatus;
  openModal(tab?: 'signin' | 'signup'): void;
  refreshProfile(): Promise<Profile | null>;
  getAccessToken(): string | null;
  /** Null on a page that nobody is signed in to, and where the client library can't be used. */
  getSupabaseClient(): SupabaseClient | null;
  /** Loads the client also for guests, who may ask the service a few things. */
  connect(): Promise<SupabaseClient | null>;
  getSupabaseUrl(): string;
  getSupabaseAnonKey(): string;
  /** Names the texts that are still being written, on any page of the device: no account has them. */
  typedTexts(): Promise<string[]>;
  /**
   * Takes the user's data off the device, too. The user may decide to stay, so ask `isSignedIn` afterwards. With
   * `discard`, nothing is saved first.
   */
  signOut(options?: { discard?: boolean }): Promise<void>;
}

export interface AccountUser {
  id: string;
  email?: string;
  created_at?: string;
  user_metadata?: { full_name?: string; name?: string; display_name?: string };
}

export interface Profile {
  user_id: string;
  email: string;
  role: string;
  deactivated: boolean;
}

/** The personal mail address that a user has been given. */
export interface Mailbox {
  id: string;
  address: string;
  display_name: string;
}

/** What the account held when this device's unsent changes began, and what it held when the two met again. */
export interface Divergence<T> {
  base: T;
  received: T;
}

/** What a store hands over to follow the account from device to device. */
export interface SyncBinding<T> {
  getLocal(): T;
  /**
   * The value comes from outside: from the account, or from this device's own copy. With `divergence`, this device had
   * changes that the account lacked.
   */
  setLocal(value: T, divergence?: Divergence<T>): void;
  /** Left out where the account's value replaces the local one. The base is what both began from, where it is known. */
  mergeLocal?(local: T, remote: T, base?: T): T;
  /** What an empty store holds. Compared as JSON text, so the order of members counts. */
  emptyValue?: T;
  /** Runs before a value that was written without the account meets what that has. */
  beforeFirstMeeting?(remote: T): Promise<void>;
  /** Runs before the value meets what the account has now. */
  beforeMeeting?(remote: T): Promise<void>;
  onRemoteUpdate?(): void;
  /** False while page storage has no room for the value, which then ends with the page. */
  isStored?(): boolean;
  /** By what names the windows of this device know the value and those that it goes on from. */
  line?(): string[];
  /**
   * Goes on from a value that an earlier window knew by such names, and for which page storage had no room. `base` is what this
   * one has found there.
   */
  follow?(value: T, line: string[], base: T): void;
  /**
   * No merge brings back what the user has removed. Every save of such a store is merged with the row that it
   * replaces, so it can lose nothing, and is made also when the store is empty.
   */
  alwaysMerges?: true;
  /** Given where the removal marks apply: whether they leave out anything of a value. */
  holdsRemoved?(value: T): boolean;
  /** Given where older records lie in parts, which have rows of their own. */
  parts?: SyncedParts<T>;
  /** What `getLocal` has given, which may be the recent records alone, with the older ones. */
  getAll?(recent: T): T;
  /**
   * Takes an earlier value, or a piece of it, back as a new change, but for what has changed after `until`, or since the recovery
   * began.
   */
  restore?(value: T, until: number, recovery?: Recovery): unknown;
  /** Whether some of it holds only once the tool's own page has opened. */
  waitsForPage?(): boolean;
}

export interface Recovery {
  /** What the stores held as it began, by tool. */
  held: Map<string, unknown>;
  /** Where the records lie in another store's folders: those that weren't there at the time that comes back. */
  laterFolders?: string[];
}

export interface SyncedParts<T> {
  /** Fulfils when this page knows what the parts hold. Until then, any may have what the account lacks. */
  read(): Promise<void>;
  /**
   * A row that this device has met, with what the account's parts had of other records that are in the one received now.
   */
  inAccount(row: T, received: T): Promise<T>;
  /** A later row, with what an earlier one had of records that have left it for their parts. */
  withEarlier(row: T | undefined, later: T): T;
  /** Brings the parts and their rows together. */
  exchange(account: PartsAccount): Promise<void>;
  /** Whether any holds what the account lacks. */
  areUnsaved(): boolean;
  /** Takes out of the tool's value what is too much there, and safe in a part. */
  tidy(): void;
  /** Makes one value of the older records' parts and the recent ones, whose versions are the later. */
  join(older: unknown[], recent: unknown): Promise<T>;
  /** A value without the records that are as they were before, and that others have no more. */
  withoutGone(value: T, before: T, others: T): T;
  /** Whether two values say the same, but for records that are in a part. */
  isSame(one: T, other: T): boolean;
}

export interface SyncHandle {
  /** To be called after each local write. */
  notifyLocalChange(): void;
  /** Fulfils when no pull of the tool is to come or under way: what the account has is here, or out of reach. */
  pulled(): Promise<void>;
  /** Whether this device has had any value of the tool from the account, or has sent one. */
  hasMet(): boolean;
  /** Whether this device has had all that the account held of the tool when it first asked. That may have been nothing. */
  hasArrived(): boolean;
  /** What the account had of the tool when this device last met it, as far as that is known. */
  met(): Promise<unknown>;
  /** Whether the account was asked in vain for the tool, of which this device has never had all. */
  isMissing(): boolean;
  /** Whether the account has all changes of the tool: fulfils once they are saved, or can't be for now. */
  saved(): Promise<boolean>;
  /** Whether a window that opens next goes on from what page storage has refused: the device's database may keep that. */
  keepsUnstored(): Promise<boolean>;
}

declare global {
  interface Window {
    CloudAccount?: CloudAccount;
  }
}

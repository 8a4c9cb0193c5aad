/** What the account gives the other modules of a page. */
export interface CloudAccount {
  /** Settles once it is known whether a user is signed in; never rejects. */
  ready: Promise<void>;
  getUser(): AccountUser | null;
  isSignedIn(): boolean;
  /** Reports sign-ins and sign-outs after the page has opened; the returned function unregisters. */
  onAuthChange(listener: (user: AccountUser | null) => void): () => void;
  bindSync<T>(tool: string, binding: SyncBinding<T>): SyncHandle;
}

export interface AccountUser {
  id: string;
  email?: string;
  user_metadata?: { full_name?: string; name?: string; display_name?: string };
}

/** What a store hands over to follow the account from device to device. */
export interface SyncBinding<T> {
  getLocal(): T;
  /** The value comes from outside: from the account, or from this device's own copy. */
  setLocal(value: T): void;
  /** Left out where the account's value replaces the local one. */
  mergeLocal?(local: T, remote: T): T;
  /** What an empty store holds. Compared as JSON text, so the order of members counts. */
  emptyValue?: T;
  onRemoteUpdate?(): void;
}

export interface SyncHandle {
  /** To be called after each local write. */
  notifyLocalChange(): void;
}

declare global {
  interface Window {
    CloudAccount?: CloudAccount;
  }
}

import { tellAll } from '../../../lib/basics/listeners';
import { OWNER_KEY } from '../../../lib/store/account';
import type { PartsDatabase } from '../../../lib/store/parts-database';
import type { SyncBinding } from '../types';
import { keepRoomForOwner } from './stamps';
import type { Vault, VaultRecord } from './vault';

/** The engine's live report of itself. */
export interface SyncStatus {
  state: 'idle' | 'syncing' | 'synced' | 'error' | 'offline';
  /** How many tools wait to be saved. */
  pending: number;
  lastSyncAt: number | null;
  lastError: string | null;
  /** Seconds until the next attempt. */
  retryIn: number | null;
  /** The last scheduled attempt has failed; the next change or connection tries again. */
  permanentFailure: boolean;
}

/** One tool's data on its way to the account. */
export interface SaveEntry {
  tool: string;
  data: unknown;
  updated_at: string;
  /** The row that the data follows on, by its time. With it, the service saves over no other row. */
  seen?: string | null;
}

export interface SavedRow {
  data: unknown;
  updated_at?: string | null;
}

/** The row that a value has met which page storage has refused. The windows that have heard of the value need that, too. */
export interface PassingRow {
  stamp: string;
  copy: VaultRecord;
}

/** What became of one tool of a batch. */
export interface SaveAnswer {
  tool: string;
  ok?: boolean;
  error?: string;
}

/** What the engine asks of the hosted service. Every call but the last three rejects when it fails. */
export interface SyncService {
  read(tool: string): Promise<SavedRow | undefined>;
  /** The times of all tools' rows, by name. */
  times(): Promise<Map<string, string>>;
  /** The names and times of the rows that hold a tool's older records. */
  partTimes(tool: string): Promise<Map<string, string>>;
  /** The times of the rows that a tool's row goes on from, the latest first. */
  earlierTimes(tool: string): Promise<string[]>;
  /** False where another device has saved since. */
  save(userId: string, entry: SaveEntry): Promise<boolean>;
  saveBatch(entries: SaveEntry[]): Promise<SaveAnswer[]>;
  /** Sends what must outlive the page, without an answer. */
  saveOnUnload(entries: SaveEntry[]): void;
  takeSnapshot(): void;
  updateLastSeen(): void;
}

/** Why a tool isn't saved that only its own page can save. */
export const NEEDS_ITS_PAGE = 'needs_its_page';
/** Why a tool isn't saved that has more than the account takes of one. */
export const TOO_LARGE = 'payload_too_large';
/** Why a tool isn't saved when all tools together have as much as the account takes. */
export const ACCOUNT_FULL = 'account_full';

/** Why the service has refused something, by its own words. */
export const reasonIn = (refusal: string) =>
  refusal.includes('An account holds at most') ? ACCOUNT_FULL : refusal;

/** The service answered, and refused. Anything else that rejects never reached it. */
export class Refusal extends Error {}

export type Timer = ReturnType<typeof setTimeout>;

export interface Binding extends SyncBinding<unknown> {
  /** Runs after a change that a second owner of the tool announced. */
  timer?: Timer;
}

/** All that the engine of one page holds. Pages share storage and vault, not this. */
export interface Sync {
  service: SyncService;
  vault: Vault;
  parts: PartsDatabase;
  storage: Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;
  isOnline(): boolean;
  /** Does something with a tool's value that no other page of the device is doing at the same time. */
  alone<Result>(tool: string, work: () => Promise<Result>): Promise<Result>;
  /** Tells the other windows of the device what page storage has no room for. */
  tell(row: PassingRow): void;
  /** Opens the page anew. With `wipes`, what it still writes on its way out goes when the next one opens. */
  reopen(wipes: boolean): void;
  /** The published user; ask `currentUser` before any data moves. */
  userId: string | undefined;
  /** Whose data the device held at the sign-in, by its own word: the user's, unless page storage had no room for that. */
  ownerAtSignIn: string | null;
  /** There was none, so the device doesn't name the user as its owner. */
  isUnnamed: boolean;
  /** The account whose data this page has seen. A page never serves a second one: who knows what it still holds. */
  holder: string | null;
  /** Whether that data is still on the device, has been wiped by this page, or the page is on its way out. */
  stage: 'holding' | 'wiped' | 'leaving';
  /** Stamps of values that page storage had no room for: they end with the page, as the values do. */
  passingStamps: Map<string, string>;
  /** The copies that belong to these stamps. They outlast the sign-in, as the values do. */
  passingCopies: Map<string, VaultRecord>;
  /** Of stores that always merge, the row that this page last took in or saved itself. */
  rows: Map<string, SavedRow>;
  /** The row that the value has met last, where its older records are still to come: until then, no save may follow on it. */
  met: Map<string, SavedRow>;
  /** Tools whose older records can't be kept here, because the device's database is full. */
  withoutRoom: Set<string>;
  /** In the order in which the tools were bound. */
  bindings: Map<string, Binding>;
  /** Tools with a change that isn't saved yet, each with the number of its latest change. */
  pending: Map<string, number>;
  changeCount: number;
  /** How often the user has changed each tool since this page opened, in any window of the device. */
  edits: Map<string, number>;
  batchTimer: Timer | undefined;
  /** Fulfils when the last batch has its answers. */
  sending: Promise<void>;
  /** Tools whose last save failed, with the reason. */
  failed: Map<string, string>;
  /** Tools for which the account was last asked in vain, with the reason, and of which nothing waits to be saved. */
  unread: Map<string, string>;
  /** What page storage had no room for in the offline queue. */
  unstoredQueue: Map<string, number>;
  /** Changes that are saved, though a full disk wouldn't let the queue in page storage become shorter by them. */
  savedInQueue: Map<string, number>;
  /** Tools in the offline queue for a change that was made on this page. */
  queuedHere: Set<string>;
  retries: Map<string, Retry>;
  /** Pulls under way, by tool, each with its number: an older one's answer is dropped. */
  pulls: Map<string, number>;
  pullCount: number;
  /** Tools that recovery is putting back on this page. */
  restoring: Set<string>;
  /** Set while the stores are emptied: what they announce then is no change of the user's. */
  isWiping: boolean;
  status: SyncStatus;
  statusListeners: ((status: SyncStatus) => void)[];
  heartbeat: Timer | undefined;
  lastVisibilityPull: number;
}

export interface Retry {
  attempts: number;
  /** Seconds until the next attempt; 0 once it has begun. */
  left: number;
  timer: Timer;
  countdown: Timer;
}

export function startStatus(): SyncStatus {
  return {
    state: 'idle',
    pending: 0,
    lastSyncAt: null,
    lastError: null,
    retryIn: null,
    permanentFailure: false,
  };
}

export function createSync(
  parts: Pick<Sync, 'service' | 'vault' | 'parts' | 'storage' | 'isOnline' | 'alone' | 'tell' | 'reopen'>,
): Sync {
  keepRoomForOwner(parts);
  return {
    ...parts,
    userId: undefined,
    ownerAtSignIn: null,
    isUnnamed: false,
    holder: parts.storage.getItem(OWNER_KEY),
    stage: 'holding',
    passingStamps: new Map(),
    passingCopies: new Map(),
    rows: new Map(),
    met: new Map(),
    withoutRoom: new Set(),
    bindings: new Map(),
    pending: new Map(),
    changeCount: 0,
    edits: new Map(),
    batchTimer: undefined,
    sending: Promise.resolve(),
    failed: new Map(),
    unread: new Map(),
    unstoredQueue: new Map(),
    savedInQueue: new Map(),
    queuedHere: new Set(),
    retries: new Map(),
    pulls: new Map(),
    pullCount: 0,
    restoring: new Set(),
    isWiping: false,
    status: startStatus(),
    statusListeners: [],
    heartbeat: undefined,
    lastVisibilityPull: 0,
  };
}

export function setSyncStatus(sync: Sync, patch: Partial<SyncStatus>): void {
  Object.assign(sync.status, patch);
  tellAll(sync.statusListeners, sync.status);
}

/** Seconds until any tool is tried again. */
export function nextRetry({ retries }: Sync): number | null {
  const waits = [...retries.values()].map(({ left }) => left).filter((left) => left > 0);
  return waits.length > 0 ? Math.min(...waits) : null;
}

/** Reports where things stand after a save or a pull. While any tool is unsaved or unread, it never says "synced". */
export function settleStatus(sync: Sync, patch: Partial<SyncStatus> = {}): void {
  const { pending, pulls, failed, unread, status } = sync;
  const lastError = [...unread.values(), ...failed.values()].at(-1) ?? null;
  const resting = lastError === null ? 'synced' : sync.isOnline() ? 'error' : 'offline';
  setSyncStatus(sync, {
    state: lastError === null && pending.size + pulls.size > 0 ? 'syncing' : resting,
    pending: pending.size,
    lastError,
    retryIn: nextRetry(sync),
    permanentFailure: lastError !== null && status.permanentFailure,
    ...patch,
  });
}

import type { SyncBinding } from '../types';
import type { Vault } from './vault';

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

export interface Session {
  userId: string;
  token: string;
}

/** One tool's data as the account keeps it. */
export interface SaveEntry {
  tool: string;
  data: unknown;
  updated_at: string;
}

export interface SavedRow {
  data: unknown;
  updated_at?: string | null;
}

/** What the engine asks of the hosted service. Every call but the last three rejects when it fails. */
export interface SyncService {
  read(tool: string): Promise<SavedRow | undefined>;
  /** When each of the tools was last saved, by whatever device. */
  readTimes(tools: string[]): Promise<Map<string, string>>;
  /** Takes the place of the tool's row; `body` is the row as JSON text. */
  save(body: string): Promise<void>;
  saveBatch(entries: SaveEntry[]): Promise<{ tool: string; ok?: boolean; error?: string }[]>;
  /** Sends what must outlive the page, without an answer. */
  saveOnUnload(entries: SaveEntry[]): void;
  takeSnapshot(): void;
  updateLastSeen(): void;
}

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
  storage: Pick<Storage, 'getItem' | 'setItem' | 'removeItem' | 'key' | 'length'>;
  isOnline(): boolean;
  /** The published user, and nobody else's data moves. */
  session: Session | undefined;
  /** In the order in which the tools were bound. */
  bindings: Map<string, Binding>;
  /** Tools with a change that isn't saved yet. */
  pending: Set<string>;
  batchTimer: Timer | undefined;
  /** Tools whose last save failed, with the reason. */
  failed: Map<string, string>;
  /** Tools in the offline queue that this page put there, with the time. */
  queued: Map<string, number>;
  retries: Map<string, Retry>;
  /** The number of each tool's latest pull: an older one's answer is dropped. */
  pulls: Map<string, number>;
  pullCount: number;
  /** Set while the stores are emptied: what they announce then is no change of the user's. */
  isWiping: boolean;
  status: SyncStatus;
  statusListeners: ((status: SyncStatus) => void)[];
  heartbeat: Timer | undefined;
  lastVisibilityPull: number;
}

export interface Retry {
  attempts: number;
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

export function createSync(parts: Pick<Sync, 'service' | 'vault' | 'storage' | 'isOnline'>): Sync {
  return {
    ...parts,
    session: undefined,
    bindings: new Map(),
    pending: new Set(),
    batchTimer: undefined,
    failed: new Map(),
    queued: new Map(),
    retries: new Map(),
    pulls: new Map(),
    pullCount: 0,
    isWiping: false,
    status: startStatus(),
    statusListeners: [],
    heartbeat: undefined,
    lastVisibilityPull: 0,
  };
}

export function setSyncStatus(sync: Sync, patch: Partial<SyncStatus>): void {
  Object.assign(sync.status, patch);
  for (const listener of [...sync.statusListeners]) {
    try {
      listener(sync.status);
    } catch (error) {
      console.error('[Account] a sync status listener failed', error);
    }
  }
}

/** Reports where things stand after a save or a pull. While any tool is unsaved, it never says "synced". */
export function settleStatus(sync: Sync, patch: Partial<SyncStatus> = {}): void {
  const { pending, failed, retries, status } = sync;
  const lastError = [...failed.values()].at(-1) ?? null;
  const resting = lastError === null ? 'synced' : sync.isOnline() ? 'error' : 'offline';
  setSyncStatus(sync, {
    state: pending.size > 0 && lastError === null ? 'syncing' : resting,
    pending: pending.size,
    lastError,
    retryIn: retries.size > 0 ? status.retryIn : null,
    permanentFailure: failed.size > 0 && status.permanentFailure,
    ...patch,
  });
}

const STAMP_PREFIX = 'zan_sync_ts_v1_';

/** When this device last wrote the tool's row, or took it over. */
export function getLocalTs(sync: Sync, tool: string): string | null {
  return sync.storage.getItem(STAMP_PREFIX + tool);
}

export function setLocalTs(sync: Sync, tool: string, time: string): void {
  sync.storage.setItem(STAMP_PREFIX + tool, time);
}

/** An ISO time in milliseconds; 0 where there is none. */
export function timeOf(time: string | null | undefined): number {
  return (time && Date.parse(time)) || 0;
}

/** Removes every stored key that begins with one of the prefixes; without any given, all the tools' stamps. */
export function removeKeys(sync: Sync, prefixes = [STAMP_PREFIX]): void {
  const { storage } = sync;
  const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '');
  for (const key of keys) {
    if (prefixes.some((prefix) => key.startsWith(prefix))) storage.removeItem(key);
  }
}

/** A store's value; null where it can't be read. */
export function readLocal(binding: Binding): unknown {
  try {
    return binding.getLocal() ?? null;
  } catch {
    return null;
  }
}

export function isEmptyValue(binding: Binding, value: unknown): boolean {
  return binding.emptyValue !== undefined && JSON.stringify(value) === JSON.stringify(binding.emptyValue);
}

/** Whether a store holds anything worth keeping. */
export function hasData(binding: Binding, value: unknown): boolean {
  return (
    typeof value === 'object' &&
    value !== null &&
    Object.keys(value).length > 0 &&
    !isEmptyValue(binding, value)
  );
}

/** Hands a value from outside to a store; a store that fails on it doesn't hold up the others. */
export function writeLocal(binding: Binding, tool: string, value: unknown): void {
  try {
    binding.setLocal(value);
  } catch (error) {
    console.error('[Account] setLocal failed', tool, error);
  }
}

export function refreshTool(binding: Binding, tool: string): void {
  try {
    binding.onRemoteUpdate?.();
  } catch (error) {
    console.error('[Account] onRemoteUpdate failed', tool, error);
  }
}

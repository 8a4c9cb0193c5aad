import { pull } from './pull';
import { forget, markOfflineDirty } from './queue';
import { scheduleRetry } from './retries';
import {
  type Binding,
  isEmptyValue,
  Refusal,
  type SaveEntry,
  type Sync,
  setLocalTs,
  setSyncStatus,
  settleStatus,
} from './state';

/** In characters of JSON text: what the service takes in one request. */
export const MAX_PAYLOAD_BYTES = 512 * 1024;

export interface PushResult {
  ok: boolean;
  skipped?: true;
  error?: string;
  tool?: string;
  sizeBytes?: number;
}

export interface BatchResult {
  ok: boolean;
  count?: number;
  error?: string;
}

type Payload = { entry: SaveEntry } | { skip: 'empty' | 'unreadable' | 'unwritable' };

/** What there is to save of a tool. An empty store is never sent: it would take the place of the account's data. */
export function payloadOf(binding: Binding, tool: string, updatedAt: string): Payload {
  let data: unknown;
  try {
    data = binding.getLocal();
  } catch {
    return { skip: 'unreadable' };
  }
  try {
    if (isEmptyValue(binding, data)) return { skip: 'empty' };
    const entry = { tool, data, updated_at: updatedAt };
    JSON.stringify(entry);
    return { entry };
  } catch {
    return { skip: 'unwritable' };
  }
}

/** Brings a tool and the account's row of it together, and starts to send what the account doesn't have. */
export async function syncPullOne(sync: Sync, tool: string): Promise<void> {
  if ((await pull(sync, tool)) === 'hasNews') void pushOne(sync, tool);
}

/**
 * Saves a tool whose row may have changed elsewhere since this device last saw it: written over, another device's
 * work could be lost.
 */
export async function sendAgain(sync: Sync, tool: string): Promise<void> {
  const outcome = await pull(sync, tool);
  if (outcome === 'hasNews') await pushOne(sync, tool);
  if (outcome === 'failed') recordFailure(sync, tool, sync.status.lastError ?? 'network');
}

/** Saves one tool by itself, in place of whatever the account holds of it. */
export async function pushOne(sync: Sync, tool: string): Promise<PushResult> {
  const { session } = sync;
  const binding = sync.bindings.get(tool);
  if (!session) return { ok: false, error: 'not_signed_in' };
  if (!binding) return { ok: false, error: 'not_bound' };
  const payload = payloadOf(binding, tool, now());
  if ('skip' in payload) {
    if (payload.skip !== 'empty') {
      return { ok: false, error: payload.skip === 'unreadable' ? 'getLocal_failed' : 'serialize_failed' };
    }
    console.warn('[Account] pushOne skipped — data equals emptyValue for tool:', tool);
    forget(sync, tool);
    settleStatus(sync);
    return { ok: true, skipped: true };
  }

  const body = JSON.stringify({ user_id: session.userId, ...payload.entry });
  if (body.length > MAX_PAYLOAD_BYTES) {
    refuseSize(sync, tool, body.length);
    settleStatus(sync);
    return { ok: false, error: 'payload_too_large', tool, sizeBytes: body.length };
  }

  setSyncStatus(sync, { state: 'syncing' });
  const stamp = now();
  try {
    await sync.service.save(body);
  } catch (error) {
    const reason = reasonOf(error);
    console.error(error instanceof Refusal ? '[Account] push error' : '[Account] push failed', tool, reason);
    if (isStillFor(sync, session.userId)) recordFailure(sync, tool, reason);
    return { ok: false, error: reason };
  }
  if (isStillFor(sync, session.userId)) {
    confirm(sync, payload.entry, stamp);
    sync.service.takeSnapshot();
    settleStatus(sync, { lastSyncAt: Date.now() });
  }
  return { ok: true };
}

/** Saves several tools in one request; where that fails, each by itself. */
export async function pushBatch(sync: Sync, tools: string[]): Promise<BatchResult | PushResult[]> {
  const { session } = sync;
  if (!session) return { ok: false, error: 'not_signed_in' };
  const entries = collectEntries(sync, tools);
  if (entries.length === 0) {
    if (tools.length > 0) settleStatus(sync, { lastSyncAt: Date.now() });
    return { ok: true, count: 0 };
  }

  setSyncStatus(sync, { state: 'syncing' });
  let answers: Awaited<ReturnType<typeof sync.service.saveBatch>>;
  try {
    answers = await sync.service.saveBatch(entries);
  } catch (error) {
    const what = error instanceof Refusal ? '[Account] pushBatch RPC error' : '[Account] pushBatch failed';
    console.error(what, reasonOf(error));
    return Promise.all(entries.map(({ tool }) => pushOne(sync, tool)));
  }
  if (!isStillFor(sync, session.userId)) return { ok: true, count: entries.length };

  const stamp = now();
  for (const entry of entries) {
    const answer = answers.find(({ tool }) => tool === entry.tool);
    if (answer?.ok === false) {
      console.error('[Account] pushBatch per-tool error', entry.tool, answer.error);
      recordFailure(sync, entry.tool, answer.error ?? 'refused');
    } else {
      confirm(sync, entry, stamp);
    }
  }
  sync.service.takeSnapshot();
  settleStatus(sync, entries.some(({ tool }) => sync.failed.has(tool)) ? {} : { lastSyncAt: Date.now() });
  return { ok: true, count: entries.length };
}

function collectEntries(sync: Sync, tools: string[]): SaveEntry[] {
  const updatedAt = now();
  const entries: SaveEntry[] = [];
  for (const tool of tools) {
    const binding = sync.bindings.get(tool);
    const payload = binding && payloadOf(binding, tool, updatedAt);
    if (!payload) continue;
    if ('skip' in payload) {
      if (payload.skip === 'empty') forget(sync, tool);
      continue;
    }
    const size = JSON.stringify(payload.entry).length;
    if (size > MAX_PAYLOAD_BYTES) refuseSize(sync, tool, size);
    else entries.push(payload.entry);
  }
  return entries;
}

/** The service has it: the tool is settled, and this device keeps a copy of its own. */
function confirm(sync: Sync, { tool, data }: SaveEntry, stamp: string): void {
  forget(sync, tool);
  setLocalTs(sync, tool, stamp);
  sync.vault.write(tool, data);
}

/** Trying again wouldn't help: the tool has to shrink first. */
function refuseSize(sync: Sync, tool: string, size: number): void {
  console.warn(`[Account] ${tool} is too large to save: ${size} of ${MAX_PAYLOAD_BYTES} characters.`);
  forget(sync, tool);
  sync.failed.set(tool, 'payload_too_large');
}

function recordFailure(sync: Sync, tool: string, reason: string): void {
  markOfflineDirty(sync, tool);
  sync.pending.delete(tool);
  sync.failed.delete(tool);
  sync.failed.set(tool, reason);
  settleStatus(sync);
  if (sync.isOnline()) scheduleRetry(sync, tool, () => sendAgain(sync, tool));
}

/** The sign-in that a request belonged to may have ended before its answer came. */
function isStillFor(sync: Sync, userId: string): boolean {
  return sync.session?.userId === userId;
}

function reasonOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

function now(): string {
  return new Date().toISOString();
}

import { sameJson } from '../../../lib/store/json';
import type { SyncedTool } from '../tools';
import type { Binding, Sync } from './state';

/** A store's value; null where it can't be read. */
export function readLocal(binding: Binding): unknown {
  try {
    return binding.getLocal() ?? null;
  } catch {
    return null;
  }
}

export function storageKey({ key, perUser }: SyncedTool, userId: string | undefined): string {
  return perUser ? key + userId : key;
}

/** What stands under a key in page storage; undefined where that isn't JSON. */
export function readStored({ storage }: Sync, key: string): unknown {
  const text = storage.getItem(key);
  // Each write in any window asks for many keys that are seldom there, and an error takes its time.
  if (text === null) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export function isEmptyValue(value: unknown, emptyValue: unknown): boolean {
  return emptyValue !== undefined && sameJson(value, emptyValue);
}

/** Whether a store's value is anything worth keeping. */
export function hasData(value: unknown, emptyValue: unknown): boolean {
  return (
    typeof value === 'object' &&
    value !== null &&
    Object.keys(value).length > 0 &&
    !isEmptyValue(value, emptyValue)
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

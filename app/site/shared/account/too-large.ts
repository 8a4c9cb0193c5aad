import { phrase } from '../../lib/page/translate';
import { readText, removeKey, writeText } from '../../lib/store/storage';
import { showNotice } from '../../lib/ui/overlays/notice';
import { isUnsaved } from './sync/queue';
import { ACCOUNT_FULL, type Sync, TOO_LARGE } from './sync/state';
import { type SyncedTool, syncedTools } from './tools';

/** Begins the keys that name the tools of which the user was told. */
const TOLD_PREFIX = 'qv_too_large_v1_';
const LONG_NOTICE_MS = 15_000;

/** What to tell of a tool that has more than the account takes, or has room for. */
export function whyTooLarge({ failed }: Sync, { name, title }: SyncedTool): string | undefined {
  const reason = failed.get(name);
  if (reason === TOO_LARGE)
    return phrase`“${phrase(title)}” holds more than your account takes. Delete something there, and all of it is saved.`;
  return reason === ACCOUNT_FULL
    ? phrase`Your account is full, so “${phrase(title)}” can’t all be saved. Delete something in any tool, and all of it is saved.`
    : undefined;
}

/** Tells the user once, until there is room again, that a tool has more than the account takes, or has room for: each page that opens finds that out. */
export function tellOfTooLarge(sync: Sync): void {
  /** Storage may be full, too. */
  const told = new Set<string>();
  sync.statusListeners.push(({ state }) => {
    if (state !== 'synced' && state !== 'error') return;
    for (const tool of syncedTools.filter(({ name }) => sync.bindings.has(name))) {
      const { name } = tool;
      const key = TOLD_PREFIX + name;
      const isTold = told.has(name) || readText(key) !== null;
      const message = whyTooLarge(sync, tool);
      if (message === undefined) {
        // Another window may still try to save it.
        if (!isTold || isUnsaved(sync, name)) continue;
        told.delete(name);
        removeKey(key);
      } else if (!isTold) {
        told.add(name);
        writeText(key, '1');
        showNotice(message, LONG_NOTICE_MS);
      }
    }
  });
}

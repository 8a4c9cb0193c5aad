import { phrase } from '../../lib/page/translate';
import { readText, removeKey, writeText } from '../../lib/store/storage';
import { showNotice } from '../../lib/ui/overlays/notice';
import { isUnsaved } from './sync/queue';
import { type Sync, TOO_LARGE } from './sync/state';
import { syncedTools } from './tools';

/** Begins the keys that name the tools of which the user was told. */
const TOLD_PREFIX = 'qv_too_large_v1_';
const LONG_NOTICE_MS = 15_000;

/** Tells the user once, until there is room again, that a tool has more than the account takes: each page that opens finds that out. */
export function tellOfTooLarge(sync: Sync): void {
  /** Storage may be full, too. */
  const told = new Set<string>();
  sync.statusListeners.push(({ state }) => {
    if (state !== 'synced' && state !== 'error') return;
    for (const { name, title } of syncedTools.filter((tool) => sync.bindings.has(tool.name))) {
      const key = TOLD_PREFIX + name;
      const isTold = told.has(name) || readText(key) !== null;
      if (sync.failed.get(name) !== TOO_LARGE) {
        // Another window may still try to save it.
        if (!isTold || isUnsaved(sync, name)) continue;
        told.delete(name);
        removeKey(key);
      } else if (!isTold) {
        told.add(name);
        writeText(key, '1');
        showNotice(
          phrase`“${phrase(title)}” holds more than your account takes. Delete something there, and all of it is saved.`,
          LONG_NOTICE_MS,
        );
      }
    }
  });
}

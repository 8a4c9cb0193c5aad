import { asText, asTime } from '../../lib/basics/values';
import { isRecord, readJson, recordIn, removeKey, tellStorageFull, writeJson } from '../../lib/store/storage';

/** How the session's documents stand, for the next page. */
const KEY = 'qv_collab_documents_v1';
const KEEP_MS = 1000;

/** Keeps the texts of a session on this device, for as long as it goes on. */
export function createKeeping(session: string) {
  const waiting = new Map<string, () => string>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isStorageFull = false;

  function found(): Record<string, unknown> {
    const found = readJson(KEY);
    return isRecord(found) && found.session === session ? found : {};
  }
  const stored = () => recordIn(found().documents);

  function keep(): void {
    clearTimeout(timer);
    timer = undefined;
    if (waiting.size === 0) return;
    const states = [...waiting].map(([id, state]) => [id, state()]);
    waiting.clear();
    const isKept = writeJson(KEY, {
      session,
      at: Date.now(),
      documents: { ...stored(), ...Object.fromEntries(states) },
    });
    // Once, for all may go on typing.
    if (!isKept && !isStorageFull) tellStorageFull();
    isStorageFull = !isKept;
  }
  window.addEventListener('pagehide', keep);

  return {
    /** When something was last kept; 0 where nothing is. */
    keptAt: () => asTime(found().at),
    read: (row: string) => asText(stored()[row]),
    /** Keeps a document's state after a pause, or when the page closes. */
    keepSoon(row: string, state: () => string): void {
      waiting.set(row, state);
      timer ??= setTimeout(keep, KEEP_MS);
    },
    end(): void {
      window.removeEventListener('pagehide', keep);
      clearTimeout(timer);
      removeKey(KEY);
    },
  };
}

import { isRecord, readJson, recordIn, removeKey, writeJson } from '../../lib/store/storage';

/** How the session's documents stand, for the next page. */
const KEY = 'qv_collab_documents_v1';
const KEEP_MS = 1000;

/** Keeps the texts of a session on this device, for as long as it goes on. */
export function createKeeping(session: string) {
  const waiting = new Map<string, () => string>();
  let timer: ReturnType<typeof setTimeout> | undefined;

  const stored = () => {
    const found = readJson(KEY);
    return isRecord(found) && found.session === session ? recordIn(found.documents) : {};
  };

  function keep(): void {
    clearTimeout(timer);
    timer = undefined;
    if (waiting.size === 0) return;
    const states = [...waiting].map(([id, state]) => [id, state()]);
    waiting.clear();
    writeJson(KEY, { session, documents: { ...stored(), ...Object.fromEntries(states) } });
  }
  window.addEventListener('pagehide', keep);

  return {
    read(id: string): string | undefined {
      const state = stored()[id];
      return typeof state === 'string' ? state : undefined;
    },
    /** Keeps a document's state after a pause, or when the page closes. */
    keepSoon(id: string, state: () => string): void {
      waiting.set(id, state);
      timer ??= setTimeout(keep, KEEP_MS);
    },
    end(): void {
      window.removeEventListener('pagehide', keep);
      clearTimeout(timer);
      removeKey(KEY);
    },
  };
}

import { isRecord, readJson, recordIn, removeKey, tellStorageFull, writeJson } from '../../lib/store/storage';

/** How the session's documents stand, for the next page. */
const KEY = 'qv_collab_documents_v1';
const KEEP_MS = 1000;

/** Keeps the texts of a session on this device, for as long as it goes on. */
export function createKeeping(session: string) {
  const waiting = new Map<string, () => string>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let isStorageFull = false;

  /** Of each document: how the text stands, and how it stood when the user's own copy last said the same. */
  const stored = (kind: 'documents' | 'agreed') => {
    const found = readJson(KEY);
    return isRecord(found) && found.session === session ? recordIn(found[kind]) : {};
  };

  function write(kind: 'documents' | 'agreed', states: object): boolean {
    const all = { documents: stored('documents'), agreed: stored('agreed') };
    return writeJson(KEY, { session, ...all, [kind]: { ...all[kind], ...states } });
  }

  function read(kind: 'documents' | 'agreed', id: string): string | undefined {
    const state = stored(kind)[id];
    return typeof state === 'string' ? state : undefined;
  }

  function keep(): void {
    clearTimeout(timer);
    timer = undefined;
    if (waiting.size === 0) return;
    const states = [...waiting].map(([id, state]) => [id, state()]);
    waiting.clear();
    const isKept = write('documents', Object.fromEntries(states));
    // Once, for all may go on typing.
    if (!isKept && !isStorageFull) tellStorageFull();
    isStorageFull = !isKept;
  }
  window.addEventListener('pagehide', keep);

  return {
    read: (id: string) => read('documents', id),
    agreed: (id: string) => read('agreed', id),
    agree(id: string, state: string): void {
      // An older state would make others' words the user's own, and so double them.
      if (!write('agreed', { [id]: state })) write('agreed', { [id]: undefined });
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

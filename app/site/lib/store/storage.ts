/** Page storage as every module uses it: by the shim that never fails, or directly where the shim isn't there. */
export function readText(key: string): string | null {
  try {
    return (window.safeLS ?? localStorage).getItem(key);
  } catch {
    return null;
  }
}

/** False when a full or refused storage didn't take the text: the page goes on with what it holds. */
export function writeText(key: string, text: string): boolean {
  try {
    (window.safeLS ?? localStorage).setItem(key, text);
  } catch {}
  return readText(key) === text;
}

export function removeKey(key: string): void {
  try {
    (window.safeLS ?? localStorage).removeItem(key);
  } catch {}
}

/** The value that a text means; undefined where it isn't JSON. */
export function parseJson(text: string | null): unknown {
  // Most keys are empty for most users, and an error takes longer than many a text.
  if (!text) return undefined;
  try {
    return JSON.parse(text) as unknown;
  } catch {
    return undefined;
  }
}

/** The stored value as it stands, or undefined when there is none or it isn't JSON. */
export function readJson(key: string): unknown {
  return parseJson(readText(key));
}

export function writeJson(key: string, value: unknown): boolean {
  return writeText(key, JSON.stringify(value));
}

declare global {
  interface Window {
    /** The disk is full: an ordinary browser takes what is written all the same, and forgets it when it closes. */
    qvForgets?: true;
  }
  interface WindowEventMap {
    /** A change of the user's was refused. The page's chrome answers by telling them: `ui/overlays/storage-full.ts`. */
    'qv:storage-full': Event;
    /** What was refused a moment ago has found room after all. */
    'qv:storage-taken': Event;
    /** A draft that was refused is no longer needed: what the user was told of it doesn't hold any more. */
    'qv:refused-draft-done': Event;
  }
}

export const isForgetful = () => window.qvForgets === true;

/** Has the user told that something of theirs was refused, in the words that all tools share. */
export function tellStorageFull(): void {
  window.dispatchEvent(new Event('qv:storage-full'));
}

export function tellStorageTaken(): void {
  window.dispatchEvent(new Event('qv:storage-taken'));
}

/**
 * Keeps a draft, of which the user is told when it is refused. One that is done has gone on to its store, or was given up: it
 * loses nothing, whether storage takes that or not.
 */
export function keepDraftJson(
  key: string,
  value: unknown,
  { isDone, wasRefused }: { isDone: boolean; wasRefused: boolean },
): boolean {
  if (!isDone) return keepJson(key, value);
  if (wasRefused) tellRefusedDraftDone();
  return writeJson(key, value);
}

/** To be called when a refused draft is done: nobody is to write it again. Its store tells by itself where it has no room either. */
export function tellRefusedDraftDone(): void {
  window.dispatchEvent(new Event('qv:refused-draft-done'));
}

/** `writeText` for what the user would miss: they are told when it is refused. */
export function keepText(key: string, text: string): boolean {
  const isKept = writeText(key, text);
  if (!isKept) tellStorageFull();
  return isKept;
}

export function keepJson(key: string, value: unknown): boolean {
  return keepText(key, JSON.stringify(value));
}

/** A value that lasts as long as the window. */
export function readSession(key: string): unknown {
  try {
    return JSON.parse(sessionStorage.getItem(key) ?? '') as unknown;
  } catch {
    return undefined;
  }
}

export function writeSession(key: string, value: unknown): void {
  try {
    sessionStorage.setItem(key, JSON.stringify(value));
  } catch {}
}

/** Calls back when another page has changed the value. */
export function followStored(key: string, listener: () => void): void {
  window.addEventListener('storage', (event) => {
    // Without a key, all of the storage has been emptied.
    if (event.key === key || event.key === null) listener();
  });
}

export function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

/** What came from outside, if it is a record; else an empty one. */
export function recordIn(found: unknown): Record<string, unknown> {
  return isRecord(found) ? found : {};
}

/** What came from outside, if it is a list; else an empty one. */
export function listIn(found: unknown): unknown[] {
  return Array.isArray(found) ? found : [];
}

/** A part of a store, as the pages' database has it: what is noted of it, and its text. */
export interface StoredPart {
  part: { name: string; version: string };
  text: string;
}

// The functions below travel to the page as text, so they can use nothing from outside themselves.

export function openParts(): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = indexedDB.open('qv-parts-v1');
    // The database has been lost; the pages would make it anew in the same way.
    request.onupgradeneeded = () => {
      request.result.createObjectStore('parts', { keyPath: 'name' });
      request.result.createObjectStore('texts');
    };
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

/** The names of all parts, with their versions. */
export function listParts(database: IDBDatabase): Promise<[name: string, version: string][]> {
  return new Promise((resolve, reject) => {
    const request = database.transaction('parts').objectStore('parts').getAll();
    request.onsuccess = () =>
      resolve(request.result.map(({ name, version }: StoredPart['part']) => [name, version]));
    request.onerror = () => reject(request.error);
  });
}

export function readPart(database: IDBDatabase, name: string): Promise<StoredPart> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(['parts', 'texts']);
    const part = transaction.objectStore('parts').get(name);
    const text = transaction.objectStore('texts').get(name);
    transaction.oncomplete = () => resolve({ part: part.result, text: text.result });
    transaction.onabort = () => reject(transaction.error);
  });
}

/** Puts a part back, unless there is a longer one by now. */
export function restorePart(database: IDBDatabase, { part, text }: StoredPart): Promise<void> {
  return new Promise((resolve, reject) => {
    const transaction = database.transaction(['parts', 'texts'], 'readwrite');
    const found = transaction.objectStore('texts').get(part.name);
    found.onsuccess = () => {
      if ((found.result ?? '').length >= text.length) return;
      transaction.objectStore('parts').put(part);
      transaction.objectStore('texts').put(text, part.name);
    };
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
}

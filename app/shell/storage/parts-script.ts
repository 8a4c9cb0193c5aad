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

/** The names of all parts, with their versions. One that can't be read is lost, and hides no other. */
export async function listParts(database: IDBDatabase): Promise<[name: string, version: string][]> {
  const ask = <Result>(find: (parts: IDBObjectStore) => IDBRequest<Result>) =>
    new Promise<Result>((resolve, reject) => {
      const request = find(database.transaction('parts').objectStore('parts'));
      request.onsuccess = () => resolve(request.result);
      request.onerror = () => reject(request.error);
    });
  const names = await ask((parts) => parts.getAllKeys());
  const found = await Promise.allSettled(
    names.map((name) => ask<StoredPart['part'] | undefined>((parts) => parts.get(name))),
  );
  return found.flatMap((each) =>
    each.status === 'fulfilled' && each.value ? [[each.value.name, each.value.version]] : [],
  );
}

/** A part as it is stored; nothing of one that can't be read. */
export function readPart(database: IDBDatabase, name: string): Promise<Partial<StoredPart>> {
  return new Promise((resolve) => {
    const transaction = database.transaction(['parts', 'texts']);
    const part = transaction.objectStore('parts').get(name);
    const text = transaction.objectStore('texts').get(name);
    transaction.oncomplete = () => resolve({ part: part.result, text: text.result });
    transaction.onabort = () => resolve({});
  });
}

/** Puts a part back, unless there is a longer one by now, or one that the pages have yet to find unreadable. */
export function restorePart(database: IDBDatabase, { part, text }: StoredPart): Promise<boolean> {
  return new Promise((resolve, reject) => {
    let isBack = false;
    const transaction = database.transaction(['parts', 'texts'], 'readwrite');
    const found = transaction.objectStore('texts').get(part.name);
    found.onsuccess = () => {
      if ((found.result ?? '').length >= text.length) return;
      transaction.objectStore('parts').put(part);
      transaction.objectStore('texts').put(text, part.name);
      isBack = true;
    };
    found.onerror = () => resolve(false);
    transaction.oncomplete = () => resolve(isBack);
    transaction.onabort = () => reject(transaction.error);
  });
}

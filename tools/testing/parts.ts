/*
 * Turns the values of whole tools into what a device would hold, and writes the database half of
 * that into a browser. For each tool the older records become parts, with their text kept under
 * the same name, while the recent rest goes into page storage as JSON. `onDevice` works on plain
 * data alone; `fillParts` then needs a page already open on the origin whose database is to be
 * filled.
 */
import type { Page } from 'playwright-core';
import { DOCS_KEY, docsForm } from '../../app/site/builder/core/store/docs-form';
import { libraryStore } from '../../app/site/highlights/core/items';
import { outdatedParts, partsKey, recordsOf, tooMany } from '../../app/site/lib/store/parts';
import type { StoredPart } from '../../app/site/lib/store/parts-database';
import type { StoreForm } from '../../app/site/lib/store/synced-store';
import { NOTEBOOK_KEY } from '../../app/site/notebook/core/store';
import { notebookForm } from '../../app/site/notebook/core/store/form';
import { userNotesStore } from '../../app/site/read/core/user-notes';
import { researchForm, SESSIONS_KEY } from '../../app/site/research/core/form';
import type { TenYears } from './ten-years';

/** What a device holds: page storage, and the database of older records. */
export interface DeviceData {
  storage: Record<string, string>;
  parts: StoredPart[];
  texts: Record<string, string>;
}

/** Values as they lie on a device whose user has never signed in: the recent records, and parts with the others. */
export function onDevice(values: TenYears): DeviceData {
  const data: DeviceData = { storage: {}, parts: [], texts: {} };
  function add<T>(key: string, tool: string, { empty, lasting }: StoreForm<T>, value: T): void {
    // A form without `lasting` adds nothing at all, not even to page storage.
    if (!lasting) return;
    const records = recordsOf(lasting, value);
    const old = tooMany(records, lasting.changedAt);
    for (const [name, part] of outdatedParts(tool, new Map(), records, old)) {
      data.parts.push({ name, version: 'first', owner: null, follows: null, isChanged: true });
      data.texts[name] = JSON.stringify(lasting.with(empty, part));
    }
    // The old records may leave only now: the parts above are cut from the full set.
    for (const id of old) records.delete(id);
    data.storage[key] = JSON.stringify(lasting.with(value, records));
    // The same word stands as the version of every part above. It is written even when no record
    // was old enough for a part.
    data.storage[partsKey(key)] = 'first';
  }
  add(DOCS_KEY, 'sermon_builder_docs', docsForm, values.bx_docs_v1);
  add(NOTEBOOK_KEY, 'notebook', notebookForm, values.bible_study_notebook_v1);
  add(libraryStore.key, libraryStore.tool, libraryStore, values.zan_library_v1);
  add(userNotesStore.key, userNotesStore.tool, userNotesStore, values.bible_user_notes_v1);
  add(SESSIONS_KEY, SESSIONS_KEY, researchForm, values.qv_chat_sessions_v1);
  return data;
}

/** Puts parts into the database of the page's device. The page must run no script of the application. */
export async function fillParts(page: Page, { parts, texts }: DeviceData): Promise<void> {
  await page.evaluate(
    async (all) => {
      const request = indexedDB.open('qv-parts-v1', 1);
      // Runs only where the database doesn't exist yet. The transaction below relies on both
      // stores being there.
      request.onupgradeneeded = () => {
        request.result.createObjectStore('parts', { keyPath: 'name' });
        request.result.createObjectStore('texts');
      };
      await new Promise((resolve) => request.addEventListener('success', resolve));
      const transaction = request.result.transaction(['parts', 'texts'], 'readwrite');
      for (const part of all.parts) transaction.objectStore('parts').put(part);
      // This store has no key path, so the name is handed over as the key.
      for (const [name, text] of Object.entries(all.texts)) transaction.objectStore('texts').put(text, name);
      await new Promise((resolve) => transaction.addEventListener('complete', resolve));
      request.result.close();
    },
    { parts, texts },
  );
}

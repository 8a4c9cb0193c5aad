/*
 * Opens the stores of documents and snapshots and hands them to the shell through one object,
 * builderData. News from the document store runs through fireRemoteUpdate to whoever has
 * registered with onRemoteDocsUpdate, while the fate of an earlier version is told to the user in
 * a notice. Preferences are read and written beside the documents, under a key of their own.
 */
import { readJson, recordIn, writeJson } from '../../lib/store/storage';
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import type { Fate } from '../../lib/ui/overlays/other-version';
import { lastOpen } from '../core/last-open';
import { newDoc } from '../core/new-doc';
import { normDoc, normSection, uid } from '../core/normalise';
import { openDocs } from '../core/store/docs';
import { openSnapshots } from '../core/store/snapshots';
import type { Doc } from '../core/types';
import type { BuilderData } from '../page-names';
import { debugRecovery } from './recovery';
import { state } from './state';

// The preferences belong to the device, and don't follow the account.
const PREFS_KEY = 'bx_prefs_v1';
const LONG_NOTICE_MS = 8000;

/**
 * The array is replaced and not changed in place, so a listener that takes itself off while news
 * goes round doesn't upset the running loop.
 */
let listeners: (() => void)[] = [];

function fireRemoteUpdate(): void {
  for (const listener of listeners) {
    // The try stands inside the loop, so that one listener that throws doesn't keep the later ones
    // from hearing.
    try {
      listener();
    } catch (error) {
      console.error('[BX_Data] onRemoteUpdate handler failed', error);
    }
  }
}

const NEWS: Record<Fate, string> = {
  'set aside': 'Updated from another device. The earlier version is under Snapshots.',
  joined: 'Updated from another device, together with what you wrote here.',
  'joined in part':
    'One text was also changed on another device. Yours stays, and the other version is under Snapshots.',
  'taken out':
    'Updated from another device. Some words that stood here were taken out: the earlier version is under Snapshots.',
};

/**
 * Stays silent about a document that isn't open.
 */
function tellOfEarlierVersion({ id }: Doc, fate: Fate): void {
  if (id === state.currentId) showNoticeAs('toast', NEWS[fate], LONG_NOTICE_MS);
}

export const docs = openDocs(fireRemoteUpdate, tellOfEarlierVersion);
export const snapshots = openSnapshots();

export const builderData: BuilderData = {
  uid: () => uid(),
  normDoc,
  normSection,
  newDoc,
  loadDocs: docs.load,
  saveDocs(list) {
    // Must be read before the save. The check below compares objects and not contents, so a stored
    // version in a new object counts as news.
    const before = docs.stored();
    const isKept = docs.saveChanged(list);
    // The shell must know that its documents are the stored versions now.
    if (docs.stored().some((doc) => !before.includes(doc))) fireRemoteUpdate();
    return isKept;
  },
  getCurrentId: lastOpen.id,
  setCurrentId: lastOpen.set,
  getPrefs() {
    const found = readJson(PREFS_KEY);
    return recordIn(found);
  },
  setPrefs: (prefs) => writeJson(PREFS_KEY, prefs ?? {}),
  onRemoteDocsUpdate(listener) {
    if (typeof listener === 'function') listeners = [...listeners, listener];
    return () => {
      listeners = listeners.filter((other) => other !== listener);
    };
  },
  debugRecovery: () => void debugRecovery(docs, fireRemoteUpdate),
};

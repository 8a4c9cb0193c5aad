import {
  readJson,
  readSession,
  readText,
  recordIn,
  writeJson,
  writeSession,
  writeText,
} from '../../lib/store/storage';
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import { newDoc } from '../core/new-doc';
import { normDoc, normSection, textOf, uid } from '../core/normalise';
import { type Fate, openDocs } from '../core/store/docs';
import { openSnapshots } from '../core/store/snapshots';
import type { Doc } from '../core/types';
import type { BuilderData } from '../page-names';
import { debugRecovery } from './recovery';
import { state } from './state';

// The open document's id and the preferences belong to the device, and don't follow the account.
const CURRENT_KEY = 'bx_current_v1';
const PREFS_KEY = 'bx_prefs_v1';
const LONG_NOTICE_MS = 8000;

let listeners: (() => void)[] = [];

function fireRemoteUpdate(): void {
  for (const listener of listeners) {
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
    'Updated from another device. One text was changed in both places: the earlier version is under Snapshots.',
};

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
    const before = docs.stored();
    const isKept = docs.saveChanged(list);
    // The shell must know that its documents are the stored versions now.
    if (docs.stored().some((doc) => !before.includes(doc))) fireRemoteUpdate();
    return isKept;
  },
  // Two tabs may have two documents, and each opens its own again.
  getCurrentId: () => textOf(readSession(CURRENT_KEY)) || (readText(CURRENT_KEY) ?? ''),
  setCurrentId(id = '') {
    writeSession(CURRENT_KEY, id);
    writeText(CURRENT_KEY, id);
  },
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

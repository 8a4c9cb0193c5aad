import { OWNER_KEY } from '../../lib/store/account';
import { readJson, readText, recordIn, writeJson } from '../../lib/store/storage';
import type { CostudyDoc } from './types';

export interface StoredDoc extends CostudyDoc {
  /**
   * The document's shared state, in base64. From the text alone a peer would add a second copy of it to the others'.
   */
  state?: string;
  /** Whether the user has written in it on this device. */
  hasWritten?: boolean;
}

export interface StoredSession {
  docs: StoredDoc[];
  activeId: string | null;
  removed: string[];
  /** When the user last came in; 0 before the first time. */
  joinedAt: number;
}

/** What the device keeps of each session, by its code. */
export interface DocsStorage {
  read(code: string): unknown;
  codes(): string[];
  /** False when there was no room. */
  write(code: string, entry: StoredSession): boolean;
}

const KEY = 'zan_costudy_docs_v1';

function entries(): Map<string, unknown> {
  return new Map(Object.entries(recordIn(readJson(KEY))));
}

export const pageStorage: DocsStorage = {
  read: (code) => entries().get(code),
  codes: () => [...entries().keys()],
  write(code, entry) {
    const userId = window.CostudySession?.getIdentity().userId;
    // The user has signed out, and what was wiped must not come back with the last write.
    if (userId && readText(OWNER_KEY) !== userId) return true;
    return writeJson(KEY, Object.fromEntries(entries().set(code, entry)));
  },
};

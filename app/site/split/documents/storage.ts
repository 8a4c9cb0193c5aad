import { asTime } from '../../lib/basics/values';
import { OWNER_KEY } from '../../lib/store/account';
import { parseList } from '../../lib/store/records';
import { readJson, readText, recordIn, writeJson } from '../../lib/store/storage';
import type { CostudyDoc } from './types';

export interface StoredDoc extends CostudyDoc {
  /**
   * The document's shared state, in base64. From the text alone a peer would add a second copy of it to the others'.
   */
  state?: string;
  /** Whether the user has written in it on this device. */
  hasWritten?: boolean;
  /** Who has sent it to the user, with their words. They are for the user alone. */
  gift?: string | undefined;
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
/** So many of the last sessions are kept whole. Of earlier ones, the documents stay in which the user has a part. */
const KEPT_WHOLE = 5;

function entries(): Map<string, unknown> {
  return new Map(Object.entries(recordIn(readJson(KEY))));
}

/** Page storage has room for all tools together. */
function withoutOld(sessions: Map<string, unknown>, userId: string): Record<string, unknown> {
  const read = [...sessions].map(([code, found]) => {
    const docs = parseList(recordIn(found).docs, (doc) => doc);
    const times = [recordIn(found).joinedAt, ...docs.map(({ updatedAt }) => updatedAt)].map(asTime);
    return { code, found, docs, lastUsed: Math.max(...times) };
  });
  const kept = read
    .sort((one, other) => other.lastUsed - one.lastUsed)
    .flatMap(({ code, found, docs }, index): [string, unknown][] => {
      if (index < KEPT_WHOLE) return [[code, found]];
      const own = docs.filter(({ hasWritten, ownerId }) => hasWritten || ownerId === userId);
      return own.length > 0 ? [[code, { ...recordIn(found), docs: own }]] : [];
    });
  return Object.fromEntries(kept);
}

export const pageStorage: DocsStorage = {
  read: (code) => entries().get(code),
  codes: () => [...entries().keys()],
  write(code, entry) {
    const userId = window.CostudySession?.getIdentity().userId;
    // The user has signed out, and what was wiped must not come back with the last write.
    if (userId && readText(OWNER_KEY) !== userId) return true;
    return writeJson(KEY, withoutOld(entries().set(code, entry), userId ?? ''));
  },
};

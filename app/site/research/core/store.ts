import { holdersAmong } from '../../lib/store/holders';
import { sameJson } from '../../lib/store/json';
import { createReader } from '../../lib/store/reader';
import { readJson, readText, writeText } from '../../lib/store/storage';
import { createStore, type StoreParts } from '../../lib/store/synced-store';
import { normalizeSaved, type SavedItem, type SavedRecord, savedStore } from '../../topics/core/saved-items';
import { createSavedStore } from '../../topics/core/saved-store';
import { researchForm, SESSIONS_KEY, tagId } from './form';
import { withLegacySaved } from './legacy';
import { ownOf, type ShareNote, withShared } from './saved';
import { isLive } from './sessions';
import { trimState } from './trim';
import type { ChatHistoryState, Library } from './types';

const MIGRATED_KEY = 'zan_chat_library_migrated_v2';

export const sessionsStore: StoreParts<ChatHistoryState> = {
  ...researchForm,
  key: SESSIONS_KEY,
  tool: SESSIONS_KEY,
  holders({ sessions, folders }, held) {
    // Saved searches and topics lie in the same folders.
    const saved = held
      ? savedStore.parse(held.get(savedStore.tool))
      : createReader<SavedRecord[]>(savedStore)();
    const items = [...sessions, ...saved].filter(({ deleted }) => !deleted);
    return holdersAmong(
      folders.filter(isLive).map(({ id }) => id),
      items.map(({ folderId }) => folderId),
    );
  },
};

/** The research library in page storage and in the account. Change it with the pure functions beside this file. */
export interface ResearchStore {
  /** Sessions and folders, with the deleted ones. */
  state(): ChatHistoryState;
  /** The saved items, filled in, with the deleted ones. Never to be changed in place. */
  saved(): SavedItem[];
  /** Writes the parts that are given. False when page storage took no more. */
  write(library: Partial<Library>): boolean;
  /** For these two, see `SyncedStore`. */
  isKept(): Promise<boolean>;
  whole(): Promise<boolean>;
  /** What may be old, or still on its way from the account: `pick` looks until it is there, or surely isn't. */
  find<Found>(pick: () => Found | undefined): Promise<Found | undefined>;
  /** Takes in a friend's research; null where that is no research. */
  importShared(snapshot: unknown, note?: ShareNote): Taken | null;
}

/** What became of a friend's research. */
interface Taken {
  id: string;
  /** Whether anything of it is new: all of it, or what an item now has besides that was there already. */
  isNew: boolean;
  isRenewed: boolean;
  /** False when page storage took no more. */
  isKept: boolean;
}

/** `onNews` hears of the changes of other scripts, pages and devices. */
export function openResearch(onNews?: () => void): ResearchStore {
  const sessions = createStore({ ...sessionsStore, onNews });
  const items = createSavedStore(onNews);

  /** The stored list, when it was last found to need no filling in. */
  let complete: SavedRecord[] | undefined;

  function saved(): SavedItem[] {
    const stored = items.read();
    if (stored === complete) return stored as SavedItem[];
    const now = Date.now();
    const list = stored.map((record) => normalizeSaved(record, now));
    if (readText(MIGRATED_KEY)) {
      if (sameJson(list, stored)) complete = stored;
      else items.write(list);
      return list;
    }
    const all = withLegacySaved(list, readJson('zan_saved_topics_v1'), readJson('bhs_saved_v1'), now);
    if (sameJson(all, stored) || items.write(all)) writeText(MIGRATED_KEY, '1');
    return all;
  }

  function write({ state, saved }: Partial<Library>): boolean {
    const hasRoomForItems = !saved || items.write(saved);
    const hasRoomForState = !state || sessions.write(trimState(state), tagsTakenAway(sessions.read(), state));
    return hasRoomForItems && hasRoomForState;
  }

  const both = async (question: 'isKept' | 'whole') =>
    (await Promise.all([sessions[question](), items[question]()])).every(Boolean);

  return {
    state: sessions.read,
    saved,
    write,
    isKept: () => both('isKept'),
    whole: () => both('whole'),
    find: (pick) => firstOf(sessions.find(pick), items.find(pick)),
    importShared(snapshot, note) {
      const before = saved();
      const saving = withShared(before, snapshot, note, Date.now());
      if (!saving) return null;
      const own = ownOf(sessions.read().sessions, snapshot, note);
      if (own) return { id: own.id, isNew: false, isRenewed: false, isKept: true };
      const { id } = saving.item;
      const isNew = saving.list !== before;
      const isRenewed = isNew && before.some((item) => item.id === id && !item.deleted);
      return { id, isNew, isRenewed, isKept: !isNew || items.write(saving.list) };
    },
  };
}

/** The first of these answers that is something; nothing where none is. */
function firstOf<Found>(...answers: Promise<Found | undefined>[]): Promise<Found | undefined> {
  const found = answers.map(async (answer) => (await answer) ?? Promise.reject());
  return Promise.any(found).catch(() => undefined);
}

function tagsTakenAway(before: ChatHistoryState, after: ChatHistoryState): string[] {
  const former = new Map(before.sessions.map(({ id, tags }) => [id, tags]));
  return after.sessions.flatMap((session) =>
    (former.get(session.id) ?? [])
      .filter((tag) => !session.tags.includes(tag))
      .map((tag) => tagId(session, tag)),
  );
}

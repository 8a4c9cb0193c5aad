import { parseList } from '../../lib/store/records';
import { keepJson, readJson, readText, writeText } from '../../lib/store/storage';
import { savedId } from '../../topics/core/saved-items';

/** Where saved topics lay before there was a library, and still do on a page without one. */
const LEGACY_KEY = 'zan_saved_topics_v1';
const MAX_LEGACY = 50;
const MOVED_KEY = 'zan_explorer_topic_lib_migrated_v1';

function legacyList(): { n: string; at?: number }[] {
  return parseList(readJson(LEGACY_KEY), ({ n, q, at }) =>
    typeof n === 'string' && q === undefined ? { n, at: typeof at === 'number' ? at : undefined } : undefined,
  );
}

const savedTopic = (name: string) =>
  window.ChatHistory?.listSavedItems().find(({ type, n }) => type === 'topic' && n === name);

function saveInLibrary(n: string, time = Date.now()): boolean {
  if (savedTopic(n)) return true;
  const item = { id: savedId({ n }), type: 'topic', n, mode: 'standard', tags: [], pinned: false };
  return Boolean(window.ChatHistory?.saveItem({ ...item, created: time, updated: time }));
}

export function isTopicSaved(name: string): boolean {
  if (savedTopic(name)) return true;
  const hasMoved = window.ChatHistory && readText(MOVED_KEY);
  return !hasMoved && legacyList().some(({ n }) => n === name);
}

export async function saveTopicBookmark(name: string): Promise<void> {
  if (saveInLibrary(name)) {
    // What storage has refused is gone with the page, and must not be called saved.
    if (!(await window.ChatHistory?.isKept())) unsaveTopicBookmark(name);
    return;
  }
  if (legacyList().some(({ n }) => n === name)) return;
  keepJson(LEGACY_KEY, [{ n: name, at: Date.now() }, ...legacyList()].slice(0, MAX_LEGACY));
}

export function unsaveTopicBookmark(name: string): void {
  const item = savedTopic(name);
  if (item && window.ChatHistory?.removeSavedItem(item.id)) return;
  const others = legacyList().filter(({ n }) => n !== name);
  keepJson(LEGACY_KEY, others);
}

/** Moves topics that were saved before into the library. From then on it alone says what is saved. */
export function migrateLegacyBookmarks(): void {
  if (!window.ChatHistory || readText(MOVED_KEY)) return;
  for (const { n, at } of legacyList()) saveInLibrary(n, at);
  writeText(MOVED_KEY, '1');
}

import { asText, asTime } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { listIn, recordIn, tellStorageFull } from '../../lib/store/storage';
import type { KeptSession } from '../session/types';
import { type Desk, type HeldDoc, isDear, ownViewer } from './desk';
import { docFrom, UNTITLED } from './records';
import type { StoredDoc } from './storage';

const PERSIST_MS = 1000;
/** Beyond so many characters, only the documents are kept in which the user has a part. The others have the rest. */
const MOST_KEPT = 1_500_000;
/** The code under which documents are kept that were made before any session. */
const NO_SESSION = 'local';

export function schedulePersist(desk: Desk): void {
  clearTimeout(desk.persistTimer);
  desk.persistTimer = setTimeout(() => persistNow(desk), PERSIST_MS);
}

/** Writes the documents now, if a change waits to be written. */
export function persistNow(desk: Desk): void {
  if (desk.persistTimer === undefined && !desk.isStorageFull) return;
  clearTimeout(desk.persistTimer);
  desk.persistTimer = undefined;
  const code = desk.code ?? NO_SESSION;
  const others = readStored(desk, code);
  for (const id of others.removed) desk.removed.add(id);
  const entry = {
    docs: joinStored(desk, others.docs),
    activeId: desk.openId ?? null,
    removed: [...desk.removed],
    joinedAt: Math.max(desk.joinedAt, others.joinedAt),
  };
  const isMuch = JSON.stringify(entry).length > MOST_KEPT;
  const dear = entry.docs.filter((doc) => isDear(desk, doc));
  const isKept =
    (!isMuch && desk.storage.write(code, entry)) || desk.storage.write(code, { ...entry, docs: dear });
  // Once, for the others of a session may go on typing.
  if (!isKept && !desk.isStorageFull) tellStorageFull();
  desk.isStorageFull = !isKept;
}

/**
 * This window's documents, with what another window of the account has kept of them: it may know documents, or have
 * heard edits, that haven't come here.
 */
function joinStored({ docs, removed }: Desk, stored: HeldDoc[]): StoredDoc[] {
  const own = [...docs.values()].map((doc) => {
    const other = stored.find(({ id }) => id === doc.id);
    if (other?.state) doc.live?.apply(other.state);
    if (other?.hasWritten) doc.hasWritten = true;
    return storedForm(!doc.live && other && other.updatedAt > doc.updatedAt ? other : doc);
  });
  const others = stored.filter(({ id }) => !docs.has(id)).map(storedForm);
  return [...own, ...others].filter(({ id }) => !removed.has(id));
}

/** Takes up the documents that the device has of the session. One in memory stays, unless the stored one is later. */
export function loadStored(desk: Desk, code: string): void {
  const { docs, removed, activeId } = readStored(desk, code);
  for (const id of removed) desk.removed.add(id);
  for (const doc of docs) {
    const held = desk.docs.get(doc.id);
    if (!desk.removed.has(doc.id) && (!held || doc.updatedAt > held.updatedAt)) desk.docs.set(doc.id, doc);
  }
  if (desk.docs.has(activeId)) desk.openId ??= activeId;
}

/** Also those without a document: the page may have been reloaded before anybody wrote one. */
export function keptSessions(desk: Desk): KeptSession[] {
  const sessions = desk.storage.codes().map((code) => {
    const { docs, joinedAt } = readStored(desk, code);
    const titles = docs.map(({ title }) => title || UNTITLED);
    return { code, titles, lastUsed: Math.max(joinedAt, ...docs.map(({ updatedAt }) => updatedAt)) };
  });
  return sessions.filter(({ code, lastUsed }) => code !== NO_SESSION && lastUsed > 0);
}

function readStored(desk: Desk, code: string) {
  const entry = recordIn(desk.storage.read(code));
  const { userId } = ownViewer(desk);
  const parse = (found: Record<string, unknown>): HeldDoc => {
    const state = asText(found.state) || undefined;
    // A title that the user has emptied stays empty, or taking it up would count as an edit.
    return {
      ...docFrom(found),
      title: asText(found.title),
      state,
      isOwn: !state && found.ownerId === userId,
      hasWritten: found.hasWritten === true,
    };
  };
  return {
    docs: parseList(entry.docs, parse).filter(({ id }) => id),
    removed: listIn(entry.removed).map(asText),
    activeId: asText(entry.activeId),
    joinedAt: asTime(entry.joinedAt),
  };
}

function storedForm(doc: HeldDoc): StoredDoc {
  const { id, title, body, refs, tags, createdAt, updatedAt, ownerId, ownerName, hasWritten } = doc;
  return {
    id,
    title,
    body,
    refs,
    tags,
    createdAt,
    updatedAt,
    ownerId,
    ownerName,
    hasWritten,
    state: doc.live?.state() ?? doc.state,
  };
}

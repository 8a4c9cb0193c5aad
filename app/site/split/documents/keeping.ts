import { asText } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { isRecord, tellStorageFull } from '../../lib/store/storage';
import { type Desk, type HeldDoc, ownViewer } from './desk';
import { docFrom } from './records';
import type { StoredDoc } from './storage';

const PERSIST_MS = 1000;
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
  const entry = {
    docs: [...desk.docs.values()].map(storedForm),
    activeId: desk.openId ?? null,
    removed: [...desk.removed],
  };
  const isKept = desk.storage.write(desk.code ?? NO_SESSION, entry);
  // Once, for the others of a session may go on typing.
  if (!isKept && !desk.isStorageFull) tellStorageFull();
  desk.isStorageFull = !isKept;
}

/** Takes up the documents that the device has of the session. One in memory stays, unless the stored one is later. */
export function loadStored(desk: Desk, code: string): void {
  const entry = desk.storage.read(code);
  if (!isRecord(entry)) return;
  const { userId } = ownViewer(desk);
  const parse = (found: Record<string, unknown>): HeldDoc => {
    const state = asText(found.state) || undefined;
    // A title that the user has emptied stays empty, or taking it up would count as an edit.
    return {
      ...docFrom(found),
      title: asText(found.title),
      state,
      isOwn: !state && found.ownerId === userId,
    };
  };
  for (const id of Array.isArray(entry.removed) ? entry.removed : []) desk.removed.add(asText(id));
  for (const doc of parseList(entry.docs, parse)) {
    const held = desk.docs.get(doc.id);
    if (doc.id && !desk.removed.has(doc.id) && (!held || doc.updatedAt > held.updatedAt))
      desk.docs.set(doc.id, doc);
  }
  if (desk.docs.has(asText(entry.activeId))) desk.openId ??= asText(entry.activeId);
}

function storedForm(doc: HeldDoc): StoredDoc {
  const { id, title, body, refs, tags, createdAt, updatedAt, ownerId, ownerName } = doc;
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
    state: doc.live?.state() ?? doc.state,
  };
}

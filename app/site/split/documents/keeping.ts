import { asText, asTime } from '../../lib/basics/values';
import { joinPlainTexts } from '../../lib/store/join/texts';
import { parseList } from '../../lib/store/records';
import { listIn, recordIn, tellStorageFull } from '../../lib/store/storage';
import type { KeptSession } from '../session/types';
import { type Desk, type HeldDoc, isDear, ownViewer } from './desk';
import { docFrom, joinRefs, UNTITLED } from './records';
import type { StoredDoc } from './storage';

const PERSIST_MS = 1000;
/** Beyond so many characters, only the documents are kept in which the user has a part. The others have the rest. */
const MOST_KEPT = 1_500_000;
/** The code under which documents are kept that were made before any session. */
const NO_SESSION = 'local';

export function schedulePersist(desk: Desk): void {
  // Where several write, there may be no pause for minutes. What another window has written may come into the field.
  desk.persistTimer ??= setTimeout(() => desk.fields.body.betweenLetters(() => persistNow(desk)), PERSIST_MS);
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
  const isKept = [...(isMuch ? [] : [entry.docs]), dear].some((docs) => {
    if (!desk.storage.write(code, { ...entry, docs })) return false;
    for (const form of docs) Object.assign(desk.docs.get(form.id) ?? {}, { seen: form });
    return true;
  });
  // Once, for the others of a session may go on typing.
  if (!isKept && !desk.isStorageFull) tellStorageFull();
  desk.isStorageFull = !isKept;
}

/** This window's documents, with those that only another window of the account knows. */
function joinStored(desk: Desk, stored: HeldDoc[]): StoredDoc[] {
  for (const other of stored) joinWith(desk, other);
  const others = stored.filter(({ id }) => !desk.docs.has(id));
  return [...desk.docs.values(), ...others].filter(({ id }) => !desk.removed.has(id)).map(storedForm);
}

/** Joins a document with what another window has stored of it. */
function joinWith(desk: Desk, stored: HeldDoc): void {
  const doc = desk.docs.get(stored.id);
  if (!doc) return;
  if (stored.hasWritten) doc.hasWritten = true;
  const { state, body, refs, title, updatedAt } = stored;
  const { seen } = doc;
  if (body === seen?.body && state === seen.state) return;
  doc.seen = stored;
  if (doc.live) {
    if (state) doc.live.bring(state, body);
    return;
  }
  const isLater = updatedAt > doc.updatedAt;
  // Without what both began from, the later one has all that there is.
  const before = seen?.body ?? (isLater ? doc.body : body);
  const keepBoth = (_: string[], ...both: [string[], string[]]) => both.flat();
  doc.body = joinPlainTexts(before, doc.body, body, keepBoth) ?? doc.body;
  if (state !== seen?.state) doc.state = state;
  if (isLater) Object.assign(doc, { title, updatedAt });
  doc.refs = joinRefs(doc.refs, refs);
  if (doc.id === desk.openId) for (const field of Object.values(desk.fields)) field.show();
}

/** Takes up the documents that the device has of the session. */
export function loadStored(desk: Desk, code: string): void {
  const { docs, removed, activeId } = readStored(desk, code);
  for (const id of removed) desk.removed.add(id);
  for (const doc of docs) {
    if (desk.docs.has(doc.id)) joinWith(desk, doc);
    else if (!desk.removed.has(doc.id)) desk.docs.set(doc.id, { ...doc, seen: doc });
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
      gift: asText(found.gift) || undefined,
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
  // It may put something back into the rest.
  const state = doc.live?.state() ?? doc.state;
  const { id, title, body, refs, tags, createdAt, updatedAt, ownerId, ownerName, hasWritten, gift } = doc;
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
    gift,
    state,
  };
}

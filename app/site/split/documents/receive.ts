import { asText, asTime } from '../../lib/basics/values';
import { parseList } from '../../lib/store/records';
import { isRecord } from '../../lib/store/storage';
import type { CostudyBusMessage } from '../session/types';
import { askForMissing, askForState, discard, hearAll, setUp, tellLacking, writeMeta } from './changes';
import { answer, type Desk, emitDocs, type HeldDoc, isDear, ownViewer, send, sendList } from './desk';
import { schedulePersist } from './keeping';
import { bodyFrom, docFrom, joinRefs, refsFrom, snapshotOf, titleFrom } from './records';

type Data = Record<string, unknown>;

/** So many documents one person may bring into a session. With more, the pages of all would stand still. */
const MOST_BROUGHT = 100;
/** So many one may tell of in all: those that others have brought, too, who may have left. */
const MOST_TOLD = 500;
/** From then on a text rests, so many times as long. */
const LONG_MS = 5;
const RESTS = 4;
/** Each id goes on to all who come. */
const MAX_ID_LENGTH = 100;

/** Takes a peer's message. Each reaches every peer, so all of them answer each request. */
export function receive(
  desk: Desk,
  { event, data, fromKey, fromUserId, isVouchedFor }: CostudyBusMessage,
): void {
  const by = (isVouchedFor && fromUserId) || undefined;
  if (!desk.isLive) return;
  if (event === 'y_update' || event === 'y_state_res') desk.livePeers.add(fromKey);
  const doc = desk.docs.get(asText(data.docId ?? data.id));
  if (event === 'doc_list_req') answer(desk, 'list', () => sendList(desk));
  else if (event === 'doc_list') mergeList(desk, data.docs, by);
  else if (event === 'doc_add') takeNew(desk, data, by);
  else if (!doc) return;
  else if (event === 'doc_remove') lose(desk, doc, fromUserId);
  else if (event === 'doc_meta')
    // Between those with the library and those without, each passes it on.
    answer(desk, `meta ${fromUserId} ${doc.id}`, () => takeWholeMeta(desk, doc, data, fromKey));
  else if (event === 'doc_body') takeWholeBody(desk, doc, data);
  else if (event === 'y_state_req') tellLacking(desk, doc, data.extent, true);
  else if (event === 'y_state_res') hearState(desk, doc, data, by);
  else if (event === 'y_update') takePayload(desk, doc, 'pendingUpdate', data.update, by);
  else if (event === 'y_awareness') doc.live?.applyAwareness(asText(data.update));
}

/** Removes a document for a peer. Who has it open, has made it or has written in it is told, and may keep the last of it. */
function lose(desk: Desk, doc: HeldDoc, userId: string | null): void {
  const by = nameOf(desk, userId);
  if (isDear(desk, doc)) desk.events.emit('doc-removed', { snapshot: snapshotOf(doc), by });
  discard(desk, doc);
}

/** The name by which the session knows somebody who is there. */
function nameOf(desk: Desk, userId: string | null): string {
  const people = desk.session()?.participants() ?? [];
  return people.find((person) => person.userId === userId)?.name ?? '';
}

/**
 * Whether a peer's word of a document counts. One who speaks of a removed document is told that it has gone. `by` is the
 * sender, where the service vouches for them.
 */
function admit(desk: Desk, entry: Data, by = ''): boolean {
  const id = asText(entry.id);
  if (desk.removed.has(id)) answer(desk, `gone ${id}`, () => send(desk, 'doc_remove', { id }));
  if (!id || id.length > MAX_ID_LENGTH || desk.removed.has(id)) return false;
  if (desk.docs.has(id)) return true;
  const [told, brought] = [by, `${by} ${asText(entry.ownerId)}`].map((name) => {
    const count = desk.brought.get(name) ?? 0;
    desk.brought.set(name, count + 1);
    return count;
  }) as [number, number];
  return brought < MOST_BROUGHT && told < MOST_TOLD;
}

function mergeList(desk: Desk, list: unknown, by: string | undefined): void {
  const once = new Map(parseList(list, (entry) => entry).map((entry) => [asText(entry.id), entry]));
  const entries = [...once.values()].filter((entry) => admit(desk, entry, by));
  for (const entry of entries) setUpOrAsk(desk, learn(desk, entry, by));
  if (entries.length === 0) return;
  emitDocs(desk);
  schedulePersist(desk);
}

function setUpOrAsk(desk: Desk, doc: HeldDoc): void {
  if (desk.library) setUp(desk, doc);
  else askForState(desk, doc);
}

/** The document that a peer speaks of, held from now on. Its text and references come in messages of their own. */
function learn(desk: Desk, entry: Data, by: string | undefined): HeldDoc {
  const name = nameOf(desk, asText(entry.ownerId));
  const isUser = entry.ownerId === ownViewer(desk).userId;
  // Whoever is there says themselves what is theirs. The user would have to keep it, and be asked what becomes of it.
  const isForged = entry.ownerId !== by && (isUser || (by !== undefined && name !== ''));
  const owner = isForged ? { ownerId: '', ownerName: '' } : { ownerName: name || entry.ownerName };
  const heard = docFrom({ ...entry, ...owner, body: '', refs: [], tags: [] });
  const doc: HeldDoc = desk.docs.get(heard.id) ?? heard;
  desk.docs.set(doc.id, doc);
  if (heard.updatedAt > doc.updatedAt) {
    doc.updatedAt = heard.updatedAt;
    if (entry.title && !doc.live) doc.title = heard.title;
  }
  doc.ownerId ||= heard.ownerId;
  doc.ownerName ||= heard.ownerName;
  return doc;
}

function takeNew(desk: Desk, { doc: about, snapshot, state }: Data, by: string | undefined): void {
  if (!isRecord(about)) return;
  // Only its maker announces a document. Lists also tell of those that others have made.
  const entry: Data = { ...about, ownerId: by ?? about.ownerId };
  if (!admit(desk, entry, by)) return;
  const isNew = !desk.docs.has(asText(entry.id));
  const doc = learn(desk, entry, by);
  if (isNew && isRecord(snapshot)) {
    const { body, refs, tags } = docFrom(snapshot);
    doc.tags = tags;
    // Where there is no state, the document's maker lacks the library, and the copy is all that there is to begin from.
    if (!state) Object.assign(doc, { body, firstBody: body, refs, updatedAt: Date.now() });
  }
  setUp(desk, doc);
  takePayload(desk, doc, 'pendingState', state, by);
  emitDocs(desk);
  schedulePersist(desk);
}

/** Takes a peer's answer, and tells what that peer lacks in its turn. */
function hearState(desk: Desk, doc: HeldDoc, { state, extent }: Data, by: string | undefined): void {
  takePayload(desk, doc, 'pendingState', state, by);
  tellLacking(desk, doc, extent, false);
}

function takePayload(
  desk: Desk,
  doc: HeldDoc,
  slot: 'pendingState' | 'pendingUpdate',
  found: unknown,
  by: string | undefined,
): void {
  const payload = { payload: asText(found), by };
  if (doc.live) {
    doc.heard = [...(doc.heard ?? []), payload];
    if (!doc.restTimer) desk.fields.body.betweenLetters(() => takeHeard(desk, doc));
  } else if (payload.payload) doc[slot] = payload;
}

/** The longer a text takes to join with what has come, the longer it rests: the user has to get a word in. */
function takeHeard(desk: Desk, doc: HeldDoc): void {
  if (!doc.heard?.length || doc.restTimer) return;
  const began = performance.now();
  hearAll(doc);
  askForMissing(desk, doc);
  const took = performance.now() - began;
  if (took < LONG_MS) return;
  doc.restTimer = setTimeout(() => {
    doc.restTimer = undefined;
    desk.fields.body.betweenLetters(() => takeHeard(desk, doc));
  }, took * RESTS);
}

function takeWholeMeta(desk: Desk, doc: HeldDoc, { title, refs }: Data, fromKey: string): void {
  // Between live peers the change has come already. Written again, it would undo what has been typed since.
  if (doc.live && desk.livePeers.has(fromKey)) return;
  writeMeta(desk, doc, {
    ...(typeof title === 'string' && { title: titleFrom(title) }),
    ...(Array.isArray(refs) && { refs: joinRefs(refsFrom(refs), doc.refs) }),
  });
}

/** Takes a whole text from a peer. This is for those without the library: the last writer wins. */
function takeWholeBody(desk: Desk, doc: HeldDoc, { body, ts }: Data): void {
  const time = asTime(ts);
  if (doc.live || (time && time <= (doc.lastBodyTime ?? 0))) return;
  Object.assign(doc, { body: bodyFrom(body), lastBodyTime: time || Date.now(), updatedAt: Date.now() });
  if (doc.id === desk.openId && !desk.fields.body.hasFocus()) desk.fields.body.show();
  schedulePersist(desk);
}

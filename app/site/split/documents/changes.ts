import { createLosses } from '../../lib/live/losses';
import { type Desk, emitDocs, emitViewers, type HeldDoc, isDear, ownViewer, send } from './desk';
import { schedulePersist } from './keeping';
import { createLiveDoc, type LiveDoc, type Meta } from './live-doc';
import { snapshotOf } from './records';
import type { CostudyDocSnapshot } from './types';

// What can happen to one document, whether by the user's hand or by a peer's.

/** How long a whole title or text waits for the next key before it is sent. */
const PAUSE_MS = 250;

/** A sentence that somebody writes anew is no loss of which all have to hear. */
const isMuch = (count: number, all: number) => count > 40 || (count > 4 && count * 2 > all);

/** Makes a document live, from where it was left. What was changed meanwhile without the library becomes one edit. */
export function setUp(desk: Desk, doc: HeldDoc): void {
  if (!desk.library || !desk.isLive || doc.live) return;
  const losses = createLosses<CostudyDocSnapshot>(({ body }) => body, isMuch);
  const { live, listen } = createLiveDoc(desk.library, doc.id, ownViewer(desk));
  resume(live, doc);
  doc.live = live;
  listen({
    onUpdate(update) {
      if (!send(desk, 'y_update', { docId: doc.id, update })) doc.isAhead = true;
      doc.updatedAt = Date.now();
      schedulePersist(desk);
    },
    onBody(edits) {
      const before = edits && losses(snapshotOf(doc), live.body());
      if (before && isDear(desk, doc)) desk.events.emit('doc-emptied', { snapshot: before });
      doc.body = live.body();
      if (doc.id === desk.openId) desk.fields.body.show(edits);
      schedulePersist(desk);
    },
    onMeta: () => takeMeta(desk, doc, live.meta()),
    onAwareness(update) {
      if (update) send(desk, 'y_awareness', { docId: doc.id, update });
      if (doc.id === desk.openId) emitViewers(desk);
    },
  });
  for (const heard of [doc.pendingState, doc.pendingUpdate]) if (heard) live.hear(heard);
  doc.pendingState = doc.pendingUpdate = undefined;
  schedulePersist(desk);
  exchangeState(desk, doc);
}

function resume(live: LiveDoc, { state, body, firstBody = body, title, refs, isOwn }: HeldDoc): void {
  if (state && live.apply(state)) live.setBody(body);
  else live.seed(firstBody, body);
  const written = live.meta();
  live.setMeta({
    ...((isOwn || 'title' in written) && { title }),
    ...((isOwn || 'refs' in written) && { refs }),
  });
}

/** Exchanges whole states with the peers, both ways: either side may hold edits that the other has never heard of. */
export function exchangeState(desk: Desk, doc: HeldDoc): void {
  doc.live?.meet();
  send(desk, 'y_state_req', { docId: doc.id });
  sendState(desk, doc);
}

export function sendState(desk: Desk, doc: HeldDoc): void {
  const { id, live } = doc;
  if (live && send(desk, 'y_state_res', { docId: id, state: live.state() })) doc.isAhead = false;
}

/** Ends a document's live form. The document keeps its state, from which it can be set up again. */
export function dispose(doc: HeldDoc): void {
  doc.state = doc.live?.state() ?? doc.state;
  doc.live?.dispose();
  doc.live = doc.pendingState = doc.pendingUpdate = undefined;
  clearTimeout(doc.metaTimer);
  clearTimeout(doc.bodyTimer);
}

/** Tells the peers that a document has been made or, where it is no longer held, removed. */
export function announce(desk: Desk, id: string): void {
  const doc = desk.docs.get(id);
  const isTold = doc ? announceNew(desk, doc) : send(desk, 'doc_remove', { id });
  if (isTold) desk.untold.delete(id);
  else desk.untold.add(id);
}

function announceNew(desk: Desk, doc: HeldDoc): boolean {
  const { id, title, createdAt, ownerId, ownerName, live } = doc;
  if (!live) doc.firstBody = doc.body;
  const about = { id, title, createdAt, ownerId, ownerName };
  return send(desk, 'doc_add', { doc: about, snapshot: snapshotOf(doc), state: live?.state() ?? null });
}

export function discard(desk: Desk, doc: HeldDoc): void {
  if (doc.id === desk.openId) closeOpen(desk);
  dispose(doc);
  desk.docs.delete(doc.id);
  desk.removed.add(doc.id);
  emitDocs(desk);
  schedulePersist(desk);
}

export function closeOpen(desk: Desk): void {
  if (desk.openId !== undefined) schedulePersist(desk);
  desk.openId = undefined;
  desk.events.emit('doc-close', {});
}

export function writeMeta(desk: Desk, doc: HeldDoc, meta: Meta): void {
  if (doc.live) doc.live.setMeta(meta);
  else takeMeta(desk, doc, meta);
}

function takeMeta(desk: Desk, doc: HeldDoc, meta: Meta): void {
  const { id, title, refs } = Object.assign(doc, meta, { updatedAt: Date.now() });
  schedulePersist(desk);
  if (id === desk.openId) {
    desk.fields.title.show();
    desk.events.emit('meta', { id, title, refs });
  }
  emitDocs(desk);
}

/** Changes title or references for the user. They also go out whole, for the peers that lack the library. */
export function editMeta(desk: Desk, doc: HeldDoc, meta: Meta): void {
  writeMeta(desk, doc, meta);
  clearTimeout(doc.metaTimer);
  doc.metaTimer = setTimeout(
    () => send(desk, 'doc_meta', { id: doc.id, title: doc.title, refs: doc.refs }),
    PAUSE_MS,
  );
}

export function editBody(desk: Desk, doc: HeldDoc, body: string, caret: number | null): void {
  doc.hasWritten = true;
  if (doc.live) {
    doc.live.setBody(body, caret);
    return;
  }
  Object.assign(doc, { body, updatedAt: Date.now() });
  schedulePersist(desk);
  clearTimeout(doc.bodyTimer);
  doc.bodyTimer = setTimeout(
    () => send(desk, 'doc_body', { id: doc.id, body: doc.body, ts: Date.now() }),
    PAUSE_MS,
  );
}

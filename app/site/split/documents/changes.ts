import { throttled } from '../../lib/basics/timing';
import { asText } from '../../lib/basics/values';
import { countMissing, createLosses } from '../../lib/live/losses';
import { answer, type Desk, emitDocs, emitViewers, type HeldDoc, isDear, ownViewer, send } from './desk';
import { schedulePersist } from './keeping';
import { createLiveDoc, type LiveDoc, type Meta } from './live-doc';
import { snapshotOf } from './records';
import type { CostudyDocSnapshot } from './types';

// What can happen to one document, whether by the user's hand or by a peer's.

/** How long a whole title or text waits for the next key before it is sent. */
const PAUSE_MS = 250;
/** Whoever asks within this time is answered together with others. */
const ANSWERS_EVERY_MS = 1000;
/** So long a peer's words may wait for those before them. */
const MISSING_MS = 1000;

/** So long somebody may look for the place to which they move what they have cut. */
const MOVES_MS = 10_000;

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
      doc.updatedAt = doc.writtenAt = Date.now();
      schedulePersist(desk);
    },
    onBody(move, isByOthers, takenBack) {
      const before = isByOthers && losses(snapshotOf(doc), live.body(), takenBack);
      doc.body = live.body();
      if (before && isDear(desk, doc)) tellOfLoss(desk, doc, before);
      if (doc.id === desk.openId) desk.fields.body.show(move);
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

/** Tells of a text that others have deleted, unless it has come back meanwhile: they may only have moved it. */
function tellOfLoss(desk: Desk, doc: HeldDoc, snapshot: CostudyDocSnapshot): void {
  const { code } = desk;
  const countGone = () => countMissing(doc.body, snapshot.body);
  const gone = countGone();
  setTimeout(() => {
    if (desk.code === code && countGone() * 2 >= gone) desk.events.emit('doc-emptied', { snapshot });
  }, MOVES_MS);
}

function resume(live: LiveDoc, { state, body, firstBody = body, title, refs, isOwn }: HeldDoc): void {
  const isTakenUp = state !== undefined && live.bring(state, body);
  if (!isTakenUp) live.seed(firstBody, body);
  const written = live.meta();
  // The state of a page that waited for a list of references has none.
  const hasRefs = 'refs' in written || (isTakenUp && refs.length > 0);
  live.setMeta({
    ...((isOwn || 'title' in written) && { title }),
    ...((isOwn || hasRefs) && { refs }),
  });
}

/** Exchanges edits with the peers, both ways: either side may hold some that the other has never heard of. */
export function exchangeState(desk: Desk, doc: HeldDoc): void {
  doc.live?.meet();
  askForState(desk, doc);
}

/** Asks the peers for what a document lacks here. Their answers say what it lacks there. */
export function askForState(desk: Desk, { id, live }: HeldDoc): boolean {
  return send(desk, 'y_state_req', { docId: id, extent: live?.extent() });
}

/** Where a message hasn't come, all that its writer says after it waits for that. It may only be late. */
export function askForMissing(desk: Desk, doc: HeldDoc): void {
  if (!doc.live?.missing()) doc.askedFor = '';
  else
    doc.askTimer ??= setTimeout(() => {
      doc.askTimer = undefined;
      const missing = doc.live?.missing() ?? '';
      if (missing && missing !== doc.askedFor)
        answer(desk, `missing ${doc.id}`, () => askForState(desk, doc));
      doc.askedFor = missing;
    }, MISSING_MS);
}

/**
 * Tells what a peer lacks, by the extent that it has named. All peers hear all of it, and all of them answer: a long text,
 * sent whole each time, would cut their lines, and be asked for again as soon as these are back.
 */
export function tellLacking(desk: Desk, doc: HeldDoc, extent: unknown, isAsked: boolean): void {
  if (!doc.live) return;
  doc.lacking ??= {
    extents: [],
    isAsked: false,
    tell: throttled(ANSWERS_EVERY_MS, () => answer(desk, `text ${doc.id}`, () => tellAll(desk, doc))),
  };
  doc.lacking.extents.push(asText(extent));
  doc.lacking.isAsked ||= isAsked;
  doc.lacking.tell();
}

function tellAll(desk: Desk, doc: HeldDoc): void {
  const { id, live, lacking } = doc;
  if (!live || !lacking) return;
  const news = live.stateBeyond(lacking.extents);
  const isSent = lacking.isAsked
    ? send(desk, 'y_state_res', { docId: id, state: news, extent: live.extent() })
    : send(desk, 'y_update', { docId: id, update: news });
  if (isSent) doc.isAhead = false;
  Object.assign(lacking, { extents: [], isAsked: false });
}

/** Joins a document with all that peers have sent. */
export function hearAll(doc: HeldDoc): void {
  const heard = doc.heard ?? [];
  doc.heard = [];
  doc.live?.hear(...heard);
}

/** Ends a document's live form. The document keeps its state, from which it can be set up again. */
export function dispose(doc: HeldDoc): void {
  hearAll(doc);
  clearTimeout(doc.restTimer);
  doc.restTimer = undefined;
  doc.state = doc.live?.state() ?? doc.state;
  doc.live?.dispose();
  doc.lacking?.tell.cancel();
  doc.live = doc.lacking = doc.pendingState = doc.pendingUpdate = undefined;
  clearTimeout(doc.askTimer);
  doc.askTimer = undefined;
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
  if (doc.live && !doc.live.type(body, caret)) {
    desk.fields.body.show();
    desk.events.emit('toast', {
      message: 'That is too much for a text in which all write. It was not added.',
    });
    return;
  }
  doc.hasWritten = true;
  if (doc.live) return;
  Object.assign(doc, { body, updatedAt: Date.now() });
  schedulePersist(desk);
  clearTimeout(doc.bodyTimer);
  doc.bodyTimer = setTimeout(
    () => send(desk, 'doc_body', { id: doc.id, body: doc.body, ts: Date.now() }),
    PAUSE_MS,
  );
}

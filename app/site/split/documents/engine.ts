/*
 * Builds the desk, the one mutable record that the document functions take as their first
 * argument, and wraps it in the methods a page calls. Typing reaches the open document through the
 * two bound fields and calls reach it through the public methods; a new title ends in editMeta
 * either way. Session events arrive only after init has subscribed the desk. The fields hold no
 * document themselves but look up the open one at each use, so openId has to be right before they
 * are shown.
 */
import { createEmitter } from '../../lib/basics/listeners';
import { throttled } from '../../lib/basics/timing';
import { asText } from '../../lib/basics/values';
import { createBoundField, type TextField } from '../../lib/live/bound-field';
import { recordIn } from '../../lib/store/storage';
import { isEnvelope } from '../../notebook/core/envelope';
import { announce, askForState, closeOpen, discard, editBody, editMeta, setUp } from './changes';
import { type Desk, type DeskParts, emitDocs, emitViewers, listDocs, openDocOf, ownViewer } from './desk';
import { keptSessions, schedulePersist } from './keeping';
import { endSession, followStatus, openKept, startSession } from './life';
import { receive } from './receive';
import { bodyFrom, docFrom, newDocId, snapshotOf } from './records';
import type { CostudyDocs } from './types';

const ANSWERS_EVERY_MS = 25;

/**
 * The field callbacks name desk before it exists, so they may run only once the literal below is
 * complete. Typing while no document is open changes nothing.
 */
export function createDesk(parts: DeskParts): Desk {
  const typeTitle = ({ value }: TextField) => setTitle(desk, value);
  function typeBody({ value, selectionEnd }: TextField): void {
    const doc = openDocOf(desk);
    if (doc) editBody(desk, doc, value, selectionEnd);
  }
  function answerNext(): void {
    // A Map keeps insertion order, so this takes the name queued first, and an empty map gives no
    // turn. With three waiting, one is said and the two left over bring another throttled call.
    for (const [name, say] of [...desk.dueAnswers].slice(0, 1)) {
      // Deleted before it is said, so that an answer queued under the same name meanwhile isn't
      // lost.
      desk.dueAnswers.delete(name);
      say();
    }
    if (desk.dueAnswers.size > 0) desk.answerNext();
  }
  const desk: Desk = {
    ...parts,
    events: createEmitter(),
    fields: {
      title: createBoundField(() => openDocOf(desk)?.title, typeTitle),
      body: createBoundField(
        () => openDocOf(desk)?.body,
        typeBody,
        () => openDocOf(desk)?.live?.ownEdits(),
      ),
    },
    docs: new Map(),
    openId: undefined,
    code: undefined,
    isLive: false,
    joinedAt: 0,
    library: undefined,
    libraryState: 'unasked',
    untold: new Set(),
    removed: new Set(),
    brought: new Map(),
    dueAnswers: new Map(),
    answerNext: throttled(ANSWERS_EVERY_MS, answerNext),
    livePeers: new Set(),
    persistTimer: undefined,
    isStorageFull: false,
  };
  return desk;
}

export function publicFace(desk: Desk): CostudyDocs {
  let hasBegun = false;
  return {
    init() {
      // A second subscription would hand each bus message to receive twice.
      if (!hasBegun) followSession(desk);
      hasBegun = true;
    },
    onSessionStart: (code) => startSession(desk, code),
    onSessionEnd: () => endSession(desk),
    isAhead() {
      // Whoever is there alone keeps nothing from anybody.
      const isAlone = desk.session()?.participants().length === 1;
      // One untold document is enough: with two participants the result is true, with one it is
      // false.
      const isAhead = desk.untold.size > 0 || [...desk.docs.values()].some((doc) => doc.isAhead);
      return desk.isLive && isAhead && !isAlone;
    },
    kept: () => keptSessions(desk),
    openKept: (code) => openKept(desk, code),
    on: desk.events.on,

    createDoc: (content) => addDoc(desk, { ...content }),
    importDoc: (note) => importDoc(desk, recordIn(note)),
    removeDoc(id) {
      const doc = desk.docs.get(id);
      if (!doc) return;
      discard(desk, doc);
      announce(desk, id);
    },
    setGift(id, gift) {
      // An unknown id assigns to a throwaway object, so no document changes.
      Object.assign(desk.docs.get(id) ?? {}, { gift });
      emitDocs(desk);
      schedulePersist(desk);
    },
    openDoc: (id) => openDoc(desk, id),
    closeDoc: () => closeOpen(desk),
    list: () => listDocs(desk),
    snapshot(id) {
      const doc = desk.docs.get(id);
      return doc ? snapshotOf(doc) : null;
    },

    setTitle: (title) => setTitle(desk, asText(title)),
    addRef(name, text = '') {
      const doc = openDocOf(desk);
      if (!doc) return null;
      const ref = { ref: asText(name), text, addedAt: Date.now() };
      // The document gets a new array and its own copy of the reference, so a caller who changes
      // the returned one doesn't touch it.
      editMeta(desk, doc, { refs: [...doc.refs, { ...ref }] });
      return ref;
    },

    bindTextarea: desk.fields.body.bind,
    unbindTextarea: desk.fields.body.unbind,
    bindTitleInput: desk.fields.title.bind,
    unbindTitleInput: desk.fields.title.unbind,
  };
}

function followSession(desk: Desk): void {
  const session = desk.session();
  session?.on('status', (status) => followStatus(desk, status));
  session?.on('presence', () => emitViewers(desk));
  session?.onBus((message) => receive(desk, message));
  // A session that was already running when the listeners were added is taken up here, without
  // waiting for a status.
  if (session?.isActive()) startSession(desk);
  else endSession(desk);
}

function importDoc(desk: Desk, note: Record<string, unknown>): string | null {
  // Either the flag or an envelope in the body marks a note as locked, and null tells the caller
  // that nothing was added.
  if (!note.encrypted && !isEnvelope(bodyFrom(note.body))) return addDoc(desk, note);
  desk.events.emit('toast', { message: 'This note is locked, so its text can’t be read here.' });
  return null;
}

function addDoc(desk: Desk, content: Record<string, unknown>): string {
  const { userId: ownerId, name: ownerName } = ownViewer(desk);
  // Content is spread first, so an id, an update time or an owner that it brings gives way to the
  // fresh ones.
  const doc = {
    ...docFrom({ ...content, id: newDocId(), updatedAt: Date.now(), ownerId, ownerName }),
    isOwn: true,
    gift: asText(content.gift) || undefined,
  };
  // Has to come before announce, which gets only the id and must find the document on the desk.
  desk.docs.set(doc.id, doc);
  setUp(desk, doc);
  emitDocs(desk);
  schedulePersist(desk);
  announce(desk, doc.id);
  return doc.id;
}

function openDoc(desk: Desk, id: string): void {
  const doc = desk.docs.get(id);
  if (!doc) return;
  // Set before the fields are shown, since they read whichever document is open then. An unknown
  // id has returned by now and leaves the earlier one open.
  desk.openId = id;
  if (doc.live) askForState(desk, doc);
  desk.events.emit('doc-open', { id, title: doc.title, refs: doc.refs });
  for (const field of Object.values(desk.fields)) field.show();
  emitViewers(desk);
}

function setTitle(desk: Desk, title: string): void {
  const doc = openDocOf(desk);
  if (doc) editMeta(desk, doc, { title });
}

import type { CostudyStatus } from '../session/types';
import { announce, closeOpen, dispose, exchangeState, setUp } from './changes';
import { type Desk, emitDocs, emitViewers, ownViewer, send, sendList } from './desk';
import { loadStored, persistNow, schedulePersist } from './keeping';
import type { DocsStatus } from './types';

// How the documents follow the session: its start, its outages and its end.

const LIVE_SYNC = 'Live text sync ready.';
const BASIC_SYNC = 'Live text sync unavailable — using compatibility sync.';
/** So long a line may be cut before the page notices. What was said meanwhile has gone nowhere. */
const UNNOTICED_MS = 60_000;

export function followStatus(desk: Desk, { state, code }: CostudyStatus): void {
  if (state === 'connecting') {
    // A second session has taken the place of the first.
    if (desk.isLive && code !== desk.code) endSession(desk);
    report(desk, 'syncing', 'Connecting…');
    askForLibrary(desk);
  } else if (state === 'connected') {
    report(desk, 'syncing', 'Syncing documents…');
    startSession(desk, code);
  } else if (state === 'error') {
    report(desk, 'offline', 'Connection error.');
    for (const doc of desk.docs.values()) {
      doc.live?.part();
      if (Date.now() - (doc.writtenAt ?? 0) < UNNOTICED_MS) doc.isAhead = true;
    }
  } else {
    endSession(desk);
  }
}

export function startSession(desk: Desk, named?: string | null): void {
  const code = (named || desk.session()?.getCode())?.trim().toUpperCase();
  if (!code) return;
  if (desk.isLive && code === desk.code) catchUp(desk);
  else takeUp(desk, code);
  // The list goes out as well as being asked for: those who came first may never have heard of what this device has
  // kept.
  if (desk.docs.size > 0) sendList(desk);
  send(desk, 'doc_list_req', { fromUid: ownViewer(desk).userId });
  report(desk, 'ready', { ready: LIVE_SYNC, unavailable: BASIC_SYNC }[desk.libraryState as string]);
  askForLibrary(desk);
}

function takeUp(desk: Desk, code: string): void {
  if (code !== desk.code) clearDesk(desk);
  desk.code = code;
  desk.isLive = true;
  desk.joinedAt = Date.now();
  loadStored(desk, code);
  setUpAll(desk);
  for (const id of desk.untold) announce(desk, id);
  emitDocs(desk);
  schedulePersist(desk);
}

/** Takes up a session's documents without the session. */
export function openKept(desk: Desk, code: string): void {
  if (desk.isLive) return;
  if (code !== desk.code) clearDesk(desk);
  desk.code = code;
  loadStored(desk, code);
  emitDocs(desk);
}

/** Makes up for an outage, in which nothing went out and nothing came. */
function catchUp(desk: Desk): void {
  for (const id of desk.untold) announce(desk, id);
  for (const doc of desk.docs.values()) exchangeState(desk, doc);
}

export function endSession(desk: Desk): void {
  desk.isLive = false;
  desk.livePeers.clear();
  // As long as they are live, they take in all that another window has.
  persistNow(desk);
  for (const doc of desk.docs.values()) dispose(doc);
  report(desk, 'no-session', '');
  emitViewers(desk);
}

/** Takes the documents from the page, for another session's or with their user. The device keeps them. */
export function clearDesk(desk: Desk): void {
  if (desk.isLive) endSession(desk);
  persistNow(desk);
  const wasOpen = desk.openId !== undefined;
  Object.assign(desk, {
    docs: new Map(),
    untold: new Set(),
    removed: new Set(),
    brought: new Map(),
    openId: undefined,
    code: undefined,
    joinedAt: 0,
    isStorageFull: false,
  });
  if (wasOpen) closeOpen(desk);
  emitDocs(desk);
}

function askForLibrary(desk: Desk): void {
  if (desk.libraryState !== 'unasked') return;
  desk.libraryState = 'pending';
  desk.loadLibrary({
    onReady(library) {
      Object.assign(desk, { library, libraryState: 'ready' });
      setUpAll(desk);
      if (desk.isLive) report(desk, 'ready', LIVE_SYNC);
    },
    onUnavailable() {
      desk.libraryState = 'unavailable';
      if (desk.isLive) report(desk, 'yjs-unavailable', BASIC_SYNC);
      desk.events.emit('toast', { message: 'Live co-editing unavailable — using basic sync.' });
    },
  });
}

function setUpAll(desk: Desk): void {
  for (const doc of desk.docs.values()) setUp(desk, doc);
  // What was written alone is among the others' words now: another window mustn't bring it there once more.
  persistNow(desk);
  for (const field of Object.values(desk.fields)) field.show();
  emitViewers(desk);
}

function report(desk: Desk, state: DocsStatus['state'], message?: string): void {
  desk.events.emit('status', { state, message });
}

import { hasRoomToLeave, leaveWords } from '../../collab/core/left-words';
import { besideText, caughtUp, isBeside, noteStates, textIn, textSince } from '../../collab/core/live-stamp';
import { untilSave } from '../../lib/basics/timing';
import { askBeforeLeaving, keepBeforeLeaving, whenLeft } from '../../lib/page/leaving';
import { elementById } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { OWNER_KEY } from '../../lib/store/account';
import { sameJson } from '../../lib/store/json';
import { isForgetful, readText, tellStorageFull } from '../../lib/store/storage';
import { whenKept } from '../../lib/ui/overlays/storage-full';
import { readDoc } from '../core/normalise';
import { reconcile } from '../core/reconcile';
import { addTyped, joinTyped } from '../core/rich-text/join-typed';
import { DOCS_KEY, type StoredDoc } from '../core/store/docs-form';
import { SNAPSHOT_EVERY_MS } from '../core/store/snapshots';
import type { Doc } from '../core/types';
import { redrawNews } from './following';
import { noteStep, noteWhereItLeads, settle } from './history';
import { currentDoc, findDoc, makeCurrent, redraw, state, toast } from './state';
import { builderData, snapshots, docs as store } from './stores';
import { updateWordCount } from './word-count';

const SAVE_PAUSE_MS = 600;
const REDRAW_PAUSE_MS = 400;

/** The stored version that each document in memory began from, by its id. */
let bases = new Map<string, StoredDoc>();
/** The documents that have been changed since the page was opened. */
const changedHere = new Set<string>();
/** The documents with changes that storage hasn't taken. */
const unsaved = new Set<string>();
/** The account that the unsaved changes belong to. */
let owner: string | null = null;
/** When the first of them was made, or storage last asked to take them. */
let waitingSince = 0;
let isRefused = false;
/** The browser has taken the last changes, but won't have them when it starts again. */
let willBeForgotten = false;
/** How many changes there have been. */
let changeCount = 0;
/** Whether storage is being written or read here. */
let isBusy = false;

/** Writes or reads storage. What is heard of that from the store is no news. */
function withStore<Result>(act: () => Result): Result {
  isBusy = true;
  try {
    return act();
  } finally {
    isBusy = false;
  }
}

/**
 * Notes that the writer has changed words, or that those of the document with this id have changed without their doing.
 * This comes with every key, so only their count is drawn before the next pause.
 */
export function markDirty(docId?: string): void {
  if (docId) settle();
  else noteStep(true);
  if (!saveSoon(docId ?? state.currentId)) return;
  updateWordCount();
  state._outlineRefreshTimer ||= window.setTimeout(() => {
    state._outlineRefreshTimer = 0;
    redraw('words');
  }, REDRAW_PAUSE_MS);
}

/** Notes that more than words has changed, and redraws. */
export function changed(docId = state.currentId): void {
  const isStep = noteStep(false);
  saveSoon(docId);
  redraw();
  if (isStep) noteWhereItLeads();
}

/** Saves a document after a pause. False where it has been deleted. */
function saveSoon(docId: string): boolean {
  if (!noteChange(docId)) return false;
  clearTimeout(state.saveTimer);
  state.saveTimer = window.setTimeout(
    () => saveAll() && snapshotIfDue(),
    untilSave(SAVE_PAUSE_MS, waitingSince),
  );
  showSaveStatus();
  return true;
}

function noteChange(docId: string): boolean {
  if (!findDoc(docId)) return false;
  if (!state.dirty) {
    owner = readText(OWNER_KEY);
    waitingSince = Date.now();
  }
  unsaved.add(docId);
  state.dirty = true;
  changeCount += 1;
  return true;
}

/** Saves at once what waits, and these documents too; no other is touched. False when storage is full. */
export function saveAll(...also: Doc[]): boolean {
  clearTimeout(state.saveTimer);
  for (const { id } of also) noteChange(id);
  takeNews();
  const docs = state.docs.filter(({ id }) => unsaved.has(id));
  for (const { id } of docs) keepAsOpened(id);
  const isKept = docs.length === 0 || withStore(() => store.save(...docs));
  for (const doc of store.stored()) if (unsaved.has(doc.id)) bases.set(doc.id, doc);
  if (isKept) unsaved.clear();
  state.dirty = !isKept;
  if (isKept) isRefused = false;
  else void waitForRoom(docs);
  if (isKept && docs.length > 0) void followDisk();
  waitingSince = Date.now();
  if (!state.isOpening) builderData.setCurrentId(state.currentId);
  showSaveStatus();
  return isKept;
}

/** The undo ends with the page: what its first change replaces must be found in the next one, too. */
function keepAsOpened(id: string): void {
  const opened = bases.get(id);
  if (opened && !changedHere.has(id)) snapshots.keepOpened(readDoc(opened));
  changedHere.add(id);
}

/** What a browser with a full disk takes is kept by the account alone. */
async function followDisk(): Promise<void> {
  const known = changeCount;
  const isForgotten = isForgetful() && !(await store.outlasts());
  if (changeCount !== known || isForgotten === willBeForgotten) return;
  willBeForgotten = isForgotten;
  showSaveStatus();
}

/** What page storage refuses may be kept with the older documents, or by the account. */
async function waitForRoom(docs: Doc[]): Promise<void> {
  const versions = docs.map(({ updated }) => updated);
  const known = changeCount;
  const isKept = await store.isKept();
  // What was written meanwhile has a save of its own.
  if (!state.dirty || changeCount !== known) return;
  if (docs.some(({ updated }, index) => updated !== versions[index])) return;
  isRefused = !isKept;
  if (isKept) for (const { id } of docs) unsaved.delete(id);
  state.dirty = unsaved.size > 0;
  showSaveStatus();
}

/** Saves, and tells of a deed only when it was kept. */
export function saveAndTell(message: string, ...docs: Doc[]): void {
  whenKept({ isKept: store.outlasts }, saveAll(...docs) && !isForgetful(), () => toast(message));
}

export function removeDoc(id: string): void {
  unsaved.delete(id);
  state.docs = state.docs.filter((doc) => doc.id !== id);
  if (state.currentId === id) makeCurrent(state.docs[0]);
  withStore(() => store.remove(id));
}

function snapshotIfDue(): void {
  const doc = currentDoc();
  if (!doc || Date.now() - state._lastSnap <= SNAPSHOT_EVERY_MS) return;
  snapshots.push(doc.id, doc);
  state._lastSnap = Date.now();
}

/** To be called before what no undo can take back, and which must not happen where this gives false. */
export function keepSnapshot(doc: Doc, name?: string): boolean {
  if (snapshots.push(doc.id, doc, name)) return true;
  toast('Nothing was changed: there is no room for a snapshot.');
  return false;
}

/** Brings the list in memory up to what is stored. A document that hasn't changed there stays the same record. */
export function loadDocs(): void {
  const stored = store.stored();
  // Saved after a sign-out, the changes would be handed to whoever signs in next.
  const isWiped = stored.length === 0 && bases.size > 0 && readText(DOCS_KEY) === null;
  if (isWiped || (owner !== null && readText(OWNER_KEY) !== owner)) unsaved.clear();
  const onlyHere = state.docs.filter(({ id }) => unsaved.has(id) && !stored.some((doc) => doc.id === id));
  const mine = new Map(state.docs.map((doc) => [doc.id, doc]));
  state.docs = [...onlyHere, ...stored.map((doc) => upToDate(doc, mine.get(doc.id)))];
  bases = new Map(stored.map((doc) => [doc.id, doc]));
  state.dirty = unsaved.size > 0;
}

function upToDate(stored: StoredDoc, mine: Doc | undefined): Doc {
  const base = bases.get(stored.id);
  if (mine && sameJson(stored, base)) return mine;
  const theirs = readDoc(stored);
  if (!mine || !base) return theirs;
  const [known, isInText] = [readDoc(base), window.QvCollabDocuments?.joinCopy(theirs)];
  if (sameJson(mine, theirs)) return mine;
  if (!isInText && followsText(theirs, known)) return withOwnWords(known, mine, theirs);
  if (!unsaved.has(mine.id)) return theirs;
  const { doc, hasConflict } = reconcile(known, mine, theirs, theirs.live ? addTyped : joinTyped);
  // Another window may have closed the document with more of its session's text than had come here.
  if (!doc.live) noteStates(doc, [mine, theirs]);
  if (hasConflict) {
    snapshots.setAside(doc.id, theirs, `Changed elsewhere · ${new Date().toLocaleString()}`);
    toast('This text was also changed elsewhere. The other version is under Snapshots.');
  }
  return doc;
}

/**
 * A page that has a session's text has stored what that says. This one hasn't joined the text yet, and so what was written
 * here stands nowhere else: it stays beside the text until it is brought in. That may have been done from storage already.
 */
function withOwnWords(known: Doc, mine: Doc, theirs: Doc): Doc {
  const stored = textIn(theirs);
  // Of two windows that leave the text, one may have heard more of it.
  const text = caughtUp(stored, textIn(mine));
  const { doc } = reconcile(textSince(known, theirs), mine, text, addTyped);
  doc.live = besideText(doc, text);
  if (isBeside(doc) || text !== stored) saveSoon(doc.id);
  return doc;
}

/**
 * Whether a version was stored by a page that has the session's text. What one like this has written beside that stands
 * nowhere else, either.
 */
const followsText = (theirs: Doc, known: Doc) =>
  theirs.live && known.live && !isBeside({ live: besideText(theirs, textSince(theirs, theirs)) });

/** Takes in what another script, page or device has changed in the stored list. */
export function takeNews(): void {
  if (isBusy) return;
  const [before, open] = [state.docs, currentDoc()];
  withStore(loadDocs);
  if (open && !currentDoc()) {
    makeCurrent(state.docs[0]);
    if (currentDoc()) {
      // The next words aren't meant for it.
      if (document.activeElement instanceof HTMLElement) document.activeElement.blur();
      toast(phrase`“${open.title}” was deleted elsewhere. Another document is open now.`);
    }
  }
  if (state.docs.length !== before.length || state.docs.some((doc, index) => doc !== before[index]))
    redrawNews(open);
  showSaveStatus();
}

export function showSaveStatus(): void {
  const status = elementById('metaSaved');
  const isFailure = willBeForgotten || (state.dirty && isRefused);
  let text =
    state.docs.length > 0 ? t('builder.doc.saved', 'All changes saved') : t('builder.doc.ready', 'Ready');
  if (isFailure) text = t('builder.doc.notSaved', 'Not saved');
  else if (state.dirty) text = t('builder.doc.saving', 'Saving…');
  if (status.textContent !== text) status.textContent = text;
  status.classList.toggle('bx-not-saved', isFailure);
}

/** What is written comes before its history here, too. */
function makeRoomToLeave(): boolean {
  const hasRoom = snapshots.makeRoomFor(() => hasRoomToLeave(state.docs));
  if (!hasRoom) tellStorageFull();
  return hasRoom;
}

/** What storage has refused is saved once there is room, though nobody writes on. */
export function saveWhenThereIsRoom(): void {
  window.addEventListener('qv:storage-taken', () => isRefused && state.dirty && saveAll());
}

export function saveOnLeaving(): void {
  const save = () => !state.dirty || saveAll();
  const canLeave = () => save() && makeRoomToLeave();
  keepBeforeLeaving(save);
  askBeforeLeaving(() => !canLeave());
  let hasLeft = false;
  whenLeft(() => save() && !hasLeft && leaveWords(state.docs));
  document.addEventListener('visibilitychange', save);
  // The browser may keep the page and bring it back, when another has what was left. It isn't left a second time.
  window.addEventListener('pageshow', ({ persisted }) => {
    hasLeft = persisted && state.docs.some(isBeside);
    if (hasLeft) location.reload();
  });
}

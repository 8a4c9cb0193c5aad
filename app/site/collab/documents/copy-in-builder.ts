import { receiveNotes } from '../../builder/core/listed';
import { changeTyped } from '../../builder/core/rich-text/join-typed';
import type { Doc } from '../../builder/core/types';
import type { EditorHandle } from '../../builder/page-names';
import { after } from '../../lib/basics/timing';
import { positionAfterSameWords } from '../../lib/live/text-edit';
import { keepBeforeLeaving } from '../../lib/page/leaving';
import { sameJson } from '../../lib/store/json';
import { type MoveCaret, moveSelected } from '../../lib/writing/caret';
import { isBeside, liveIn, lockOf, noteEntrances, stampIn } from '../core/live-stamp';
import type { Documents, LiveDocument } from './documents';
import { bringSaved, joinStored, SEEN_MS, whenTold } from './joining';
import type { OwnCopy } from './own-copy';
import { frameOf, isClosed, saysSoFar, stamp, stampClosed, wholeOf } from './stamp';
import { textOf } from './text/compare';
import { runsOf } from './text/runs';

const BRING_MS = 100;
/** When the account should have what another device has just saved, and when to ask once more. */
const ASKS_AFTER_MS = [4000, 6000, 20_000];

/** Lets the builder's copy and the session's text follow each other, in each window that has a builder open. */
export function followInBuilder(
  documents: Documents,
  document: LiveDocument,
  copies: Map<string, OwnCopy>,
  signal: AbortSignal,
): void {
  const isTold = () => whenTold(document, () => docOf(document.id), signal);
  const typed = docOf(document.id);
  // Another window may come into the text first, and would bring it half a sentence.
  if (typed && window.BX_App?._state.dirty) window.BX_Data?.saveDocs([typed]);
  const join = async () => {
    document.takeKept();
    await isTold();
    // What another window has stored, and this one hasn't heard of yet, would pass for deleted here.
    while (!signal.aborted && isOutdated(document.id)) await after(SEEN_MS);
    if (signal.aborted) return;
    const end = speakFor(documents, document, copies);
    // At once, for the text goes with the session.
    signal.addEventListener('abort', () => end(true), { once: true });
    const doc = docOf(document.id);
    if (doc) window.BX_Data?.saveDocs([doc]);
    await after(SEEN_MS);
  };
  const speak = async () => {
    await isTold();
    // Of several windows with the same words, the next one sees what the first has brought into the text.
    await navigator.locks.request(`${lockOf(document.row)} join`, { signal }, join);
    await new Promise<void>((resolve) => {
      if (signal.aborted) resolve();
      signal.addEventListener('abort', () => resolve(), { once: true });
    });
  };
  navigator.locks.request(lockOf(document.row), { signal, mode: 'shared' }, speak).catch((error) => {
    // To give up waiting for another page is no failure.
    if (!signal.aborted) console.error('[QvCollab] the document and the session went apart:', error);
  });
}

/** Joins the builder's copy and the session's text, key by key. */
function speakFor(
  documents: Documents,
  document: LiveDocument,
  copies: Map<string, OwnCopy>,
): (isLeaving?: boolean) => void {
  const { id: docId } = document;
  /** The notes of each section as both have them. */
  const joined = new Map<string, string>();
  let bringing: ReturnType<typeof setTimeout> | undefined;
  let isWriting = false;
  let hasEnded = false;
  let hasWritten = false;
  let savedFrame = {};
  let toldHeads: object | undefined;
  /** The sections that are known to be missing here, and what asks the account for them. */
  let missing: string[] = [];
  let asking: ReturnType<typeof setTimeout> | undefined;

  function frameNow(): object {
    const doc = docOf(docId);
    return doc ? frameOf(doc) : {};
  }

  /** Brings what has been written here into the session's text. */
  function bring(): void {
    clearTimeout(bringing);
    bringing = undefined;
    const doc = docOf(docId);
    if (!doc) return;
    const known = new Set(document.heads().map(({ id }) => id));
    for (const { id, notes } of doc.sections) {
      if (joined.get(id) === notes) {
        // Others may still have written in a section while it was deleted.
        if (!known.has(id)) take(id);
        continue;
      }
      const had = joined.get(id);
      const text = document.notes(id);
      // All that others have written stays, also where the editor hasn't got it yet.
      const isBehind = had !== undefined && lettersOf(had) !== lettersOf(text);
      const caret = editorOf(docId, id)?.caret();
      isWriting = true;
      if (isBehind) document.bringNotes(id, changeTyped(had, notes, text));
      else document.writeNotes(id, notes, caret);
      isWriting = false;
      hasWritten = true;
      joined.set(id, notes);
      if (isBehind) take(id);
    }
    const heads = headsOf(doc);
    // The user's other devices tell theirs, too, and may be behind or ahead.
    if (!sameJson(heads, toldHeads)) document.setHeads(heads);
    toldHeads = heads;
  }

  function beforeSave(doc: Doc, present?: Doc): boolean {
    bring();
    // Somebody else on this page saves what they have changed in the stored copy.
    const isElse = doc !== docOf(docId);
    if (isElse) bringSaved(document, doc, present);
    stamp(document, doc);
    if (isElse) return true;
    const frame = frameOf(doc);
    const isOwnChange = hasWritten || !sameJson(frame, savedFrame);
    hasWritten = false;
    savedFrame = frame;
    return isOwnChange;
  }

  /** Ends this with a version that another page has closed, which gets what the text has beyond it. */
  function close(theirs: Doc): void {
    const closed = structuredClone(theirs);
    const own = docOf(docId);
    theirs.sections = wholeOf(document, theirs);
    stampClosed(document, theirs, closed);
    part();
    if (own) Object.assign(own, { liveText: theirs.liveText, live: undefined });
    for (const { id, notes } of theirs.sections) {
      const here = own?.sections.find((section) => section.id === id)?.notes ?? notes;
      if (here !== notes) putNotes(docId, id, notes, sameWordsIn(here, notes));
    }
    if (!sameJson(theirs.sections, closed.sections)) window.BX_App?.markDirty(docId);
  }

  function join(theirs: Doc): void {
    bring();
    if (isClosed(document, theirs)) {
      close(theirs);
      return;
    }
    // A window that took the session for over may have words that no other one brings into the text.
    const met = stampIn(theirs, document.row);
    if (met && !liveIn(theirs, document.row)) document.bringCopy(theirs.sections, met.state);
    savedFrame = frameOf(theirs);
    const own = docOf(docId);
    const notesHere = new Map(own?.sections.map(({ id, notes }) => [id, notes]));
    let isBehind = false;
    for (const section of theirs.sections) {
      const { id, notes } = section;
      section.notes = notesHere.get(id) ?? (document.notes(id) || notes);
      joined.set(id, section.notes);
      // What stands beside the text there comes into it by its writer.
      isBehind ||= section.notes !== (theirs.live?.[id] ?? notes);
    }
    const told = { ...theirs };
    Object.assign(theirs, { liveText: own?.liveText, live: own?.live });
    noteEntrances(theirs, told);
    if (isBehind) window.BX_App?.markDirty(docId);
  }

  function take(sectionId: string, move?: MoveCaret): void {
    const section = () => docOf(docId)?.sections.find(({ id }) => id === sectionId);
    const before = section()?.notes;
    if (before === undefined || document.holds(sectionId, before)) return;
    const notes = document.notes(sectionId);
    const isSaved = sameJson(frameNow(), savedFrame);
    putNotes(docId, sectionId, notes, move ?? sameWordsIn(before, notes));
    // The verses that others quote are listed with it, which is no change of the user's own.
    if (isSaved) savedFrame = frameNow();
    joined.set(sectionId, section()?.notes ?? '');
  }

  /** A section that the user adds on another device comes by the account, which tells of nothing unless it is asked. */
  function fetchAdded(): void {
    const known = missing;
    missing = missingNow();
    if (missing.some((id) => !known.includes(id))) askAfter(ASKS_AFTER_MS);
  }

  function missingNow(): string[] {
    const here = docOf(docId)?.sections.map(({ id }) => id);
    const ids = document.heads().map(({ id }) => id);
    return here ? ids.filter((id) => !here.includes(id)) : [];
  }

  function askAfter([pause, ...rest]: number[]): void {
    clearTimeout(asking);
    if (pause === undefined) return;
    asking = setTimeout(() => {
      if (missingNow().length === 0) return;
      void window.CloudAccount?.cloudSaveNow();
      askAfter(rest);
    }, pause);
  }

  const bringSoon = () => {
    bringing ??= setTimeout(bring, BRING_MS);
  };

  const doc = docOf(docId);
  if (doc) {
    const isNew = !liveIn(doc, document.row) || isBeside(doc);
    joinStored(document, doc, storedOf(docId));
    if (!window.BX_App?._state.dirty) savedFrame = frameOf(doc);
    for (const { id, notes } of doc.sections) joined.set(id, notes);
    for (const { id } of doc.sections) take(id);
    bring();
    // By its stamp the user's other devices know that the document is written in by all, and the next page what is in the text.
    if (isNew) window.BX_App?.markDirty(docId);
  }

  const observer = new MutationObserver(bringSoon);
  const centre = window.document.getElementById('editorInner');
  if (centre) observer.observe(centre, { childList: true, characterData: true, subtree: true });
  centre?.addEventListener('input', bringSoon);
  copies.set(docId, { document, beforeSave, join, end: () => end() });
  const endings = [
    () => copies.delete(docId),
    keepBeforeLeaving(bring),
    documents.beforeOthers(bring),
    documents.onChange((changed, sectionId, move) => {
      if (changed !== document || isWriting) return;
      if (!sectionId) return fetchAdded();
      take(sectionId, move);
    }),
  ];
  function end(isLeaving = false): void {
    if (hasEnded) return;
    bring();
    // Saved later, what has come by the text would pass for something written beside it, and be added to it once more.
    const doc = docOf(docId);
    const isBehind = doc && isLeaving && !saysSoFar(document, doc);
    if (doc && (window.BX_App?._state.dirty || isBehind)) window.BX_Data?.saveDocs([doc]);
    part();
  }

  /** From now on the document goes its own way. */
  function part(): void {
    hasEnded = true;
    for (const end of endings) end();
    observer.disconnect();
    centre?.removeEventListener('input', bringSoon);
    clearTimeout(bringing);
    clearTimeout(asking);
  }
  return end;
}

const docOf = (id: string) => window.BX_App?.docs().find((doc) => doc.id === id);
const storedOf = (id: string) => window.BX_Data?.loadDocs().find((doc) => doc.id === id);

/** Whether the builder has an earlier version than storage. */
const isOutdated = (id: string) => (docOf(id)?.updated ?? 0) < (storedOf(id)?.updated ?? 0);

/** The editor in which a section stands open. */
function editorOf(docId: string, sectionId: string): EditorHandle | undefined {
  const isOpen = window.BX_App?.doc()?.id === docId;
  return isOpen ? window.document.getElementById(`rich_${sectionId}`)?._editor : undefined;
}

/** Puts notes into a section as if they had been written in the builder. `move` tells where the caret goes. */
function putNotes(docId: string, sectionId: string, notes: string, move: MoveCaret): void {
  const section = docOf(docId)?.sections.find(({ id }) => id === sectionId);
  const editor = editorOf(docId, sectionId);
  if (editor) {
    editor.receive(notes, move);
  } else if (section) {
    receiveNotes(section, notes);
    window.BX_App?.markDirty(docId);
  }
}

/** Leads a caret along with the words beside it. */
const sameWordsIn =
  (before: string, notes: string): MoveCaret =>
  (caret) =>
    moveSelected(caret, (at) => positionAfterSameWords(lettersOf(before), lettersOf(notes), at));

const lettersOf = (notes: string) => textOf(runsOf(notes));

function headsOf({ sections }: Doc) {
  return sections.map(({ id, kind, title, verses }) => ({
    id,
    type: kind,
    title,
    verses: verses.map(({ ref, txt }) => ({ ref, text: txt })),
  }));
}

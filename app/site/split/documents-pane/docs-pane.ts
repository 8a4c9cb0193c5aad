/*
 * Draws the documents' pane from one module-level state and carries out what the user does in it.
 * Events from window.CostudyDocs and the user's actions both end in update, which merges a change
 * into the state and redraws the pane and the focus overlay. The title and body fields are made
 * once, outside the templates, because the documents bind to those very elements. A document's
 * text therefore never passes through the state: showEditor fills and binds the fields, and
 * 'doc-close' unbinds and empties them.
 */
import { withEllipsis } from '../../lib/basics/wording';
import { missingIn } from '../../lib/bible/absent-books';
import { askedPassages } from '../../lib/bible/asked';
import { numbersOf } from '../../lib/bible/passage';
import { byChapter, writePassages } from '../../lib/bible/references';
import { createVerseLoader } from '../../lib/bible/verse-loader';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { goOnBelowTitle, goOnByKey } from '../../lib/ui/go-on-by-key';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { toastAction } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import { quote } from '../../notebook/core/references/parse';
import { giveNoteHabits } from '../../notebook/core/views/text-keys';
import type { CostudyDocs, OpenDocMeta } from '../documents/types';
import { type DocsActions, type DocsState, docsView } from './docs-view';
import { addLostDoc, followLostDocs, type LostDoc, removeLostDoc } from './lost';
import { chooseFromNotebook, saveToNotebook } from './notebook';
import { openShare } from './share-dialog';
import { showToast } from './toast';
import { NO_SESSION_MSG, nameOfRef, titleOf } from './wording';

const MAX_NOTICE_TITLE = 80;

const books = createVerseLoader('/sermon/');

const titleField = Object.assign(document.createElement('input'), {
  className: 'csd-title',
  placeholder: phrase(titleOf('')),
  ariaLabel: phrase('Document title'),
  autocomplete: 'off',
});
const bodyField = Object.assign(document.createElement('textarea'), {
  className: 'csd-body',
  placeholder: phrase('Write together…'),
  ariaLabel: phrase('Document body'),
});
/**
 * Two places for the one body field: this one stands in the editor, focusPlace in the overlay.
 * Appending the field to one takes it out of the other.
 */
const bodyPlace = Object.assign(document.createElement('div'), { className: 'csd-body-place' });
const focusPlace = Object.assign(document.createElement('div'), { className: 'csd-body-place' });
const focusOverlay = createDialog({
  id: 'csd-focus-overlay',
  label: 'Focus on the document',
  onClose() {
    bodyPlace.append(bodyField);
    bodyField.focus();
  },
});

/**
 * Replaced as a whole by update and never changed in place.
 */
let state: DocsState = {
  hasSession: false,
  statusMessage: '',
  metas: [],
  open: undefined,
  viewers: [],
  lost: [],
};

const actions: DocsActions = {
  create() {
    // Without a session needSession has told the user and id is false; without the documents it is
    // undefined. Either way nothing is opened.
    const id = needSession() && window.CostudyDocs?.createDoc({ title: titleOf('') });
    if (!id) return;
    actions.open(id);
    // Has to follow open, which puts the focus in the body. The title is selected so that the
    // first key replaces it.
    titleField.focus();
    titleField.select();
  },
  importNote: () => needSession() && chooseFromNotebook(),
  open(id) {
    window.CostudyDocs?.openDoc(id);
    bodyField.focus();
  },
  // Nothing is taken from the state here: the row goes when the documents send their next list.
  async remove(id) {
    const message = 'Delete this document for everybody? This cannot be undone.';
    if (await confirm({ message, ok: 'Delete', danger: true })) window.CostudyDocs?.removeDoc(id);
  },
  async keepLost(doc) {
    // Let go only once the notebook has it, which includes a note that was there already. After a
    // failure it stays listed for another try.
    if (await saveToNotebook(doc.snapshot)) actions.letGo(doc);
  },
  letGo: (doc) => update({ lost: removeLostDoc(doc) }),
  back() {
    window.CostudyDocs?.closeDoc();
    // The editor is hidden once the document closes, so the focus goes to the active tab instead
    // of getting lost.
    document.querySelector<HTMLElement>('.cs-tab.active')?.focus();
  },
  focus() {
    // The field itself moves into the overlay, and so stays bound to the document.
    focusPlace.append(bodyField);
    focusOverlay.open();
    // An element that is moved within the page loses its focus, so it is given back after the
    // overlay has opened.
    bodyField.focus();
  },
  save() {
    // The text comes from the documents, but the gift from the list, where it is undefined if the
    // document isn't listed.
    const snapshot = state.open && window.CostudyDocs?.snapshot(state.open.id);
    if (snapshot) void saveToNotebook(snapshot, state.metas.find(({ id }) => id === snapshot.id)?.gift);
    else showToast('Could not read the document');
  },
  share: () => openShare(state.open?.id),
  putGift: (gift) => state.open && window.CostudyDocs?.setGift(state.open.id, gift),
  addRef: (field) => void addTypedRefs(field),
};

/** Adds the passages that were typed, with their verses. What can't be read stays there to be corrected. */
async function addTypedRefs(field: HTMLInputElement): Promise<void> {
  // Both are remembered before the wait for the verses and compared after it.
  const [typed, id] = [field.value.trim(), state.open?.id];
  const passages = askedPassages(typed);
  const missing = missingIn(typed, passages);
  if (!typed) return;
  // If missingIn reports anything, none of the passages is attached, not even those that could be
  // read.
  if (passages.length === 0 || missing) {
    showToast(missing ?? 'Could not parse reference.');
    field.setSelectionRange(0, field.value.length);
    return;
  }
  // One entry for each passage, in the same order. A book that fails to load gives an empty list
  // instead of rejecting, so its reference is still added.
  const verses = await Promise.all(passages.map(({ book }) => books.load(book.id).catch(() => [])));
  // Whoever has gone on to another document, or types on, finds it in the field.
  if (state.open?.id !== id || field.value.trim() !== typed) return;
  const known = new Set(state.open?.refs.map(nameOfRef));
  // If two references are attached and one new one is typed, known grows from 2 to 3 and nothing
  // is said. If the typed one is among the two, it stays at 2 and the user is told.
  const before = known.size;
  for (const together of byChapter(passages)) {
    const ref = writePassages(together);
    // indexOf compares by identity, so byChapter has to hand on the same passage objects.
    // Otherwise the index is -1 and the rows are empty.
    const rows = verses[passages.indexOf(together[0])] ?? [];
    if (!known.has(ref)) window.CostudyDocs?.addRef(ref, quote(rows, together.map(numbersOf).join()));
    known.add(ref);
  }
  if (known.size === before) showToast('Already attached');
  field.value = '';
}

/** Builds the documents' pane, and gives the function that draws it with a fresh list. */
export function startDocsPane(): () => void {
  elementById('cs-pane-docs').dataset.csdBuilt = '1';
  bodyPlace.append(bodyField);
  titleField.addEventListener(
    'keydown',
    goOnByKey(() => bodyField, goOnBelowTitle),
  );
  // Its text comes from notes and becomes one, and the documents know its history.
  giveNoteHabits(bodyField, true);
  if (window.CostudyDocs) follow(window.CostudyDocs);
  // followLostDocs calls back at once, and that first call draws the pane even where there are no
  // documents to follow.
  followLostDocs((lost) => update({ lost }));
  return () => update({ metas: window.CostudyDocs?.list() ?? [] });
}

/** Whether there is a session. Otherwise the user is told. */
export function needSession(): boolean {
  if (!state.hasSession) showToast(NO_SESSION_MSG);
  return state.hasSession;
}

function follow(docs: CostudyDocs): void {
  docs.on('docs', (metas) => update({ metas }));
  // News of a document other than the open one is dropped, here and for the viewers.
  docs.on('meta', (open) => open.id === state.open?.id && update({ open }));
  docs.on('awareness', ({ id, states }) => id === state.open?.id && update({ viewers: states }));
  // An event without a message keeps the last one. Any connection state but 'no-session' counts as
  // having a session.
  docs.on('status', ({ state: connection, message = state.statusMessage }) =>
    update({ hasSession: connection !== 'no-session', statusMessage: message }),
  );
  docs.on('doc-open', (open) => showEditor(docs, open));
  docs.on('doc-removed', ({ snapshot, by }) => {
    // Read before anything is redrawn, since hiding the editor can take the focus from these
    // fields. The focus is then moved in a microtask, after the handlers that are still running.
    const isTyping = document.activeElement === titleField || document.activeElement === bodyField;
    const fate = phrase`Deleted for everybody by ${by || phrase('somebody')}`;
    offerLost(
      { title: snapshot.title, snapshot, fate },
      (title) => phrase`${by || phrase('Somebody')} has deleted “${title}” for everybody.`,
    );
    // The next keys were meant for the document: here they do nothing.
    if (isTyping) queueMicrotask(() => elementById('cs-pane-docs').focus());
  });
  docs.on('doc-emptied', ({ snapshot }) =>
    offerLost(
      { title: snapshot.title, snapshot, fate: phrase('As it was before others deleted text') },
      (title) => phrase`Others have deleted much of “${title}”. You can keep it as it was.`,
    ),
  );
  docs.on('doc-close', () => {
    // Unbound before they are emptied, so that the emptying happens to fields which no longer
    // belong to the document.
    docs.unbindTitleInput(titleField);
    docs.unbindTextarea(bodyField);
    focusOverlay.close();
    titleField.value = bodyField.value = '';
    update({ open: undefined, viewers: [], metas: docs.list() });
  });
}

function offerLost(doc: LostDoc, message: (title: string) => string): void {
  // Listed and stored before the notice appears, so the text can still be saved after the notice
  // has gone.
  update({ lost: addLostDoc(doc) });
  const title = withEllipsis(titleOf(doc.title), MAX_NOTICE_TITLE);
  toastAction(message(title), 'Save to Notebook', () => actions.keepLost(doc));
}

function showEditor(docs: CostudyDocs, open: OpenDocMeta): void {
  // By a new value the fields begin afresh: the caret at the end, and nothing of the last document to undo.
  titleField.value = open.title;
  // Filled before binding, so the documents take over fields that already show their text. Without
  // a snapshot the body starts empty.
  bodyField.value = docs.snapshot(open.id)?.body ?? '';
  docs.bindTitleInput(titleField);
  docs.bindTextarea(bodyField);
  update({ open, viewers: [] });
}

function update(changes: Partial<DocsState>): void {
  // A shallow merge: a key given as undefined overwrites, which is how 'doc-close' clears open.
  state = { ...state, ...changes };
  render(docsView(state, { title: titleField, bodyPlace }, actions), elementById('cs-pane-docs'));
  render(
    html`<div class="csd-focus-box hub-modal">
      <div class="hub-modal-head">
        <h2 class="hub-one-line">${titleOf(state.open?.title)}</h2>
        <button type="button" @click=${focusOverlay.close}>Close</button>
      </div>
      ${focusPlace}
    </div>`,
    focusOverlay.element,
  );
}

import { untilSave } from '../../lib/basics/timing';
import { askBeforeLeaving, keepBeforeLeaving } from '../../lib/page/leaving';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { readText, removeKey, writeText } from '../../lib/store/storage';
import type { Typing } from '../../lib/store/typing';
import { deviceName } from '../../lib/store/writers';
import { keyName } from '../../lib/ui/command-key';
import { isPageCovered } from '../../lib/ui/overlays/layers';
import { closeRails } from '../../lib/ui/rails';
import { updateText, updateTitle } from '../actions/note-actions';
import { besideLocked } from '../core/envelope';
import { report } from '../core/front-end';
import { freshNote, shownTitle } from '../core/notes';
import { noteField, titleField } from '../core/views/text-fields';
import { unlockedHint } from '../locking/lock';
import { textOf } from '../locking/unlocked-copy';
import { NOT_SAVED } from '../shell/save-state';
import type { FocusedNote, NotebookPage } from '../shell/state';
import { wordsLabel } from '../shell/wording';
import { formatBar } from './format-bar';

/** Holds "focus" while focus mode is on, so that the next visit begins with it. */
const LAYOUT_KEY = 'zan_nb_layout_v1';
const REOPEN_MS = 50;
const PAUSE_MS = 1500;

export function watchFocusMode(page: NotebookPage): void {
  document.addEventListener('keydown', (event) => {
    const { key, ctrlKey, metaKey, shiftKey, repeat, isComposing } = event;
    const isToggle = (ctrlKey || metaKey) && shiftKey && keyName(event) === 'F';
    const isExit = key === 'Escape' && page.state.focus && !isComposing;
    if (!isToggle && !isExit) return;
    event.preventDefault();
    if (repeat || isPageCovered()) return;
    if (page.state.focus) exitFocus(page);
    else enterFocus(page);
  });
  // The text is stored before the account's own listeners run, so that their last save holds it too.
  window.addEventListener('visibilitychange', () => storeText(page), { capture: true });
  keepBeforeLeaving(() => storeText(page));
  askBeforeLeaving(() => isAstray(page) && page.state.focus?.text.trim() !== '');
  if (readText(LAYOUT_KEY) === 'focus')
    void page.opened().then(() => setTimeout(() => enterFocus(page), REOPEN_MS));
}

export function enterFocus(page: NotebookPage): void {
  const { state } = page;
  const note = page.notebook.find(state.noteId);
  if (!note || state.focus) return;
  const text = textOf(state, note);
  if (text === undefined) {
    page.toast('Unlock note to use Focus Mode');
    return;
  }
  state.focus = { id: note.id, title: note.title, text, before: text };
  writeText(LAYOUT_KEY, 'focus');
  closeRails();
  page.repaint();
  handOverCaret(caretOf('nb-body'), 'nb-focus-text');
}

function exitFocus(page: NotebookPage): void {
  const { state } = page;
  const caret = caretOf('nb-focus-text');
  storeText(page);
  const { focus } = state;
  if (focus?.isAlone) keepAlone(page, focus);
  const id = state.noteId === focus?.id ? state.noteId : undefined;
  state.focus = undefined;
  removeKey(LAYOUT_KEY);
  page.render();
  if (!id) return;
  // The note may have been filed elsewhere meanwhile.
  if (state.noteId !== id) page.selectNote(id);
  handOverCaret(caret, 'nb-body');
}

/**
 * The note may be locked elsewhere, or deleted while it is unlocked here. Then its words go from the screen, as they do from
 * the editor, but for those of a plain note in which somebody is just writing.
 */
export function followLock(page: NotebookPage): void {
  const { notebook, state } = page;
  const { focus, unlocked } = state;
  if (!focus) return;
  const note = notebook.find(focus.id);
  const isLocked = note ? textOf(state, note) === undefined : unlocked?.id === focus.id;
  if (!isLocked) return;
  storeText(page);
  if (focus.isAlone) {
    keepAlone(page, focus);
  } else {
    const caret = document.activeElement?.matches('#nb-focus-title') ? caretOf('nb-focus-title') : undefined;
    state.focus = undefined;
    removeKey(LAYOUT_KEY);
    page.repaint();
    // A locked note still has its title, which somebody may just be writing.
    if (caret !== undefined) handOverCaret(caret, 'nb-title');
  }
}

/** What was written after the note had gone elsewhere becomes a note of its own. */
function keepAlone(page: NotebookPage, focus: FocusedNote): void {
  const { title, text } = focus;
  const locked = page.notebook.find(focus.id);
  const { note, saved } = page.notebook.add(
    locked
      ? besideLocked(locked, { by: deviceName(), ts: Date.now(), body: text })
      : freshNote({ title, body: text }),
  );
  page.state.noteId = focus.id = note.id;
  focus.isAlone = false;
  report(page, saved, 'Kept as a note of its own');
}

/** Whether the note was deleted or locked elsewhere, so that its words stand on the screen alone. */
function isAstray({ notebook, state }: NotebookPage): boolean {
  const note = state.focus && notebook.find(state.focus.id);
  return state.focus !== undefined && (!note || textOf(state, note) === undefined);
}

function caretOf(fieldId: string): number {
  return document.querySelector<HTMLTextAreaElement>(`#${fieldId}`)?.selectionEnd ?? 0;
}

/** Gives a field the focus and the caret, so that the writing goes on where it was. */
function handOverCaret(caret: number, fieldId: string): void {
  const field = document.querySelector<HTMLTextAreaElement>(`#${fieldId}`);
  field?.setSelectionRange(caret, caret);
  field?.focus();
}

/** Stores what was typed here. What has come from elsewhere meanwhile stays. */
function storeText(page: NotebookPage): void {
  const { focus } = page.state;
  if (focus?.pause === undefined) return;
  clearTimeout(focus.pause.timer);
  focus.pause = undefined;
  focus.isAlone = isAstray(page) && focus.text.trim() !== '';
  if (!focus.isAlone) updateText(page, focus.id, { typed: focus.text, before: focus.before });
}

export function drawFocusMode(page: NotebookPage): void {
  const { focus } = page.state;
  const overlay = elementById('nb-focus');
  overlay.hidden = !focus;
  elementById('nb-main').hidden = !!focus;
  render(focus ? overlayView(page, focus) : nothing, overlay);
}

function overlayView(page: NotebookPage, focus: FocusedNote) {
  // The overlay follows its note. If that is deleted elsewhere, the words stay on the screen.
  const note = page.notebook.find(focus.id);
  const stored = note && textOf(page.state, note);
  focus.title = note?.title ?? focus.title;
  if (focus.pause === undefined) focus.text = focus.before = stored ?? focus.text;

  function storeTitle(title: string): void {
    focus.title = title;
    updateTitle(page, focus.id, title);
  }
  function store(typing: Typing): void {
    focus.text = typing.typed;
    // An unlocked text lives in memory alone, which needs no pause.
    if (note?.encrypted) {
      updateText(page, focus.id, typing);
      return;
    }
    const { timer, since = Date.now() } = focus.pause ?? {};
    clearTimeout(timer);
    focus.pause = { timer: setTimeout(() => storeText(page), untilSave(PAUSE_MS, since)), since };
    drawFocusMode(page);
  }
  const exit = () => exitFocus(page);
  const lost = html`<p class="hub-message hub-danger" role="alert">This note was deleted elsewhere. What you write here becomes a note of its own when you leave focus mode.</p>`;
  return html`<div class="nb-focus-sheet">
      <div class="nb-column">
        <div class="nb-focus-head">
          ${titleField(page, focus.id, note ? shownTitle(note, '') : focus.title, {
            id: 'nb-focus-title',
            className: 'nb-title',
            store: storeTitle,
            goOn: () => document.getElementById('nb-focus-text'),
          })}
          <button type="button" class="hub-btn-quiet" title="Exit focus mode (Esc)" @click=${exit}>✕ Exit Focus</button>
        </div>
        ${noteField(page, focus.id, focus.text, { id: 'nb-focus-text', className: 'nb-text', store })}
      </div>
    </div>
    <footer class="nb-focus-foot">
      <div class="nb-column">
        ${!note ? lost : note.encrypted ? unlockedHint() : nothing}
        ${page.isUnsaved() ? html`<p class="hub-message hub-danger" role="alert">${phrase(NOT_SAVED)}</p>` : nothing}
        <div class="nb-focus-bar">
          ${formatBar('nb-focus-text', [
            ['bold', 'Bold'],
            ['italic', 'Italic'],
            ['h1', 'Heading'],
            ['h2', 'Sub-heading'],
            ['quote', 'Block quote'],
            ['bullet', 'Bullet'],
          ])}
          <span id="nb-focus-count">${wordsLabel(focus.text)}</span>
          <button type="button" class="hub-btn-small" @click=${exit}>Save & Exit</button>
        </div>
      </div>
    </footer>`;
}

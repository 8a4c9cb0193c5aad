import { live } from 'lit-html/directives/live.js';
import { numericDate } from '../../lib/basics/dates';
import { fieldValue, html, render } from '../../lib/page/page';
import { changeTime } from '../../lib/store/latest';
import { createStore } from '../../lib/store/synced-store';
import { toast } from '../../lib/ui/overlays/notice';
import { confirm } from '../../lib/ui/overlays/questions';
import { page } from '../page-names';
import { notesForm } from './form';

const KEY = 'zan_wordstudy_notes_v1';
const TYPING_PAUSE_MS = 700;
const NOT_SAVED = 'Not saved';

const store = createStore({ key: KEY, tool: KEY, ...notesForm, onNews: draw });

/** What has been typed and not yet saved, by entry: each waits out its own pause, whatever is on screen by then. */
const unsaved = new Map<string, { text: string; timer: number }>();
/** The entries whose notes page storage has refused. They live as long as the page, and go with the next save. */
const refused = new Set<string>();
let status = '';

export function getNote(id: string): string {
  return unsaved.get(id)?.text ?? store.read()[id]?.text ?? '';
}

export const noteControls = {
  wsNoteInput(text: string): void {
    if (page.CURRENT_ENTRY) saveSoon(page.CURRENT_ENTRY.id, text);
  },

  wsSaveNote(): void {
    const text = editor()?.value;
    if (page.CURRENT_ENTRY && text !== undefined && save(page.CURRENT_ENTRY.id, text)) toast('Note saved');
  },

  async wsClearNote(): Promise<void> {
    if (!page.CURRENT_ENTRY) return;
    const { id, headword } = page.CURRENT_ENTRY;
    const typed = dropUnsaved(id);
    if (!store.read()[id]) return draw('');
    const message = `Clear your private note on "${headword}"? This cannot be undone.`;
    if (await confirm({ message, danger: true })) {
      const isKept = store.remove(id);
      report(id, isKept ? 'Cleared' : NOT_SAVED, '');
      if (isKept) toast('Note cleared');
    } else if (typed !== undefined) {
      save(id, typed);
    }
  },
};

/** Fills the note block of an entry that has just been drawn. */
export function showNote(): void {
  const updated = store.read()[page.CURRENT_ENTRY?.id ?? '']?.updated;
  status = updated ? `Updated ${numericDate(updated)}` : '';
  draw();
}

function saveSoon(id: string, text: string): void {
  dropUnsaved(id);
  const timer = window.setTimeout(() => save(id, text), TYPING_PAUSE_MS);
  unsaved.set(id, { text, timer });
}

/** Takes back a save that still waits, and gives its text. */
function dropUnsaved(id: string): string | undefined {
  const { text, timer } = unsaved.get(id) ?? {};
  clearTimeout(timer);
  unsaved.delete(id);
  return text;
}

/** Saves a note; a blank text removes it. False when page storage took no more. */
function save(id: string, text: string): boolean {
  dropUnsaved(id);
  const notes = store.read();
  const isKept = text.trim()
    ? store.write({ ...notes, [id]: { text, updated: changeTime(notes[id]?.updated) } })
    : !notes[id] || store.remove(id);
  if (isKept) refused.clear();
  else refused.add(id);
  report(id, isKept ? `Saved ${new Date().toLocaleTimeString()}` : NOT_SAVED);
  return isKept;
}

function report(id: string, message: string, editorText?: string): void {
  if (id !== page.CURRENT_ENTRY?.id) return;
  status = message;
  draw(editorText);
}

function editor(): HTMLTextAreaElement | null {
  return document.querySelector('#wsNoteInput');
}

/**
 * Hears that the editor loses the focus. What was typed is saved before the user does anything else, such as signing
 * out; only the note's own buttons decide for themselves. And the editor catches up with what has changed elsewhere.
 */
function leave({ relatedTarget }: FocusEvent): void {
  const staysAtNote = relatedTarget instanceof Element && relatedTarget.closest('#wsNoteBlock');
  // An editor also loses the focus by being drawn over, and that must end first.
  queueMicrotask(() => {
    if (!staysAtNote) saveUnsaved();
    draw();
  });
}

function saveUnsaved(): void {
  for (const [id, { text }] of [...unsaved]) save(id, text);
}

/** Draws the note's block. Unless it is given a text, an editor in which the user stands keeps its own. */
function draw(editorText?: string): void {
  const block = document.getElementById('wsNoteBlock');
  if (!block || !page.CURRENT_ENTRY) return;
  const { id, headword } = page.CURRENT_ENTRY;
  const note = getNote(id);
  const hasNote = note.trim() !== '';
  const field = editor();
  const text = editorText ?? (field && field === document.activeElement ? field.value : note);
  const onInput = (event: Event) => page.wsNoteInput(fieldValue(event));

  block.classList.toggle('has-note', hasNote);
  render(
    html`<h2 class="hub-eyebrow">My Note <span id="wsNoteFlag" class="hub-badge hub-ok" ?hidden=${!hasNote || refused.has(id)}>✎ saved</span></h2>
      <textarea id="wsNoteInput" rows="4" aria-label="My private note for ${headword}"
        placeholder="Write your own notes on this entry… Saved privately to this device and your signed-in account."
        .value=${live(text)} @input=${onInput} @blur=${leave}></textarea>
      <div class="hub-actions">
        <button type="button" class="hub-btn-small" @click=${() => page.wsSaveNote()}>Save</button>
        <button type="button" class="hub-btn-small" @click=${() => page.wsClearNote()}>Clear</button>
        <small id="wsNoteStatus" aria-live="polite">${status}</small>
      </div>
      <p id="wsNotePrint" class="hub-typed">${note}</p>`,
    block,
  );
}

window.addEventListener('pagehide', saveUnsaved);

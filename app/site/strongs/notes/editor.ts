import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { withOvertaking } from '../../lib/store/typing';
import { isSaveKey } from '../../lib/ui/command-key';
import { createDialog, type DialogButton, dialogBox } from '../../lib/ui/overlays/dialog';
import { toast } from '../../lib/ui/overlays/notice';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import { noteHabits } from '../../notebook/core/views/text-keys';
import { getLemmaNote, getOccNote, setLemmaNote, setOccNote } from './store';

// All that this file exports is published on the page.

interface Target {
  title: string;
  about: string;
  /** The note as it was when the editor opened. */
  before: string;
  read(): string;
  write(text: string): boolean;
}

let target: Target | undefined;

const dialog = createDialog({
  id: 'strongsNote',
  holdsText: () => field().value.trim() !== target?.before,
  onClose() {
    target = undefined;
  },
});

/**
 * Opens the editor for the note on an entry or an occurrence. There `sid` is the query that found it, and `label` its
 * reference.
 */
export function openStrongsNote(
  kind: 'lemma' | 'occ',
  sid: string,
  vid: number | null,
  label?: string,
): void {
  target =
    kind === 'lemma'
      ? {
          title: `Note · ${sid}`,
          about: 'Private note attached to this Strong’s entry.',
          before: getLemmaNote(sid),
          read: () => getLemmaNote(sid),
          write: (text) => setLemmaNote(sid, text),
        }
      : {
          title: `Note · ${label || phrase('occurrence')}`,
          about: 'Private note attached to this occurrence only.',
          before: getOccNote(sid, Number(vid)),
          read: () => getOccNote(sid, Number(vid)),
          write: (text) => setOccNote(sid, Number(vid), text),
        };
  draw(target);
  // Emptying the field first leaves the caret at the end.
  field().value = '';
  field().value = target.before;
  dialog.open();
}

export function saveStrongsNote(): void {
  const text = target ? withoutBegunItem(field().value.trim()) : '';
  finish(text, text ? 'Note saved' : 'Note cleared');
}

export function clearStrongsNote(): void {
  finish('', 'Note deleted');
}

export const closeStrongsNote = dialog.close;

function finish(text: string, message: string): void {
  // What was refused stays in the editor.
  if (!target || !keep(target, text)) return;
  dialog.close();
  toast(message);
}

/** Saves what was typed, and leaves a text in its place that has come from elsewhere since the editor opened. */
function keep({ before, read, write }: Target, typed: string): boolean {
  return write(withOvertaking({ typed, before }, read()));
}

function draw({ title, about, before }: Target): void {
  const body = html`<p class="hub-hint">${phrase(about)}</p>
    <textarea rows="5" placeholder="Your private note…" aria-label="Note text" autofocus
      @keydown=${(event: KeyboardEvent) => isSaveKey(event) && saveStrongsNote()} ${noteHabits()}></textarea>`;
  const foot: DialogButton[] = [
    { label: 'Save note', primary: true, action: saveStrongsNote },
    ...(before ? [{ label: 'Delete', danger: true, action: clearStrongsNote }] : []),
    { label: 'Cancel' },
  ];
  dialog.element.ariaLabel = phrase(title);
  render(
    dialogBox({ title, body, foot, boxClass: 'narrow refchip' }, dialog.close, dialog.leave),
    dialog.element,
  );
}

function field(): HTMLTextAreaElement {
  return dialog.element.querySelector('textarea') as HTMLTextAreaElement;
}

/** The note is saved when the user leaves the page in the middle of it, for that is no cancelling. */
function keepOnLeaving(): void {
  const text = target && field().value.trim();
  if (!target || !text || text === target.before || !keep(target, text)) return;
  target.before = target.read();
  // Whoever stays after all, or is asked twice, goes on from all that was saved.
  if (target.before !== text) field().value = target.before;
}

for (const event of ['beforeunload', 'pagehide']) {
  window.addEventListener(event, keepOnLeaving, { capture: true });
}

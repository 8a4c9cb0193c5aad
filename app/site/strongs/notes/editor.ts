import { keepBeforeLeaving } from '../../lib/page/leaving';
import { html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isSaveKey } from '../../lib/ui/command-key';
import { createDialog, type DialogButton, dialogBox } from '../../lib/ui/overlays/dialog';
import { tellOfDiscarded, toast } from '../../lib/ui/overlays/notice';
import { showText } from '../../lib/writing/written-field';
import { withoutBegunItem } from '../../notebook/core/text/signs';
import { noteHabits } from '../../notebook/core/views/text-keys';
import {
  areNotesKept,
  type HeldDraft,
  holdDraft,
  type Place,
  readNote,
  saveLeftDrafts,
  saveTyped,
} from './drafts';
import { strongsNotesOnChange } from './store';

// All that this file exports is published on the page.

interface Target {
  place: Place;
  title: string;
  about: string;
  /** The note as it was when the editor opened. */
  before: string;
  draft: HeldDraft;
}

let target: Target | undefined;

const dialog = createDialog({
  id: 'strongsNote',
  holdsText: () => field().value.trim() !== target?.before,
  onClose() {
    target?.draft.end();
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
  const place = { kind, sid, vid };
  open({
    place,
    ...(kind === 'lemma'
      ? { title: `Note · ${sid}`, about: 'Private note attached to this Strong’s entry.' }
      : {
          title: `Note · ${label || phrase('occurrence')}`,
          about: 'Private note attached to this occurrence only.',
        }),
    before: readNote(place),
  });
}

function open(note: Omit<Target, 'draft'>, typed = note.before): void {
  target?.draft.end();
  target = { ...note, draft: holdDraft(note.place) };
  draw(target);
  // Emptying the field first leaves the caret at the end.
  field().value = '';
  field().value = typed;
  if (typed !== note.before) target.draft.keep({ typed, before: note.before });
  dialog.open();
}

function cancel(): void {
  const [left, typed] = [target, field().value];
  dialog.close();
  if (!left || typed.trim() === left.before) return;
  tellOfDiscarded(() => {
    // What has been begun in its place can be had back in turn.
    cancel();
    open(left, typed);
  });
}

export function saveStrongsNote(): void {
  const text = target ? withoutBegunItem(field().value.trim()) : '';
  void finish(text, text ? 'Note saved' : 'Note cleared');
}

export function clearStrongsNote(): void {
  void finish('', 'Note deleted');
}

export const closeStrongsNote = dialog.close;

async function finish(text: string, message: string): Promise<void> {
  const saved = target;
  // What was refused stays in the editor.
  if (!saved || !(keep(saved, text) || (await areNotesKept()))) return;
  if (target === saved) dialog.close();
  toast(message);
}

const keep = ({ place, before }: Target, typed: string) => saveTyped(place, { typed, before });

function draw({ title, about, before, draft }: Target): void {
  const body = html`<p class="hub-hint">${phrase(about)}</p>
    <textarea rows="5" placeholder="Your private note…" aria-label="Note text" autofocus
      @input=${() => draft.keep({ typed: field().value, before: target?.before ?? before })}
      @keydown=${(event: KeyboardEvent) => isSaveKey(event) && saveStrongsNote()} ${noteHabits()}></textarea>`;
  const foot: DialogButton[] = [
    { label: 'Save note', primary: true, action: saveStrongsNote },
    ...(before ? [{ label: 'Delete', danger: true, action: clearStrongsNote }] : []),
    { label: 'Cancel', action: cancel },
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

/** An older note may still be on its way when the editor opens. It is shown to whoever hasn't begun to write. */
function showNews(): void {
  if (!target || field().value.trim() !== target.before) return;
  const note = readNote(target.place);
  if (note === target.before) return;
  target.before = note;
  draw(target);
  showText(field(), note);
}

/** The note is saved when the user leaves the page in the middle of it, for that is no cancelling. */
function keepOnLeaving(): void {
  const text = target && field().value.trim();
  if (!target || !text || text === target.before || !keep(target, text)) return;
  target.draft.drop();
  target.before = readNote(target.place);
  // Whoever stays after all, or is asked twice, goes on from all that was saved.
  if (target.before !== text) showText(field(), target.before);
}

keepBeforeLeaving(keepOnLeaving);
strongsNotesOnChange(showNews);
void saveLeftDrafts();

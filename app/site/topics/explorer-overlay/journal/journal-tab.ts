/*
 * Draws a tab with a form for a new dated note above the notes written so far, and saves, exports,
 * removes and restores them. The store holds the notes oldest first, and drawing turns a copy
 * round to show the newest first. What is being typed lives in a draft of its own, which saving
 * empties into a new note. The views keep no state: a draw reads the streak, the draft and the
 * notes afresh and passes the views their actions. A link to a note works through `linked`, which
 * the next draw turns into a place in the list.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { dateWriter, monthDayAndYear } from '../../../lib/basics/dates';
import { asText } from '../../../lib/basics/values';
import { counted } from '../../../lib/basics/wording';
import { inFull, readPassages } from '../../../lib/bible/references';
import { download } from '../../../lib/export/download';
import { readerLink } from '../../../lib/links/resource';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { onSignOut } from '../../../lib/store/account';
import { changeTime } from '../../../lib/store/latest';
import { keepsNew } from '../../../lib/store/new-record';
import { createSharedDraft } from '../../../lib/store/shared-draft';
import { createStore } from '../../../lib/store/synced-store';
import { ignoreSecondClick } from '../../../lib/ui/double-click';
import { goOnByKey } from '../../../lib/ui/go-on-by-key';
import { growingList } from '../../../lib/ui/growing-list';
import { noneYet } from '../../../lib/ui/none-yet';
import { toastAction } from '../../../lib/ui/overlays/notice';
import { allPrepared } from '../../../lib/ui/prepared';
import { stayInText } from '../../../lib/ui/stay-in-text';
import { whileBusy } from '../../../lib/ui/while-busy';
import { typedDirection, typedView } from '../../../lib/writing/turning';
import { ownHistory, shownText } from '../../../lib/writing/written-field';
import { withoutBegunItem } from '../../../notebook/core/text/signs';
import { keysAround, noteHabits } from '../../../notebook/core/views/text-keys';
import { type JournalNote, journalForm, journalMarkdown, noteId } from '../../core/journal';
import { say } from '../sending';
import type { ShowTab } from '../types';
import { tabOf } from '../views';
import { readStreak, type StudyStreak } from './streak';

type Draft = Pick<JournalNote, 'ref' | 'text'>;

interface Actions {
  type(change: Partial<Draft>): void;
  save(): Promise<void>;
  exportAll(): Promise<void>;
  remove(note: JournalNote): void;
}

const KEY = 'zan_eov_journal_v1';
const DRAFT_KEY = 'zan_eov_journal_draft_v1';
const NO_DRAFT: Draft = { ref: '', text: '' };
const NOTES_AT_ONCE = 30;

const timeOfDay = dateWriter({ hour: 'numeric', minute: '2-digit' });

export interface Journal {
  show: ShowTab;
  /** Brings a note into view, however old it is, once the tab is shown. */
  showNote(id: string): Promise<void>;
}

/** Dated study notes, under the streak. */
export function createJournal(): Journal {
  // This callback uses constants that are declared further down, so it must not run before
  // createJournal has got past them.
  const tab = tabOf(() => {
    const notes = store.read().toReversed();
    // With no link, or one to a note that isn't there, `place` is -1: `begin` gets 0, and
    // `notes[-1]` is undefined, so no note is marked. A linked note at index 42 gives 43, the
    // number of notes down to and including it, which is more than the usual 30.
    const place = linked ? notes.findIndex((note) => noteId(note) === linked) : -1;
    return [
      streakCard(readStreak()),
      formView(draft.read(), actions),
      notesView(growing.begin(notes, place + 1), notes[place], actions),
    ];
  });
  const growing = growingList(NOTES_AT_ONCE, null, draw);
  const store = createStore({ key: KEY, tool: KEY, ...journalForm, onNews: draw });
  /** The note that is being written. It outlasts a look at another tab, an Escape, and the page. */
  const draft = createSharedDraft(DRAFT_KEY, asDraft, draw);
  /** The id of the note that a link has led to. */
  let linked = '';

  function draw(): void {
    tab.draw();
    // The list is looked up after the draw because it may only just have come into the page.
    // Without notes there is no such element, and null is passed.
    growing.followEnd(document.querySelector('.zan-eov-notes'));
  }

  const actions: Actions = {
    // Merges one field into the stored draft, so that typing in the reference leaves the text
    // alone, and the other way round.
    type: (change) => draft.keep({ ...draft.read(), ...change }),
    async save() {
      const { ref, text: typed } = draft.read();
      const text = withoutBegunItem(typed.trim());
      // A refused note leaves the draft as it was, so nothing typed is lost.
      if (!text) return say('Add some note text');
      const notes = store.read();
      // The new note goes to the end, and its time is worked out from that of the last one, or
      // from undefined in an empty journal.
      const note = { ref: inFull(ref.trim()), text, at: changeTime(notes.at(-1)?.at) };
      store.write([...notes, note]);
      // The note may need the room of its draft.
      draft.keep(NO_DRAFT);
      draw();
      noteField()?.focus();
      // The form is already empty during this wait, so the user may have begun the next note by
      // the time the answer comes.
      if (await keepsNew(store, noteId(note))) return say('Note saved');
      const next = draft.read();
      // A note that wasn't kept returns to the form ahead of what was typed since: "A" and then
      // "B" become "A" and "B" on two lines, while an empty new text adds no line. A reference
      // typed since wins over the old one.
      draft.keep({ ref: next.ref || ref, text: [typed, next.text].filter(Boolean).join('\n') });
      draw();
    },
    async exportAll() {
      if (!(await allPrepared())) return;
      // Read only after the wait above, so that the export has the notes as they are now.
      const notes = store.read();
      if (notes.length === 0) return say('No notes to export');
      download('study-journal.md', journalMarkdown(notes), 'text/markdown');
      say('Exported study-journal.md');
    },
    remove(note) {
      store.remove(noteId(note));
      draw();
      toastAction('Note removed', 'Undo', () => {
        // Undo starts from the store as it is then, so notes added since the removal stay. Sorting
        // by time puts the note back in its old place, and `save` and the drawing both count on
        // that order.
        store.write([...store.read(), note].sort((a, b) => a.at - b.at));
        draw();
      });
    },
  };

  // The draft must not be left behind for the next user.
  onSignOut(() => {
    draft.forget();
    draw();
  });

  return {
    show(box) {
      draft.refresh();
      // A link marks its note only until the tab is shown again. For this reason `showNote` has to
      // come after `show`, not before it.
      linked = '';
      tab.show(box);
      draw();
    },
    async showNote(id) {
      const note = await store.find((notes) => notes.find((each) => noteId(each) === id));
      if (!note) return say('This note isn’t in your journal');
      linked = id;
      draw();
      // The mark that this looks for is set by the draw just before. If the tab isn't in the page,
      // nothing is found and nothing scrolls.
      document.querySelector('.zan-eov-note[aria-current]')?.scrollIntoView({ block: 'center' });
    },
  };
}

/** Where two windows have named passages, the one line of the reference has both. */
function asDraft({ ref, text }: Record<string, unknown>): Draft {
  // "John 3:16" and "Rom 8:28" on two lines become "John 3:16; Rom 8:28". A run of line breaks
  // gives one separator, and the note's own text keeps its breaks.
  return { ref: asText(ref).replace(/\n+/g, '; '), text: asText(text) };
}

function streakCard({ days, streak, best }: StudyStreak) {
  return html`<section class="hub-card zan-eov-streak">
    <p><strong>${streak}</strong> <span class="hub-eyebrow">Day streak</span></p>
    <hgroup>
      <h3 class="hub-title">Study streak</h3>
      <p class="hub-hint">You've opened the Explorer ${counted(days.length, 'unique day')} · Best: ${counted(best, 'day')}</p>
    </hgroup>
  </section>`;
}

/**
 * Looked up on each call, as the field is in the page only while the tab is; otherwise this gives
 * null.
 */
const noteField = () => document.querySelector<HTMLElement>('#eovJrTxt');

function formView({ ref, text }: Draft, { type, save, exportAll }: Actions) {
  return html`<div class="zan-eov-note-form" @keydown=${keysAround(save)} @mousedown=${stayInText}>
    <input ${ownHistory()} type="text" id="eovJrRef" data-takes="references" autocomplete="off" placeholder="Reference (optional) — e.g. John 3:16"
      aria-label="Reference" .value=${shownText(ref)} @input=${(event: Event) => type({ ref: fieldValue(event) })}
      @keydown=${goOnByKey(noteField)}>
    <textarea ${noteHabits()} id="eovJrTxt" rows="4" placeholder="Your thoughts, insight, question, or prayer…" aria-label="Note"
      .value=${shownText(text)} @input=${(event: Event) => type({ text: fieldValue(event) })}></textarea>
    <div class="hub-actions" @click=${ignoreSecondClick}>
      <button type="button" class="hub-btn-primary" @click=${save}>Save note</button>
      <button type="button" @click=${whileBusy(exportAll)}>⤓ Export all</button>
    </div>
  </div>`;
}

/** What a note is about, which may be no passage: "Sunday’s sermon". */
const aboutView = (ref: string) =>
  readPassages(ref).length > 0 ? html`<a class="hub-ref" href=${readerLink(ref)}>${ref}</a>` : ref;

/** The notes, newest first. */
function notesView(notes: JournalNote[], linked: JournalNote | undefined, { remove }: Actions) {
  if (notes.length === 0) return noneYet('No notes yet. Write your first study reflection above.');
  // The mark goes by identity, so `linked` must be an object out of the same read of the store as
  // `notes`. For the others `nothing` leaves the attribute out.
  const noteView = (
    note: JournalNote,
  ) => html`<li class="zan-eov-note" aria-current=${note === linked || nothing}>
    <header class="hub-head">
      <small>${monthDayAndYear(note.at)} · ${timeOfDay(note.at)}</small>
      <button type="button" class="hub-icon-btn hub-btn-small" title="Remove" aria-label="Remove this note"
        @click=${() => remove(note)}>✕</button>
    </header>
    ${note.ref ? html`<p class="hub-title">${aboutView(note.ref)}</p>` : nothing}
    <p class="hub-typed" dir=${typedDirection(note.text)}>${typedView(note.text)}</p>
  </li>`;
  // Each keeps its element, so that what is being read stays in its place while newer notes arrive.
  return html`<ul class="zan-eov-notes hub-list" @click=${ignoreSecondClick}>${repeat(notes, noteId, noteView)}</ul>`;
}

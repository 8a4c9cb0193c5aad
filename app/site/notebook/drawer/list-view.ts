/*
 * Draws the drawer's list: search field, folder navigation, sort order and a card for each note to
 * be shown. What is listed follows from view, searchQuery and sortMode in the drawer's state; the
 * controls change these through drawer.update, which draws again. An empty notebook gets a view of
 * its own, while a filter that leaves nothing keeps the controls around an empty message. Cards
 * and folder rows mark the current one with aria-current, which the search keys also use to find
 * their way to a note.
 */
import { live } from 'lit-html/directives/live.js';
import { repeat } from 'lit-html/directives/repeat.js';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { asWritten, type Label, phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import type { GrowingList } from '../../lib/ui/growing-list';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { noneYet, onceWhole } from '../../lib/ui/none-yet';
import { optionsView } from '../../lib/ui/options';
import { hintAbove } from '../../lib/ui/states';
import { comeBackToText } from '../../lib/ui/stay-in-text';
import { moveAlong } from '../../lib/ui/tabs';
import { typedView } from '../../lib/writing/turning';
import { choosePdfToImport } from '../core/exports/pdf';
import { ALL, ARCHIVED, UNFILED } from '../core/folders';
import {
  asSortMode,
  countIn,
  counts,
  filterNotes,
  hintFor,
  listFolders,
  prepareSearch,
} from '../core/listing';
import { countOfNotes, shownTitle } from '../core/notes';
import { leaveNotes } from '../core/on-show';
import type { NotebookDb, NotebookNote } from '../core/types';
import { notesElsewhere, statusBadge } from '../core/views/labels';
import { searchKeys } from '../core/views/search-keys';
import { openFolderDialog, toggleFolderMenu } from './folder-actions';
import { startNewNote } from './note-actions';
import { noteMenuButton } from './note-menu';
import type { Drawer } from './state';
import { emptyLine, relTime, snippet, viewLabel } from './wording';

const SORT_MODES = Object.entries({ updated: 'Last updated', created: 'Date created', title: 'Title' });

/** `begin` gives the notes to draw of those that are listed. */
export function listView(drawer: Drawer, db: NotebookDb, begin: GrowingList['begin']) {
  // Tests the whole notebook and not the filtered notes, so search and folders stay in place when
  // a search finds nothing.
  if (db.notes.length === 0) return firstUseView(drawer);
  const { view, searchQuery, sortMode } = drawer.state;
  const notes = filterNotes(db, { view, query: searchQuery, sort: sortMode }, drawer.meaningOf);
  // A search shows its hits against the size of the view, as in "0 of 2 in Romans"; without one,
  // the plain number of notes is enough.
  const count = searchQuery
    ? phrase`${notes.length} of ${countIn(db, view)} in ${viewLabel(view)}`
    : phrase(countOfNotes(notes.length));
  const hint = hintFor(notes, searchQuery, drawer.meaningOf);
  const sort = (event: Event) => drawer.update({ sortMode: asSortMode(fieldValue(event)) });
  return html`<div class="bn-list">
    ${headView(drawer)} ${navigationView(drawer, db)}
    <div class="bn-sort">
      <label>Sort <select aria-label="Sort notes" @change=${sort}>${optionsView(SORT_MODES, sortMode)}</select></label>
      <span class="bn-count" role="status">${onceWhole(() => count)}</span>
    </div>
    ${hintAbove(hint)}
    ${
      notes.length > 0
        ? html`<ul class="bn-notes" @click=${ignoreSecondClick}
            @keydown=${(event: KeyboardEvent) => moveAlong(event, '.bn-card-title', ['ArrowUp', 'ArrowDown'])}>
            ${repeat(
              begin(notes),
              ({ id }) => id,
              (note) => cardView(drawer, note),
            )}
          </ul>`
        : emptyView(drawer)
    }
  </div>`;
}

/**
 * Holds nothing that changes, so one template made at load serves both empty views.
 */
const fullNotebookLink = html`<a href="/notebook/" target="_blank">Open full notebook</a>`;

function newButton(drawer: Drawer, label: string) {
  return html`<button type="button" class="hub-btn-primary" title="New note" @click=${() => startNewNote(drawer)}>${label}</button>`;
}

function templateButton({ openTemplates }: Drawer) {
  return html`<button type="button" title="Start from a template" @click=${() => openTemplates()}>Template</button>`;
}

export function importButton(drawer: Drawer) {
  return html`<button type="button" class="hub-btn-text" title="Restore a note from a PDF"
    @click=${() => choosePdfToImport(drawer)}>Import from PDF</button>`;
}

function firstUseView(drawer: Drawer) {
  const actions = [newButton(drawer, '+ New note'), templateButton(drawer)];
  return html`<div class="bn-empty" @click=${ignoreSecondClick}>
    ${noneYet('Create one, or start from a template.', { mark: '📓', title: 'No notes yet', actions })}
    ${fullNotebookLink} ${notesElsewhere} ${importButton(drawer)}
  </div>`;
}

/**
 * Reached when the notebook has notes but the view or the search leaves none. The button to clear
 * the search appears only if there is a search to clear.
 */
function emptyView(drawer: Drawer) {
  const { view, searchQuery } = drawer.state;
  const actions = [
    searchQuery
      ? html`<button type="button" @click=${() => clearSearch(drawer)}>Clear search</button>`
      : nothing,
    newButton(drawer, '+ New note'),
  ];
  return html`<div class="bn-empty">
    ${noneYet(emptyLine(view, searchQuery), { actions })} ${fullNotebookLink} ${notesElsewhere}
  </div>`;
}

/**
 * `update` is taken out of the drawer and called on its own, so a Drawer's methods must work
 * without `this`. The focus goes back to the field because the clear button hides itself once the
 * search is empty.
 */
function clearSearch({ update, body }: Drawer): void {
  update({ searchQuery: '' });
  body.querySelector<HTMLElement>('.bn-search input')?.focus();
}

function headView(drawer: Drawer) {
  const { searchQuery } = drawer.state;
  // Goes from the search field to the marked note or, if that one isn't listed, to the first card.
  // With `opens` it also clicks the title, which runs the card's own open handler.
  function goOn(opens: boolean): void {
    // Looks for a title inside the match. The folder rows carry aria-current too, but contain no
    // card title, so they are never taken for a note.
    const find = (card: string) => drawer.body.querySelector<HTMLElement>(`${card} .bn-card-title`);
    const title = find('[aria-current="true"]') ?? find('.bn-card');
    title?.focus();
    if (opens) title?.click();
  }
  // `live` compares with what the field really holds and not with the value last drawn. Typing
  // changes the field without lit knowing, so a plain binding could leave text standing when the
  // state goes back to an earlier value. The search is prepared on focus, ahead of the first
  // letter.
  return html`<div class="bn-list-head">
    <div class="bn-search">
      ${icon(icons.search)}
      <input placeholder="Search notes…" aria-label="Search notes" autocomplete="off" .value=${live(searchQuery)}
        @focus=${() => prepareSearch(drawer.notebook.load())}
        @input=${(event: Event) => drawer.update({ searchQuery: fieldValue(event) })}
        @keydown=${searchKeys(() => clearSearch(drawer), goOn)}>
      <button type="button" class="hub-icon-btn hub-btn-small" aria-label="Clear search" ?hidden=${!searchQuery}
        @click=${() => clearSearch(drawer)}>✕</button>
    </div>
    ${newButton(drawer, '+ New')} ${templateButton(drawer)}
  </div>`;
}

function navigationView(drawer: Drawer, db: NotebookDb) {
  const { all, unfiled, archived } = counts(db);
  function show(view: string): void {
    leaveNotes();
    drawer.update({ view });
  }
  // ALL, UNFILED and ARCHIVED are views just as folder names are, so one kind of row serves them
  // all. Lit writes the comparison out as "true" or "false", and selectors rely on the text
  // "true". The menu is left out unless given: the three fixed views can't be renamed or deleted.
  const row = (view: string, name: Label, sign: Drawing, count: number, menu: unknown = nothing) =>
    html`<li class="bn-nav-item">
      <button type="button" class="bn-nav-row hub-row compact" aria-current=${view === drawer.state.view}
        @click=${() => show(view)}>
        ${icon(sign)}<span class="hub-row-main">${phrase(name)}</span><small>${onceWhole(() => count)}</small>
      </button>
      ${menu}
    </li>`;
  const menuButton = (name: string) =>
    html`<button type="button" class="hub-icon-btn hub-btn-small" aria-label="Folder actions" aria-haspopup="menu"
      @click=${(event: Event) => toggleFolderMenu(drawer, event.currentTarget as Element, name)}>⋯</button>`;
  // A folder's name passes through asWritten because it is the user's own text, unlike the labels
  // of the fixed rows, which are phrases to translate.
  return html`<nav class="bn-folders" aria-label="Folders">
    <div class="hub-head">
      <h3 class="hub-eyebrow">Folders</h3>
      <button type="button" class="hub-icon-btn hub-btn-small" title="New folder" aria-label="New folder"
        @click=${() => openFolderDialog(drawer)}>${icon(icons.plus)}</button>
    </div>
    <ul>
      ${row(ALL, 'All', icons.layers, all)} ${row(UNFILED, 'Unfiled', icons.inbox, unfiled)}
      ${row(ARCHIVED, 'Archived', icons.archive, archived)}
      ${listFolders(db).map(({ name, count }) => row(name, asWritten(name), icons.folder, count, menuButton(name)))}
    </ul>
  </nav>`;
}

function cardView(drawer: Drawer, note: NotebookNote) {
  const { id, pinned, folder, updatedAt, status } = note;
  // Puts the cursor in the note's text without scrolling. A click made by script, as when Enter is
  // pressed in the search, has no 'touch' pointer type and so leads into the text as well. The
  // textarea is looked up after selectNote, which brings up the editor.
  function open({ pointerType }: PointerEvent): void {
    drawer.selectNote(id);
    // A finger would bring a keyboard up, over the text.
    if (pointerType !== 'touch')
      comeBackToText(drawer.body.querySelector('textarea'), { preventScroll: true });
  }
  // The title is a button of its own beside the menu button, so the menu opens without opening the
  // note.
  return html`<li class="bn-card" aria-current=${id === drawer.state.noteId}>
    <button type="button" class="bn-card-title hub-title hub-card-link" @click=${open}>
      <span class="hub-title hub-excerpt">${
        pinned ? html`<span role="img" aria-label="Pinned">📌 </span>` : nothing
      }${typedView(shownTitle(note))}</span>
    </button>
    ${noteMenuButton(drawer, id)}
    <p class="bn-card-snippet hub-excerpt">${typedView(snippet(note))}</p>
    <div class="bn-card-meta">
      ${folder ? html`<span class="hub-chip">${folder}</span>` : nothing}
      <span>${relTime(updatedAt)}</span>
      ${statusBadge(status)}
    </div>
  </li>`;
}

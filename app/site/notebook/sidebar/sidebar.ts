/*
 * Draws the notebook's sidebar from the page's state: search box, main buttons, folder strip, sort
 * menu with the count, note list and, in select mode, the bulk bar. drawSidebar gathers the notes
 * and words the count once, then hands both to the views, so the search status and the sort row
 * show the same count. Handlers pass the page on to actions, or store a choice and ask the page to
 * render again. The calls for the folder, the list and the shown card come last, after the markup
 * is in place.
 */
import { live } from 'lit-html/directives/live.js';
import { elementById, fieldValue, html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { onceWhole } from '../../lib/ui/none-yet';
import { optionsView } from '../../lib/ui/options';
import { newNote, openTemplates } from '../actions/note-actions';
import { asSortMode, countIn, hintFor, prepareSearch, storedSort, storeSort } from '../core/listing';
import { countOfNotes } from '../core/notes';
import { searchKeys } from '../core/views/search-keys';
import { createShownFolder } from '../core/views/shown-folder';
import { folderStrip } from '../folders/folder-strip';
import { setSearch } from '../shell/search';
import { focusShownCard, keepShownCardInSight } from '../shell/shown-card';
import { type NotebookPage, queryOf } from '../shell/state';
import { viewLabel } from '../shell/wording';
import { bulkBar, toggleSelectMode } from './bulk';
import { followNoteList, noteList } from './note-list';

/**
 * Pairs of stored value and label. `as const` makes the list read-only, so sortView spreads it
 * into a fresh array for optionsView.
 */
const SORT_MODES = [
  ['updated', 'Last edited'],
  ['created', 'Date created'],
  ['title', 'Title A→Z'],
] as const;

/**
 * One instance serves all redraws; created inside drawSidebar, it would start anew with each of
 * them.
 */
const showFolder = createShownFolder('#nb-folder-strip');

export function drawSidebar(page: NotebookPage): void {
  const { state } = page;
  const db = page.notebook.load();
  const notes = page.visibleNotes();
  const total = countIn(db, state.view);
  const query = queryOf(state);
  const hint = hintFor(notes, query, page.meaningOf);
  // With a query, 3 hits among the view's 12 notes read "3 of 12"; without one, the view's total
  // alone is worded.
  const amount = query ? `${notes.length} of ${total}` : countOfNotes(total);
  const count = onceWhole(() => phrase`${phrase(amount)} in ${viewLabel(state.view)}`);
  render(
    [
      searchView(page, count, hint),
      headView(page),
      folderStrip(page, db),
      sortView(page, count),
      noteList(page, notes),
      state.selectMode ? bulkBar(page) : nothing,
    ],
    elementById('nb-sidebar'),
  );
  // render has updated the page by the time it returns, so these calls meet the elements of the
  // current state. Above it they would work on the previous drawing.
  showFolder(state.view);
  followNoteList();
  keepShownCardInSight(notes, state.noteId, query);
}

/**
 * `live` compares the value with what the field holds now, not with what was last drawn, so a
 * render also corrects text typed since. The status element stays in the page without a query and
 * is merely left empty.
 */
function searchView(page: NotebookPage, count: unknown, hint?: string) {
  const query = queryOf(page.state);
  // The clear button is hidden once the query is empty, so the focus moves back to the field
  // instead of staying on a button that vanishes.
  function clear(): void {
    setSearch(page, '');
    elementById('nb-search').focus();
  }
  // Moves from the field to the shown card, then either opens it by clicking its title or selects
  // its note by the id on the enclosing list item. Without a card nothing more happens.
  function goOn(opens: boolean): void {
    const title = focusShownCard();
    const id = title?.closest('li')?.dataset.id;
    if (opens) title?.click();
    else if (id) page.selectNote(id);
  }
  return html`<div class="nb-search" role="search">
    <input id="nb-search" placeholder="Search notes…" aria-label="Search notes" autocomplete="off"
      .value=${live(page.state.search)} @focus=${() => prepareSearch(page.notebook.load())} @input=${(event: Event) => setSearch(page, fieldValue(event))} @keydown=${searchKeys(clear, goOn)}>
    <button type="button" id="nb-search-clear" class="hub-icon-btn hub-btn-small" title="Clear search"
      aria-label="Clear search" ?hidden=${!query} @click=${clear}>✕</button>
    <small id="nb-search-count" role="status">${query ? count : ''}</small>
    ${hint ? html`<small class="nb-search-hint" role="status">${hint}</small>` : nothing}
  </div>`;
}

function headView(page: NotebookPage) {
  return html`<div class="nb-sidebar-head" @mousedown=${ignoreSecondClick} @click=${ignoreSecondClick}>
    <button type="button" class="hub-btn-primary" data-nb="new" @click=${() => newNote(page)}>New note</button>
    <button type="button" class="hub-btn-small" data-nb="template" @click=${() => openTemplates(page)}>Template</button>
    <button type="button" class="hub-btn-small ${page.state.selectMode ? 'hub-btn-on' : ''}" data-nb="selectmode" title="Multi-select"
      aria-pressed=${page.state.selectMode} @click=${() => toggleSelectMode(page)}>Select</button>
  </div>`;
}

function sortView(page: NotebookPage, count: unknown) {
  // The choice is stored before the render, because the redrawn menu reads its selected value from
  // storedSort.
  function sort(event: Event): void {
    storeSort(asSortMode(fieldValue(event)));
    page.render();
  }
  return html`<div class="nb-sort">
    <label>Sort: <select class="nb-quiet-select" data-nb="sort" @change=${sort}>${optionsView([...SORT_MODES], storedSort())}</select></label>
    <span id="nb-note-count">${count}</span>
  </div>`;
}

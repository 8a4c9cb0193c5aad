/*
 * Fills the editor pane from the page's state, either with one note or with a message that says
 * why there is none. `drawEditor` is the way in: it notices a change of note, builds the view and
 * renders it into `nb-editor`. For a note, the result of `textOf` decides the middle part: a
 * string leads to the text field and preview, `undefined` to the lock panel. The last drawn id and
 * the link suggestions are kept at module level, because they have to outlast a single draw.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { isMember } from '../../lib/page/members';
import { elementById, html, nothing, render } from '../../lib/page/page';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { noneYet } from '../../lib/ui/none-yet';
import { createReadPlaces } from '../../lib/ui/read-places';
import { emptyState, loadingState } from '../../lib/ui/states';
import { leaveFocus } from '../../lib/ui/stay-in-text';
import { giftView } from '../../shared/friends/core/gift-view';
import { changeNote, newNote, updateText } from '../actions/note-actions';
import { goalRow } from '../core/account/goal-link';
import { ALL, isSentinel } from '../core/folders';
import type { NotebookNote } from '../core/types';
import { scripturesView } from '../core/views/cards';
import { notesElsewhere } from '../core/views/labels';
import { backLinksView, createLinkSuggestions, type LinkSuggestions } from '../core/views/note-links';
import { copyLinks, renderMarkdown } from '../core/views/preview';
import { noteField } from '../core/views/text-fields';
import { refuseCard } from '../folders/dragging';
import { lockPanel, unlockedHint } from '../locking/lock';
import { giftOf, textOf } from '../locking/unlocked-copy';
import { clearSearchButton } from '../shell/search';
import { type NotebookPage, queryOf } from '../shell/state';
import { emptyTitle, wordCount } from '../shell/wording';
import { formatBar } from './format-bar';
import { editorHeader } from './header';
import { closePopups } from './toolbar';

const NO_SCRIPTURES =
  "No scriptures attached yet. Use the Add field below, or send a verse from the Reader, Strong's, or Word Study.";

/**
 * Created by the first text view and then shared by the notes that follow, so it is still
 * `undefined` if only locked notes or messages have been drawn.
 */
let suggestions: LinkSuggestions | undefined;
let drawnId: string | undefined;
/** In a low window, the whole note scrolls. */
const drawInPlace = createReadPlaces('.nb-note, .nb-editor-body');

/** Draws the editor. Each note has fields of its own: no half-typed reference reaches into another. */
export function drawEditor(page: NotebookPage, note: NotebookNote | undefined): void {
  // A redraw of the same note must not close a popup somebody has open, so this runs just when the
  // id differs. Going from note A to no note counts as a change, while a second draw without a
  // note compares `undefined` with `undefined` and is skipped.
  if (note?.id !== drawnId) {
    drawnId = note?.id;
    closePopups();
    suggestions?.hide();
  }
  // With the same key, lit updates the existing elements; with a new one it throws them away and
  // builds fresh ones. Without the key, the fields of note A would be reused for note B, along
  // with whatever they held.
  const view = note ? keyed(note.id, editorView(page, note)) : emptyView(page);
  drawInPlace(note?.id, () => render(view, elementById('nb-editor')));
}

function editorView(page: NotebookPage, note: NotebookNote) {
  // `undefined` means locked, while an empty string is an open note without words. The checks
  // below therefore compare with `undefined`; a plain truth test would show the lock panel for an
  // empty note.
  const text = textOf(page.state, note);
  // Nothing in this page's memory knows the words of a locked note.
  if (text === undefined) page.histories.forget(note.id);
  // Looked up when it is called, because the text area may not exist yet while this template is
  // being built. A locked note has no such field, so the scriptures view gets `undefined` instead
  // of this function.
  const field = () => document.querySelector<HTMLTextAreaElement>('#nb-body');
  return html`<div class="nb-note" data-content @drop=${refuseCard} @mousedown=${leaveFocus}>
    ${editorHeader(page, note)}
    <div class="nb-editor-body" data-content>
      <div class="nb-column">
        ${goalRow(page, note)}
        ${giftView(giftOf(page.state, note), (gift) => changeNote(page, note.id, { gift }), note.gift)}
        ${text === undefined ? lockPanel(page, note.id) : textView(page, note, text)}
        ${scripturesView(page, note, {
          emptyText: NO_SCRIPTURES,
          insertTitle: 'Insert into note at cursor',
          field: text === undefined ? undefined : field,
        })}
        ${backLinksView(page, note)}
      </div>
    </div>
  </div>`;
}

function textView(page: NotebookPage, note: NotebookNote, text: string) {
  const { previewMode } = page.state;
  // The callback loads the notes whenever it is called, so the one shared instance does not hold
  // on to the list as it was at its creation.
  suggestions ??= createLinkSuggestions('nb-link-box', () => page.notebook.load().notes);
  const bar = formatBar('nb-body', [
    ['bold', 'Bold (wrap selection)'],
    ['italic', 'Italic (wrap selection)'],
    ['h1', 'Heading'],
    ['h2', 'Sub-heading'],
    ['quote', 'Block quote'],
    ['bullet', 'Bullet point'],
    ['hr', 'Horizontal rule'],
  ]);
  // In preview mode the text field stays in the template and is told to hide, whereas the
  // preview's content is rendered just for that mode. An encrypted note that gets this far is
  // unlocked, hence the hint.
  return html`<div class="nb-text-area">
      <div class="nb-text-head">${note.encrypted ? unlockedHint() : nothing} ${previewMode ? nothing : bar}</div>
      ${noteField(page, note.id, text, {
        id: 'nb-body',
        className: 'nb-text',
        isHidden: previewMode,
        links: suggestions,
        description: 'Escape, then Tab, leaves the text.',
        store: (typing) => updateText(page, note.id, typing),
      })}
      ${suggestions.element}
      <div id="nb-preview" class="nb-preview" @copy=${copyLinks} ?hidden=${!previewMode}>${previewMode ? renderMarkdown(page, note, text) : nothing}</div>
    </div>
    <p id="nb-word-count">${wordCount(text)}</p>`;
}

function missingView() {
  const text = isMember()
    ? 'It may have been deleted.'
    : 'It may have been deleted. If it is in your account, it opens when you sign in.';
  return emptyState(text, { title: 'This note isn’t in your notebook' });
}

/**
 * The reasons for waiting or absence are checked before the general message, so a note that is
 * still on its way is not presented as an empty folder.
 */
function emptyView(page: NotebookPage) {
  const { view, awaited } = page.state;
  if (awaited === 'coming') return loadingState('Opening your note…');
  if (awaited === 'missing') return missingView();
  // The advice to choose another note makes sense only if the list has one. With no visible notes,
  // this falls through to the general view with its buttons.
  if (awaited === 'deleted' && page.visibleNotes().length > 0)
    return emptyState('Choose another in the list, or begin a new one.', {
      title: 'This note was deleted elsewhere',
    });
  const query = queryOf(page.state);
  function showAll(): void {
    page.setView(ALL);
    page.render();
  }
  // The buttons depend on view and search: all notes without a query offers just "New note", while
  // a real folder with a query offers a new note in this folder, showing all notes and clearing
  // the search.
  const actions = html`
    <button type="button" class="hub-btn-primary" data-nb="new" @click=${() => newNote(page)}
      >${isSentinel(view) ? 'New note' : 'New note in this folder'}</button>
    ${view === ALL ? nothing : html`<button type="button" data-nb="showall" @click=${showAll}>Show all notes</button>`}
    ${query ? clearSearchButton(page) : nothing} ${notesElsewhere}`;
  return html`<div class="nb-no-note" data-content>
    <header>${page.saveState}</header>
    ${noneYet('Notes you create here will appear in this view.', {
      mark: icon(query ? icons.search : icons.notebook),
      title: emptyTitle(view, query),
      actions,
    })}
  </div>`;
}

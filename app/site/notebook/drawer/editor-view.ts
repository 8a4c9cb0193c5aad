/*
 * Draws one open note as a lit-html template, from title to footer. A change to the note's title,
 * text, status, type or gift goes as a partial record to `drawer.notebook.touch`, wrapped in
 * `report`; a change of folder goes to the folder actions instead. What concerns the display
 * alone, such as the preview tab or the open cross-references, lives in `drawer.state` and changes
 * through `drawer.update`. An encrypted note keeps its title, selects and scriptures, but its body
 * never reaches the text field or the preview.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { asWritten } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { type Option, optionsView } from '../../lib/ui/options';
import { enterText, leaveFocus } from '../../lib/ui/stay-in-text';
import { tabList } from '../../lib/ui/tabs';
import { giftView } from '../../shared/friends/core/gift-view';
import { goalRow } from '../core/account/goal-link';
import { isEnvelope } from '../core/envelope';
import { NEW_FOLDER, UNFILED } from '../core/folders';
import { report } from '../core/front-end';
import { folderNames } from '../core/listing';
import { shownTitle, withTyped } from '../core/notes';
import { leaveNotes } from '../core/on-show';
import { type NotebookNote, STATUSES, STUDY_TYPES } from '../core/types';
import { crossRefsView, scripturesView } from '../core/views/cards';
import { statusBadge } from '../core/views/labels';
import { backLinksView, type LinkSuggestions } from '../core/views/note-links';
import { copyLinks, renderMarkdown } from '../core/views/preview';
import { noteField, titleField } from '../core/views/text-fields';
import { doMoveToFolder, openFolderDialog } from './folder-actions';
import { openHistory } from './history-dialog';
import { importButton } from './list-view';
import { noteMenuButton } from './note-menu';
import type { Drawer } from './state';
import { viewLabel } from './wording';

const NO_SCRIPTURES =
  'No scriptures attached yet. Send a verse here from Builder or Concordance, then use Insert to place it in your note.';

/** A note's editor. Each note has fields of its own: no half-typed reference reaches into another. */
export function editorView(drawer: Drawer, note: NotebookNote, suggestions: LinkSuggestions) {
  // Looked up at the moment of use, because the textarea doesn't exist yet while the template is
  // being built. The title's `goOn` turns the preview off before it asks for the field, so that
  // the cursor doesn't go to a hidden one.
  const field = () => drawer.body.querySelector('textarea');
  // A new `note.id` makes lit discard the whole element and build another. A repaint with the same
  // id reuses the elements, and so keeps the focus and whatever is half typed.
  return keyed(
    note.id,
    html`<div class="bn-editor hub-stack" @mousedown=${leaveFocus}>
      <div>
        <div class="bn-editor-head">
          <button type="button" class="hub-icon-btn" title="Back to notes" aria-label="Back to notes"
            @click=${() => goListView(drawer)}>${icon(icons.arrowLeft)}</button>
          <span class="bn-crumb hub-one-line" @click=${() => goListView(drawer)}>${viewLabel(drawer.state.view)}</span>
          ${noteMenuButton(drawer, note.id)}
        </div>
        ${titleField(drawer, note.id, shownTitle(note, ''), {
          className: 'bn-title',
          store: storing(drawer, note.id, 'title'),
          goOn() {
            drawer.update({ previewMode: false });
            return field();
          },
        })}
        ${selectsView(drawer, note)} ${badgesView(note)}
      </div>
      ${goalRow(drawer, note)} ${giftOf(drawer, note)} ${textView(drawer, note, suggestions)}
      ${scripturesView(drawer, note, {
        emptyText: NO_SCRIPTURES,
        insertTitle: 'Insert this scripture into your note at the cursor',
        field: note.encrypted ? undefined : field,
      })}
      ${crossReferencesView(drawer, note)} ${backLinksView(drawer, note)}
      <footer class="bn-editor-foot hub-actions">
        ${importButton(drawer)}
        <button type="button" class="hub-btn-text" title="View version history"
          @click=${() => openHistory(drawer, note.id)}>Version history</button>
      </footer>
    </div>`,
  );
}

/** Only the notebook's page can unlock a note, with what a friend said to it. */
function giftOf(drawer: Drawer, { id, gift = '' }: NotebookNote) {
  if (isEnvelope(gift)) return nothing;
  return giftView(gift, (words) => report(drawer, drawer.notebook.touch(id, { gift: words })));
}

/**
 * The focus can land on the current card only once `update` has drawn the list, so the query has
 * to come last. Where no card is current, the focus is left alone.
 */
function goListView({ update, body }: Drawer): void {
  leaveNotes();
  update({ viewMode: 'list' });
  body.querySelector<HTMLElement>('.bn-card[aria-current="true"] button')?.focus();
}

/**
 * Binds the note's id early, so a late event still writes to the note that its control was drawn
 * for. `storing(drawer, 'a', 'status')('x')` touches note `a` with `{ status: 'x' }` and no other
 * member.
 */
function storing(drawer: Drawer, id: string, member: 'title' | 'status' | 'studyType') {
  return (value: string) => report(drawer, drawer.notebook.touch(id, { [member]: value }));
}

function selectsView(drawer: Drawer, { id, folder, status, studyType }: NotebookNote) {
  const folders = folderNames(drawer.notebook.load()).map((name): Option => [name, asWritten(name)]);
  // `NEW_FOLDER` is an entry of the select and no folder, so it has to be caught before the move,
  // which would otherwise take it for a folder's name.
  function file(chosen: string): void {
    if (chosen === NEW_FOLDER) void openFolderDialog(drawer, { moving: id });
    else doMoveToFolder(drawer, id, chosen);
    // Until the note has moved, the select shows where it is.
    drawer.render();
  }
  const select = (
    name: string,
    entries: Option[],
    value: string | undefined,
    change: (value: string) => void,
  ) =>
    html`<select title=${name} aria-label=${name} @change=${(event: Event) => change(fieldValue(event))}>${optionsView(entries, value)}</select>`;
  // The maps spread into pairs of value and label, the shape of an `Option`. Choosing the first
  // entry of Status or Type stores an empty string, which is how either is cleared.
  return html`<div class="bn-selects">
    ${select('Folder', [[UNFILED, 'Unfiled'], ...folders, [NEW_FOLDER, '+ New folder…']], folder, file)}
    ${select('Status', [['', '— Status —'], ...STATUSES], status, storing(drawer, id, 'status'))}
    ${select('Type', [['', '— Type —'], ...STUDY_TYPES], studyType, storing(drawer, id, 'studyType'))}
  </div>`;
}

function badgesView({ status = '', studyType = '' }: NotebookNote) {
  // Yields the label to show, or `undefined` for a key that the map doesn't have. A note with
  // neither a known type nor a known status gets no row at all.
  const type = STUDY_TYPES.get(studyType);
  if (!type && !STATUSES.has(status)) return nothing;
  return html`<div class="bn-badges hub-chips">${statusBadge(status)}${type ? html`<span class="hub-badge">${type}</span>` : nothing}</div>`;
}

function textView(drawer: Drawer, note: NotebookNote, suggestions: LinkSuggestions) {
  // Comes before anything reads `note.body`, which for an encrypted note holds the envelope and
  // not the words.
  if (note.encrypted) return lockedHint(note);
  const { previewMode } = drawer.state;
  // Field and preview are both in the page, and the tabs decide which is hidden. The Markdown is
  // rendered only while the preview shows, so typing doesn't pay for it.
  return html`<div class="bn-text">
    ${tabList({
      tabs: [
        { name: 'write', label: 'Write' },
        { name: 'preview', label: 'Preview' },
      ],
      selected: previewMode ? 'preview' : 'write',
      onSelect(name) {
        drawer.update({ previewMode: name === 'preview' });
        // The arrow keys go along the tabs.
        if (!document.activeElement?.matches('[role="tab"]'))
          enterText(drawer.body.querySelector('textarea'));
      },
      label: 'Note text',
    })}
    ${noteField(drawer, note.id, note.body, {
      className: 'bn-note-body',
      isHidden: previewMode,
      links: suggestions,
      store: (typing) => report(drawer, drawer.notebook.touch(note.id, withTyped(typing))),
    })}
    ${suggestions.element}
    <div class="nb-preview" @copy=${copyLinks} ?hidden=${!previewMode}>${previewMode ? renderMarkdown(drawer, note) : nothing}</div>
  </div>`;
}

/**
 * The id goes into a query, hence the encoding. The link opens a tab of its own, which leaves the
 * page with the drawer as it is.
 */
function lockedHint({ id }: NotebookNote) {
  return html`<p class="bn-locked hub-message">
    ${icon(icons.lock)} This note is encrypted.
    <a href="/notebook/?note=${encodeURIComponent(id)}" target="_blank">Unlock it in the full notebook</a> to read or edit it.
  </p>`;
}

function crossReferencesView(drawer: Drawer, note: NotebookNote) {
  // Without `preventDefault` the browser would also flip the `<details>` itself after this
  // handler: state goes from false to true, lit opens the element, and the browser closes it
  // again. So `xrefOpen` alone decides.
  const toggle = (event: Event) => {
    event.preventDefault();
    drawer.update({ xrefOpen: !drawer.state.xrefOpen });
  };
  return html`<details class="bn-xrefs hub-disclosure" ?open=${drawer.state.xrefOpen}>
    <summary @click=${toggle}>Cross-References (${note.crossRefs?.length ?? 0})</summary>
    ${crossRefsView(drawer, note, {
      emptyText: 'No cross-references yet. Add a verse and a brief reason below.',
      reasonPlaceholder: 'Reason / connection (optional)…',
    })}
  </details>`;
}

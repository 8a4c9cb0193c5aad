/*
 * Draws the head of the editor for one note: title, status, type, folder, tags and toolbar. The
 * selects pass the chosen value to a callback. Status and type go straight to `changeNote`, while
 * the folder goes through `file`, which either moves the note or opens the dialog for a new
 * folder.
 */
import { fieldValue, html } from '../../lib/page/page';
import { asWritten } from '../../lib/page/translate';
import { type Option, optionsView } from '../../lib/ui/options';
import { moveNotes, openFolderDialog } from '../actions/folder-dialogs';
import { changeNote, updateTitle } from '../actions/note-actions';
import { NEW_FOLDER } from '../core/folders';
import { folderNames } from '../core/listing';
import { shownTitle } from '../core/notes';
import { type NotebookNote, STATUSES, STUDY_TYPES } from '../core/types';
import { titleField } from '../core/views/text-fields';
import { toneOf } from '../shell/colours';
import type { NotebookPage } from '../shell/state';
import { showText } from './preview-mode';
import { tagRow } from './tags';
import { toolbar } from './toolbar';

export function editorHeader(page: NotebookPage, note: NotebookNote) {
  const { id } = note;
  // The first of each pair is the value that `file` gets, the second what is shown, so the name
  // itself stays untranslated there.
  const folders = folderNames(page.notebook.load()).map((name): Option => [name, asWritten(name)]);
  // NEW_FOLDER is an entry of the select and no folder, so it must not reach `moveNotes`. The
  // empty value of "Unfiled" does reach it, like the name of any folder.
  function file(folder: string): void {
    if (folder !== NEW_FOLDER) {
      moveNotes(page, [id], folder);
      return;
    }
    // Until the note has moved, the select shows where it is.
    page.render();
    void openFolderDialog(page, { moving: [id] });
  }
  return html`<header class="nb-editor-head">
    <div class="nb-column">
      ${page.saveState}
      <div class="nb-title-line" style=${toneOf(note.color)}>
        ${titleField(page, id, shownTitle(note, ''), {
          id: 'nb-title',
          className: 'nb-title',
          store: (title) => updateTitle(page, id, title),
          goOn: () => showText(page),
        })}
      </div>
      <div class="nb-meta">
        ${select('Status', [['', 'Status'], ...STATUSES], note.status, (status) => changeNote(page, id, { status }))}
        ${select('Type', [['', 'Type'], ...STUDY_TYPES], note.studyType, (studyType) => changeNote(page, id, { studyType }))}
        ${select('Folder', [['', 'Unfiled'], ...folders, [NEW_FOLDER, '+ New folder…']], note.folder, file)}
        ${tagRow(page, note)}
      </div>
      ${toolbar(page, note)}
    </div>
  </header>`;
}

/**
 * An entry with an empty value, such as "Status", stands for no choice; choosing it passes on an
 * empty string, not undefined.
 */
function select(name: string, entries: Option[], value: string | undefined, choose: (value: string) => void) {
  return html`<select class="nb-quiet-select" title=${name} aria-label=${name}
    @change=${(event: Event) => choose(fieldValue(event))}>${optionsView(entries, value)}</select>`;
}

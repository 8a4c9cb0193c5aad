/*
 * Draws the notebook's folder navigation: three fixed rows, then one for each folder that
 * listFolders returns, with their counts. folderStrip reads the rows from the database anew at
 * every call and hands them to rowView, which wires choosing, dropping and the options menu. A
 * click sets the view on the page and then renders, so the strip keeps no state of its own.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html, nothing } from '../../lib/page/page';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onceWhole } from '../../lib/ui/none-yet';
import { openFolderCtxMenu } from '../actions/context-menus';
import { openFolderDialog } from '../actions/folder-dialogs';
import { ALL, ARCHIVED, isSentinel, UNFILED } from '../core/folders';
import { counts, listFolders } from '../core/listing';
import type { NotebookDb } from '../core/types';
import type { NotebookPage } from '../shell/state';
import { viewLabel } from '../shell/wording';
import { dropListener } from './dragging';

/**
 * The view is what setView and dropListener receive, and also the key by which repeat tells the
 * rows apart, so no two rows may share one.
 */
interface Row {
  view: string;
  sign: Drawing;
  count: number;
}

export function folderStrip(page: NotebookPage, db: NotebookDb) {
  const { all, unfiled, archived } = counts(db);
  const rows: Row[] = [
    { view: ALL, sign: icons.layers, count: all },
    { view: UNFILED, sign: icons.inbox, count: unfiled },
    { view: ARCHIVED, sign: icons.archive, count: archived },
    ...listFolders(db).map(({ name, count }) => ({ view: name, sign: icons.folder, count })),
  ];
  return html`<nav id="nb-folder-strip" aria-label="Folders">
    <div class="nb-folder-head">
      <h2 class="hub-eyebrow">Folders</h2>
      <button type="button" class="hub-icon-btn hub-btn-small" data-nb="newfolder" title="New folder"
        aria-label="New folder" @click=${() => openFolderDialog(page)}>+</button>
    </div>
    ${repeat(
      rows,
      ({ view }) => view,
      (row) => rowView(page, row),
    )}
  </nav>`;
}

function rowView(page: NotebookPage, { view, sign, count }: Row) {
  // Nothing is bound for ALL and ARCHIVED, so the browser's default stands and a card can't be
  // dropped there. For the other rows one listener serves all four drag events, since it goes by
  // the event's type.
  const drop = view === ALL || view === ARCHIVED ? nothing : dropListener(page, view);
  function choose(): void {
    // The view has to be set before rendering, because aria-current is worked out from the page's
    // state while the row is drawn.
    page.setView(view);
    page.render();
  }
  return html`<div class="nb-folder" @dragenter=${drop} @dragover=${drop} @dragleave=${drop} @drop=${drop}>
    <button type="button" class="hub-row compact" data-nb="view" data-view=${view}
      aria-current=${view === page.state.view} @click=${choose}>
      ${icon(sign)}<span class="hub-row-main">${viewLabel(view)}</span><small>${onceWhole(() => count)}</small>
    </button>
    ${
      isSentinel(view)
        ? nothing
        : html`<button type="button" class="hub-icon-btn hub-btn-small" data-nb="folderops" title="Folder options"
            aria-label="Options for ${view}" aria-haspopup="menu"
            @click=${(event: MouseEvent) => openFolderCtxMenu(page, event, view)}>⋯</button>`
    }
  </div>`;
}

/*
 * Draws the rail beside the list: the fixed choices, then the folders with their menus, then the
 * tags. The rows are made anew from the drawer's contents and view at each draw, and no state is
 * kept here. A press hands the row's choice to drawer.change, which makes the new list and draws
 * the rail again with that row marked.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { html, nothing } from '../../lib/page/page';
import { asWritten, type Label, phrase } from '../../lib/page/translate';
import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onceWhole } from '../../lib/ui/none-yet';
import type { ChatFolder } from '../core/types';
import { isInRail, type RailChoice, tagCounts } from './listing';
import { deleteFolder, newFolder, renameFolder } from './organising';
import type { Drawer } from './state';

/** The windows in which the rail has no room beside the list. */
export const narrowWindow = () => matchMedia('(width <= 767px)');

export function railView(drawer: Drawer) {
  const { entries, folders } = drawer.contents;
  const { rail, railCollapsed } = drawer.view;
  const tags = tagCounts(entries);

  function row(choice: RailChoice, drawing: Drawing, label: Label, given?: number) {
    // The fixed rows have no id, so for them undefined equals undefined and the type decides.
    // Folders and tags need both, or every folder would be marked at once.
    const isActive = rail.type === choice.type && rail.id === choice.id;
    // Counted over all entries, whatever the tab, the filters or the query, so the number can be
    // higher than the rows listed after a press. Tags bring their count along from tagCounts,
    // which saves a pass over the entries for each.
    const count = given ?? entries.filter((entry) => isInRail(entry, choice)).length;
    // In a narrow window a press also folds the rail away, as it would otherwise keep the room
    // that the list needs. The width is asked at the press, not at the draw.
    return html`<button type="button" class="exp-lib-rail-row hub-row compact ${isActive ? 'active' : ''}"
      aria-current=${isActive} @click=${() => drawer.change({ rail: choice, railCollapsed: narrowWindow().matches })}>
      ${icon(drawing)}<span class="hub-row-main">${phrase(label)}</span> <small>${onceWhole(() => count)}</small>
    </button>`;
  }

  function folderRow(folder: ChatFolder) {
    // Both actions hold the folder as it was at this draw, so the question shows the name that the
    // user sees in the row.
    const menu = [
      { label: 'Rename folder', run: () => renameFolder(folder) },
      { label: 'Delete folder', danger: true, run: () => deleteFolder(folder) },
    ];
    return html`<div class="exp-lib-folder">
      ${row({ type: 'folder', id: folder.id }, icons.folder, asWritten(folder.name))}
      <button type="button" class="hub-icon-btn hub-btn-small" aria-haspopup="menu" aria-expanded="false"
        aria-label="Folder options" @click=${({ currentTarget }: Event) => drawer.toggleMenu(currentTarget as Element, menu)}
        >${icon(icons.more)}</button>
    </div>`;
  }

  // A collapsed rail is hidden but still drawn, so its rows and counts are up to date when it is
  // shown again.
  return html`<nav class="exp-lib-rail" aria-label="Library folders and tags" ?hidden=${railCollapsed}>
    ${row({ type: 'all' }, icons.library, 'All items')}
    ${row({ type: 'pinned' }, icons.pin, 'Pinned')}
    ${row({ type: 'recent' }, icons.clock, 'Recent')}
    ${row({ type: 'unfiled' }, icons.inbox, 'Unfiled')}
    <h3 class="hub-eyebrow">Folders</h3>
    ${repeat(folders, ({ id }) => id, folderRow)}
    <button type="button" class="exp-lib-new-folder hub-row compact" @click=${newFolder}>${icon(icons.plus)}New folder</button>
    ${tags.length > 0 ? html`<h3 class="hub-eyebrow">Tags</h3>` : nothing}
    ${tags.map(([tag, count]) => row({ type: 'tag', id: tag }, icons.tag, asWritten(tag), count))}
  </nav>`;
}

/*
 * Draws the controls around the library's list: search, sorting and type tabs, the filter row, the
 * bar for selected entries and the foot. The views keep no state of their own. They read the
 * drawer's `view`, `contents` and `hits`, and hand each new choice to `change`, while the buttons
 * of the bar and the foot run the organising, export and import functions. Those buttons are built
 * by `action`, which wraps their work in `whileBusy`.
 */
import { live } from 'lit-html/directives/live.js';
import { counted, dotted } from '../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { asWritten, phrase } from '../../lib/page/translate';
import { icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { onceWhole } from '../../lib/ui/none-yet';
import { type Option, optionsView } from '../../lib/ui/options';
import { tabList } from '../../lib/ui/tabs';
import { whileBusy } from '../../lib/ui/while-busy';
import { modeLabel } from './labels';
import { type FilterRow, MODE_RANKS, NO_FILTERS, type Sort, type TabName, UNFILED } from './listing';
import { clearAll, clearRecent, deleteRecords, editTags, folderPicker, pinAll } from './organising';
import { exportAll, exportRecords, importChosen } from './passing-on';
import type { Drawer } from './state';

function select(label: string, choices: Option[], chosen: string, onChange: (value: string) => void) {
  return html`<select aria-label=${label} @change=${(event: Event) => onChange(fieldValue(event))}>
    ${optionsView(choices, chosen)}
  </select>`;
}

/**
 * The keys are the values that the select reports and the labels are what it shows. They have to
 * be valid `Sort` values, since the toolbar casts the chosen string without checking it.
 */
const SORTS = Object.entries({ newest: 'Newest', oldest: 'Oldest', title: 'Title', mode: 'Mode' });
const TABS: { name: TabName; label: string }[] = [
  { name: 'all', label: 'All' },
  { name: 'chats', label: 'Chats' },
  { name: 'searches', label: 'Searches' },
  { name: 'topics', label: 'Topics' },
];

export function toolbarView({ view, change }: Drawer) {
  const { query, sort, tab, railCollapsed, filtersOpen, filters } = view;
  // An empty string stands for no filter, so any other value lights the button. With `pinned` at
  // 'no' it is lit too, as that is a filter like 'yes'. It shows this even while the filter row is
  // closed.
  const isFiltered = Object.values(filters).some(Boolean);
  // `live` compares the query with what the field holds now, not with what was last drawn. Without
  // it, a query set back to its last drawn value would leave newer typed text standing.
  return html`<div class="exp-lib-toolbar hub-actions">
      <input type="search" placeholder="Search your library…" aria-label="Search research library" autocomplete="off"
        spellcheck="false" .value=${live(query)} @input=${(event: Event) => change({ query: fieldValue(event) })}>
      <button type="button" class="hub-icon-btn" aria-label="Toggle folders" title="Folders" aria-pressed=${railCollapsed}
        @click=${() => change({ railCollapsed: !railCollapsed })}>${icon(icons.folder)}</button>
      ${select('Sort items', SORTS, sort, (chosen) => change({ sort: chosen as Sort }))}
      <button type="button" class="exp-lib-filter-toggle ${isFiltered ? 'active hub-btn-on' : ''}" aria-expanded=${filtersOpen}
        @click=${() => change({ filtersOpen: !filtersOpen })}>${icon(icons.filter)} Filters</button>
    </div>
    ${tabList({ tabs: TABS, selected: tab, label: 'Item types', className: 'exp-lib-tabs', onSelect: (name) => change({ tab: name }) })}`;
}

export function filterRowView({ view: { filters, filtersOpen }, contents, change }: Drawer) {
  // Copies the filters with one replaced: `set('pinned')('yes')` keeps the mode, folder, sources
  // and dates. The copy is made from the filters of this drawing, so the row must be drawn again
  // before the next choice, or that choice would drop this one.
  const set = (name: keyof FilterRow) => (value: string) =>
    change({ filters: { ...filters, [name]: value } });
  const choice = (name: keyof FilterRow, title: string, label: string, choices: Option[]) =>
    html`<label class="hub-field">${title} ${select(label, choices, filters[name], set(name))}</label>`;
  // `either('Pinned', 'Not pinned')` gives '' for Any, 'yes' for Pinned and 'no' for Not pinned,
  // in that order.
  const either = (yes: string, no: string): Option[] => Object.entries({ '': 'Any', yes, no });
  const day = (name: keyof FilterRow, title: string, label: string) =>
    html`<label class="hub-field">${title} <input type="date" aria-label=${label} .value=${live(filters[name])}
      @input=${(event: Event) => set(name)(fieldValue(event))}></label>`;
  const modes = MODE_RANKS.map((mode): Option => [mode, modeLabel(mode).name]);
  // The id is the option's value, so a folder that is renamed stays chosen, and two folders of one
  // name would stay apart.
  const folders = contents.folders.map(({ id, name }): Option => [id, asWritten(name)]);

  // The row is hidden rather than left out, and closing it leaves the filters in force. Resetting
  // them doesn't close it.
  return html`<div class="exp-lib-filters" ?hidden=${!filtersOpen}>
    ${choice('mode', 'Mode', 'Filter by mode', [['', 'Any mode'], ...modes])}
    ${choice('folder', 'Folder', 'Filter by folder', [['', 'Any folder'], [UNFILED, 'Unfiled'], ...folders])}
    ${choice('pinned', 'Pinned', 'Filter by pin', either('Pinned', 'Not pinned'))}
    ${choice('sources', 'Sources', 'Filter by sources', either('Has sources', 'No sources'))}
    ${day('dateFrom', 'From', 'Updated from')}
    ${day('dateTo', 'To', 'Updated to')}
    <button type="button" class="hub-btn-quiet" @click=${() => change({ filters: NO_FILTERS })}>Reset filters</button>
  </div>`;
}

/**
 * The async wrapper gives `whileBusy` a promise even where `run` returns nothing, and turns an
 * error thrown at once into a rejection.
 */
const action = (label: string, run: () => unknown, look = '') =>
  html`<button type="button" class="hub-btn-small ${look}" @click=${whileBusy(async () => run())}>${label}</button>`;

export function bulkBarView(drawer: Drawer) {
  const { selectMode, selected } = drawer.view;
  if (!selectMode || selected.size === 0) return nothing;
  // Taken from all entries, not from the hits, so what was selected before a search is still acted
  // on when the search no longer lists it.
  const entries = drawer.contents.entries.filter(({ id }) => selected.has(id));
  return html`<div class="exp-lib-bulk hub-actions">
    <span>${selected.size} selected</span>
    ${action('Move', () => folderPicker(drawer, [...selected], counted(entries.length, 'item')))}
    ${action('Tag', () => editTags(entries))}
    ${action('Pin', () => pinAll(drawer, entries, true))}
    ${action('Unpin', () => pinAll(drawer, entries, false))}
    ${action('Export', () => exportRecords(entries))}
    ${action('Delete', () => deleteRecords(drawer, entries), 'hub-btn-danger')}
  </div>`;
}

export function footView({ contents: { entries, kilobytes }, hits }: Drawer) {
  const offer = (label: string, run: () => unknown, look = '') => action(label, run, `hub-btn-quiet ${look}`);
  // Empty until there are hits to show, though an empty list of hits counts as loaded. The number
  // is that of all entries, whatever the search has found; 12 kilobytes are written as “~12 KB”.
  const size = hits && dotted(phrase(counted(entries.length, 'item')), kilobytes && `~${kilobytes} KB`);
  // Looked up on the click, because the input is drawn by the same template and isn't on the page
  // before that. It takes the first input in the foot, so another one placed before it would be
  // clicked instead. The import itself starts from the input's change event.
  const chooser = () => document.querySelector<HTMLInputElement>('.exp-lib-foot input');
  return html`<div class="exp-lib-foot hub-actions">
    <span>${onceWhole(() => size, '')}</span>
    ${offer('Import', () => chooser()?.click())}
    ${offer('Export', exportAll)}
    ${offer('Clear recent', clearRecent)}
    ${offer('Clear all', clearAll, 'danger')}
    <input type="file" accept="application/json,.json" hidden
      @change=${({ target }: Event) => importChosen(target as HTMLInputElement)}>
  </div>`;
}

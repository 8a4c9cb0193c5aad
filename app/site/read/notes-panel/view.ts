/*
 * Draws the whole notes panel: a head with the count, the tools for filtering and exporting, and
 * the list or a message in its place. `panelView` is given the state and the actions at each
 * drawing; a control calls an action, and its owner has to change the state and draw again. The
 * count is that of all rows that pass the filters, while the list holds just the part of them in
 * `drawn`.
 */
import { repeat } from 'lit-html/directives/repeat.js';
import { fieldValue, html } from '../../lib/page/page';
import { phrase, t } from '../../lib/page/translate';
import { noneYet, onceWhole } from '../../lib/ui/none-yet';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { hintAbove } from '../../lib/ui/states';
import { tabList } from '../../lib/ui/tabs';
import { whileBusy } from '../../lib/ui/while-busy';
import { rowView } from './row-view';
import type { Choices, Filters, Listing, NotesPanelRow } from './rows';

/**
 * The filters in `listing` are those in force after `listRows` has taken off a book or tag that no
 * longer occurs, so the tools show what really applies.
 */
export interface PanelState {
  listing: Listing;
  /** The first of the listed rows: those that are in sight, and some more. */
  drawn: NotesPanelRow[];
  /** The note whose tags are being edited, and what stands in the field. */
  tagDraft: { id: string; text: string } | undefined;
  /** The note that will be deleted if the user confirms it. */
  confirming: string | undefined;
}

/**
 * The rows call `open` and `editNote` without waiting for them, so these have to deal with their
 * own failures.
 */
export interface PanelActions {
  close(): void;
  /**
   * A control names just its own filter, such as `{ book: 'JHN' }`; the others have to stay as
   * they are.
   */
  filter(change: Partial<Filters>): void;
  exportAs(format: ExportFormat): Promise<void>;
  print(): Promise<void>;
  open(row: NotesPanelRow): Promise<void>;
  editNote(row: NotesPanelRow): Promise<void>;
  editTags(row: NotesPanelRow): void;
  typeTags(text: string): void;
  /**
   * Takes no text, so it relies on `typeTags` having been told of each change before.
   */
  saveTags(): void;
  closeTags(): void;
  /** Asks whether to delete a note; without one it asks no longer. */
  confirmDelete(id: string | undefined): void;
  remove(row: NotesPanelRow): void;
}

export type ExportFormat = 'md' | 'csv';

/**
 * Holds keys and English words instead of finished labels, as this runs once on loading, and `t`
 * is to be asked at each drawing. The order is that of the tabs.
 */
const TYPES: [type: Filters['type'], key: string, label: string][] = [
  ['all', 'reader.notes.tabAll', 'All'],
  ['note', 'reader.notes.tabNotes', 'Notes'],
  ['highlight', 'reader.notes.tabHighlights', 'Highlights'],
  ['bookmark', 'reader.notes.tabBookmarks', 'Bookmarks'],
];

export function panelView(state: PanelState, actions: PanelActions) {
  const { rows } = state.listing;
  const unit = rows.length === 1 ? t('reader.notes.item', 'item') : t('reader.notes.items', 'items');
  return html`<header class="qv-ntp-head">
      <h2 id="qv-ntp-title">${t('reader.notes.title', 'Notes & Highlights')}</h2>
      <span role="status">${onceWhole(() => `${rows.length} ${unit}`)}</span>
      ${closeButtonView(actions.close, { label: t('reader.notes.close', 'Close') })}
    </header>
    ${toolbar(state.listing, actions)}
    ${rows.length > 0 ? list(state, actions) : emptyList()}`;
}

/**
 * The key joins kind and id, because the ids of notes and marks come from different stores and
 * `repeat` needs keys that differ. By them a row keeps its elements when others come or go, and
 * with them the focus in its field for tags.
 */
function list(state: PanelState, actions: PanelActions) {
  const rows = repeat(
    state.drawn,
    ({ kind, id }) => `${kind} ${id}`,
    (row) => rowView(row, state, actions),
  );
  const { hint } = state.listing;
  return html`${hintAbove(hint)}
    <ul class="qv-ntp-list">${rows}</ul>`;
}

/**
 * Shown also to somebody who has noted nothing yet, since only the rows left by the filters are
 * counted.
 */
function emptyList() {
  const text = t('reader.notes.empty', 'No notes, highlights, or bookmarks match your filters.');
  const elsewhere = t('reader.notes.elsewhere', 'Your other notes, and all else that you keep');
  return noneYet(text, { className: 'qv-ntp-empty', actions: html`<a href="/my-library/">${elsewhere}</a>` });
}

/**
 * Tabs and selects are set from the filters in force. The search field isn't: it keeps its own
 * text from one drawing to the next.
 */
function toolbar({ filters, books, tags }: Listing, { filter, exportAs, print }: PanelActions) {
  const tabs = tabList({
    label: t('reader.notes.filterType', 'Filter by type'),
    tabs: TYPES.map(([name, key, label]) => ({ name, label: t(key, label) })),
    selected: filters.type,
    onSelect: (type) => filter({ type }),
  });
  const exportButton = (format: ExportFormat, label: string) =>
    html`<button type="button" @click=${whileBusy(() => exportAs(format))}>⬇ ${phrase(label)}</button>`;
  return html`<div class="qv-ntp-tools refchip">
    <input
      type="search"
      placeholder=${t('reader.notes.searchPlaceholder', 'Search notes, refs, tags…')}
      aria-label=${t('reader.notes.search', 'Search')}
      @input=${(event: Event) => filter({ search: fieldValue(event) })}
    >
    ${tabs}
    <select
      aria-label=${t('reader.notes.filterBook', 'Filter by book')}
      @change=${(event: Event) => filter({ book: fieldValue(event) })}
    >${options(t('reader.notes.allBooks', 'All books'), books, filters.book)}</select>
    <select
      aria-label=${t('reader.notes.filterTag', 'Filter by tag')}
      @change=${(event: Event) => filter({ tag: fieldValue(event) })}
    >${options(t('reader.notes.allTags', 'All tags'), tags, filters.tag)}</select>
    <button type="button" @click=${whileBusy(print)}>${t('reader.notes.print', 'Print')}</button>
    ${exportButton('md', t('reader.notes.exportMd', 'Markdown'))}
    ${exportButton('csv', t('reader.notes.exportCsv', 'CSV'))}
  </div>`;
}

/**
 * The first option has the empty value, which the filters take for "all". The choice is marked on
 * the option, as a select can't take a value before its options exist. With 'JHN' chosen, "All
 * books" is drawn unselected and "John" selected.
 */
function options(none: string, choices: Choices, chosen: string) {
  return [['', none], ...choices].map(
    ([value, label]) => html`<option .value=${value} .selected=${value === chosen}>${phrase(label)}</option>`,
  );
}

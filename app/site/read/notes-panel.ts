import { followMarks } from '../highlights/core/follow-marks';
import { createVerseWords } from '../highlights/core/verse-words';
import { dayKey } from '../lib/basics/dates';
import { download } from '../lib/export/download';
import { addStyle, render } from '../lib/page/page';
import { phrase, t } from '../lib/page/translate';
import { growingList } from '../lib/ui/growing-list';
import { isStillWanted, watchUser } from '../lib/ui/late';
import { createDialog } from '../lib/ui/overlays/dialog';
import type { Overlay } from '../lib/ui/overlays/layers';
import { toastAction } from '../lib/ui/overlays/notice';
import { allPrepared, prepareAll } from '../lib/ui/prepared';
import { onPrintKey } from '../lib/ui/print-key';
import { createMeaning } from '../topics/core/own-work';
import { toCsv, toMarkdown } from './notes-panel/exports';
import { loadMarkedVerses, markedText } from './notes-panel/marked-verses';
import css from './notes-panel/panel.css';
import { type Filters, listRows, type NotesPanelRow, wordsOf } from './notes-panel/rows';
import { collectRows } from './notes-panel/sources';
import { type PanelActions, type PanelState, panelView } from './notes-panel/view';

/** Lists the user's verse notes, highlights and bookmarks, to find, edit, remove and export them. */
export interface QvNotesPanel {
  open(): void;
  close(): void;
  toggle(): void;
  /** Draws the list anew while it is in sight. */
  refresh(): void;
}

declare global {
  interface Window {
    QvNotesPanel?: QvNotesPanel;
  }
}

/** As many as there is room for. Each key in the search draws them anew, and the rest follows in the next frames. */
const ROWS_AT_ONCE = 7;

/** What the panel shows. Its filters stay when it is closed. */
const state: PanelState = {
  listing: listRows([], { type: 'all', book: '', tag: '', search: '' }),
  drawn: [],
  tagDraft: undefined,
  confirming: undefined,
};
const box = document.createElement('div');
const growing = growingList(ROWS_AT_ONCE, null, drawListed);
const meaningOf = createMeaning('.qv-ntp-tools input', () => panel.refresh());
/** All that there was when the panel last looked. */
let rows: NotesPanelRow[] = [];
let overlay: Overlay | undefined;

const verses = createVerseWords(
  () => rows.flatMap(({ kind, ref }) => (kind === 'note' ? [] : ref)),
  () => panel.refresh(),
);

const isOpen = () => overlay?.isOpen() ?? false;

const panel: QvNotesPanel = {
  open() {
    if (isOpen()) return;
    overlay ??= createOverlay();
    growing.rewind();
    // Drawn while it is hidden, the panel is laid out only once.
    draw();
    overlay.open();
    box.querySelector('input')?.focus();
  },
  close: () => overlay?.close(),
  toggle: () => (isOpen() ? panel.close() : panel.open()),
  refresh() {
    if (isOpen()) draw();
  },
};

function createOverlay(): Overlay {
  addStyle('qv-ntp-style', css);
  const dialog = createDialog({
    escape: () => (state.tagDraft ? actions.closeTags() : panel.close()),
    onClose: () => Object.assign(state, { tagDraft: undefined, confirming: undefined }),
  });
  dialog.element.setAttribute('aria-labelledby', 'qv-ntp-title');
  box.className = 'qv-ntp-dialog hub-modal';
  onPrintKey(actions.print, box);
  dialog.element.append(box);
  return dialog;
}

const actions: PanelActions = {
  close: panel.close,

  filter(change) {
    if (change.type) Object.assign(state, { tagDraft: undefined, confirming: undefined });
    if (change.search) verses.fetch();
    growing.rewind();
    drawListed({ ...state.listing.filters, ...change });
  },

  async exportAs(format) {
    if (!(await allPrepared())) return;
    draw();
    const { rows, filters } = state.listing;
    await loadMarkedVerses(rows);
    const now = new Date();
    const name = `quorvel-notes-${dayKey(now).replaceAll('-', '')}.${format}`;
    try {
      if (format === 'csv') download(name, toCsv(rows, markedText), 'text/csv;charset=utf-8');
      else download(name, toMarkdown(rows, filters, now, markedText), 'text/markdown;charset=utf-8');
      window.Hub?.toast(t('reader.notes.exported', 'Exported {name}', { name }));
    } catch {
      window.Hub?.toast(t('reader.notes.exportFail', 'Export failed'));
    }
  },

  /** The sheet copies the panel at once, so the words of all rows have to be there before. */
  async print() {
    const hasGoneOn = watchUser();
    await prepareAll();
    await loadMarkedVerses(state.listing.rows);
    if (hasGoneOn() && isOpen() && !(await isStillWanted(undefined, 'Print'))) return;
    // Without the panel, the page would be printed in its place.
    if (isOpen()) window.print();
  },

  async open({ place }) {
    if (!place) return;
    panel.close();
    await window.goToBook?.(place.bid, place.c, place.v, undefined, place.rangeEnd, place.others);
  },

  async editNote(row) {
    await actions.open(row);
    const { bid, c, v } = row.place ?? {};
    const { state } = window;
    // The user may have gone on while the book was on its way.
    if (v && state?.view === 'read' && state.bid === bid && state.c === c) window.editUserNote?.(v);
  },

  editTags({ id, tags }) {
    Object.assign(state, { tagDraft: { id, text: tags.join(', ') }, confirming: undefined });
    draw();
    document.getElementById('ntTagInput')?.focus();
  },

  typeTags(text) {
    if (state.tagDraft) state.tagDraft.text = text;
  },

  saveTags() {
    const { tagDraft } = state;
    state.tagDraft = undefined;
    if (tagDraft) window.QvNotesAPI?.setTags(tagDraft.id, tagDraft.text.split(','));
    draw();
  },

  closeTags() {
    state.tagDraft = undefined;
    draw();
  },

  confirmDelete(id) {
    state.confirming = id;
    draw();
  },

  remove({ kind, id, ref }) {
    state.confirming = undefined;
    if (kind === 'note') window.QvNotesAPI?.remove(id);
    else if (window.ZanLibrary) toastAction(phrase`${ref} removed.`, 'Undo', window.ZanLibrary.remove(id));
    draw();
  },
};

function draw(): void {
  rows = collectRows(verses.withTitles);
  drawListed();
  requestIdleCallback(() => rows.forEach(wordsOf));
}

function drawListed(filters: Filters = state.listing.filters): void {
  state.listing = listRows(rows, filters, meaningOf);
  state.drawn = growing.begin(state.listing.rows);
  keepFocus(box, () => render(panelView(state, actions), box));
  growing.followEnd(box.querySelector('.qv-ntp-list'));
  void loadMarkedVerses(state.drawn).then((haveCome) => haveCome && render(panelView(state, actions), box));
}

/**
 * Draws, and keeps the focus in the list. A row that moves up takes it along. When the pressed button goes, the focus
 * stays with its row, or passes to the row beside it.
 */
function keepFocus(dialog: HTMLElement, redraw: () => void): void {
  const focused = dialog.querySelector<HTMLElement>(':focus');
  const row = focused?.closest('.qv-ntp-row');
  const neighbour = row?.nextElementSibling ?? row?.previousElementSibling;
  redraw();
  if (!focused || dialog.contains(document.activeElement)) return;
  const place = row?.isConnected ? row : neighbour;
  const stop = place?.querySelector<HTMLElement>('.qv-ntp-keep') ?? place?.querySelector('a') ?? dialog;
  (focused.isConnected ? focused : stop).focus({ preventScroll: true });
}

window.QvNotesPanel = panel;
document.addEventListener('qv:notes-changed', panel.refresh);
document.addEventListener('i18n:changed', panel.refresh);
followMarks(panel.refresh);

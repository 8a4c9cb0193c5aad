import { download } from '../lib/export/download';
import { addStyle, html, render } from '../lib/page';
import { t } from '../lib/translate';
import { keepTabInside } from '../lib/ui/keep-tab-inside';
import { toCsv, toMarkdown } from './notes-panel/exports';
import css from './notes-panel/panel.css';
import { listRows } from './notes-panel/rows';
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

/** The filters stay when the panel is closed. */
const state: PanelState = {
  listing: listRows([], { type: 'all', book: '', tag: '', search: '' }),
  tagDraft: undefined,
  confirming: undefined,
};
let overlay: HTMLElement | undefined;
let opener: Element | null = null;

const isOpen = () => overlay?.hidden === false;

const panel: QvNotesPanel = {
  open() {
    if (isOpen()) return;
    overlay ??= createOverlay();
    opener = document.activeElement;
    setOpen(overlay, true);
    draw();
    overlay.querySelector('input')?.focus();
  },

  close() {
    if (!overlay || !isOpen()) return;
    setOpen(overlay, false);
    if (opener instanceof HTMLElement) opener.focus({ preventScroll: true });
  },

  toggle: () => (isOpen() ? panel.close() : panel.open()),
  refresh: () => draw(),
};

function createOverlay(): HTMLElement {
  addStyle('qv-ntp-style', css);
  const created = document.createElement('div');
  created.className = 'qv-ntp-overlay';
  const dialog = html`<div
    class="qv-ntp-dialog"
    role="dialog"
    aria-modal="true"
    aria-labelledby="qv-ntp-title"
    tabindex="-1"
  ></div>`;
  render(dialog, created);
  created.addEventListener('mousedown', (event) => {
    if (event.target !== created) return;
    // The press would take the focus away from where it goes back to.
    event.preventDefault();
    panel.close();
  });
  created.addEventListener('keydown', keepTabInside);
  created.addEventListener('keydown', closeOneThing);
  document.body.append(created);
  return created;
}

function setOpen(overlay: HTMLElement, open: boolean): void {
  overlay.hidden = !open;
  Object.assign(state, { tagDraft: undefined, confirming: undefined });
}

function closeOneThing(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  // The page would close one thing more, and the browser empty the search field.
  event.stopPropagation();
  event.preventDefault();
  if (state.tagDraft) actions.closeTags();
  else panel.close();
}

const actions: PanelActions = {
  close: panel.close,

  filter(change) {
    if (change.type) Object.assign(state, { tagDraft: undefined, confirming: undefined });
    draw({ ...state.listing.filters, ...change });
  },

  exportAs(format) {
    const { rows, filters } = state.listing;
    const now = new Date();
    const day = [now.getFullYear(), now.getMonth() + 1, now.getDate()];
    const name = `quorvel-notes-${day.map((part) => String(part).padStart(2, '0')).join('')}.${format}`;
    try {
      if (format === 'csv') download(name, toCsv(rows), 'text/csv;charset=utf-8');
      else download(name, toMarkdown(rows, filters, now), 'text/markdown;charset=utf-8');
      window.Hub?.toast(t('reader.notes.exported', 'Exported ') + name);
    } catch {
      window.Hub?.toast(t('reader.notes.exportFail', 'Export failed'));
    }
  },

  async open({ place }) {
    if (!place) return;
    panel.close();
    await window.goToBook?.(place.bid, place.c, place.v);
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

  remove({ kind, id }) {
    state.confirming = undefined;
    if (kind === 'note') window.QvNotesAPI?.remove(id);
    else window.ZanLibrary?.remove(id);
    draw();
  },
};

function draw(filters = state.listing.filters): void {
  const dialog = overlay?.querySelector<HTMLElement>('.qv-ntp-dialog');
  if (!dialog || !isOpen()) return;
  state.listing = listRows(collectRows(), filters);
  keepFocus(dialog, () => render(panelView(state, actions), dialog));
}

/**
 * A row that moves up takes its focus along. When the pressed button goes, the focus stays with its row, or passes to
 * the row beside it.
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
window.ZanLibrary?.onChange(panel.refresh);

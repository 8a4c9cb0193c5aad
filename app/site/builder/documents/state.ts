import { showNoticeAs } from '../../lib/ui/overlays/notice';
import type { Doc } from '../core/types';
import type { ShellState } from '../page-names';

export const state: ShellState = {
  docs: [],
  currentId: '',
  isOpening: false,
  isMissing: false,
  activeSectionId: '',
  activePartId: '',
  dirty: false,
  saveTimer: 0,
  _outlineRefreshTimer: 0,
  _lastSnap: 0,
  _focusSectionId: '',
};

export const findDoc = (id: string) => state.docs.find((doc) => doc.id === id);
export const currentDoc = () => findDoc(state.currentId) ?? null;

export function makeCurrent(doc: Doc | undefined): void {
  state.currentId = doc?.id ?? '';
  state.isOpening = state.isMissing = false;
  state.activeSectionId = doc?.sections[0]?.id ?? '';
  state.activePartId = '';
}

/** Has the writer go on in a section. Focus mode goes along: no other can be written in. */
export function enterSection(id: string): void {
  state.activeSectionId = id;
  if (state._focusSectionId) state._focusSectionId = id;
}

/** What a redraw follows. Typing changes only words, which show in fewer places. */
export type Change = 'anything' | 'words';

let draw = (_change: Change) => {};

/** Takes the page's drawing from app.ts, which alone knows all that shows the documents. */
export function drawBy(drawing: typeof draw): void {
  draw = drawing;
}

/**
 * Brings all that the page shows up to the documents in memory. Whatever is being typed stays as it is, with its caret
 * and its undo, so that this can follow any change.
 */
export function redraw(change: Change = 'anything'): void {
  draw(change);
}

const TOAST_MS = 2200;

export function toast(message: string): void {
  showNoticeAs('toast', message, TOAST_MS);
}

/*
 * Holds the single state object that the shell's code shares and changes in place. The open
 * document is kept as an id and looked up in the list each time, so one that is missing from the
 * list counts as not open.
 */
import { showNoticeAs } from '../../lib/ui/overlays/notice';
import type { Doc } from '../core/types';
import type { ShellState } from '../page-names';

export const state: ShellState = {
  docs: [],
  currentId: '',
  activeSectionId: '',
  dirty: false,
  saveTimer: 0,
  _outlineRefreshTimer: 0,
  _lastSnap: 0,
  _focusSectionId: '',
};

export const findDoc = (id: string) => state.docs.find((doc) => doc.id === id);
export const currentDoc = () => findDoc(state.currentId) ?? null;

/**
 * Starts at the document's first section. Undefined clears both ids, so that no document is open.
 */
export function makeCurrent(doc: Doc | undefined): void {
  state.currentId = doc?.id ?? '';
  state.activeSectionId = doc?.sections[0]?.id ?? '';
}

const TOAST_MS = 2200;

export function toast(message: string): void {
  showNoticeAs('toast', message, TOAST_MS);
}

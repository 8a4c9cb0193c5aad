import { asText } from '../../lib/basics/values';
import { readSession, writeSession } from '../../lib/store/storage';
import type { NotebookDb } from './types';

const OPENED_KEY = 'qv_notebook_opened';
const lockOf = (id: string) => `qv-notebook-on-show:${id}`;

/** Remembers, for as long as the window lasts, which note was open in it last. */
export const rememberOpened = (id: string): void => writeSession(OPENED_KEY, id);

/** The note that was open last, if that was in this window. */
export function openedHere({ activeNoteId }: NotebookDb): string | undefined {
  return activeNoteId !== null && readSession(OPENED_KEY) === activeNoteId ? activeNoteId : undefined;
}

/** The note that the user is still at: another window has it on show, or it was open in this one. */
export async function noteAtHand(db: NotebookDb): Promise<string | undefined> {
  const { activeNoteId } = db;
  if (openedHere(db) || !activeNoteId) return openedHere(db);
  const { held = [] } = await navigator.locks.query();
  return held.some(({ name }) => name === lockOf(activeNoteId))
    ? activeNoteId
    : asText(readSession(OPENED_KEY));
}

/** Makes the function by which a page tells the other windows which note it has on show. */
export function createShowing(): (id: string | undefined) => void {
  let shownId: string | undefined;
  let end = () => {};
  return (id) => {
    if (id === shownId) return;
    end();
    shownId = id;
    if (!id) return;
    const ended = new Promise<void>((resolve) => {
      end = resolve;
    });
    void navigator.locks.request(lockOf(id), { mode: 'shared' }, () => ended);
  };
}

import { asText } from '../../lib/basics/values';
import { readSession, writeSession } from '../../lib/store/storage';
import { findNote, isAsSent } from './notes';
import type { NotebookDb, NotebookNote } from './types';

const OPENED_KEY = 'qv_notebook_opened';
const lockOf = (id: string) => `qv-notebook-on-show:${id}`;

const MAX_OPENED = 5;

/** The notes that were open in this window, the last one first. */
const openedIn = () => asText(readSession(OPENED_KEY)).split(' ').filter(Boolean);

/** Remembers, for as long as the window lasts, which notes were open in it last. */
export const rememberOpened = (id: string): void =>
  writeSession(
    OPENED_KEY,
    [id, ...openedIn().filter((other) => other !== id)].slice(0, MAX_OPENED).join(' '),
  );

/** The last note of the user's own that was open here. Who only looks at what a friend has sent is still at theirs. */
function lastOwn(db: NotebookDb): string | undefined {
  const ids = openedIn();
  const isOwn = (note?: NotebookNote) => note !== undefined && !isAsSent(note);
  return ids.find((id) => isOwn(findNote(db, id))) ?? ids[0];
}

/** The note that the user is at, if what was open last was so in this window. */
export const openedHere = (db: NotebookDb): string | undefined =>
  openedIn()[0] === db.activeNoteId ? lastOwn(db) : undefined;

/** The note that the user is still at: another window has it on show, or it was open in this one. */
export async function noteAtHand(db: NotebookDb): Promise<string | undefined> {
  const { activeNoteId } = db;
  if (openedHere(db) || !activeNoteId) return openedHere(db);
  const { held = [] } = await navigator.locks.query();
  return held.some(({ name }) => name === lockOf(activeNoteId)) ? activeNoteId : lastOwn(db);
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

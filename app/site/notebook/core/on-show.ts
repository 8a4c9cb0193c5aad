import { HOUR } from '../../lib/basics/dates';
import { asText } from '../../lib/basics/values';
import { isSplitPane } from '../../lib/page/page';
import { readSession, writeSession } from '../../lib/store/storage';
import { findNote, isOwn, takes } from './notes';
import type { NotebookDb } from './types';

const OPENED_KEY = 'qv_notebook_opened';
const CHOSEN_KEY = 'qv_notebook_chosen';
const BESIDE_KEY = 'qv_notebook_beside';
const UNLOCKED_KEY = 'qv_notebook_unlocked';
const AT_NOTE_KEY = 'qv_notebook_at';
const lockOf = (id: string) => `qv-notebook-on-show:${id}`;

const MAX_OPENED = 5;

/** Whoever comes back later begins anew. */
const STILL_AT_MS = HOUR;

/** The notes that were open in this window, the last one first. */
const openedIn = () => asText(readSession(OPENED_KEY)).split(' ').filter(Boolean);

/** Remembers, for as long as the window lasts, which notes were open in it last. */
export function rememberOpened(id: string): void {
  writeSession(AT_NOTE_KEY, Date.now());
  const before = openedIn();
  if (before[0] === id) return;
  writeSession(OPENED_KEY, [id, ...before.filter((other) => other !== id)].slice(0, MAX_OPENED).join(' '));
}

/** Remembers the note that the user turned to by themselves, and not by sending something to it. */
export function rememberChosen(id: string): void {
  rememberOpened(id);
  writeSession(CHOSEN_KEY, id);
}

export const chosenNote = (): string => asText(readSession(CHOSEN_KEY));

/** Whoever goes back to the list of notes is at none any more, and what comes next isn't for the one they left. */
export const leaveNotes = (): void => writeSession(OPENED_KEY, '');

export const isLastOpened = (id: string): boolean => openedIn()[0] === id;

/** The locked note whose text a pane of this window has on show. */
export const unlockedBeside = (): string => asText(readSession(UNLOCKED_KEY));

/** The note that a pane of this window has on show, if it takes something. */
export function noteBeside(db: NotebookDb): string | undefined {
  const note = findNote(db, asText(readSession(BESIDE_KEY)));
  return note && takes(note, unlockedBeside()) ? note.id : undefined;
}

function tellWindow(id = '', isUnlocked = false): void {
  if (!isSplitPane()) return;
  writeSession(BESIDE_KEY, id);
  writeSession(UNLOCKED_KEY, isUnlocked ? id : '');
}

/** The last note that was open here and takes something. Who only looks at a friend's, or locks one, is still at that. */
function lastOwn(db: NotebookDb): string | undefined {
  if (Date.now() - Number(readSession(AT_NOTE_KEY)) > STILL_AT_MS) return undefined;
  const ids = openedIn();
  const opened = ids.flatMap((id) => findNote(db, id) ?? []);
  return opened.find(isOwn)?.id ?? ids[0];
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

/** Makes the function by which a page tells the other windows which note it has on show, and whether that is unlocked. */
export function createShowing(): (id: string | undefined, isUnlocked?: boolean) => void {
  let shownId: string | undefined;
  let wasUnlocked = false;
  let end = () => {};
  const leave = () => shownId && writeSession(AT_NOTE_KEY, Date.now());
  window.addEventListener('pagehide', () => {
    leave();
    if (readSession(BESIDE_KEY) === shownId) tellWindow();
  });
  return (id, isUnlocked = false) => {
    if (id === shownId && isUnlocked === wasUnlocked) return;
    tellWindow(id, isUnlocked);
    wasUnlocked = isUnlocked;
    if (id === shownId) return;
    leave();
    end();
    shownId = id;
    if (!id) return;
    const ended = new Promise<void>((resolve) => {
      end = resolve;
    });
    void navigator.locks.request(lockOf(id), { mode: 'shared' }, () => ended);
  };
}

import { tellAll } from '../../lib/basics/listeners';
import { onceEach } from '../../lib/basics/once-each';
import { createStore } from '../../lib/store/synced-store';
import { repaint } from '../content';
import { type Bucket, noteId, rewritten, type StrongsNotes, strongsNotesStore } from '../core/notes-form';

// All that this file exports is published on the page.

const listeners = new Set([repaint]);
const announce = () => tellAll(listeners);
const store = createStore({ ...strongsNotesStore, onNews: announce });

/** Words are searched for in any case, so a note is found in any, too. */
const occKeys = onceEach(
  (notes: StrongsNotes['occ']) => new Map(Object.keys(notes).map((key) => [key.toLowerCase(), key])),
);
function occKey(query: string, vid: number): string {
  const key = `${query}|${vid}`;
  const { occ } = store.read();
  return Object.hasOwn(occ, key) ? key : (occKeys(occ).get(key.toLowerCase()) ?? key);
}

export const getLemmaNote = (sid: string) => textOf('lemmas', sid);
export const hasLemmaNote = (sid: string) => getLemmaNote(sid) !== '';
export const setLemmaNote = (sid: string, text: string) => write('lemmas', sid, text);

export const getOccNote = (query: string, vid: number) => textOf('occ', occKey(query, vid));
export const hasOccNote = (query: string, vid: number) => getOccNote(query, vid) !== '';
export const setOccNote = (query: string, vid: number, text: string) =>
  write('occ', occKey(query, vid), text);

export function strongsNotesOnChange(listener: () => void): () => void {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

function textOf(bucket: Bucket, key: string): string {
  return store.read()[bucket][key]?.text ?? '';
}

/** Stores a note; a blank text removes it. False when page storage took no more. */
function write(bucket: Bucket, key: string, typed: string): boolean {
  const notes = store.read();
  const text = typed.trim();
  const isKept = text
    ? store.write({ ...notes, [bucket]: { ...notes[bucket], [key]: rewritten(notes[bucket][key], text) } })
    : !notes[bucket][key] || store.remove(noteId(bucket, key));
  announce();
  return isKept;
}

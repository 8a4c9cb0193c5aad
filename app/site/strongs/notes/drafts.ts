import { allArrived } from '../../lib/store/arrival';
import { randomTail } from '../../lib/store/record-id';
import { isRecord, readJson, recordIn, writeJson } from '../../lib/store/storage';
import { createStore } from '../../lib/store/synced-store';
import { type Typing, withOvertaking } from '../../lib/store/typing';
import { strongsNotesStore } from '../core/notes-form';
import { getLemmaNote, getOccNote, setLemmaNote, setOccNote } from './store';

/** The note on an entry or an occurrence. There `sid` is the query that found it. */
export interface Place {
  kind: 'lemma' | 'occ';
  sid: string;
  vid: number | null;
}

/** What stands in the open editors, by window: for one that ends without a word, as in a power cut. */
const KEY = 'qv_strongs_drafts_v1';
const own = randomTail(8);
/** Held by a window for as long as its editor is open. */
const lockOf = (name: string) => `qv-strongs-drafts:${name}`;

export const readNote = ({ kind, sid, vid }: Place) =>
  kind === 'lemma' ? getLemmaNote(sid) : getOccNote(sid, Number(vid));

/** Saves what was typed, and leaves a text in its place that has come from elsewhere since the editor opened. */
export function saveTyped(place: Place, typing: Typing): boolean {
  const text = withOvertaking(typing, readNote(place));
  const { kind, sid, vid } = place;
  return kind === 'lemma' ? setLemmaNote(sid, text) : setOccNote(sid, Number(vid), text);
}

/** Whether all notes are kept, once that is certain: what page storage refuses may find room a moment later. */
export const { isKept: areNotesKept } = createStore(strongsNotesStore);

const drafts = () => recordIn(readJson(KEY));

function drop(name: string): void {
  const { [name]: dropped, ...others } = drafts();
  if (dropped !== undefined) writeJson(KEY, others);
}

export interface HeldDraft {
  keep(typing: Typing): void;
  /** The note has all that was typed. */
  drop(): void;
  /** The editor closes. */
  end(): void;
}

export function holdDraft(place: Place): HeldDraft {
  let release = () => {};
  const isOpen = new Promise<void>((resolve) => {
    release = resolve;
  });
  void navigator.locks.request(lockOf(own), { mode: 'shared' }, () => isOpen);
  return {
    keep: (typing) => void writeJson(KEY, { ...drafts(), [own]: { ...place, ...typing } }),
    drop: () => drop(own),
    end() {
      drop(own);
      release();
    },
  };
}

/** Saves what was typed in windows that are gone: nobody has cancelled it. */
export async function saveLeftDrafts(): Promise<void> {
  if (Object.keys(drafts()).length === 0) return;
  await allArrived();
  for (const name of Object.keys(drafts())) {
    await navigator.locks.request(lockOf(name), { ifAvailable: true }, (lock) => {
      if (!lock) return;
      const draft = asDraft(drafts()[name]);
      if (!draft?.typed.trim() || saveTyped(draft, draft)) drop(name);
    });
  }
}

function asDraft(found: unknown): (Place & Typing) | undefined {
  if (!isRecord(found)) return undefined;
  const { kind, sid, vid, typed, before } = found;
  const isSound = typeof sid === 'string' && typeof typed === 'string' && typeof before === 'string';
  return isSound
    ? { kind: kind === 'occ' ? 'occ' : 'lemma', sid, vid: Number(vid) || null, typed, before }
    : undefined;
}

import { byChapter, readPassages, writePassages } from '../../lib/bible/references';
import { positionAt, positionName } from '../core/address';
import type { NotesPanelRow } from './rows';

/** Everything the user has noted and marked, as it stands now. `wordsOf` gives those of a marked verse. */
export function collectRows(wordsOf: (ref: string) => string): NotesPanelRow[] {
  return [...noteRows(), ...markRows('highlight', wordsOf), ...markRows('bookmark', wordsOf)];
}

function noteRows(): NotesPanelRow[] {
  const notes = window.QvNotesAPI;
  if (!notes) return [];
  const saved = notes.load().map(({ key, entry }) => {
    const { t: text, m: at, tags = [] } = typeof entry === 'string' ? { t: entry, m: 0 } : entry;
    return { key, text, tags, at };
  });
  const unsaved = notes.unsaved().map((note) => ({ ...note, isUnsaved: true as const }));
  const latest = new Map([...saved, ...unsaved].map((note) => [note.key, note]));
  return [...latest.values()].flatMap(({ key: id, at, ...note }) => {
    const place = notes.keyParse(id);
    if (!place) return [];
    return { ...note, kind: 'note', id, place, ref: positionName(place), color: '', at: asTime(at) };
  });
}

function markRows(kind: 'highlight' | 'bookmark', wordsOf: (ref: string) => string): NotesPanelRow[] {
  return (window.ZanLibrary?.list(kind) ?? []).map(({ id, ref: stored, note, color, at }) => {
    const passages = readPassages(stored);
    const [together] = byChapter(passages);
    const ref = writePassages(passages) || stored;
    return {
      kind,
      id,
      place: together ? positionAt(...together) : null,
      ref,
      text: note,
      words: wordsOf(ref),
      tags: [],
      // Each bookmark is stored with the first colour, though nobody sees it.
      color: kind === 'highlight' ? color : '',
      at: asTime(at),
    };
  });
}

/** A stored time; unknown where it is no time of the calendar. */
function asTime(at: number): number {
  return at <= 8.64e15 ? at : 0;
}

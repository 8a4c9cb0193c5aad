import { englishName } from '../../lib/bible/books';
import { readPassages, writePassages } from '../../lib/bible/references';
import { positionAt, positionName } from '../core/address';
import type { NotesPanelRow } from './rows';

const nameOf = (id: string) => window.bookName?.(id) ?? englishName(id);

/** Everything the user has noted and marked, as it stands now. */
export function collectRows(): NotesPanelRow[] {
  return [...noteRows(), ...markRows('highlight'), ...markRows('bookmark')];
}

function noteRows(): NotesPanelRow[] {
  const notes = window.QvNotesAPI;
  return (notes?.load() ?? []).flatMap(({ key, entry }) => {
    const place = notes?.keyParse(key);
    if (!place) return [];
    const { t: text, m, tags = [] } = typeof entry === 'string' ? { t: entry, m: 0 } : entry;
    const ref = positionName(place);
    return {
      kind: 'note',
      id: key,
      place,
      ref,
      shownRef: positionName(place, nameOf),
      text,
      tags,
      color: '',
      at: asTime(m),
    };
  });
}

function markRows(kind: 'highlight' | 'bookmark'): NotesPanelRow[] {
  return (window.ZanLibrary?.list(kind) ?? []).map(({ id, ref, note, color, at }) => {
    const passages = readPassages(ref);
    return {
      kind,
      id,
      place: passages[0] ? positionAt(passages[0]) : null,
      ref,
      shownRef: writePassages(passages, ({ id }) => nameOf(id)) || ref,
      text: note,
      tags: [],
      color,
      at: asTime(at),
    };
  });
}

/** A stored time; unknown where it is no time of the calendar. */
function asTime(at: number): number {
  return at <= 8.64e15 ? at : 0;
}

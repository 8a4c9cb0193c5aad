import { englishName } from '../../lib/bible/books';
import type { NotesPanelRow } from './rows';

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
    const ref = refOf(place, englishName);
    return {
      kind: 'note',
      id: key,
      place,
      ref,
      shownRef: refOf(place),
      text,
      tags,
      color: '',
      at: asTime(m),
    };
  });
}

function markRows(kind: 'highlight' | 'bookmark'): NotesPanelRow[] {
  return (window.ZanLibrary?.list(kind) ?? []).map(({ id, ref, note, color, at }) => {
    const found = window.parseRef?.(ref);
    const place = found ? { bid: found.id, c: found.c, v: found.v } : null;
    return {
      kind,
      id,
      place,
      ref,
      shownRef: place ? refOf(place) : ref,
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

type Place = NonNullable<NotesPanelRow['place']>;

function refOf({ bid, c, v }: Place, nameOf = window.bookName ?? englishName): string {
  return `${nameOf(bid)} ${c}${v ? `:${v}` : ''}`;
}

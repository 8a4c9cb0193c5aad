/** What the user keeps on the atlas: saved places, notes and measurements. `createStore({ ...notesStore, onNews })`. */
import { hash32 } from '../../../lib/basics/hash';
import { asText } from '../../../lib/basics/values';
import { linkOf } from '../../../lib/links/resource';
import { lastingList } from '../../../lib/store/parts';
import { idIn } from '../../../lib/store/record-id';
import { listOf } from '../../../lib/store/records';
import { recordIn } from '../../../lib/store/storage';
import type { StoreParts } from '../../../lib/store/synced-store';
import { joinTextsOf } from '../../../lib/store/versions';
import { areaText, lengthText, pathLength } from '../geometry';
import type { Point } from '../records';

export interface SavedPlace {
  name: string;
  /** The map set in which it was starred; empty for none. */
  tool: string;
  c: Point | null;
  ref: string;
  ts: number;
}

export interface MapNote {
  /** The place's name, as it was typed. */
  loc: string;
  text: string;
  ts: number;
}

export interface SavedMeasurement {
  id: string;
  ts: number;
  tool: string;
  points: Point[];
  /** The path encloses an area. */
  closed?: true;
  /** Its label. */
  notes: string;
}

export const measurementAddress = ({ id, tool }: SavedMeasurement): string =>
  linkOf({ type: 'place', meta: { tool: tool || 'ane', measurement: id } });

/** What a measurement came to: an area's size, or a path's length. */
export function measuredSize({ points, closed }: SavedMeasurement): string {
  return closed ? areaText(points, '·') : lengthText(pathLength(points), '·');
}

export function asPoint(found: unknown): Point | null {
  const [lat, lng] = Array.isArray(found) ? found : [];
  const isWithin = (degrees: unknown, limit: number) =>
    typeof degrees === 'number' && Math.abs(degrees) <= limit;
  return isWithin(lat, 90) && isWithin(lng, 180) ? [lat, lng] : null;
}

/** A record without a time is the oldest. Were it always new, it would outlive its removal. */
function asStamp(found: unknown): number {
  const time = Number(asText(found));
  return Number.isFinite(time) && time > 0 ? time : 0;
}

/** Names are the same whatever their case and the blanks around them. */
export const nameKey = (name: string) => name.trim().toLowerCase();

export const placeId = ({ name, tool }: Pick<SavedPlace, 'name' | 'tool'>) =>
  `${nameKey(tool)}/${nameKey(name)}`;

function asSavedPlace(found: Record<string, unknown>): SavedPlace | undefined {
  const name = asText(found.name).trim() || asText(found.loc).trim();
  if (!name) return undefined;
  return {
    name,
    tool: asText(found.tool).trim(),
    c: asPoint(found.c),
    ref: asText(found.ref),
    ts: asStamp(found.ts),
  };
}

const places = listOf<SavedPlace>(asSavedPlace, {
  id: placeId,
  time: 'ts',
  join: (later, earlier) => ({ ...later, c: later.c ?? earlier.c, ref: later.ref || earlier.ref }),
});

/** The saved places: always newest first, and each place once. */
export const placesStore: StoreParts<SavedPlace[]> = {
  ...storedAs('qv_atlas_bookmarks_v1'),
  ...places,
  onlyAdded: true,
  parse: (found) => places.merge(places.parse(found), []),
};

/** A note is never changed, so it is known by all that it says; the mark of its removal doesn't repeat its text. */
export const noteId = ({ loc, text, ts }: MapNote) => `${ts}-${hash32(loc)}-${hash32(text)}`;

function asMapNote(found: Record<string, unknown>): MapNote | undefined {
  const [loc, text] = [asText(found.loc), asText(found.text)];
  return loc || text ? { loc, text, ts: asStamp(found.ts) } : undefined;
}

/** The note that is being written, which is no record yet. */
export const NOTE_DRAFT_KEY = 'qv_map_note_draft_v1';
export const BEGUN_NOTE = 'begun';

export function begunNotes(draft: unknown): MapNote[] {
  const { loc, text, at } = recordIn(draft);
  return asText(text).trim() ? [{ loc: asText(loc), text: asText(text), ts: asStamp(at) }] : [];
}

export const notesStore: StoreParts<MapNote[]> = {
  ...storedAs('qv_atlas_notes_v1'),
  ...listOf(asMapNote, { id: noteId, time: 'ts', order: (a, b) => a.ts - b.ts }),
  lasting: lastingList(noteId, ({ ts }) => ts),
};

function asMeasurement(found: Record<string, unknown>): SavedMeasurement {
  const points = (Array.isArray(found.points) ? found.points : [])
    .map(asPoint)
    .filter((point) => point !== null);
  return {
    id: idIn(found),
    ts: asStamp(found.ts),
    tool: asText(found.tool),
    points,
    ...(found.closed === true && { closed: true }),
    notes: asText(found.notes),
  };
}

export const measurementsStore: StoreParts<SavedMeasurement[]> = {
  ...storedAs('qv_atlas_measurements_v1'),
  ...listOf(asMeasurement, { id: ({ id }) => id, time: 'ts' }),
  joinRest: joinTextsOf({ titles: ['notes'] }),
};

function storedAs(key: string) {
  return { key, tool: key };
}

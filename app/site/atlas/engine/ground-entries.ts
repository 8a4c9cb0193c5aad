import { GROUND_NAMES } from '../../lib/map/ground-names';
import type { PlaceIndexEntry } from '../core/records';
import { indexEntry, placeNamed } from './places';

export interface GroundEntry extends PlaceIndexEntry {
  /** The zoom at which its name can be read on the ground. */
  zoom: number;
}

/** From farther off, the land around a sea is too small to tell where it lies. */
const WIDEST = 5;

/** What everybody calls a sea whose lettering has the Bible's name. */
const ALSO_CALLED: Record<string, string> = { 'The Great Sea': 'Mediterranean' };

/** What is written on the ground of every map, though no map has it as a place: seas, rivers, and lands around. */
export function groundEntries(index: PlaceIndexEntry[]): GroundEntry[] {
  const once = new Map(GROUND_NAMES.toReversed().map((name) => [name.text, name]));
  return [...once.values()].flatMap(({ text, kind, lat, lng, from }) => {
    if (placeNamed(index, text)) return [];
    const usual = ALSO_CALLED[text];
    const written = kind === 'land' ? text.replace(/\B\p{L}+/gu, (rest) => rest.toLowerCase()) : text;
    const entry = indexEntry({ name: usual ? `${written} (${usual})` : written, c: [lat, lng] });
    return entry ? [{ ...entry, zoom: Math.max(from, WIDEST) }] : [];
  });
}

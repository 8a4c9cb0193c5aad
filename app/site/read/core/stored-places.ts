import { isRecord, readJson } from '../../lib/store/storage';

export interface Chapter {
  bid: string;
  c: number;
}

export const readPlaces = <Place extends Chapter>(key: string) => placesIn<Place>(readJson(key));

/** A stored list of places, without the entries that name no chapter. */
export function placesIn<Place extends Chapter>(stored: unknown): Place[] {
  if (!Array.isArray(stored)) return [];
  return stored.filter(
    (entry) => isRecord(entry) && typeof entry.bid === 'string' && Number.isInteger(entry.c),
  );
}

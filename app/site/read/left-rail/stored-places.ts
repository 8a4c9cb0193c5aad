import { isRecord, readJson } from '../../lib/store/storage';

export interface Chapter {
  bid: string;
  c: number;
}

/** A stored list of places, without the entries that name no chapter. */
export function readPlaces<Place extends Chapter>(key: string): Place[] {
  const stored = readJson(key);
  if (!Array.isArray(stored)) return [];
  return stored.filter(
    (entry) => isRecord(entry) && typeof entry.bid === 'string' && Number.isInteger(entry.c),
  );
}

import { centroid } from '../core/geometry';
import type { PlaceIndexEntry, PlaceToIndex } from '../core/records';
import { CITY_MEDIA, cityKeyFor } from '../popups/city-media';

/** A record's entry in the index. One without a name, or with no position of two numbers, has none. */
export function indexEntry({
  name,
  c,
  poly = [],
  ref = '',
  tool = '',
}: PlaceToIndex): PlaceIndexEntry | undefined {
  const position = c ?? centroid(poly);
  if (!name || !position) return undefined;
  const [lat, lng] = Array.isArray(position) ? position : [position.lat, position.lng];
  if (!Number.isFinite(lat) || !Number.isFinite(lng)) return undefined;
  return { name, c: [lat, lng], ref, tool, k: name.toLowerCase() };
}

const keyOf = (query: unknown) =>
  String(query ?? '')
    .trim()
    .toLowerCase();

const byName = (a: PlaceIndexEntry, b: PlaceIndexEntry) => a.name.localeCompare(b.name);

/** What is left of a name however it is written: "En-gedi" and "en gedi", "Sinai / Horeb" and "Mount Sinai". */
const bareName = (key: string) => key.replace(/\b(mount|mt)\b|[^\p{L}\d]/gu, '');

/** A place's name, and what its card calls it: "Mt. Olivet (ascension)" is the Mount of Olives. */
const titlesOf = ({ k, name }: PlaceIndexEntry) =>
  `${k} ${CITY_MEDIA[cityKeyFor(name) ?? '']?.display.toLowerCase() ?? ''}`;

/** The places whose name holds the key; where none does, those that write it otherwise or have it on their card. */
function placesHolding(index: PlaceIndexEntry[], key: string): PlaceIndexEntry[] {
  const found = index.filter(({ k }) => k.includes(key));
  const bare = bareName(key);
  if (found.length > 0 || !bare) return found;
  return index.filter((place) => bareName(titlesOf(place)).includes(bare));
}

/** The places whose name holds the query: those of the set first, and in each group those that begin with it. */
export function searchPlaces(index: PlaceIndexEntry[], query: string, set: string): PlaceIndexEntry[] {
  const key = keyOf(query);
  if (!key) return [];
  const rank = ({ tool, k }: PlaceIndexEntry) => (tool === set ? 0 : 2) + (k.startsWith(key) ? 0 : 1);
  return placesHolding(index, key).sort((a, b) => rank(a) - rank(b) || byName(a, b));
}

/** The place that a link or a note means: the whole name before a part of one, and then the set's own before another's. */
export function placeNamed(index: PlaceIndexEntry[], name: string, set = ''): PlaceIndexEntry | undefined {
  const key = keyOf(name);
  if (!key) return undefined;
  const best = (found: PlaceIndexEntry[]) => found.find(({ tool }) => tool === set) ?? found[0];
  return best(index.filter(({ k }) => k === key)) ?? best(placesHolding(index, key));
}

/** The places of a set by name. A set that has none gets those of all sets. */
export function placesOfSet(index: PlaceIndexEntry[], set: string): PlaceIndexEntry[] {
  const own = index.filter(({ tool }) => tool === set);
  return (own.length > 0 ? own : index).toSorted(byName);
}

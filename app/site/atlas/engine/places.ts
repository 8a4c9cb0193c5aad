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

/** The words of a name, without what not everybody writes: "Mount Sinai" is Sinai. */
const wordsOf = (name: string) =>
  (name.match(/[\p{L}\d]+/gu) ?? []).filter((word) => word !== 'mount' && word !== 'mt');

/** What the Bible calls a place beside the name that the maps have. */
const OTHER_NAMES: Record<string, string> = {
  ai: 'Hai',
  colossae: 'Colosse',
  'dead sea': 'Salt Sea',
  ecbatana: 'Achmetha',
  golgotha: 'Calvary',
  haran: 'Charran',
  hebron: 'Kirjath-arba',
  jerusalem: 'Salem, Jebus',
  judea: 'Judaea',
  megiddo: 'Armageddon',
  memphis: 'Noph',
  miletus: 'Miletum',
  pergamum: 'Pergamos',
  'sea of galilee': 'Gennesaret, Chinnereth',
  shechem: 'Sichem, Sychem',
  transfiguration: 'Tabor',
  zion: 'Sion',
};

/** All that a place is called: its name, what the Bible calls it, and the title of its card. */
function titlesOf({ k, name }: PlaceIndexEntry): string {
  const spoken = ` ${wordsOf(k).join(' ')} `;
  const others = Object.entries(OTHER_NAMES).flatMap(([own, other]) =>
    spoken.includes(` ${own} `) ? other : [],
  );
  const card = CITY_MEDIA[cityKeyFor(name) ?? '']?.display ?? '';
  return [k, ...others, card].join(' ').toLowerCase();
}

/** The places whose name holds the key; where none does, those that are called so otherwise: "en gedi", "Calvary". */
function placesHolding(index: PlaceIndexEntry[], key: string): PlaceIndexEntry[] {
  const found = index.filter(({ k }) => k.includes(key));
  const bare = wordsOf(key).join('');
  if (found.length > 0 || !bare) return found;
  return index.filter((place) => wordsOf(titlesOf(place)).join('').includes(bare));
}

/** Whether one of the words of a title, and what follows on it, begins with the name. Sheba is no part of Beersheba. */
function speaksOf(title: string, name: string): boolean {
  const [words, bare] = [wordsOf(title), wordsOf(name).join('')];
  return bare !== '' && words.some((_, index) => words.slice(index).join('').startsWith(bare));
}

/** The places whose name holds the query: those of the set first, and in each group those that begin with it. */
export function searchPlaces(index: PlaceIndexEntry[], query: string, set: string): PlaceIndexEntry[] {
  const key = keyOf(query);
  if (!key) return [];
  const rank = ({ tool, k }: PlaceIndexEntry) => (tool === set ? 0 : 2) + (k.startsWith(key) ? 0 : 1);
  return placesHolding(index, key).sort((a, b) => rank(a) - rank(b) || byName(a, b));
}

/**
 * The place that a link or a note means: the whole name before a part of one, that before what the place is called
 * otherwise, and each time the set's own before another's.
 */
export function placeNamed(index: PlaceIndexEntry[], name: string, set = ''): PlaceIndexEntry | undefined {
  const key = keyOf(name);
  const best = (isMeant: (place: PlaceIndexEntry) => boolean) => {
    const found = index.filter(isMeant);
    return found.find(({ tool }) => tool === set) ?? found[0];
  };
  return (
    best(({ k }) => k === key) ??
    best(({ k }) => speaksOf(k, key)) ??
    best((place) => key.split('/').some((one) => speaksOf(titlesOf(place), one)))
  );
}

/** The places of a set by name. A set that has none gets those of all sets. */
export function placesOfSet(index: PlaceIndexEntry[], set: string): PlaceIndexEntry[] {
  const own = index.filter(({ tool }) => tool === set);
  return (own.length > 0 ? own : index).toSorted(byName);
}

import { onceEach } from '../../lib/basics/once-each';
import { nearlyIn } from '../../lib/bible/nearly';
import { readPassages, writePassages } from '../../lib/bible/references';
import { centroid } from '../core/geometry';
import { placesForPassage } from '../core/passages';
import type { PlaceIndexEntry, PlaceToIndex } from '../core/records';
import { CITY_MEDIA, cityKeyFor } from '../popups/city-media';
import { ABSENT, OTHER_NAMES } from './other-names';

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

/** What not everybody writes: "Mount Sinai" is Sinai. */
const LEFT_OUT = ['mount', 'mt', 'the'];

/** The words of a name, without their marks: people type "Selcuk" and "Izmir". */
export function wordsOf(name: string): string[] {
  const plain = name
    .normalize('NFD')
    .replace(/\p{M}|['’]/gu, '')
    .replaceAll('ı', 'i');
  return (plain.toLowerCase().match(/[\p{L}\d]+/gu) ?? []).filter((word) => !LEFT_OUT.includes(word));
}

/** All that a place is called, each name by its words: its own, the title of its card, and what others say. */
export const titlesOf = onceEach(({ k, name }: PlaceIndexEntry): string[][] => {
  const own = wordsOf(k);
  const spoken = ` ${own.join(' ')} `;
  const fitting = Object.keys(OTHER_NAMES).filter((words) => spoken.includes(` ${words} `));
  // Caesarea Philippi isn't the Caesarea by the sea.
  const closest = fitting.filter(
    (words) => !fitting.some((longer) => longer !== words && longer.includes(words)),
  );
  const others = closest.flatMap((words) => OTHER_NAMES[words]?.split(', ') ?? []);
  const card = CITY_MEDIA[cityKeyFor(name) ?? '']?.display ?? '';
  return [own, ...[card, ...others].map(wordsOf)];
});

/** What may stand in a name or not: "Euphrates River", "Antioch in Pisidia". */
const LOOSE = /^(in|of|at|by|near|and|river|lake|city|island|land|province|garden|road|way)$/;

/** What many names have in common: Beth-shean isn't Beth-horon, nor the valley of Hinnom that of Jezreel. */
const SHARED = /^(beth|beit|kirjath|kiriath|sea|valley|plain|wilderness|desert)$/;

/** Whether a title has all the words, in any order, and also as "Pisidian" for Pisidia. */
function hasWords(title: string[], words: string[]): boolean {
  const telling = words.filter((word) => !LOOSE.test(word));
  const isSaid = (word: string) =>
    title.some((own) => ['', 'n', 's'].some((ending) => word === own + ending));
  return telling.length > 0 && telling.every(isSaid);
}

/**
 * The places whose name holds the key. Where no word begins with it, those that are called so otherwise are meant too:
 * "en gedi", "Calvary", and "Babel", which is more than a part of Zerubbabel.
 */
function placesHolding(index: PlaceIndexEntry[], key: string): PlaceIndexEntry[] {
  const found = index.filter(({ k }) => k.includes(key));
  const words = wordsOf(key);
  const bare = words.join('');
  if (!bare || found.some(({ k }) => ` ${wordsOf(k).join(' ')}`.includes(` ${words.join(' ')}`)))
    return found;
  if (ABSENT.has(bare)) return [];
  const called = (isMeant: (title: string[]) => boolean) =>
    index.filter((place) => !found.includes(place) && titlesOf(place).some(isMeant));
  // Gath is a city of the Philistines before it begins Gath-hepher.
  const whole = called((title) => title.join('') === bare);
  const others = whole.length > 0 ? whole : called((title) => title.join('').startsWith(bare));
  const meant = [...found, ...(others.length > 0 ? others : called((title) => hasWords(title, words)))];
  if (meant.length > 0) return meant;
  const telling = words.filter((word) => !SHARED.test(word) && !LOOSE.test(word)).join(' ');
  if (!telling || ABSENT.has(telling)) return [];
  return nearlyIn(index, telling, (place) => titlesOf(place).flat().join(' '));
}

/** Whether one of a title's words, and what follows on it, begins with the name. Sheba is no part of Beersheba. */
function speaksOf(title: string[], name: string): boolean {
  const bare = wordsOf(name).join('');
  return bare !== '' && title.some((_, index) => title.slice(index).join('').startsWith(bare));
}

/** How well a place fits whose verses are among those of the passage. */
const SAME_VERSES = 3;

/**
 * The places of a passage, if the query names one; else those whose name holds the query: those of the set first, and in each group those that begin with it, then those
 * with a word that does. Ezion-geber has less of Zion than Mt. Zion.
 */
export function searchPlaces(index: PlaceIndexEntry[], query: string, set: string): PlaceIndexEntry[] {
  const key = keyOf(query);
  if (!key) return [];
  const passages = readPassages(query);
  if (passages.length > 0) {
    const order = (place: PlaceIndexEntry) => Number(place.tool !== set);
    return placesForPassage(writePassages(passages), index)
      .filter(({ _score }) => _score === SAME_VERSES)
      .sort((a, b) => order(a) - order(b) || byName(a, b));
  }
  const closeness = (place: PlaceIndexEntry) => {
    if (place.k.startsWith(key)) return 0;
    return titlesOf(place).some((title) => speaksOf(title, key)) ? 1 : 2;
  };
  const ranks = new Map(
    placesHolding(index, key).map((place) => [place, (place.tool === set ? 0 : 3) + closeness(place)]),
  );
  return [...ranks.keys()].sort((a, b) => (ranks.get(a) ?? 0) - (ranks.get(b) ?? 0) || byName(a, b));
}

/**
 * The place that a link or a note means: the whole name before a part of one, that before what the place is called
 * otherwise, and each time the set's own before another's.
 */
export function placeNamed(index: PlaceIndexEntry[], name: string, set = ''): PlaceIndexEntry | undefined {
  const key = keyOf(name);
  const bare = wordsOf(key).join('');
  const best = (isMeant: (place: PlaceIndexEntry) => boolean) => {
    const found = index.filter(isMeant);
    return found.find(({ tool }) => tool === set) ?? found[0];
  };
  const exact = best(({ k }) => k === key);
  if (exact || ABSENT.has(bare)) return exact;
  return (
    best(({ k }) => speaksOf(wordsOf(k), key)) ??
    best((place) => bare !== '' && titlesOf(place).some((title) => title.join('') === bare)) ??
    best((place) => key.split('/').some((one) => titlesOf(place).some((title) => speaksOf(title, one)))) ??
    best((place) => titlesOf(place).some((title) => hasWords(title, wordsOf(key))))
  );
}

/** The places of a set by name. A set that has none gets those of all sets. */
export function placesOfSet(index: PlaceIndexEntry[], set: string): PlaceIndexEntry[] {
  const own = index.filter(({ tool }) => tool === set);
  return (own.length > 0 ? own : index).toSorted(byName);
}

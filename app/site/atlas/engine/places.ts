import { nearestWord } from '../../lib/basics/misspelt';
import { onceEach } from '../../lib/basics/once-each';
import { tellingWords } from '../../lib/bible/filler';
import { passagesSought } from '../../lib/bible/references';
import { countryOf } from '../../lib/bible/stem';
import { centroid } from '../core/geometry';
import { namesIn } from '../core/names';
import { placesForPassage } from '../core/passages';
import type { PlaceIndexEntry, PlaceToIndex, ScoredPlace } from '../core/records';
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

/** What not everybody writes: "Mount Sinai" is Sinai, and "Lake Galilee" the Lake of Galilee. */
const LEFT_OUT = ['mount', 'mt', 'the', 'of'];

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
  const others = closest.flatMap((words) => OTHER_NAMES[words]?.split(/,\s+/) ?? []);
  const card = CITY_MEDIA[cityKeyFor(name) ?? '']?.display ?? '';
  return [own, ...[card, ...others].map(wordsOf)];
});

/** What may stand in a name or not: "Euphrates River", "Antioch in Pisidia", "Walls of Jericho", "Golan Heights". */
const GENERAL = new Set(
  `in at by near and to river waters water brook pool sea lake island isle land country province region kingdom empire city town
  church palace tower walls wall street road way gardens garden plains plain valley vale hills hill heights mountains
  wilderness desert coast strip peninsula cave oaks tel tell har ruins ancient`.split(/\s+/),
);

/** What many names begin with: Beth-shean isn't Beth-horon. */
const SHARED = new Set(['beth', 'beit', 'kirjath', 'kiriath']);

/** Whether a title has all the words, in any order, and also as "Pisidian" for Pisidia, and "Babylonian" for Babylon. */
const hasWords = (title: string[], words: string[]) =>
  words.length > 0 &&
  words.every((word) =>
    title.some(
      (own) =>
        [word, `${word}n`].includes(own) ||
        [`${own}n`, `${own}s`].includes(word) ||
        (word.startsWith(own) && countryOf(word) === own),
    ),
  );

/** Whether one of a title's words, and what follows on it, begins with the name. Sheba is no part of Beersheba. */
const speaksOf = (title: string[], bare: string) =>
  title.some((_, from) => title.slice(from).join('').startsWith(bare));

/** The same for whole words: Cana is no part of Canaan. */
const hasWhole = (title: string[], bare: string) =>
  title.some((_, from) => title.some((_, to) => title.slice(from, to + 1).join('') === bare));

/** After a part of a place's name come its other names, the usual ones first, and then what only begins one or is in it. */
const PART = 1;
const BEGINNING = 100;
const LETTERS = 101;

/** Whether a place only begins as one of the words does: Passover isn't "pass". */
export function isOnlyBegun(place: PlaceIndexEntry, words: string[]): boolean {
  const own = titlesOf(place).flat();
  const isBegun = (word: string) => own.some((one) => one.startsWith(word));
  return words.some(isBegun) && !words.some((word) => own.includes(word));
}

/** By what a place is meant, the surest being the least: 0 for Philippi, and a part for Caesarea Philippi. */
function meantBy(place: PlaceIndexEntry, bare: string): number {
  const [own = [], ...others] = titlesOf(place);
  // One letter only begins a name, though "Golden Calf (S)" has it.
  if (bare.length > 1) {
    if (namesIn(place.name).some((name) => wordsOf(name).join('') === bare)) return 0;
    if (hasWhole(own, bare)) return PART;
    const at = others.findIndex((title) => title.join('') === bare);
    if (at >= 0) return PART + 1 + at;
  }
  return [own, ...others].some((title) => speaksOf(title, bare)) ? BEGINNING : LETTERS;
}

/**
 * The places that are called so, and those whose own name begins so. Where there are none, those are meant that are called
 * nearly so: "calvar", "Pisidian Antioch".
 */
function placesCalled(index: PlaceIndexEntry[], key: string): PlaceIndexEntry[] {
  const words = wordsOf(key);
  const bare = words.join('');
  if (!bare) return [];
  // Hor may become Horeb.
  if (ABSENT.has(bare)) return index.filter(({ k }) => ` ${k}`.includes(` ${key}`));
  const telling = words.filter((word) => !GENERAL.has(word));
  const ways: ((titles: string[][], place: PlaceIndexEntry) => boolean)[] = [
    ([own = []], place) => meantBy(place, bare) < BEGINNING || speaksOf(own, bare),
    (titles) => titles.some((title) => title.join('').startsWith(bare)),
    (titles) => titles.some((title) => hasWords(title, words)),
    (titles) => titles.some((title) => hasWords(title, telling)),
    (titles) => hasWords(titles.flat(), telling),
  ];
  for (const isMeant of ways) {
    const found = index.filter((place) => isMeant(titlesOf(place), place));
    if (found.length > 0) return found;
  }
  return [];
}

/** The surest first; of those the set's own, and in each group the closest. */
function inOrder<Place extends PlaceIndexEntry>(places: Place[], key: string, set: string): Place[] {
  const bare = wordsOf(key).join('');
  const orderOf = (place: Place) => {
    const by = meantBy(place, bare);
    const [isOthers, isPart, isWithin] = [place.tool !== set, by === PART, !place.k.startsWith(key)];
    return 8 * Math.max(PART, by) + 4 * Number(isOthers) + 2 * Number(isPart) + Number(isWithin);
  };
  const orders = new Map(places.map((place) => [place, orderOf(place)]));
  return places.toSorted((a, b) => (orders.get(a) ?? 0) - (orders.get(b) ?? 0));
}

/** Whether a text means a place of the Bible that no map has: Eden, for "garden of Eden". */
export const isAbsent = (text: string): boolean =>
  ABSENT.has(
    wordsOf(tellingWords(text).join(' '))
      .filter((word) => !GENERAL.has(word))
      .join(''),
  );

/** The name as the maps spell it: "Galillee". Empty where it can't be told, or where another place is meant: God isn't Gad. */
function inOurSpelling(index: PlaceIndexEntry[], key: string): string {
  const known = new Map(index.flatMap(titlesOf).flatMap((title) => title.map((word) => [word, 0])));
  const words = wordsOf(key);
  const telling = words.filter((word) => !GENERAL.has(word) && !SHARED.has(word));
  if (ABSENT.has(telling.join(' ')) || telling.every((word) => known.has(word))) return '';
  const mayBeSlip = (word: string) => word.length > 3 && telling.includes(word);
  return words.map((word) => (mayBeSlip(word) && nearestWord(word, known)) || word).join(' ');
}

/** The places that fit a passage best. */
export function placesNearest(index: PlaceIndexEntry[], passage: string, set: string): ScoredPlace[] {
  const fitting = placesForPassage(passage, index);
  const best = Math.max(...fitting.map(({ _score }) => _score));
  return inOrder(fitting.filter(({ _score }) => _score === best).sort(byName), '', set);
}

/**
 * The places nearest to a passage, if the query names one; else those that are called so, and those whose name holds the query.
 * Ezion-geber has less of Zion than Mt. Zion.
 */
export function searchPlaces(index: PlaceIndexEntry[], query: string, set: string): PlaceIndexEntry[] {
  const key = keyOf(query);
  if (!key) return [];
  if (passagesSought(query).length > 0) return placesNearest(index, query, set);
  const holding = ABSENT.has(wordsOf(key).join('')) ? [] : index.filter(({ k }) => k.includes(key));
  const found = new Set([...placesCalled(index, key), ...holding]);
  if (found.size > 0) return inOrder([...found].sort(byName), key, set);
  const meant = inOurSpelling(index, key);
  const alike = meant ? inOrder(placesCalled(index, meant).toSorted(byName), meant, set) : [];
  // What may not be meant at all needn't stand there for each visit.
  const spotOf = ({ c }: PlaceIndexEntry) => c.map((degrees) => degrees.toFixed(1)).join();
  return alike.filter((one, at) => alike.findIndex((other) => spotOf(other) === spotOf(one)) === at);
}

/** The places among the topics that answer a question: Bethlehem for "where was Jesus born". */
export function placesAmong(index: PlaceIndexEntry[], topics: string[], set: string): PlaceIndexEntry[] {
  return topics.flatMap((topic) => {
    const name = topic.replace(/ \(.*/, '');
    const place = placeNamed(index, name, set);
    const isCalled = (title: string[]) => title.join('') === wordsOf(name).join('');
    return place && titlesOf(place).some(isCalled) ? place : [];
  });
}

/**
 * The place that a link or a note means: the whole name before whatever else is called so, and each time the set's own
 * before another's.
 */
export function placeNamed(index: PlaceIndexEntry[], name: string, set = ''): PlaceIndexEntry | undefined {
  const key = keyOf(name);
  const same = index.filter(({ k }) => k === key);
  if (same.length > 0 || ABSENT.has(wordsOf(key).join(''))) return inOrder(same, key, set)[0];
  const called = [key, ...key.split('/')].map((one) => inOrder(placesCalled(index, one), one, set)[0]);
  return called.find(Boolean);
}

/** The places of a set by name. A set that has none gets those of all sets. */
export function placesOfSet(index: PlaceIndexEntry[], set: string): PlaceIndexEntry[] {
  const own = index.filter(({ tool }) => tool === set);
  return (own.length > 0 ? own : index).toSorted(byName);
}

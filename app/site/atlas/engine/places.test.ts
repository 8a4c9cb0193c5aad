/*
 * Checks which places a search or a link finds, against the atlas's own records and not invented
 * samples. Two indexes are shared: the built-in places alone, and the same with the thematic sets
 * behind them. Searches are compared as ordered lists or by their first result, links by the one
 * place they mean. Because the data is real, adding or renaming a place can change an expected
 * result though places.ts stays the same.
 */
import { expect, test } from 'vitest';
import type { PlaceIndexEntry, Point } from '../core/records';
import { BUILT_IN_PLACES } from '../sets/built-in';
import { THEMATIC } from '../thematic/thematic';
import { groundEntries } from './ground-entries';
import { OTHER_NAMES } from './other-names';
import { indexEntry, placeNamed, placesAmong, placesOfSet, searchPlaces } from './places';

/**
 * Records without a usable name or position have no entry, and the empty list makes flatMap drop
 * them.
 */
const index = BUILT_IN_PLACES.flatMap((place) => indexEntry(place) ?? []);
const shown = (entry?: PlaceIndexEntry) => entry && `${entry.tool}: ${entry.name}`;

// Order counts here. On galilee its own Capernaum scores 8 and the others 12, so it leads; on ane
// all three score 12 and keep their order in the index. "Tyre & Sidon" comes before plain Sidon on
// jesus, since being the set's own weighs more than being only a part of the name. "luke 15" is
// taken as a passage, and with no place to fit it the result is empty.
test.each([
  ['capernaum', 'galilee', ['galilee: Capernaum', 'jesus: Capernaum', 'jesus: Capernaum']],
  [' CAPERNAUM ', 'ane', ['jesus: Capernaum', 'jesus: Capernaum', 'galilee: Capernaum']],
  ['sidon', 'jesus', ['jesus: Tyre & Sidon', 'ane: Sidon', 'paul: Sidon']],
  ['hebron', 'ane', ['abraham: Hebron / Mamre', 'abraham: Machpelah / Hebron']],
  ['kadesh barnea', 'ane', ['exodus: Kadesh-barnea']],
  ['Beer-sheba', 'ane', ['abraham: Beersheba']],
  ['mount carmel', 'ane', ["kings: Carmel — Elijah's Contest"]],
  ['Gethsemane', 'ane', ['jesus: Bethany / Mt. Olivet']],
  ['Mount of Olives', 'ane', ['jesus: Mt. Olivet (ascension)', 'jesus: Bethany / Mt. Olivet']],
  ['calvar', 'ane', ['jesus: Golgotha (traditional)']],
  ['Atlantis', 'ane', []],
  ['Garden of Eden', 'ane', []],
  ['Valley of Achor', 'ane', []],
  ['Wilderness of Shur', 'ane', []],
  ['luke 15', 'ane', []],
  ['acts 9 v 3', 'pentecost', ['pentecost: Damascus', 'ane: Damascus']],
  ['jhon 3 16', 'ane', ['jesus: Jerusalem (Passover)']],
  ['shalom', 'ane', ['ane: Jerusalem']],
  [' ', 'ane', []],
])('a search for %j on %s finds %j', (query, set, found) => {
  expect(searchPlaces(index, query, set).map(shown)).toEqual(found);
});

// A link means one place or none. The exact name wins even from another set, as Jericho does on
// exodus; without one, the set's own place comes first, so Bethel differs between kings and ane.
// Unlike a search, a link gets no correction of its spelling.
test.each([
  ['capernaum', 'galilee', 'galilee: Capernaum'],
  ['Capernaum', 'ane', 'jesus: Capernaum'],
  ['Jericho', 'exodus', 'ane: Jericho'],
  ['Bethel', 'kings', 'kings: Bethel — Golden Calf (S)'],
  ['Bethel', 'ane', 'abraham: Bethel / Ai'],
  ['Mount Sinai', 'ane', 'exodus: Sinai / Horeb'],
  ['En gedi', 'ane', undefined],
  ['Calvary', 'ane', 'jesus: Golgotha (traditional)'],
  ['Calvary / Golgotha', 'ane', 'jesus: Golgotha (traditional)'],
  ['Pergamos', 'ane', 'churches: Pergamum'],
  ['Sheba', 'ane', 'solomon: Sheba (tradition)'],
  ['Sion', 'ane', undefined],
  ['On', 'ane', undefined],
  ['Atlantis', 'ane', undefined],
  ['Mount Hor', 'ane', undefined],
  ['', 'ane', undefined],
])('a link to %j on %s means %j', (name, set, meant) => {
  expect(shown(placeNamed(index, name, set))).toBe(meant);
});

/**
 * Each place takes its set's id as tool, by which the ordering tells a set's own places from
 * others.
 */
const thematic = THEMATIC.flatMap(({ set }) => set.places.map((place) => ({ ...place, tool: set.id })));
/**
 * The built-in places stand first, and sorting is stable, so they also come first among equal
 * names with equal scores.
 */
const whole = [...index, ...thematic.flatMap((place) => indexEntry(place) ?? [])];

// Only the first result counts, and undefined means that nothing was found at all. "god" stays
// without a place because words of up to three letters aren't corrected. For "s", places of ane
// that begin so score 8 × 100 = 800, those of other sets 804, and among equals the alphabet
// decides, which puts Sidon first.
test.each([
  ['Pisidian Antioch', 'Antioch (Pisidia)'],
  ['Antioch in Pisidia', 'Antioch (Pisidia)'],
  ['Syrian Antioch', 'Antioch (Syria)'],
  ['Tyrus', 'Tyre'],
  ['Sea of Tiberias', 'Sea of Galilee'],
  ['Euphrates River', 'Babylon'],
  ['Babel', 'Babylon'],
  ['Babylonian empire', 'Babylon'],
  ['Izmir', 'Smyrna'],
  ['Thessaloniki', 'Thessalonica'],
  ['Nablus', 'Shechem'],
  ['Selcuk', 'Ephesus'],
  ['Caesarea Maritima', 'Caesarea'],
  ['Banias', 'Caesarea Philippi'],
  ['Land of Goshen', 'Rameses / Goshen'],
  ['damascus road', 'Damascus'],
  ['mount sinia', 'Sinai / Horeb'],
  ['Gath', 'Philistia'],
  ['Zion', 'Mt. Zion / Jerusalem'],
  ['Elah', 'Valley of Elah'],
  ['Gath-hepher', 'Jonah'],
  ['Tarsus', undefined],
  ['Mount Hor', undefined],
  ['Mount Horeb', 'Sinai / Horeb'],
  ['Nicopolis', undefined],
  ['Kiriath-arba', 'Hebron (conquered)'],
  ['Beth-shean', 'Decapolis'],
  ['Beth-shemesh', undefined],
  ['Kirjath-jearim', undefined],
  ['Sea of Reeds', 'Pi-Hahiroth / Red Sea'],
  ['Western Wall', 'Jerusalem — Temple Mount'],
  ['Cana', 'Cana'],
  ['Sion', 'Mt. Zion / Jerusalem'],
  ['Philippi', 'Philippi'],
  ['Gilead', 'Transjordan Plateau (Gilead, Moab, Edom)'],
  ['Lake Galilee', 'Sea of Galilee'],
  ['Sea of Galillee', 'Sea of Galilee'],
  ['god', undefined],
  ['Massah', 'Rephidim'],
  ['Pool of Siloam', 'Jerusalem'],
  ['Zarephath', 'Sidon'],
  ['Walls of Jericho', 'Jericho'],
  ['Ur of Chaldea', 'Ur of the Chaldees'],
  ['s', 'Sidon'],
  ['phillipians 4.13', 'Philippi (Philippians)'],
])('a search for %s begins with %s', (query, name) => {
  expect(searchPlaces(whole, query, 'ane')[0]?.name).toBe(name);
});

test.each([
  ['Great Sea', 'The Great Sea (Mediterranean)'],
  ['Mediterranean', 'The Great Sea (Mediterranean)'],
  ['Jabbok', 'Jabbok'],
  ['Lydia', 'Lydia'],
  ['Red Sea', 'Pi-Hahiroth / Red Sea'],
  ['Egypt', 'Memphis (Egypt)'],
])('with what is written on the ground, a search for %s begins with %s', (query, name) => {
  // The entries of the ground are made from the index and follow it, as in atlasSearchPlaces.
  expect(searchPlaces([...whole, ...groundEntries(whole)], query, 'ane')[0]?.name).toBe(name);
});

test('of the topics that answer a question, the atlas has the places', () => {
  // "MELITA (MALTA)" is cut to "MELITA" before the search. JESUS and DAVID drop out, as a topic
  // counts only if a place has exactly that name among its titles.
  const topics = ['JESUS', 'BETHLEHEM', 'DAVID', 'MELITA (MALTA)'];
  expect(placesAmong(whole, topics, 'ane').map(({ name }) => name)).toEqual(['Bethlehem', 'Malta (Melita)']);
});

test('every other name finds a place, and belongs to one', () => {
  const names = Object.entries(OTHER_NAMES).flatMap(([own, others]) => [own, ...others.split(/,\s+/)]);
  // Comparing the names that fail with an empty list makes a failure say which they are.
  expect(names.filter((name) => searchPlaces(whole, name, 'ane').length === 0)).toEqual([]);
});

test('a record is indexed at its point or the mean of its outline, and not at all without one', () => {
  const poly: Point[] = [
    [0, 0],
    [0, 4],
    [3, 2],
  ];
  // The mean of the corners: (0 + 0 + 3) / 3 = 1 and (0 + 4 + 2) / 3 = 2.
  expect(indexEntry({ name: 'Land', poly })?.c).toEqual([1, 2]);
  // A position given as an object becomes a pair, and a missing ref or tool an empty string.
  expect(indexEntry({ name: 'Town', c: { lat: 1, lng: 2 } })).toEqual({
    name: 'Town',
    c: [1, 2],
    ref: '',
    tool: '',
    k: 'town',
  });
  // Number.isFinite doesn't convert, so "1" is refused though it looks like a number. The cast is
  // there to get it past the types.
  expect(indexEntry({ name: 'Town', c: ['1', 2] as unknown as Point })).toBeUndefined();
  // The first has neither point nor outline; the second has an outline, but its name is empty.
  expect([indexEntry({ name: 'Town' }), indexEntry({ name: '', poly })]).toEqual([undefined, undefined]);
});

test('the list of a set without places has those of all sets', () => {
  expect(
    placesOfSet(index, 'churches')
      .map(({ name }) => name)
      .slice(0, 2),
  ).toEqual(['Ephesus', 'Laodicea']);
  // All entries of the built-in index, so this number changes with BUILT_IN_PLACES.
  expect(placesOfSet(index, 'empty')).toHaveLength(232);
});

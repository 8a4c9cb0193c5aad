/*
 * Turns the short texts of the cards into full media entries, and finds the card that belongs to a
 * place's name. Both tables are built once, when the module loads: the entries by card key, the
 * exact names in a map from name to key. A popup asks cityKeyFor for the key and then looks up the
 * entry, so both tables and the prefixes must agree on their keys.
 */
import type { CityMediaEntry } from '../core/records';
import { CARDS } from './city-cards';

/**
 * The key gives both the picture's address and the drift, so a renamed key needs a picture of the
 * new name and may drift another way.
 */
export const CITY_MEDIA: Record<string, CityMediaEntry> = Object.fromEntries(
  Object.entries(CARDS).map(([key, [display, blurb]]) => [
    key,
    { poster: `media/${key}.jpg`, display, blurb, _kb: driftOf(key) },
  ]),
);

/** Which way a city's picture drifts: always the same, and seldom the same as its neighbour's. */
function driftOf(key: string): number {
  // The unsigned shift keeps the hash within 32 bits and never negative, so the remainder is 0 to
  // 4. For “ur”: 117 * 31 + 114 = 3741, which leaves 1.
  return [...key].reduce((hash, letter) => (hash * 31 + letter.charCodeAt(0)) >>> 0, 0) % 5;
}

/** Names whose key is the name in lower case. */
const PLAIN_NAMES = `Caesarea Haran Assur Susa Ecbatana Persepolis Succoth Etham Marah Elim Rephidim Megiddo Sidon Judea
  Arabia Egypt Mesopotamia Elam Media Parthia Cappadocia Pontus Phrygia Pamphylia Crete Laodicea Philadelphia Thyatira
  Reuben Gad Ephraim Benjamin Judah Simeon Dan Asher Naphtali Issachar Zebulun Levi Cana Bethsaida Chorazin Magdala Nain
  Decapolis Bethany Samaria Azotus Lydda Philippi Myra`;

/**
 * By card key, the names that lower case alone can't turn into it. A key may have a plain name as
 * well: “Samaria” and “Samaria (Sebaste)” share a card.
 */
const OTHER_NAMES: Record<string, string[]> = {
  antioch: ['Antioch (Syria)', 'Return to Antioch'],
  redsea: ['Pi-Hahiroth / Red Sea'],
  corinth: ['Greece (Corinth)'],
  caesarea: ['Caesarea (Cornelius)', 'Caesarea & Antioch', 'Tyre & Caesarea'],
  sinai: ['Sinai / Horeb'],
  jordan: ['Bethabara / beyond Jordan'],
  ur: ['Ur of the Chaldees'],
  calah: ['Calah (Nimrud)'],
  memphis: ['Memphis (Egypt)'],
  thebes: ['Thebes (No Amon)'],
  rameses: ['Rameses / Goshen'],
  wildernessofsin: ['Wilderness of Sin'],
  wildernessofparan: ['Wilderness of Paran'],
  kadesh: ['Kadesh-barnea'],
  eziongeber: ['Ezion-geber / Elath'],
  plainsofmoab: ['Plains of Moab / Nebo'],
  asia: ['Asia (province)'],
  libya: ['Libya (Cyrene)'],
  edessa: ['Edessa (tradition)'],
  manasseh_e: ['Manasseh (E)'],
  manasseh_w: ['Manasseh (W)'],
  parthia: ['Parthia (tradition)'],
  wilderness_temptation: ['Wilderness (temptation)'],
  gadara: ['Gadara / Gergesenes'],
  caesarea_philippi: ['Caesarea Philippi'],
  transfiguration: ['Mt. of Transfiguration (tradition)'],
  feeding4000: ['Feeding of 4,000 (region)'],
  sychar: ['Sychar (Samaria)'],
  galilee_region: ['Galilee', 'Galilee (commission)'],
  samaria_galilee_border: ['Samaria & Galilee borders'],
  perea: ['Perea (beyond Jordan)'],
  olivet_gethsemane: ['Bethany / Mt. Olivet'],
  golgotha: ['Golgotha (traditional)'],
  garden_tomb: ['Garden tomb (traditional)'],
  emmaus: ['Emmaus (traditional)'],
  olivet_ascension: ['Mt. Olivet (ascension)'],
  samaria: ['Samaria (Sebaste)'],
  gaza_road: ['Gaza road'],
  fair_havens: ['Fair Havens (Crete)'],
  malta: ['Malta (Melita)'],
  syracuse_rhegium: ['Syracuse & Rhegium'],
  puteoli: ['Puteoli (Italy)'],
};

/**
 * A map has no inherited names, so “constructor” finds nothing, as it would not in a plain object.
 */
export const CITY_KEY_EXACT = new Map([
  ...PLAIN_NAMES.split(/\s+/).map((name) => [name, name.toLowerCase()] as const),
  ...Object.entries(OTHER_NAMES).flatMap(([key, names]) => names.map((name) => [name, key] as const)),
]);

/** Any name that begins with one of these has its card. */
const CITY_KEY_PREFIX = [
  'Jerusalem',
  'Bethlehem',
  'Nazareth',
  'Capernaum',
  'Damascus',
  'Nineveh',
  'Babylon',
  'Ephesus',
  'Rome',
  'Corinth',
  'Athens',
  'Tyre',
  'Jericho',
  'Joppa',
  'Smyrna',
  'Pergamum',
  'Sardis',
  'Patmos',
];

export function cityKeyFor(name: unknown): string | undefined {
  // Null and undefined become empty text, which matches no name and no prefix.
  const text = String(name ?? '').trim();
  // The exact table goes first, because “Tyre & Caesarea” also begins with a prefix. Lower case is
  // applied only after the match, to make the key.
  return CITY_KEY_EXACT.get(text) ?? CITY_KEY_PREFIX.find((prefix) => text.startsWith(prefix))?.toLowerCase();
}

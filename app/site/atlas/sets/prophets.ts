/*
 * Builds the map set of the prophets: a list of stops, sorted into three coloured layers, with the
 * legend and toggles that go with them. Each stop gets its group when the module loads, from its
 * longitude first and its name second, so no stop carries a group of its own. The same list also
 * serves as the set's places and as the basis of its view. A stop added to the list therefore
 * reaches the layers, the places and the view without further wiring.
 */
import { dotRow, dots, type MapSet, viewOf } from '../core/map-set';
import { BLUE, C, PURPLE } from '../core/palette';
import { type AtlasPlace, jStop } from '../core/records';
import { at } from '../core/sites';

export const PROPHETS = [
  jStop(
    'Isaiah',
    at.jerusalem,
    'Isa. 1:1; 6:1–8; 53:1–12; 2 Kgs. 19:2–20:19',
    "He saw the Lord in the temple, counselled Judah's kings, and foretold the suffering servant.",
    'The child to be born is “The mighty God, The everlasting Father” (Isa. 9:6).',
  ),
  jStop(
    'Jeremiah',
    at.jerusalem,
    'Jer. 1:1–10; 31:31–34; 36:1–40:6',
    'A priest of Anathoth, who warned Jerusalem for forty years and promised a new covenant.',
  ),
  jStop(
    'Ezekiel',
    at.babylon,
    'Ezek. 1:1–3; 37:1–14',
    'Among the captives by the Chebar he saw the glory of God, and dry bones made alive.',
  ),
  jStop(
    'Daniel',
    at.babylon,
    'Dan. 1:1–7; 2; 4–5; 6:16–23; 7:13–14',
    'Faithful at the courts of Babylon and Persia, he saw a kingdom that shall not be destroyed.',
  ),
  jStop(
    'Hosea',
    at.samaria,
    'Hos. 1:1–2; 11:1–9',
    "In Israel's last years his own marriage showed God's love for a faithless people.",
  ),
  jStop(
    'Amos',
    at.tekoa,
    'Amos 1:1; 5:24; 7:10–15',
    'A herdman of Tekoa in Judah, sent north to preach justice at Bethel.',
  ),
  jStop(
    'Jonah',
    at.nazareth,
    '2 Kgs. 14:25; Jonah 1:1–4:11',
    'The prophet of Gath-hepher in Galilee, who fled to sea before he went to Nineveh.',
  ),
  jStop(
    'Elijah',
    at.elijahsCountry,
    '1 Kgs. 17–19; 21:17–29; 2 Kgs. 1:3–2:11',
    'The Tishbite withstood Ahab and the prophets of Baal, and was taken up by a whirlwind.',
  ),
  jStop(
    'Elisha',
    at.elijahsCountry,
    '1 Kgs. 19:19–21; 2 Kgs. 2:1–9:3; 13:14–21',
    "Called from the plough, he asked for a double portion of Elijah's spirit.",
  ),
  jStop(
    'Micah',
    at.moresheth,
    'Mic. 1:1; 5:2; 6:8',
    "A countryman of Moresheth, who named Bethlehem as the birthplace of Israel's ruler.",
  ),
  jStop(
    'Nahum',
    at.nineveh,
    'Nah. 1:1–7; 3:1–7',
    'The Elkoshite is marked at the city whose fall he foretold.',
  ),
  jStop(
    'Zechariah',
    at.jerusalem,
    'Zech. 1:1; 4:6; 9:9; Ezra 5:1; 6:14',
    'He urged the returned exiles to finish the temple, and saw their King come on a colt.',
  ),
];

/**
 * Matched letter for letter against the first argument of a stop, so a prophet renamed in the list
 * must be renamed here too. A name is needed because the point can't tell: Amos is marked at Tekoa
 * in Judah, yet belongs here for his preaching at Bethel.
 */
const NORTHERN = ['Hosea', 'Amos', 'Elijah', 'Elisha'];

/**
 * Takes the longitude out of a point stored as latitude, longitude. The eastern test comes first
 * and wins over the names, and it is strict: 36 itself is not yet exile. Whoever is neither east
 * of that line nor listed by name falls to the last group, so every stop lands in exactly one.
 */
function groupOf({ name, c: [, lng] }: AtlasPlace) {
  if (lng > 36) return 'exile';
  return NORTHERN.includes(name) ? 'israel' : 'judah';
}

/**
 * The type of the name is drawn from what groupOf returns, so a misspelt group fails to compile
 * instead of giving an empty layer.
 */
function group(name: ReturnType<typeof groupOf>, colour: string) {
  return dots(
    PROPHETS.filter((prophet) => groupOf(prophet) === name),
    colour,
  );
}

/**
 * The three proph_ keys tie a layer to its legend row and its toggle, so a key must be changed in
 * all three places at once. The colour is likewise given twice, to the dots and to the row.
 */
export const prophets: MapSet = {
  id: 'prophets',
  label: 'Prophets & Ministries',
  title: 'Prophets & Their Ministries',
  desc: 'Where the major and minor prophets ministered — from Galilee to Babylon — with key passages.',
  places: PROPHETS,
  layers: {
    proph_judah: group('judah', C.burgundy),
    proph_israel: group('israel', BLUE),
    proph_exile: group('exile', PURPLE),
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    dotRow('proph_judah', C.burgundy, 'Jerusalem / Judah prophets'),
    dotRow('proph_israel', BLUE, 'Northern Kingdom prophets'),
    dotRow('proph_exile', PURPLE, 'Exile / Assyria prophets'),
  ],
  toggles: {
    proph_judah: 'Judah / Jerusalem',
    proph_israel: 'Northern Kingdom',
    proph_exile: 'Exile / East',
  },
  view: viewOf(PROPHETS, 60),
};

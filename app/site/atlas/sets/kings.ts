/*
 * Puts the cities of the divided kingdom on one map as two layers of stops, blue for the north and
 * burgundy for the south. No line joins them, so unlike a journey the set needs no bends and is
 * put together by hand instead of by `journeys`. The two lists feed both the layers and the joined
 * list from which places and view are taken.
 */
import { dotRow, type MapSet, stops, viewOf } from '../core/map-set';
import { BLUE, C } from '../core/palette';
import { jStop } from '../core/records';
import { at } from '../core/sites';

/**
 * The first three stops are the capitals in the order they served, which matches the “1st”, “2nd”
 * and “3rd” in their names; put a new site after them. The names aren't shortened in this set, so
 * the text after the dash stays part of them.
 */
export const KINGS_ISRAEL = [
  jStop(
    'Shechem — 1st Capital',
    at.shechem,
    '1 Kgs. 12:1–25',
    'Here ten tribes turned from Rehoboam, and Jeroboam made it his seat.',
  ),
  jStop(
    'Tirzah — 2nd Capital',
    [32.29, 35.34],
    '1 Kgs. 14:17; 15:33; 16:15–18; 2 Kgs. 15:14–16',
    'The seat of Baasha and Elah, until Zimri burned the palace over himself.',
  ),
  jStop(
    'Samaria — 3rd Capital',
    at.samaria,
    '1 Kgs. 16:24; 18:2; 20:1–21; 22:10–38; 2 Kgs. 1:2–3; 6:19–7:20; 10:17–28; 17:5–6',
    'Omri bought the hill for two talents of silver. It fell to Assyria after a siege of three years.',
  ),
  jStop(
    'Dan — Golden Calf (N)',
    at.dan,
    '1 Kgs. 12:28–30',
    'Jeroboam set up a calf at the far north of his kingdom.',
  ),
  jStop(
    'Bethel — Golden Calf (S)',
    at.bethel,
    '1 Kgs. 12:28–33; 13:1–32; 2 Kgs. 2:2–3,23; 23:15; Amos 7:10–13',
    "The king's sanctuary, on the very road to Jerusalem. Josiah broke down its altar.",
  ),
  jStop(
    'Jezreel',
    [32.56, 35.33],
    '1 Kgs. 18:45–46; 21:1–24; 2 Kgs. 8:29; 9:15–37; 10:6–11',
    "Ahab's palace stood beside Naboth's vineyard. Here Jehu ended his house.",
  ),
  jStop(
    "Carmel — Elijah's Contest",
    at.carmel,
    '1 Kgs. 18:19–46; 2 Kgs. 2:25; 4:25–27',
    "Fire fell on Elijah's altar, and the people cried: “The LORD, he is the God.”",
  ),
  jStop(
    'Assyrian Exile (Halah / Habor)',
    at.gozan,
    '2 Kgs. 17:6–23',
    'The northern tribes were carried away in 722 BC, and never returned as a people.',
  ),
];

/**
 * Ends, like the northern list, with a place of exile far to the east. That stop belongs to the
 * layer of its kingdom and is hidden or shown with it.
 */
export const KINGS_JUDAH = [
  jStop(
    "Jerusalem — Judah's Capital",
    at.jerusalem,
    '1 Kgs. 14:21–26; 2 Kgs. 11–12; 14:13; 16:5; 18:17–25:10',
    'The sons of David reigned here until Nebuchadnezzar burned the city and the temple.',
    'God kept a lamp for David; Jesus is given “the throne of his father David” (Luke 1:32).',
  ),
  jStop(
    'Lachish',
    at.lachish,
    '2 Kgs. 14:19; 18:13–17; 19:8; 2 Chr. 32:9; Jer. 34:7',
    "Judah's second city. Sennacherib had its siege carved on the walls of his palace.",
  ),
  jStop(
    'Libnah',
    at.libnah,
    '2 Kgs. 8:22; 19:8',
    "A priests' city that revolted from Jehoram, and was later attacked by Sennacherib.",
  ),
  jStop(
    "Babylon — Judah's Exile",
    at.babylon,
    '2 Kgs. 24:10–16; 25:11; Ps. 137:1',
    'King, craftsmen and people were taken here, and wept by its rivers.',
    'To the exiles came the promise: “I will put my spirit within you” (Ezek. 36:27).',
  ),
];

/**
 * Joined once so that places and view start from the same sites. A stop added to either list
 * reaches both from here.
 */
const SITES = [...KINGS_ISRAEL, ...KINGS_JUDAH];

/**
 * The ids `kings_israel` and `kings_judah` each appear in layers, legend and toggles and must
 * match in all three, or a check box would have no layer to switch. The filter reads the second
 * number of a position, so Jezreel at 35.33 counts towards the view, while a site at 36 or more
 * doesn't. Such a site is left out of the view alone: it stays in places and in its layer.
 */
export const kings: MapSet = {
  id: 'kings',
  label: 'Kings of Israel & Judah',
  desc: 'Capitals, prophets, and exile — the divided kingdom from Rehoboam to the fall of Samaria and Jerusalem.',
  places: SITES,
  layers: { kings_israel: stops(KINGS_ISRAEL, BLUE), kings_judah: stops(KINGS_JUDAH, C.burgundy) },
  legendHeading: 'Legend & Toggles',
  legend: [
    dotRow('kings_israel', BLUE, 'Northern Kingdom (Israel)'),
    dotRow('kings_judah', C.burgundy, 'Southern Kingdom (Judah)'),
  ],
  toggles: { kings_israel: 'Northern Kingdom', kings_judah: 'Southern Kingdom' },
  note: {
    lead: 'Dates:',
    text: 'The kingdom divided about 930 BC. Samaria fell in 722 BC, and Jerusalem in 586 BC.',
  },
  // The exiles' stops lie so far east that with them the kingdoms would fill a corner.
  view: viewOf(
    SITES.filter(({ c: [, east] }) => east < 36),
    50,
  ),
};

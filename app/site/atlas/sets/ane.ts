/*
 * Holds the map of the ancient Near East: its cities, two wider regions and the courses of the
 * Euphrates and the Tigris. The cities and regions are kept in separate lists so that each gets
 * its own dot colour, then joined again for the set's list of places. The rivers take their points
 * from the shared river data and their popup texts here. Only the cities are also exported as
 * plain data, so scripts that read that list see no regions.
 */
import { dotRow, dots, line, type MapSet, swatchRow, viewBetween } from '../core/map-set';
import { C, WATER } from '../core/palette';
import { jStop } from '../core/records';
import { at } from '../core/sites';
import { ANE_RIVERS } from './rivers';

/**
 * Points are latitude first, then longitude. Sites that several maps use come from `at`, so that
 * they agree everywhere; the rest have their numbers here. In a reference, a bare number after a
 * comma is a verse of the same chapter: "Gen. 11:28,31" means 11:28 and 11:31. This set comes
 * first in BUILT_IN_PLACES, so a link to "Jerusalem" that names no set lands on the stop below,
 * not on that of the apostles.
 */
export const ANE = [
  jStop(
    'Ur of the Chaldees',
    at.ur,
    'Gen. 11:28,31; 15:7',
    "Abram's native city, which Terah's household left to go into the land of Canaan.",
  ),
  jStop(
    'Haran',
    at.haran,
    'Gen. 11:31–32; 12:4–5; 27:43; 28:10; 29:4',
    'A caravan city on the Balikh, where Terah died and from which Abram set out for Canaan.',
  ),
  jStop(
    'Nineveh',
    at.nineveh,
    'Gen. 10:11; 2 Kgs. 19:36; Jonah 1:2; 3:1–4:11; Nah. 1:1',
    '“That great city” repented at the preaching of Jonah; a century later Nahum foretold its fall.',
  ),
  jStop(
    'Babylon',
    at.babylon,
    'Gen. 11:1–9; 2 Kgs. 25:1–11; Dan. 4:30',
    "The place of the tower of Babel, and of Judah's seventy years of captivity.",
  ),
  jStop(
    'Calah (Nimrud)',
    [36.1, 43.33],
    'Gen. 10:11–12',
    "One of the first cities of Assyria. The obelisk that shows Jehu's tribute was found here.",
  ),
  jStop(
    'Assur',
    [35.46, 43.26],
    'Gen. 2:14; 10:11',
    'Assyria took its name from this city, which shared it with its god.',
  ),
  jStop(
    'Susa',
    at.susa,
    'Neh. 1:1; Esth. 1:2; Dan. 8:2',
    "“Shushan the palace”, where Esther was queen and Nehemiah the king's cupbearer.",
  ),
  jStop(
    'Ecbatana',
    at.ecbatana,
    'Ezra 6:2 (Achmetha)',
    "The roll with Cyrus' decree for the temple was found in its archives.",
  ),
  jStop(
    'Persepolis',
    [29.94, 52.89],
    'Ezra 4:5–6',
    'Scripture does not name it, but Darius and Ahasuerus, who built it, ruled the Jews of the return.',
  ),
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Gen. 14:18; 2 Sam. 5:6–9; Ps. 48:1–2; Acts 21:17–23:22',
    "Melchizedek's Salem, taken by David and chosen by the LORD for his name.",
    "Repentance and remission of sins were to be preached in Jesus' name, “beginning at Jerusalem” (Luke 24:47).",
  ),
  jStop(
    'Damascus',
    at.damascus,
    'Gen. 14:15; 1 Kgs. 19:15; 2 Kgs. 5:12; 8:7–15; 16:9–12; Acts 9:1–19',
    "The capital of Syria and Israel's old rival. On the road to it Saul met the risen Lord.",
  ),
  jStop(
    'Tyre',
    at.tyre,
    '1 Kgs. 5:1–12; Ezek. 26:1–14',
    'Its king Hiram sent cedar and craftsmen for the temple; Ezekiel foretold its ruin.',
  ),
  jStop(
    'Sidon',
    at.sidon,
    'Gen. 10:15,19; 1 Kgs. 17:9–24; Luke 4:26',
    "Named for Canaan's firstborn. In nearby Zarephath a widow fed Elijah.",
  ),
  jStop(
    'Megiddo',
    at.megiddo,
    'Judg. 5:19; 2 Kgs. 9:27; 23:29; 2 Chr. 35:22; Rev. 16:16',
    'A battlefield of the nations, where Josiah fell; Armageddon bears its name.',
  ),
  jStop(
    'Memphis (Egypt)',
    [29.85, 31.25],
    'Isa. 19:13; Jer. 46:19; Hos. 9:6',
    'The Noph of the prophets, who warned Israel against trusting in it.',
  ),
  jStop(
    'Thebes (No Amon)',
    [25.72, 32.66],
    'Jer. 46:25; Nah. 3:8–10',
    '“Populous No”, whose sack by Assyria in 663 BC Nahum held up before Nineveh.',
  ),
  jStop(
    'Jericho',
    at.jericho,
    'Deut. 34:3; Josh. 6:1–21; 1 Kgs. 16:34; 2 Kgs. 2:4–22',
    'One of the oldest towns on earth, and the first that Israel took in Canaan.',
  ),
];

/**
 * A region has no one spot, so its point only stands for a wide area, but it must still lie on
 * land and inside the view, as for a city. These two raise the set's places to 19, while ANE
 * itself stays at 17.
 */
const REGIONS = [
  jStop(
    'Mesopotamia',
    [35.75, 40.7],
    'Gen. 24:10; Acts 7:2',
    'Here the God of glory appeared to Abraham, and here his servant found Rebekah.',
  ),
  jStop(
    'Canaan',
    [31.25, 34.8],
    'Gen. 12:5–7; 17:8',
    "The land promised to Abraham's seed: a narrow bridge between Egypt and the empires of the east.",
  ),
];

/**
 * Both rivers share this style, and their legend row uses the same WATER, so the swatch keeps the
 * colour of the lines.
 */
const RIVER = { color: WATER, weight: 4, opacity: 0.7 };

/**
 * The legend has to explain each key of `layers` and no other; `ane` has two rows because it holds
 * dots of two colours. The corners of the view are set by hand and fit tightly: Thebes at 25.72 is
 * just north of the southern edge at 25.4, and Persepolis at 52.89 just west of the eastern edge
 * at 53.0. A place added beyond them needs a wider view.
 */
export const ane: MapSet = {
  id: 'ane',
  label: 'Ancient Near East',
  desc: 'Major lands and cities of the biblical world — from Ur and Babylon to Egypt and Canaan.',
  places: [...ANE, ...REGIONS],
  layers: {
    ane: [...dots(ANE, C.burgundy), ...dots(REGIONS, C.gold)],
    rivers: [
      line(ANE_RIVERS.Euphrates, RIVER, {
        name: 'Euphrates River',
        ref: 'Gen. 2:14; 15:18; Rev. 9:14; 16:12',
        note: '“The great river”: the fourth river of Eden, and the far border of the land promised to Abram.',
      }),
      line(ANE_RIVERS.Tigris, RIVER, {
        name: 'Tigris (Hiddekel)',
        ref: 'Gen. 2:14; Dan. 10:4',
        note: 'The third river of Eden and the river of Assyria. On its bank Daniel had his last vision.',
      }),
    ],
  },
  legendHeading: 'Legend',
  legend: [
    dotRow('ane', C.burgundy, 'City / site'),
    dotRow('ane', C.gold, 'Region'),
    swatchRow('rivers', WATER, 'River (Euphrates / Tigris)'),
  ],
  view: viewBetween([25.4, 31.0], [38.0, 53.0]),
};

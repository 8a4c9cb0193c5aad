/*
 * Maps the deportations to Assyria and Babylon, the way home and the rebuilt Jerusalem. The
 * grouped places give the dots, the place list and the view, while a second list with bends in the
 * road gives both the return line and the tour. The return layer joins the two: its dots come from
 * the groups and its line from the second list. A short array of town names must stay in step with
 * the return dots.
 */
import { dotRow, dots, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { BLUE, C, GREEN, PURPLE } from '../core/palette';
import { jStop, type RouteDef, via } from '../core/records';
import { at } from '../core/sites';
import { dashed, withAll } from './common';

/**
 * The groups work at very different scales. Those of the exile reach from the Jordan lands to
 * Media, while the eleven entries of `jerusalem` lie within 0.013 degrees of latitude, about 1.4
 * km, and so need three decimals to stay apart. After the temple, its gates run anticlockwise from
 * the Sheep Gate in the north by the Dung Gate in the south to the Muster Gate, following Nehemiah
 * 3. The entries of `returnStops` are titled by the leader, and their positions are points along
 * the road rather than where each journey ended.
 */
export const DE = withAll({
  assyria: [
    jStop(
      'Halah',
      [36.6, 43.35],
      '2 Kgs. 17:6; 18:11',
      'A district north-east of Nineveh, where captives from Samaria were settled. (approximate)',
    ),
    jStop(
      'Habor (river)',
      [36.1, 40.75],
      '2 Kgs. 17:6; 1 Chr. 5:26',
      'The Khabur, which feeds the Euphrates. The tribes beyond Jordan were brought here first. (approximate)',
    ),
    jStop(
      'Gozan',
      at.gozan,
      '2 Kgs. 17:6; 19:12',
      'An Assyrian provincial capital, at Tell Halaf, whose records hold Israelite names. (approximate)',
    ),
    jStop(
      'Cities of Media',
      at.ecbatana,
      '2 Kgs. 17:6; 18:11',
      "The farthest place of the ten tribes' exile, beyond the Zagros. (region, approximate)",
    ),
  ],
  babylon: [
    jStop(
      'Babylon',
      at.babylon,
      '2 Kgs. 24:14–16; 25:11; 2 Chr. 36:20; Jer. 29:1–14; Dan. 1–5',
      'Judah was carried here in three deportations: in 605, 597 and 586 BC.',
    ),
    jStop(
      'Chebar / Tel-abib',
      at.chebar,
      'Ezek. 1:1–3; 3:15',
      'A settlement of captives on a great canal, where Ezekiel saw visions of God. (approximate)',
    ),
    jStop(
      'Nippur',
      [32.13, 45.23],
      '(exile settlement)',
      'The tablets of a trading house here name many Jews who stayed on under Persia. (approximate)',
    ),
    jStop(
      'Susa (Shushan)',
      at.susa,
      'Esth. 1:2–9:18; Neh. 1:1; Dan. 8:2',
      'At the Persian court Esther saved her people, and Nehemiah heard of the broken wall.',
    ),
  ],
  returnStops: [
    jStop(
      "Zerubbabel's return",
      at.tadmor,
      'Ezra 1–3',
      "In 538 BC nearly fifty thousand went home by Cyrus' decree, to build the altar and the temple.",
    ),
    jStop(
      "Ezra's return",
      at.damascus,
      'Ezra 7–10',
      'In 458 BC the scribe led a second company, four months on the road without a guard.',
    ),
    jStop(
      "Nehemiah's return",
      at.jerusalem,
      'Neh. 1–7; 13:6–7',
      "In 445 BC the king's cupbearer came as governor, to build the wall.",
    ),
  ],
  jerusalem: [
    jStop(
      'Second Temple',
      [31.778, 35.235],
      'Ezra 3:8–13; 4:1–6:18; Hag. 2:9',
      'Begun with shouts and weeping, and finished in the sixth year of Darius, 515 BC.',
    ),
    jStop(
      'Sheep Gate',
      [31.782, 35.235],
      'Neh. 3:1,32',
      'The high priest and his brethren built it. Here the circuit of the wall begins and ends.',
    ),
    jStop(
      'Fish Gate',
      [31.781, 35.232],
      'Neh. 3:3; 12:39',
      'On the north-west; the sons of Hassenaah laid its beams.',
    ),
    jStop(
      'Old Gate',
      [31.778, 35.231],
      'Neh. 3:6; 12:39',
      'Repaired by Jehoiada and Meshullam, near the broad wall.',
    ),
    jStop(
      'Valley Gate',
      [31.774, 35.232],
      'Neh. 2:13; 3:13',
      'By this gate Nehemiah rode out at night to view the ruins.',
    ),
    jStop(
      'Dung Gate',
      [31.769, 35.234],
      'Neh. 3:14; 12:31',
      'At the southern tip of the city, towards the valley of Hinnom.',
    ),
    jStop(
      'Fountain Gate',
      [31.77, 35.237],
      'Neh. 3:15; 12:37',
      'By the pool of Siloah, and the stairs that go down from the city of David.',
    ),
    jStop(
      'Water Gate',
      [31.773, 35.238],
      'Neh. 3:26; 8:1–8',
      'In the street before it Ezra read the law from morning until midday.',
    ),
    jStop(
      'Horse Gate',
      [31.776, 35.238],
      'Neh. 3:28; Jer. 31:40',
      'Above it the priests repaired, each over against his own house.',
    ),
    jStop(
      'East Gate',
      [31.779, 35.238],
      'Neh. 3:29',
      'It faced the Mount of Olives. Shemaiah was its keeper.',
    ),
    jStop(
      'Muster Gate (Miphkad)',
      [31.781, 35.237],
      'Neh. 3:31',
      'Near the north-east corner, by the place of the merchants.',
    ),
  ],
});

/**
 * Paired by position with `DE.returnStops`: index 0 gives Tadmor to Zerubbabel's return, 1
 * Damascus to Ezra's, 2 Jerusalem to Nehemiah's. Reorder or extend both together; a fourth return
 * without a town here would get an undefined label.
 */
const RETURN_TOWNS = ['Tadmor', 'Damascus', 'Jerusalem'];

/**
 * Runs in the order of travel, since the line is drawn through it. The points in `via` belong to
 * the stretch that leads up to the wrapped stop: the three before 'On the Euphrates' carry the
 * line up the river from Babylon, where it would otherwise cut straight across. They are bends
 * only, with no title or text. Stops without a verse of their own have '(route)' as their
 * reference. The list stands outside `DE`, so its stops do not enter the map's place list or its
 * view.
 */
export const DE_ROUTE = [
  jStop(
    'Babylon',
    at.babylon,
    'Ezra 1:1–3',
    'Cyrus proclaimed that whoever wished might go up and build the house of the LORD.',
  ),
  via(
    '33.40 43.60, 33.70 42.70, 34.35 42.00',
    jStop(
      'On the Euphrates',
      [34.55, 40.89],
      'Ezra 8:15,21–31',
      "The caravans followed the river north-west. Ezra's company fasted for a safe way before it set out.",
    ),
  ),
  jStop('Tadmor / Palmyra', at.tadmor, '(route)', 'The oasis on the short way across the desert.'),
  via(
    '34.20 37.20',
    jStop('Damascus', at.damascus, '(route)', 'Here the desert road met the highway to the south.'),
  ),
  jStop(
    'Dan / Upper Jordan',
    at.dan,
    '(route)',
    'Under Hermon the travellers came to the old border of Israel.',
  ),
  via(
    '32.90 35.78, 32.40 35.66',
    jStop(
      'Jordan crossing',
      at.bethabara,
      'Josh. 3:14–17',
      'Their road is not told. It may have led by the fords of Jericho, where their fathers had entered the land. (approximate)',
    ),
  ),
  jStop(
    'Jerusalem',
    at.jerusalem,
    'Ezra 8:32; Neh. 2:11',
    'Both Ezra and Nehemiah rested three days, and then began their work.',
  ),
];

/**
 * The colour here is set apart from the map's: the layer draws the same `DE_ROUTE` in `GREEN`, so
 * changing one leaves the other as it was.
 */
export const ROUTE_EXILE: RouteDef = {
  key: 'return',
  label: 'Babylon → Jerusalem Return',
  color: C.j3,
  ref: 'Ezra 1–8; Neh. 2',
  data: DE_ROUTE,
};

/**
 * In the return layer the town is written after the spread of the mark, so it replaces any label
 * the mark already had; the other way round, the mark's own label could win. The gates are each
 * flagged as lying inside a town, and `as const` keeps the flag's type as the literal true instead
 * of widening it to boolean. The return layer holds dots and line together, so one toggle governs
 * both. Its legend row is a swatch, while the other three layers have dots.
 */
export const exileReturn: MapSet = {
  id: 'exile_return',
  label: 'The Exile & Return',
  desc: 'The Assyrian and Babylonian deportations, the exiles by the Chebar, and the returns under Zerubbabel, Ezra, and Nehemiah (2 Kgs. 17; 24–25; Ezra; Neh.; Esth.; Dan.).',
  places: DE.all,
  layers: {
    exile_assyria: dots(DE.assyria, PURPLE),
    exile_babylon: dots(DE.babylon, BLUE),
    exile_return: [
      // Each is named after who returned, and the map names its town.
      ...dots(DE.returnStops, GREEN).map((mark, index) => ({ ...mark, label: RETURN_TOWNS[index] })),
      route(DE_ROUTE, dashed(GREEN)),
    ],
    exile_jerusalem: stops(DE.jerusalem, C.gold).map((gate) => ({ ...gate, isInTown: true as const })),
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    dotRow('exile_assyria', PURPLE, 'Assyrian deportation (722 BC)'),
    dotRow('exile_babylon', BLUE, 'Babylonian exile communities'),
    swatchRow('exile_return', GREEN, 'Return journeys'),
    dotRow('exile_jerusalem', C.gold, 'Post-exilic Jerusalem'),
  ],
  toggles: {
    exile_assyria: 'Assyrian deportation',
    exile_babylon: 'Babylonian exile',
    exile_return: 'Return journeys',
    exile_jerusalem: 'Jerusalem gates & wall',
  },
  note: {
    text: 'Halah, Habor, Gozan, Chebar and Nippur are approximate. The positions of the gates are a schematic of Neh. 3 and 12:31–43.',
    bold: ['approximate'],
  },
  view: viewOf(DE.all),
};

/*
 * Maps the towns around the Sea of Galilee and the line of its shore. The shoreline starts from
 * the lake's shared outline, and the mouth of the Jordan serves both as a place with a text and as
 * a point of that line. Four of the towns also get a picture name before they join the rest.
 */
import { SEA_OF_GALILEE } from '../../lib/map/jordan';
import { dotRow, dots, line, type MapSet, swatchRow, viewBetween } from '../core/map-set';
import { C, WATER } from '../core/palette';
import { type AtlasPlace, jStop, type Point } from '../core/records';
import { at } from '../core/sites';

/**
 * Kept once, so that the dot of the inlet and the end of the shoreline cannot drift apart.
 */
const JORDAN_INLET: Point = [32.893, 35.613];

/**
 * A list of its own because the step that follows makes a picture name from each entry's name.
 * Only towns meant to have one belong here.
 */
const WITH_CARDS = [
  jStop(
    'Capernaum',
    at.capernaum,
    'Matt. 4:13; 8:5–17; 17:24–27; Mark 1:21–34; 2:1–12; Luke 7:1–10; John 6:24–59',
    "Jesus' “own city”, where he healed a centurion's servant and a man let down through the roof.",
  ),
  jStop(
    'Bethsaida',
    at.bethsaida,
    'John 1:44; Mark 8:22–26',
    'Jesus led a blind man out of the town, and gave him his sight by two touches.',
  ),
  jStop(
    'Chorazin',
    at.chorazin,
    'Matt. 11:20–22; Luke 10:13',
    'Upbraided with Bethsaida, because it saw his mighty works and did not repent.',
  ),
  jStop(
    'Magdala',
    at.magdala,
    'Matt. 15:39; Luke 8:2',
    'Jesus came to its coasts by ship after feeding the four thousand.',
  ),
];

/**
 * The picture name is the town's name in lower case, "Capernaum" giving "capernaum", so renaming
 * one of these towns changes it too. The lake itself is a place whose point lies in open water,
 * which the tests accept by its exact name.
 */
export const GALILEE_SITES: AtlasPlace[] = [
  ...WITH_CARDS.map((site) => ({ ...site, img: site.name.toLowerCase() })),
  jStop(
    'Tiberias',
    [32.785, 35.537],
    'John 6:1,23',
    'The new capital of Herod Antipas, which gave the lake another name. No visit of Jesus is recorded.',
  ),
  jStop(
    'Hippos / Susita',
    [32.779, 35.66],
    '(Decapolis city)',
    'A Greek city on a steep hill above the east shore, in sight of the whole lake.',
  ),
  jStop(
    'Kursi (Gerasa)',
    [32.826, 35.65],
    'Mark 5:1–20; Luke 8:26–39',
    'The traditional place of the healing of Legion, where a steep bank runs down to the water.',
  ),
  jStop(
    'Jordan River inlet',
    JORDAN_INLET,
    'Mark 6:45; Luke 9:10',
    "The river enters the lake through rich fishing grounds. It parted Galilee from Philip's land.",
  ),
  jStop(
    'Mt. of Beatitudes (trad.)',
    at.beatitudes,
    'Matt. 5:1–7:29',
    'The hillside on which tradition places the Sermon on the Mount.',
  ),
  jStop(
    'Tabgha (loaves & fishes)',
    [32.873, 35.549],
    'Mark 6:30–44; Matt. 14:13–21; John 6:1–14; 21:1–14',
    'At these seven springs pilgrims have long remembered the five loaves, and the breakfast on the shore.',
  ),
  jStop(
    'Sea of Galilee',
    [32.82, 35.59],
    'Matt. 4:18–22; 8:23–27; 13:1–2; 14:22–33; Mark 1:16–20; 4:35–41; 6:45–52; Luke 5:1–11; 8:22–25; John 6:16–21',
    'Thirteen miles long and eight wide. Jesus stilled its storms and walked on its waves.',
    '“What manner of man is this, that even the wind and the sea obey him?” (Mark 4:41). It is the LORD who stills the sea (Ps. 107:29).',
  ),
];

/**
 * A new array, so the lake's shared outline is not changed by the added point. The line ends at
 * the inlet.
 */
export const GALILEE_SHORELINE = [...SEA_OF_GALILEE, JORDAN_INLET];

/**
 * The shoreline layer is a single shape, not an array, and code that walks the layers has to take
 * both forms. The view is set by hand: Hippos at 35.66 is close to its eastern edge at 35.7.
 */
export const galilee: MapSet = {
  id: 'galilee',
  label: 'Sea of Galilee Region',
  desc: "A detailed map of the lake and its shoreline cities — site of most of Jesus' miracles and teaching.",
  places: GALILEE_SITES,
  layers: {
    galilee: dots(GALILEE_SITES, C.burgundy),
    galileeshoreline: line(GALILEE_SHORELINE, { color: WATER, weight: 2.5, opacity: 0.7 }),
  },
  legendHeading: 'Legend',
  legend: [dotRow('galilee', C.burgundy, 'Biblical site'), swatchRow('galileeshoreline', WATER, 'Shoreline')],
  toggles: { galileeshoreline: 'Show shoreline' },
  note: {
    text: 'The Sea of Galilee (Lake Kinneret) lies about 209 m below sea level. Sites such as the feeding of the 5,000 and the Mount of Beatitudes are traditional.',
    bold: ['traditional'],
  },
  view: viewBetween([32.68, 35.47], [32.95, 35.7]),
};

/*
 * Builds the map set of Solomon's kingdom from a list of stops and one rectangle. The stops share
 * a single layer in two colours, while the rectangle has a layer of its own that can be toggled.
 * The same two corners give both the drawn boundary and the opening view, so changing them moves
 * both.
 */
import { dotRow, dots, type MapSet, rectangle, swatchRow, viewBetween } from '../core/map-set';
import { C } from '../core/palette';
import { type Bounds, jStop } from '../core/records';
import { at } from '../core/sites';

/**
 * The order matters: the layers take the first stop by position as the temple and colour it gold,
 * and those after it burgundy. A stop put before Jerusalem would get the gold dot in its place.
 * Points are latitude, longitude.
 */
export const SOLOMON = [
  jStop(
    'Jerusalem — Temple Mount',
    at.jerusalem,
    '1 Kgs. 6:1–38; 7–8; 2 Chr. 3–7',
    'The temple was seven years in building. At its dedication the glory of the LORD filled the house.',
    "The house was built for God's name (1 Kgs. 8:29). Now his people are the temple of the Holy Ghost (1 Cor. 6:19).",
  ),
  jStop(
    'Gibeon — High Place',
    at.gibeon,
    '1 Kgs. 3:4–15; 2 Chr. 1:3–13',
    'In a dream the young king asked for an understanding heart.',
  ),
  jStop(
    'Megiddo',
    at.megiddo,
    '1 Kgs. 4:12; 9:15',
    "Fortified by Solomon's levy to hold the road between Egypt and Syria.",
  ),
  jStop('Hazor', at.hazor, '1 Kgs. 9:15', 'Rebuilt to guard the northern approach to the kingdom.'),
  jStop(
    'Gezer',
    [31.86, 34.92],
    '1 Kgs. 9:15–17',
    "Pharaoh took it, and gave it as a present to his daughter, Solomon's wife.",
  ),
  jStop(
    'Ezion-geber',
    at.eziongeber,
    '1 Kgs. 9:26–28',
    "Here Solomon built his navy, and Hiram's sailors manned it.",
  ),
  jStop(
    'Tadmor (Palmyra)',
    at.tadmor,
    '1 Kgs. 9:18; 2 Chr. 8:4',
    'An oasis “in the wilderness”, on the caravan road to the Euphrates.',
  ),
  jStop(
    'Hamath',
    at.hamath,
    '1 Kgs. 8:65; 2 Chr. 8:3–4',
    'The northern limit of the realm, where Solomon built store cities.',
  ),
  jStop(
    'Sheba (tradition)',
    [15.35, 44.21],
    '1 Kgs. 10:1–13; 2 Chr. 9:1–12',
    'Its queen came with spices and hard questions, and found that the half had not been told.',
  ),
  jStop(
    'Ophir',
    [20.0, 56.0],
    '1 Kgs. 9:28; 10:11; 22:48; 2 Chr. 8:18; 9:10',
    'The source of the finest gold. It has been sought in Arabia, Africa and India.',
  ),
];

/** From Ezion-geber and the river of Egypt to Tiphsah on the Euphrates. */
export const SOLOMON_BOUNDS: Bounds = [
  [29.4, 33.8],
  [36.0, 38.6],
];

/**
 * Both dot rows of the legend carry the key of the one layer that holds both colours. Only the
 * boundary has a toggle. The view spans the rectangle, from 29.4 to 36.0 north and from 33.8 to
 * 38.6 east, so it is not stretched by the far stops: Sheba at 15.35 north and Ophir at 20.0 lie
 * well south of its edge, though they are drawn and listed like the rest.
 */
export const solomon: MapSet = {
  id: 'solomon',
  label: "Solomon's Kingdom",
  desc: 'The extent of the unified kingdom, the First Temple, and the great trading empire (1 Kings 1–11).',
  places: SOLOMON,
  layers: {
    solomon: [...dots(SOLOMON.slice(0, 1), C.gold), ...dots(SOLOMON.slice(1), C.burgundy)],
    solomonbounds: rectangle(SOLOMON_BOUNDS, {
      color: C.gold,
      weight: 2,
      fillOpacity: 0.08,
      dashArray: '6 5',
    }),
  },
  legendHeading: 'Legend',
  legend: [
    dotRow('solomon', C.gold, 'Jerusalem / Temple'),
    dotRow('solomon', C.burgundy, 'Key city / outpost'),
    swatchRow('solomonbounds', C.gold, 'Approx. kingdom extent', 0.4),
  ],
  toggles: { solomonbounds: 'Show kingdom boundary' },
  note: {
    text: 'The boundary is an approximate study overlay drawn from 1 Kgs. 4:21,24 and 8:65. The locations of Sheba and Ophir are traditional.',
    bold: ['approximate study overlay'],
  },
  // Sheba and Ophir lie four times as far away as the kingdom is wide.
  view: viewBetween(...SOLOMON_BOUNDS),
};

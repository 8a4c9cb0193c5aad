/*
 * Shows two things on one map: the nations named in Acts 2 around Jerusalem, and the route by
 * which the gospel spread from there to Rome. The nations are loose dots with no order of travel,
 * while the spread is a list of stops in sequence with a dashed line through them. Jerusalem
 * stands apart as a record of its own, which the map marks separately and from which the route's
 * first stop takes its position. It must therefore be defined before that route.
 */
import { dotRow, dots, type MapSet, route, stops, swatchRow, viewBetween } from '../core/map-set';
import { C } from '../core/palette';
import { jStop, via } from '../core/records';
import { at } from '../core/sites';

/**
 * Kept out of the list of nations so that it gets a burgundy mark instead of a gold dot. Its
 * position and its last text are used again by the first stop of the spread, so a change to either
 * shows in both places.
 */
export const PENTECOST_CENTER = jStop(
  'Jerusalem — Upper Room / Temple',
  at.jerusalem,
  'Acts 1:13–15; 2:1–4',
  'About a hundred and twenty were filled with the Holy Ghost, and began to speak with other tongues.',
  'The new birth was first preached here: repentance, baptism in the name of Jesus Christ, and the gift of the Holy Ghost (Acts 2:38).',
);

/**
 * Follows the order of the verses, from Acts 2:9 to 2:11, but nothing on the map depends on it:
 * these places become dots, with no line between them. That is also why none of them has bends.
 */
export const PENTECOST_NATIONS = [
  jStop(
    'Parthia',
    [36.3, 53.9],
    'Acts 2:9',
    "The list begins in the far east, with pilgrims from beyond Rome's frontier.",
  ),
  jStop(
    'Media',
    at.ecbatana,
    'Acts 2:9',
    'Israelites had lived in the cities of the Medes since the Assyrian captivity.',
  ),
  jStop('Elam', at.susa, 'Acts 2:9', 'The land of Esther and Nehemiah still had its Jewish communities.'),
  jStop(
    'Mesopotamia',
    [34.2, 43.2],
    'Acts 2:9',
    'Many whose fathers had been carried to Babylon had never left.',
  ),
  jStop(
    'Judea',
    at.judea,
    'Acts 2:9',
    "The feast's nearest guests, too, heard the Galileans speak in their own tongue.",
  ),
  jStop('Cappadocia', at.cappadocia, 'Acts 2:9', "Peter's first letter later greeted believers here."),
  jStop(
    'Pontus',
    at.pontus,
    'Acts 2:9',
    "Pilgrims from the Black Sea coast, who had perhaps a month's journey behind them.",
  ),
  jStop('Asia (province)', [38.9, 28.1], 'Acts 2:9', 'Ephesus and Sardis had old and wealthy synagogues.'),
  jStop(
    'Phrygia',
    [38.75, 30.55],
    'Acts 2:10',
    'Paul would pass through it on his second and third journeys.',
  ),
  jStop('Pamphylia', [37.0, 31.1], 'Acts 2:10', 'Paul and Barnabas would land here on their first journey.'),
  jStop('Egypt', at.egypt, 'Acts 2:10', 'Alexandria had the largest Jewish community of the Greek world.'),
  jStop(
    'Libya (Cyrene)',
    [32.8, 21.86],
    'Acts 2:10',
    'The home of Simon, who carried the cross, and of some who first preached to Greeks in Antioch.',
  ),
  jStop(
    'Rome',
    at.rome,
    'Acts 2:10',
    '“Strangers of Rome, Jews and proselytes”, who may have carried the gospel home.',
  ),
  jStop('Crete', at.crete, 'Acts 2:11', 'Titus would later ordain elders in its cities.'),
  jStop(
    'Arabia',
    [30.33, 35.44],
    'Acts 2:11',
    'With all the others they heard “the wonderful works of God.”',
  ),
];

/**
 * The first stop is a new record, not the centre itself, because it has its own references and
 * text for the same spot. Judea and Rome also appear among the nations and are separate records
 * there, with other texts. The first five stops lie close together and need no bends. From Ephesus
 * the line drops to 35.70 north to pass below Greece, then goes up through the strait at 38.10
 * 15.55 to Rome.
 */
export const GOSPEL_SPREAD = [
  jStop(
    'Jerusalem',
    PENTECOST_CENTER.c,
    'Acts 1:8; 2; 6–7',
    'The witness began here, and on the first day about three thousand were baptized.',
    PENTECOST_CENTER.apostolic,
  ),
  jStop(
    'Judea',
    at.judea,
    'Acts 8:1–4; 9:31',
    'Scattered by persecution, the believers went everywhere preaching the word.',
  ),
  jStop(
    'Samaria',
    at.samaria,
    'Acts 8:5–17',
    'Through Philip the gospel crossed its first border.',
    'The Samaritans were baptized in the name of the Lord Jesus, and received the Holy Ghost (Acts 8:16–17).',
  ),
  jStop(
    'Damascus',
    at.damascus,
    'Acts 9:1–25; 22:5–16; 26:12–20',
    'Saul the persecutor met the Lord, and straightway preached him in the synagogues.',
    '“Arise, and be baptized, and wash away thy sins, calling on the name of the Lord” (Acts 22:16).',
  ),
  jStop(
    'Caesarea',
    at.caesarea,
    'Acts 10:44–48',
    'Cornelius and his household were the first Gentiles in the church.',
    'They received the Holy Ghost as the apostles had, speaking with tongues, and were baptized (Acts 10:46–48).',
  ),
  via(
    '33.30 35.45, 34.60 36.20',
    jStop(
      'Antioch (Syria)',
      at.antioch,
      'Acts 11:19–26',
      'Jews and Greeks became one church, which sent out the first missionaries.',
      '“The disciples were called Christians first in Antioch” (Acts 11:26).',
    ),
  ),
  via(
    '37.30 36.30, 37.80 33.50, 39.70 29.00, 39.90 26.00',
    jStop(
      'Philippi',
      at.philippi,
      'Acts 16:12–34',
      'The first church that Paul planted in Europe.',
      'The jailer believed, and was baptized the same hour of the night (Acts 16:33).',
    ),
  ),
  via(
    '40.85 22.30, 39.00 22.20',
    jStop(
      'Corinth',
      at.corinth,
      'Acts 18:1–11',
      'The Lord told Paul: “I have much people in this city.”',
      'They were washed and justified “in the name of the Lord Jesus, and by the Spirit of our God” (1 Cor. 6:11).',
    ),
  ),
  via(
    '37.30 24.20, 37.70 26.00',
    jStop(
      'Ephesus',
      at.ephesus,
      'Acts 19:1–10',
      'From the school of Tyrannus the word reached all Asia.',
      '“Have ye received the Holy Ghost since ye believed?” (Acts 19:2).',
    ),
  ),
  via(
    '36.20 25.60, 35.70 22.00, 37.30 16.20, 38.10 15.55, 39.20 15.10, 41.00 12.70',
    jStop(
      'Rome',
      at.rome,
      'Acts 28:16–31; Rom. 1:16',
      'Within some thirty years the witness had come from an upper room to the capital.',
      '“We are buried with him by baptism into death”, to walk in newness of life (Rom. 6:4).',
    ),
  ),
];

/**
 * The places add up to 1 + 15 + 10 = 26 records, with Jerusalem, Judea and Rome in twice. Two
 * legend rows share the id `pentecost`, since that layer has two colours, and it has no check box;
 * `spread` is the one that can be switched. The mark spells its field `colour`, while the options
 * of `route` take `color`: each belongs to its own object. The dashes are 8 long with gaps of 6.
 * The box ends at 54.5 east, just past Parthia at 53.9, so a stop farther out needs a wider one.
 */
export const pentecost: MapSet = {
  id: 'pentecost',
  label: 'Pentecost & the New Birth',
  desc: 'The nations at Pentecost (Acts 2) and the spread of the Acts 2:38 message across the Roman world.',
  places: [PENTECOST_CENTER, ...PENTECOST_NATIONS, ...GOSPEL_SPREAD],
  layers: {
    pentecost: [
      ...dots(PENTECOST_NATIONS, C.gold),
      { kind: 'mark', place: PENTECOST_CENTER, colour: C.burgundy, label: 'Jerusalem' },
    ],
    spread: [
      ...stops(GOSPEL_SPREAD, C.burgundy),
      route(GOSPEL_SPREAD, { color: C.burgundy, weight: 3, dashArray: '8 6' }),
    ],
  },
  legendHeading: 'Legend',
  legend: [
    dotRow('pentecost', C.burgundy, 'Jerusalem — Pentecost & New-Birth sites'),
    dotRow('pentecost', C.gold, 'Acts 2:9–11 nations present'),
    swatchRow('spread', C.burgundy, 'Acts 1:8 spread of the gospel'),
  ],
  toggles: { spread: 'Show Acts 1:8 gospel spread' },
  note: {
    text: 'The "New Birth" sites mark where the Acts 2:38 message first went out: repentance, water baptism in the name of Jesus Christ, and the infilling of the Holy Ghost (John 3:5; Acts 2:38).',
  },
  view: viewBetween([24.0, 12.0], [42.5, 54.5]),
};

/*
 * Maps Israel's way from Egypt to Jericho as numbered camps joined by a dashed line. A single
 * ordered list supplies the stops, the route and the view, so a change to a camp reaches all
 * three. The numbers are added after the list is built and are not written in the entries.
 */
import { dotRow, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { C } from '../core/palette';
import { type AtlasPlace, jStop, via } from '../core/records';
import { at } from '../core/sites';

/**
 * The closing `map` copies each stop and adds `n`, its position counted from 1: Rameses gets 1,
 * Marah 5 and Jericho 14. A camp inserted in the middle moves up the numbers of all after it, and
 * the tests expect 14 places in the set. The points in `via` shape the leg into the wrapped stop,
 * so they must run from the camp before towards it. Those before the Plains of Moab lead around by
 * the east, and without them the line would go straight there from Ezion-geber.
 */
export const EXODUS: AtlasPlace[] = [
  jStop(
    'Rameses / Goshen',
    at.rameses,
    'Exod. 1:11; 5:1–12:37; Num. 33:3–5; Gen. 46:28–47:11',
    'Israel built this city in bondage, and marched out of it on the morning after the passover.',
  ),
  jStop(
    'Succoth',
    [30.55, 32.1],
    'Exod. 12:37–39; 13:20; Num. 33:5–6',
    'The first camp, where they baked unleavened cakes of the dough they had carried out.',
  ),
  jStop(
    'Etham',
    [30.4, 32.32],
    'Exod. 13:20–22; Num. 33:6–8',
    '“In the edge of the wilderness” the LORD went before them in a pillar of cloud and of fire.',
  ),
  jStop(
    'Pi-Hahiroth / Red Sea',
    at.redSea,
    'Exod. 14:1–31; 15:1–22; Num. 33:7–8',
    "With Pharaoh's chariots behind them, Israel went through the sea on dry ground.",
    'They “were all baptized unto Moses in the cloud and in the sea” (1 Cor. 10:2): a figure of the birth of water and Spirit.',
  ),
  via(
    '29.90 32.58, 29.88 32.70, 29.60 32.82',
    jStop(
      'Marah',
      [29.35, 32.95],
      'Exod. 15:22–26; Num. 33:8–9',
      'After three days without water, a bitter spring; the LORD showed Moses a tree that made it sweet.',
    ),
  ),
  jStop(
    'Elim',
    [29.25, 33.02],
    'Exod. 15:27; Num. 33:9–10',
    'They camped by twelve wells of water and seventy palm trees.',
  ),
  via(
    '29.12 33.20',
    jStop(
      'Wilderness of Sin',
      [28.97, 33.24],
      'Exod. 16:1–36; Num. 33:11–12',
      'The people murmured for bread, and were given quails in the evening and manna in the morning.',
    ),
  ),
  via(
    '28.74 33.33',
    jStop(
      'Rephidim',
      [28.71, 33.62],
      'Exod. 17:1–16; Num. 33:14–15',
      "Water came from the smitten rock, and Amalek was beaten while Moses' hands were held up.",
    ),
  ),
  via(
    '28.72 33.90',
    jStop(
      'Sinai / Horeb',
      [28.54, 33.97],
      'Exod. 19:1–20; 20:1–17; 24:12–18; 32–34; 40:17; 3:1–12; Num. 33:15–16; 1 Kgs. 19:8–18',
      'Israel stayed nearly a year, received the law and the covenant, and raised the tabernacle.',
      'The law written here on stone is written by the Spirit “in fleshy tables of the heart” (2 Cor. 3:3).',
    ),
  ),
  via(
    '28.90 34.42',
    jStop(
      'Wilderness of Paran',
      [29.75, 34.4],
      'Num. 10:11–12; 12:16; 13:3; Gen. 21:21; 1 Sam. 25:1',
      'The cloud was taken up from Sinai, and rested in this wilderness.',
    ),
  ),
  via(
    '30.25 34.45',
    jStop(
      'Kadesh-barnea',
      at.kadesh,
      'Num. 13:26; 14:26–35; 20:1–22; 33:36–37',
      'Israel believed the ten spies and was sentenced to forty years. Here Miriam died and Moses struck the rock.',
    ),
  ),
  via(
    '30.30 35.12',
    jStop(
      'Ezion-geber / Elath',
      at.eziongeber,
      'Num. 33:35–36; Deut. 2:8',
      'Refused the road through Edom, Israel turned south to the gulf to go around it.',
    ),
  ),
  via(
    '29.70 35.45, 30.30 35.90, 31.20 36.05, 31.55 35.85',
    jStop(
      'Plains of Moab / Nebo',
      at.nebo,
      'Num. 22:1; 33:47–50; Deut. 1:1–5; 32:49; 34:1–6',
      'The last camp. Moses repeated the law, saw the land from Nebo, and died.',
    ),
  ),
  via(
    '31.85 35.60',
    jStop(
      'Jericho (entry)',
      at.jericho,
      'Josh. 3–6',
      'Joshua led the people through the Jordan, and on the seventh day the walls fell.',
      "Joshua and Jesus are one name: it is he who brings God's people into their rest (Heb. 4:8–9).",
    ),
  ),
].map((stop, index) => ({ ...stop, n: index + 1 }));

/**
 * The view is worked out from the stops themselves, so there are no corners to adjust when a camp
 * moves. The camps and the line are separate layers, and the toggle hides only the line. The
 * phrase in `bold` has to occur in the note's text letter for letter; here it is found in "the
 * traditional identification". The route and its legend swatch share one brown, as do the camps
 * and their dot, so a new colour has to be set in all four places.
 */
export const exodus: MapSet = {
  id: 'exodus',
  label: 'Exodus Route',
  desc: "Israel's journey from Egypt through Sinai to the promised land (Exodus–Joshua).",
  places: EXODUS,
  layers: {
    exodus: stops(EXODUS, C.brown),
    exroute: route(EXODUS, { color: C.brown, weight: 4, dashArray: '8 6' }),
  },
  legendHeading: 'Legend',
  legend: [swatchRow('exroute', C.brown, 'Exodus route'), dotRow('exodus', C.brown, 'Numbered encampment')],
  toggles: { exroute: 'Show route line' },
  note: {
    text: 'The route, Mt. Sinai, the crossing and Kadesh follow the traditional identification. All are debated.',
    bold: ['traditional'],
  },
  view: viewOf(EXODUS),
};

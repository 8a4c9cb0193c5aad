/*
 * Puts the spies' journey, Joshua's campaigns and the cities of refuge on the map as plain data,
 * built once when the module loads. The lists in DQ are the one source: the layers, the route, the
 * list of places and the opening view are all drawn from them, so a record is written in one
 * place. The spies' list serves twice in its layer, as stops and as the dashed line that joins
 * them. DQ has to stand above the two objects that read it.
 */
import { dotRow, dots, type MapSet, route, stops, swatchRow, viewOf } from '../core/map-set';
import { BLUE, C, GREEN } from '../core/palette';
import { jStop, type RouteDef, via } from '../core/records';
import { at } from '../core/sites';
import { dashed, withAll } from './common';

/**
 * withAll adds the list all, with the others one after another: 7 + 6 + 5 + 2 + 6 = 26 records.
 * Coordinates are latitude, then longitude. The spies' stops stand in the order of their line, so
 * a new one must go in where it was passed. Points given to via lie on the way to its stop:
 * between Eshcol at 31.58 and Rehob at 33.45 come 32.20 and 32.90. Hebron is in three lists at the
 * same spot, and the bracket in its name tells the three apart.
 */
export const DQ = withAll({
  spy: [
    jStop(
      'Kadesh-barnea',
      at.kadesh,
      'Num. 13:26; 32:8',
      'Moses sent out twelve men from here. After forty days ten of them came back afraid.',
    ),
    jStop(
      'Wilderness of Zin',
      [30.85, 35.0],
      'Num. 13:21; 20:1; 34:3',
      'The southern edge of Canaan, where the search began. (region, approximate)',
    ),
    jStop(
      'The Negev (South country)',
      [31.2, 34.9],
      'Num. 13:17,22,29',
      'The dry country through which they went up, home of the Amalekites. (region, approximate)',
    ),
    jStop('Hebron (spied)', at.hebron, 'Num. 13:22', 'Here they saw the sons of Anak.'),
    jStop(
      'Valley of Eshcol',
      [31.58, 35.09],
      'Num. 13:23–24; 32:9; Deut. 1:24',
      'They cut a cluster of grapes that two men had to carry on a staff. (site approximate)',
    ),
    via(
      '32.20 35.25, 32.90 35.42',
      jStop(
        'Rehob',
        [33.45, 35.75],
        'Num. 13:21',
        'The northern end of their search, on the way to Hamath. (site approximate)',
      ),
    ),
    via(
      '34.20 36.30',
      jStop(
        'Hamath (entering in)',
        at.hamath,
        'Num. 13:21; 34:8',
        'The approach to Hamath marked the northern border of the promised land.',
      ),
    ),
  ],
  central: [
    jStop(
      'Gilgal',
      [31.88, 35.49],
      'Josh. 4:19–24; 5:2–12; 9:6; 10:6–15; 14:6; 1 Sam. 11:14–15; 13:4–15; 15:12–33',
      'The first camp in Canaan, with twelve stones out of the Jordan. (site approximate)',
    ),
    jStop(
      'Jericho',
      at.jericho,
      'Josh. 2:1–22; 6:1–25',
      "Israel compassed it seven days, and the wall fell down flat. Rahab's house was spared.",
    ),
    jStop(
      'Ai',
      [31.92, 35.26],
      'Josh. 7:2–5; 8:1–29',
      "Defeated for Achan's sin, Israel took it the second time by an ambush.",
    ),
    jStop(
      'Gibeon',
      at.gibeon,
      'Josh. 9:3–15; 10:1–14; 2 Sam. 2:12–24; 20:8',
      'Its people won a treaty by a ruse. In their defence the sun stood still.',
    ),
    jStop(
      'Beth-horon',
      [31.88, 35.12],
      'Josh. 10:10–11',
      'Hailstones fell on the Amorites as they fled down this pass.',
    ),
    jStop(
      'Makkedah',
      [31.53, 34.97],
      'Josh. 10:16–28',
      'The five kings were found hidden in a cave. (site approximate)',
    ),
  ],
  southern: [
    jStop(
      'Libnah',
      at.libnah,
      'Josh. 10:29–30',
      'Taken next after Makkedah, and later given to the priests.',
    ),
    jStop(
      'Lachish',
      at.lachish,
      'Josh. 10:31–33',
      'It fell on the second day, and the king of Gezer with it.',
    ),
    jStop(
      'Eglon',
      [31.49, 34.93],
      'Josh. 10:34–35',
      'One of the five Amorite cities, taken in a day. (site approximate)',
    ),
    jStop(
      'Hebron (conquered)',
      at.hebron,
      'Josh. 10:36–37; 14:6–15; Judg. 1:10,20',
      'Caleb, who had seen its giants as a spy, asked for it at eighty-five.',
    ),
    jStop(
      'Debir (Kiriath-sepher)',
      [31.43, 35.01],
      'Josh. 10:38–39; 15:15–17; Judg. 1:11–13',
      "Othniel took it again, and won Caleb's daughter Achsah.",
    ),
  ],
  northern: [
    jStop(
      'Hazor',
      at.hazor,
      'Josh. 11:1,10–13; Judg. 4:2,17',
      '“The head of all those kingdoms”, and the only city of the north that Joshua burned.',
    ),
    jStop(
      'Waters of Merom',
      [32.98, 35.44],
      'Josh. 11:5–9',
      'Joshua fell suddenly on the northern kings and their chariots. (site approximate)',
    ),
  ],
  refuge: [
    jStop(
      'Kedesh (Naphtali)',
      [33.11, 35.53],
      'Josh. 20:7; 21:32; Judg. 4:6–11',
      'The northern city of refuge west of the Jordan, in the hills of Galilee.',
    ),
    jStop(
      'Shechem',
      at.shechem,
      'Josh. 20:7; 24:1–25; Judg. 9:1–49',
      'The refuge in mount Ephraim, where Joshua renewed the covenant.',
    ),
    jStop(
      'Hebron (refuge)',
      at.hebron,
      'Josh. 20:7; 21:11–13',
      'The refuge in the mountain of Judah, and a city of the priests.',
    ),
    jStop(
      'Bezer',
      [31.78, 35.9],
      'Josh. 20:8; Deut. 4:43',
      'The refuge on the tableland of Reuben. (site approximate)',
    ),
    jStop(
      'Ramoth-gilead',
      [32.5, 36.01],
      'Josh. 20:8; 21:38; 1 Kgs. 22:3–37; 2 Kgs. 8:28–29; 9:1–14',
      'The refuge of Gad, later much fought over with Syria. (site approximate)',
    ),
    jStop(
      'Golan (Bashan)',
      [32.78, 35.94],
      'Josh. 20:8; 21:27',
      'The refuge of Manasseh, which gave the heights their name. (site approximate)',
    ),
  ],
});

/**
 * The data is the very array that the conquest_spy layer draws, not a copy, so a changed stop
 * shows in both. The key repeats the name of that list in DQ, and the color is the layer's. Only
 * the spies' list is offered as a route here; the campaigns have stops but no line. The flag
 * isNoJourney sets it apart from a route such as ROUTE_DAVID, which goes without it.
 */
export const ROUTE_CONQUEST: RouteDef = {
  key: 'spy',
  label: 'Spy Route (Num. 13)',
  color: C.burgundy,
  ref: 'Num. 13:1–33',
  data: DQ.spy,
  isNoJourney: true,
};

/**
 * The keys of the layers return in the legend and in the toggles, so a layer that is added or
 * renamed needs the same change in all three. Its color stands twice, in the layer and in its
 * legend row, and the two must agree for the legend to be true. The refuge cities are dots and
 * have a dotRow to match, while the others are stops with a swatchRow. A place added to a list in
 * DQ reaches both places and view through DQ.all. The bold words repeat a piece of the note's text
 * exactly, and have to follow when it is reworded.
 */
export const conquest: MapSet = {
  id: 'conquest',
  label: 'The Spies & the Conquest',
  desc: "The twelve spies from Kadesh-barnea and Joshua's campaigns — central, southern, and northern — plus the six cities of refuge (Num. 13–14; Josh. 1–24).",
  places: DQ.all,
  layers: {
    conquest_spy: [...stops(DQ.spy, C.burgundy), route(DQ.spy, dashed(C.burgundy))],
    conquest_central: stops(DQ.central, C.brown),
    conquest_southern: stops(DQ.southern, BLUE),
    conquest_northern: stops(DQ.northern, GREEN),
    conquest_refuge: dots(DQ.refuge, C.gold),
  },
  legendHeading: 'Legend & Toggles',
  legend: [
    swatchRow('conquest_spy', C.burgundy, 'Spy route (Num. 13)'),
    swatchRow('conquest_central', C.brown, 'Central campaign'),
    swatchRow('conquest_southern', BLUE, 'Southern campaign'),
    swatchRow('conquest_northern', GREEN, 'Northern campaign'),
    dotRow('conquest_refuge', C.gold, 'City of refuge (Josh. 20)'),
  ],
  toggles: {
    conquest_spy: 'Spy route',
    conquest_central: 'Central campaign',
    conquest_southern: 'Southern campaign',
    conquest_northern: 'Northern campaign',
    conquest_refuge: 'Cities of refuge',
  },
  note: {
    text: 'Kadesh-barnea, the Eshcol valley, Rehob and the refuge cities Bezer, Ramoth-gilead and Golan are traditional / approximate sites, whose identification is debated.',
    bold: ['traditional / approximate'],
  },
  view: viewOf(DQ.all),
};

import type { MapSet } from '../core/map-set';
import type { RouteDef } from '../core/records';
import { conquest, DQ, ROUTE_CONQUEST } from './conquest';
import { DD, david, ROUTE_DAVID } from './david';
import { DP, epistles, ROUTE_EPISTLES } from './epistles';
import { DE, exileReturn, ROUTE_EXILE } from './exile';
import { DG, geography } from './geography';

/** The thematic sets in the order of the list, each with its dataset and the route that can be toured. */
export const THEMATIC: { set: MapSet; data: object; route?: RouteDef }[] = [
  { set: conquest, data: DQ, route: ROUTE_CONQUEST },
  { set: david, data: DD, route: ROUTE_DAVID },
  { set: exileReturn, data: DE, route: ROUTE_EXILE },
  { set: epistles, data: DP, route: ROUTE_EPISTLES },
  { set: geography, data: DG },
];

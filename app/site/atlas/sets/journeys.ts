import { type MapSet, NAMED, route, type Shape, stops } from '../core/map-set';
import type { AtlasPlace, RouteDef } from '../core/records';

type Drawn = Pick<MapSet, 'places' | 'layers' | 'legendHeading' | 'legend' | 'toggles'>;

const solidLine = (through: AtlasPlace[], color: string) => [route(through, { color, weight: 3.5 })];

/** Several routes on one map, each with its layer, its row in the legend and its check box. */
export function journeys(
  prefix: string,
  routes: RouteDef[],
  lines: (through: AtlasPlace[], color: string) => Shape[] = solidLine,
): Drawn {
  const byLayer = <Value>(make: (one: RouteDef) => Value) =>
    Object.fromEntries(routes.map((one) => [prefix + one.key, make(one)]));
  return {
    places: routes.flatMap(({ data }) => data),
    // Every route counts from 1, so here a number alone wouldn't say which place it is.
    layers: byLayer(({ data, color }) => [
      ...stops(data, color).map((stop) => ({
        ...stop,
        label: { ...NAMED, text: shortName(stop.place.name) },
      })),
      ...lines(data, color),
    ]),
    legendHeading: 'Legend & Toggles',
    legend: routes.map(({ label, color, ref }) => ({ mark: 'swatch', colour: color, text: label, ref })),
    toggles: byLayer(({ label }) => label),
  };
}

/** "Jerusalem (age 12)" is Jerusalem on the map. */
function shortName(name: string): string {
  return name.replace(/^Return to | \(.*\)$| \/ (beyond Jordan|Gergesenes)$/g, '');
}

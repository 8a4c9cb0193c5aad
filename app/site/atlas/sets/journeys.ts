import type { Journey } from '../core/journeys';
import { type MapSet, route, type Shape, stops, swatchRow } from '../core/map-set';
import type { JourneyName } from '../core/page';
import type { AtlasPlace } from '../core/records';

type Drawn = Pick<MapSet, 'places' | 'layers' | 'legendHeading' | 'legend' | 'toggles'>;

const solidLine = (through: AtlasPlace[], color: string) => [route(through, { color, weight: 3.5 })];

/** Several journeys on one map, each with its layer, its row in the legend and its check box. */
export function journeys<Dataset extends JourneyName>(
  prefix: string,
  all: (Journey & { stops: Dataset })[],
  datasets: Record<Dataset, AtlasPlace[]>,
  lines: (through: AtlasPlace[], color: string) => Shape[] = solidLine,
): Drawn {
  const stopsOf = ({ stops }: { stops: Dataset }) => datasets[stops];
  const byLayer = <Value>(make: (journey: Journey & { stops: Dataset }) => Value) =>
    Object.fromEntries(all.map((journey) => [prefix + journey.key, make(journey)]));
  return {
    places: all.flatMap(stopsOf),
    // Every route counts from 1, so here a number alone wouldn't say which place it is.
    layers: byLayer((journey) => [
      ...stops(stopsOf(journey), journey.color).map((stop) => ({
        ...stop,
        label: shortName(stop.place.name),
      })),
      ...lines(stopsOf(journey), journey.color),
    ]),
    legendHeading: 'Legend & Toggles',
    legend: all.map(({ key, label, color, ref }) => ({ ...swatchRow(prefix + key, color, label), ref })),
    toggles: byLayer(({ label }) => label),
  };
}

/** "Jerusalem (age 12)" is Jerusalem on the map. */
function shortName(name: string): string {
  return name.replace(/^Return to | \(.*\)$| \/ (beyond Jordan|Gergesenes)$/g, '');
}

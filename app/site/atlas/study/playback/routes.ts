import type { JourneyName } from '../../core/page';
import { BLUE, C, GREEN } from '../../core/palette';
import type { RouteDef } from '../../core/records';

type Row = [key: string, label: string, color: string, ref: string, stops: JourneyName];

/** The journeys of the built-in map sets. The thematic sets bring their own. */
const BUILT_IN: Record<string, Row[]> = {
  paul: [
    ['j1', '1st Journey', C.j1, 'Acts 13–14', 'J1'],
    ['j2', '2nd Journey', C.j2, 'Acts 15:36–18:22', 'J2'],
    ['j3', '3rd Journey', C.j3, 'Acts 18:23–21:17', 'J3'],
    ['rome', 'Voyage to Rome', C.rome, 'Acts 27–28', 'ROME'],
  ],
  jesus: [
    ['early', 'Birth & Beginnings', C.gold, 'Matt. 1–2; Luke 1–4', 'JESUS_EARLY'],
    ['galilee', 'Galilean Ministry', GREEN, 'Matt. 4–18; Mark 1–9', 'JESUS_GALILEE'],
    ['feasts', 'Journeys to Feasts', BLUE, 'John 2–12', 'JESUS_FEASTS'],
    ['final', 'Final Journey to Jerusalem', C.brown, 'Luke 9–19', 'JESUS_FINAL'],
    [
      'passion',
      'Passion & Resurrection',
      C.burgundy,
      'Matt. 26–28; Luke 24; John 20–21; Acts 1',
      'JESUS_PASSION',
    ],
  ],
  apostles: [
    ['philip', 'Philip', BLUE, 'Acts 8; 21', 'AP_PHILIP'],
    ['peter', 'Peter', C.burgundy, 'Acts 1–11; Gal. 2', 'AP_PETER'],
    ['john', 'John', C.gold, 'Acts 3,8; Rev. 1', 'AP_JOHN'],
    ['thomas', 'Thomas', GREEN, 'John 20; tradition', 'AP_THOMAS'],
  ],
  exodus: [['route', 'Exodus Route', C.brown, 'Exod. 12–40', 'EXODUS']],
  abraham: [['journey', 'Abraham’s Journeys', C.gold, 'Gen. 11–22', 'ABRAHAM']],
  pentecost: [['spread', 'Acts 1:8 Gospel Spread', C.burgundy, 'Acts 1:8', 'GOSPEL_SPREAD']],
};

/** A set that has routes already keeps them. */
export function registerBuiltins(): void {
  const core = window.AtlasCore;
  for (const [id, rows] of Object.entries(BUILT_IN)) {
    const routes = core?.getRoutes(id) ? [] : rows.flatMap(routeOf);
    if (routes.length > 0) core?.registerRoutes(id, routes);
  }
}

function routeOf([key, label, color, ref, stops]: Row): RouteDef | [] {
  const data = window[stops]
    ?.filter(({ c }) => c)
    .map(({ name, c, ref, note, apostolic = '', via }) => ({
      name,
      c,
      ref,
      note,
      apostolic,
      ...(via && { via }),
    }));
  return data ? { key, label, color, ref, data } : [];
}

export const tourTitle = ({ label }: RouteDef) => `Atlas tour — ${label}`;

export function tourText(route: RouteDef): string {
  const stops = route.data.map(
    ({ name, ref, note }, index) =>
      `${index + 1}. ${name}${ref ? ` — ${ref}` : ''}${note ? `\n   ${note}` : ''}`,
  );
  return [tourTitle(route) + (route.ref ? ` (${route.ref})` : ''), ...stops].join('\n');
}

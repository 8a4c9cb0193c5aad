/*
 * Turns the built-in journeys into routes of the atlas core, and writes a route out as plain text.
 * registerBuiltins runs each set's journeys through routeOf, which reads the stops from the window
 * property that the journey names, so those lists must be there before it is called.
 */
import { JOURNEYS, type Journey } from '../../core/journeys';
import type { RouteDef } from '../../core/records';

/** Makes the journeys of the built-in map sets into routes. A set that has routes already keeps them. */
export function registerBuiltins(): void {
  const core = window.AtlasCore;
  for (const [id, journeys] of Object.entries<Journey[]>(JOURNEYS)) {
    const routes = core?.getRoutes(id) ? [] : journeys.flatMap(routeOf);
    if (routes.length > 0) core?.registerRoutes(id, routes);
  }
}

function routeOf({ stops, ...about }: Journey): RouteDef | [] {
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
  // The empty array makes flatMap drop a journey whose stops aren't loaded, so no route without
  // data is registered.
  return data ? { ...about, data } : [];
}

export const tourTitle = ({ label }: RouteDef) => `Atlas tour — ${label}`;

export function tourText(route: RouteDef): string {
  const stops = route.data.map(
    ({ name, ref, note }, index) =>
      `${index + 1}. ${name}${ref ? ` — ${ref}` : ''}${note ? `\n   ${note}` : ''}`,
  );
  return [tourTitle(route) + (route.ref ? ` (${route.ref})` : ''), ...stops].join('\n');
}

import { grouped } from '../../basics/grouped';
import { sameJson } from '../json';
import { joinOrders, joinRows, type LevelOf, type Rows } from './orders';

/** Something as it was, and what two versions have made of it. */
export type Three<Version> = [before: Version, ours: Version, others: Version];

/** What only one has changed is as that one has it. */
export const joinValues = <Value>(was: Value, here: Value, there: Value): Value =>
  here === undefined || (there !== undefined && sameJson(here, was)) ? (there ?? was) : here;

/** In which place each thing stands, by its name; the things of one place in their order. */
export type Places<Name> = ReadonlyMap<Name, Name>;

/**
 * What stands in each place, after two versions have added or moved some of it, or have made two places one. It tells also of what
 * they have taken out.
 */
export function joinPlaces<Name>(
  versions: Three<Places<Name>>,
  levelOf: LevelOf<Name> = () => 0,
): Map<Name, Name[]> {
  const [was, ours, others] = versions;
  const rows = versions.map(rowsOf) as Three<Map<Name, Name[]>>;
  const [, rowsHere, rowsThere] = rows;

  function placeOf(name: Name): Name | undefined {
    const [old, here, there] = versions.map((version) => version.get(name));
    const [isNewHere, isNewThere] = [here, there].map((place) => place !== undefined && place !== old);
    // Where one has moved a thing, and the other all that stood there, that one knew better what it is about.
    const isTheirs =
      isNewThere && (!isNewHere || (old !== undefined && !rowsHere.has(old) && rowsThere.has(old)));
    if (isTheirs) return placeIn(name, there as Name, [others, rowsThere], [ours, rowsHere]);
    return isNewHere ? placeIn(name, here as Name, [ours, rowsHere], [others, rowsThere]) : old;
  }

  type Version = [places: Places<Name>, rows: Map<Name, Name[]>];

  /** Something comes where a version has it. If the other one has nothing left there, it goes along with its neighbour. */
  function placeIn(name: Name, place: Name, [, own]: Version, [other, left]: Version): Name {
    const row = own.get(place) ?? [];
    const isOld = (found: Name) => found !== place && was.get(found) === place && other.has(found);
    const neighbour = row.slice(0, row.indexOf(name)).findLast(isOld) ?? row.find(isOld);
    const isLeft = left.has(place) || other.has(place);
    return neighbour === undefined || isLeft ? place : (other.get(neighbour) ?? place);
  }

  const names = new Set(versions.flatMap((version) => [...version.keys()]));
  const places = new Map([...names].map((name) => [name, placeOf(name)]));
  for (let circle = circleIn(places); circle.length > 0; circle = circleIn(places))
    for (const name of circle) places.set(name, was.get(name));
  const order = joinOrders(rows.map((row) => [...row.keys()]) as Three<Name[]>);
  // That a whole place has moved doesn't change the order of what has come from there.
  const placed = rows.map((row) =>
    grouped(
      order.flatMap((from) => row.get(from)?.map((name) => ({ name, from })) ?? []),
      ({ name }) => places.get(name),
    ),
  );
  const rowsIn = (place: Name, version: (typeof placed)[number]): Rows<Name> => {
    const from = grouped(version.get(place) ?? [], (thing) => thing.from);
    const own = from.get(place) ?? [];
    from.delete(place);
    return [own, ...from.values()].map((row) => row.map(({ name }) => name)) as Rows<Name>;
  };
  return new Map(
    order.map((place) => [
      place,
      joinRows(placed.map((version) => rowsIn(place, version)) as Three<Rows<Name>>, levelOf),
    ]),
  );
}

/** Things of which each stands in the next: two versions may have put one into the other. */
function circleIn<Name>(places: ReadonlyMap<Name, Name | undefined>): Name[] {
  const seen = new Set<Name>();
  for (const first of places.keys()) {
    const way: Name[] = [];
    let name: Name | undefined = first;
    while (name !== undefined && !seen.has(name)) {
      seen.add(name);
      way.push(name);
      name = places.get(name);
    }
    const from = name === undefined ? -1 : way.indexOf(name);
    if (from >= 0 && way.length - from > 1) return way.slice(from);
  }
  return [];
}

/** The things in each place. */
export const rowsOf = <Name>(places: Places<Name>): Map<Name, Name[]> =>
  grouped(places.keys(), (name) => places.get(name) as Name);

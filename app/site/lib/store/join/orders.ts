import { commonParts } from './lists';
import type { Three } from './places';

/** How far in something stands in its list: what is further in below it goes on with it. */
export type LevelOf<Name> = (name: Name) => number;

/** A list as a version has it, and after it the rows of what stands elsewhere in that version, but belongs here now. */
export type Rows<Name> = [own: Name[], ...fromElsewhere: Name[][]];

/**
 * The order of all that two versions of a list have, and of what they have taken out. What one has added or moved together stands
 * together beside its neighbours there; what both have moved, where `ours` has it.
 */
export const joinOrders = <Name>(versions: Three<Name[]>): Name[] =>
  joinRows(versions.map((list): Rows<Name> => [list]) as Three<Rows<Name>>, () => 0);

export function joinRows<Name>([before, ours, others]: Three<Rows<Name>>, levelOf: LevelOf<Name>): Name[] {
  const was = before.flat();
  if (sameRows(ours, others)) return sameRows(ours, before) ? was : joinRows([before, ours, before], levelOf);
  const known = new Set(was);
  const movedHere = movedIn(before, ours);
  const movedThere = new Set([...movedIn(before, others)].filter((name) => !movedHere.has(name)));
  const moves = [
    { version: ours, moved: movedHere },
    { version: others, moved: movedThere },
  ];
  // What was put beside something that the other one has moved follows that.
  const isBesideTheirs = (row: Name[]) =>
    row.some((name, at) => movedHere.has(name) && movedThere.has(row[at - 1] as Name));
  if (ours.some(isBesideTheirs)) moves.reverse();
  let order = was;
  for (const { version, moved } of moves) {
    const old = version.map((row) => row.filter((name) => known.has(name))) as Rows<Name>;
    order = withChanges(order, old, moved, new Set(), levelOf);
  }
  order = withChanges(order, ours, new Set(), movedThere, levelOf);
  const put = new Set(ours.flat().filter((name) => movedHere.has(name) || !known.has(name)));
  return withChanges(order, others, new Set(), put, levelOf);
}

const sameRows = <Name>(one: Rows<Name>, other: Rows<Name>) =>
  one.length === other.length && one.every((row, at) => isSameRow(row, other[at] ?? []));

const isSameRow = <Name>(one: Name[], other: Name[]) =>
  one.length === other.length && one.every((name, at) => name === other[at]);

/** What a version has put into the list from elsewhere, or has in another order. */
function movedIn<Name>([own, ...elsewhere]: Rows<Name>, [ownNow, ...elsewhereNow]: Rows<Name>): Set<Name> {
  const came = new Set(elsewhere.flat());
  return new Set([
    ...ownNow.filter((name) => came.has(name)),
    ...turnedIn(own, ownNow),
    ...turnedIn([...came], elsewhereNow.flat()),
  ]);
}

/** What both lists have, and one in another order than the other. */
function turnedIn<Name>(before: Name[], after: Name[]): Set<Name> {
  const [known, present] = [new Set(before), new Set(after)];
  const [was, is] = [before.filter((name) => present.has(name)), after.filter((name) => known.has(name))];
  if (isSameRow(was, is)) return new Set();
  const turned = new Set(was);
  for (const [at] of commonParts(was, is)) turned.delete(was[at] as Name);
  return turned;
}

/** An order with what a version has added or moved. `put` is what the other one has added or moved already. */
function withChanges<Name>(
  order: Name[],
  version: Rows<Name>,
  moved: Set<Name>,
  put: Set<Name>,
  levelOf: LevelOf<Name>,
): Name[] {
  const known = new Set(order);
  const stays = (name: Name) => known.has(name) && !moved.has(name);
  if (version.every((row) => row.every(stays))) return order;
  const changed = order.filter((name) => !moved.has(name));

  /** Puts the part of a row from `begin` to `end` where it stands there; `present` is all of that row. */
  function putPart(row: Name[], present: Set<Name>, begin: number, end: number): void {
    const part = row.slice(begin, end);
    const [last, next] = [row[begin - 1], row[end]];
    const isHere = (name: Name) => present.has(name);
    // What ends the list ends it still, whatever the other one has moved.
    let from = next === undefined ? changed.findLastIndex(isHere) + 1 : changed.indexOf(last as Name) + 1;
    let to = next === undefined ? changed.length : changed.indexOf(next);
    // A row from elsewhere neither begins nor ends it.
    if (row !== version[0] && last === undefined) from = to;
    if (row !== version[0] && next === undefined) to = from;
    const between = changed.slice(from, to);
    const isParted = from > to || between.some(isHere);
    if (isParted) {
      changed.splice(placeBeside(row, begin, end) ?? from, 0, ...part);
      return;
    }
    const theirs = between.slice(
      0,
      [...between, undefined].findIndex((name) => !put.has(name as Name)),
    );
    changed.splice(from, theirs.length, ...inTurn(theirs, part, levelOf));
  }

  /** Where its neighbours were parted, a part stays with those that the other one hasn't moved. */
  function placeBeside(row: Name[], begin: number, end: number): number | undefined {
    const next = row[end];
    const above = row.slice(0, begin).filter(stays);
    const last = above.findLast((name) => !put.has(name));
    if (last === undefined && next !== undefined && !put.has(next)) return changed.indexOf(next);
    const neighbour = last ?? above.at(-1);
    return neighbour === undefined ? undefined : changed.indexOf(neighbour) + 1;
  }

  for (const row of version) {
    if (row.every(stays)) continue;
    const present = new Set(row);
    let begin = 0;
    for (let end = 0; end <= row.length; end++) {
      const name = row[end];
      if (name !== undefined && !stays(name)) continue;
      if (end > begin) putPart(row, present, begin, end);
      begin = end + 1;
    }
  }
  return changed;
}

/** Two rows that came to one place: what goes on with what stands above them comes before what begins something new. */
function inTurn<Name>(first: Name[], second: Name[], levelOf: LevelOf<Name>): Name[] {
  const row: Name[] = [];
  let at = 0;
  let begun = Number.POSITIVE_INFINITY;
  for (const name of second) {
    const level = levelOf(name);
    if (level <= begun) {
      begun = level;
      while (at < first.length && levelOf(first[at] as Name) >= level) row.push(first[at++] as Name);
    }
    row.push(name);
  }
  return [...row, ...first.slice(at)];
}

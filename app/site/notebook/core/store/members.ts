/**
 * What of a note changes by itself, beside its text: on one device it gets a title, on another a tag, and a third moves
 * it. Each keeps its own time, so that none takes the others back.
 */

import { changeTime, latest } from '../../../lib/store/latest';
import { mergeLists } from '../../../lib/store/merge';
import type { Found } from '../../../lib/store/records';
import { type Marks, mergeMarks, removedAt, withChange } from '../../../lib/store/removals';
import type { Versions } from '../../../lib/store/versions';
import type { FormerTitle, NotebookNote, NoteCrossRef, NoteRef } from '../types';

type Members = Pick<
  NotebookNote,
  | 'folder'
  | 'formerFolder'
  | 'staysOut'
  | 'filedAt'
  | 'title'
  | 'titledAt'
  | 'formerTitles'
  | 'tags'
  | 'refs'
  | 'crossRefs'
  | 'takenOff'
>;

/** How one of several things is known: the ids by which it is marked as taken off begin with what makes it the same. */
interface Key {
  ids: [string, ...string[]];
  changedAt: number | undefined;
}

/** The members that hold several things. */
const LISTS = {
  tags: (tag: string): Key => ({ ids: [tag], changedAt: undefined }),
  refs: ({ ref, link, addedAt }: NoteRef) => cardKey(addedAt, ref, link),
  crossRefs: ({ ref, reason, addedAt }: NoteCrossRef) => cardKey(addedAt, ref, reason),
};

/** Two devices may each have attached a card, and an older Quorvel knows it by the time of that. */
function cardKey(addedAt: number, ref: string, rest = ''): Key {
  return { ids: [rest ? `${ref}|${rest}` : ref, `${addedAt}/${ref}`], changedAt: addedAt };
}

type ListName = keyof typeof LISTS;
const listNames = Object.keys(LISTS) as ListName[];

const keyOf = (name: ListName, thing: unknown) => (LISTS[name] as (thing: unknown) => Key)(thing);

const NO_FORMER_FOLDER = { formerFolder: undefined, staysOut: undefined };

/** A changed note with the times of what has changed of it. */
export function withTimes(before: NotebookNote, after: NotebookNote): NotebookNote {
  if (before === after) return after;
  const takenOff = marksAfter(before, after);
  const isMoved = before.folder !== after.folder || before.formerFolder !== after.formerFolder;
  // A name that comes or goes with a card isn't the user's.
  const isTitled = before.title !== after.title && before.refs === after.refs;
  return {
    ...after,
    ...(isMoved && {
      filedAt: changeTime(before.filedAt),
      ...(after.folder && NO_FORMER_FOLDER),
    }),
    ...(isTitled && { titledAt: changeTime(before.titledAt) }),
    ...(takenOff !== after.takenOff && { takenOff }),
  };
}

function marksAfter(before: NotebookNote, after: NotebookNote): Marks | undefined {
  return listNames.reduce<Marks | undefined>((marks, name) => {
    if (before[name] === after[name]) return marks;
    const [was, is] = [before, after].map((note) => thingsIn(note, name)) as [FoundThings, FoundThings];
    const removed = [...was.keys()].filter((id) => !is.has(id));
    const known = marks ?? {};
    const next = withChange(known, name, { before: was, after: is, removed });
    return next === known ? marks : next;
  }, after.takenOff);
}

type FoundThings = Map<string, Found>;

function thingsIn(note: NotebookNote, name: ListName): FoundThings {
  return new Map(
    (note[name] ?? []).flatMap((record) => {
      const { ids, changedAt } = keyOf(name, record);
      return ids.map((id): [string, Found] => [id, { record, changedAt }]);
    }),
  );
}

/** The rest of a note, of which the later version holds as a whole. */
export function withoutMembers<Note extends Members>({
  folder,
  formerFolder,
  staysOut,
  filedAt,
  title,
  titledAt,
  formerTitles,
  tags,
  refs,
  crossRefs,
  takenOff,
  ...rest
}: Note) {
  return rest;
}

/** Each of these members as the device has left it that changed it last, and the lists with the things of both. */
export function mergeMembers(one: NotebookNote, other: NotebookNote): Members {
  const later = latest(one, other, ({ updatedAt = 0 }) => updatedAt);
  const earlier = later === one ? other : one;
  const place = ({ folder, formerFolder, staysOut, filedAt }: NotebookNote) => ({
    folder,
    ...(formerFolder && { formerFolder }),
    ...(staysOut && { staysOut }),
    filedAt,
  });
  const naming = ({ title, titledAt = 0, updatedAt = 0 }: NotebookNote) => ({ title, titledAt, updatedAt });
  const [first, second] = [naming(one), naming(other)];
  const time = first.titledAt === second.titledAt ? 'updatedAt' : 'titledAt';
  const { title, titledAt } = latest(first, second, (named) => named[time]);
  const takenOff =
    one.takenOff || other.takenOff ? mergeMarks(one.takenOff ?? {}, other.takenOff ?? {}) : undefined;
  const lists = listNames
    .filter((name) => one[name] || other[name])
    .map((name) => [name, mergeThings(name, later[name], earlier[name], takenOff)]);
  return {
    ...latest(place(one), place(other), ({ filedAt = 0 }) => filedAt),
    title,
    ...(titledAt > 0 && { titledAt }),
    ...withFormerTitles(one, other.formerTitles),
    ...(takenOff && { takenOff }),
    ...Object.fromEntries(lists),
  };
}

const withFormerTitles = (
  { formerTitles = [] }: NotebookNote,
  others: FormerTitle[] = [],
): Pick<NotebookNote, 'formerTitles'> =>
  formerTitles.length + others.length > 0
    ? { formerTitles: mergeLists(formerTitles, others, { id: ({ title }) => title, time: 'ts' }) }
    : {};

/**
 * Where two devices have each given a note another title, one gives way, though its writer never took it back. And a note that
 * is in a folder remembers no former one: a device may have heard that this was deleted before it heard of the move.
 */
export function settledMembers(
  { base, one, other }: Versions<NotebookNote>,
  joined: NotebookNote,
): Partial<Members> {
  const isNamed = ({ title, titledAt }: NotebookNote) => title !== base.title && titledAt !== base.titledAt;
  const gaveWay = [one, other].every(isNamed)
    ? [one, other].filter(({ title }) => !joined.title.includes(title))
    : [];
  const formerTitles = gaveWay.map(({ title, titledAt = 0 }) => ({ title, ts: titledAt }));
  return {
    ...withFormerTitles(joined, formerTitles),
    ...(joined.folder && NO_FORMER_FOLDER),
  };
}

function mergeThings(
  name: ListName,
  later: unknown[] = [],
  earlier: unknown[] = [],
  marks: Marks = {},
): unknown[] {
  const things = new Map<string, unknown>();
  for (const thing of [...later, ...earlier]) {
    const { ids, changedAt } = keyOf(name, thing);
    const isTakenOff = (id: string) => removedAt(marks, name, id, { record: thing, changedAt }) !== undefined;
    if (ids.some(isTakenOff)) continue;
    // Of two the later stays, so that whoever takes it off has taken off both.
    const known = things.get(ids[0]) ?? thing;
    things.set(
      ids[0],
      latest(known, thing, (one) => keyOf(name, one).changedAt ?? 0),
    );
  }
  return [...things.values()];
}

/** An earlier note for recovery: its title holds again, and what was taken off since is back beside what was added. */
export function withRenewedMembers(note: NotebookNote, today: NotebookNote): NotebookNote {
  const lists = listNames
    .filter((name) => note[name])
    .map((name) => [name, mergeThings(name, note[name], today[name])]);
  const both = { ...note, ...Object.fromEntries(lists), takenOff: today.takenOff };
  const takenOff = marksAfter(today, both);
  return {
    ...both,
    ...(note.title !== today.title && {
      titledAt: changeTime(today.titledAt),
      ...withFormerTitles(today, [{ title: today.title, ts: today.titledAt ?? today.updatedAt ?? 0 }]),
    }),
    ...(takenOff && { takenOff }),
  };
}

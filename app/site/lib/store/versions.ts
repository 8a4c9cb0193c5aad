import { asText } from '../basics/values';
import { goesOnFrom, type JoinBoth } from './join/lists';
import { joinOrders } from './join/orders';
import { joinListed, joinPlainTexts, joinTyped } from './join/texts';
import { sameJson } from './json';
import { latest } from './latest';
import { areApart, asOrigin, originOfJoined, standsAlone, withOrigin } from './origin';
import { coveredOf, recordsOf } from './parts';
import { type Found, withRecords } from './records';
import { isRecord, recordIn } from './storage';
import type { StoreForm } from './synced-store';
import { lastWriting, type Writing, writersAfter } from './writers';

/** Two versions of anything, what both began from, and what holds where both have changed the same. */
export interface Versions<Version> {
  base: Version;
  one: Version;
  other: Version;
  chosen: Version;
}

/**
 * Joins what is neither a record, nor a list of such, nor tags; it is told the name of that member. Undefined where it can't,
 * and then the chosen version holds.
 */
export type JoinRest = (versions: Versions<unknown>, member?: string) => unknown;

/**
 * What only one side has changed is as that side has left it: each member of a record, and each entry of a list. What one
 * side has taken out stays out, unless the other has changed it.
 */
export function joinVersions<Version>(versions: Versions<Version>, joinRest: JoinRest = joinNames): Version {
  function join({ base, one, other, chosen }: Versions<unknown>, member?: string): unknown {
    if (sameJson(one, other)) return chosen;
    if (sameJson(one, base)) return other;
    if (sameJson(other, base)) return one;
    if (one === undefined || other === undefined) return one ?? other;
    if (isRecord(one) && isRecord(other)) {
      const [was, held] = [recordIn(base), recordIn(chosen)];
      const joined = Object.keys({ ...held, ...one, ...other }).map((name) => {
        const versions = { base: was[name], one: one[name], other: other[name], chosen: held[name] };
        return [name, join(versions, name)] as const;
      });
      return Object.fromEntries(joined.filter(([, member]) => member !== undefined));
    }
    const versions = { base, one, other, chosen };
    // Tags are names in every tool.
    const joinMember = member === 'tags' ? joinNames : joinRest;
    return joinEntries(versions) ?? joinMember(versions, member) ?? chosen;
  }

  function joinEntries({ base, one, other, chosen }: Versions<unknown>): unknown[] | undefined {
    const lists = [base ?? [], one, other, chosen];
    const [was, here, there, held] = entriesOf(lists, nameOf) ?? entriesOf(lists, placeOf) ?? [];
    if (!was || !here || !there || !held) return undefined;
    return orderOf(was.keys(), here.keys(), there.keys()).flatMap((name) => {
      const [own, others] = [here.get(name), there.get(name)];
      const chosen = held.get(name) ?? latest(own ?? others, others ?? own, () => 0);
      return join({ base: was.get(name), one: own, other: others, chosen }) ?? [];
    });
  }

  return join(versions as Versions<unknown>) as Version;
}

type Entries = Map<unknown, unknown>;
type NameOf = (entry: Record<string, unknown>, place: number, lists: unknown[][]) => unknown;

const nameOf: NameOf = ({ id, ref }) => id ?? ref;
/** Where nothing names them, entries are known by their places, as long as none has come or gone. */
const placeOf: NameOf = (_, place, lists) =>
  lists.every(({ length }) => length === lists[0]?.length) ? place : undefined;

/** The records of lists by their names; nothing for lists whose entries can't be told apart. */
function entriesOf(lists: unknown[], name: NameOf): Entries[] | undefined {
  if (!lists.every((list) => Array.isArray(list) && list.every(isRecord))) return undefined;
  const all = lists as Record<string, unknown>[][];
  const entries = all.map((list) => new Map(list.map((entry, place) => [name(entry, place, all), entry])));
  const areNamed = entries.every((each, index) => each.size === all[index]?.length && !each.has(undefined));
  return areNamed ? entries : undefined;
}

/** Two versions, the same one first whichever side it is on. */
function inFixedOrder<Version>(
  one: Version,
  other: Version,
  contentOf: (version: Version) => unknown,
): Version[] {
  const [first, second] = [contentOf(one), contentOf(other)];
  return latest(first, second, () => 0) === first ? [one, other] : [other, one];
}

/** The names in the order that either has given them; the same one whichever side is which. */
function orderOf<Name>(base: Iterable<Name>, one: Iterable<Name>, other: Iterable<Name>): Name[] {
  const [first = [], second = []] = inFixedOrder([...one], [...other], (names) => names);
  return joinOrders([[...base], first, second]);
}

/**
 * Tags and the like. Of anything else no entry can be taken from here and another from there. A tag that the two write otherwise
 * is one.
 */
function joinNames({ base, one, other, chosen }: Versions<unknown>, member?: string): unknown {
  const [was, here, there, held] = [base ?? [], one, other, chosen ?? []].map(
    (found) => areNames(found) && new Set(found),
  );
  if (!was || !here || !there || !held) return undefined;
  const stays = (name: string) => !was.has(name) || (here.has(name) && there.has(name));
  return orderOf(was, here, there)
    .filter(stays)
    .filter((name, place, all) => member !== 'tags' || place === all.findIndex(isSameTag(name)));
}

const isSameTag = (name: string) => (other: string) => other.toLowerCase() === name.toLowerCase();

/** For records with short texts and titles. Where two devices have written one anew, it has both. */
export const joinTextsOf =
  ({ texts = [], titles = [] }: { texts?: string[]; titles?: string[] }): JoinRest =>
  (versions, member = '') => {
    const { base = '', one, other } = versions;
    if (titles.includes(member)) return joinTitles(asText(base), asText(one), asText(other));
    if (!texts.includes(member)) return joinNames(versions, member);
    const both = inFixedOrder(String(one), String(other), (text) => text) as [string, string];
    return joinPlainTexts(String(base), ...both) ?? both.filter(standsAlone).join('\n\n');
  };

/** A title that two have changed shows both, until somebody chooses: it has no other place where its writer would find it. */
export function joinTitles(base: string, one: string, other: string): string {
  if (other === base) return one;
  if (one === base) return other;
  const [was, here, there] = [base, one, other].map((title) => title.split(' / ')) as [
    string[],
    string[],
    string[],
  ];
  const stays = (name: string) => !was.includes(name) || (here.includes(name) && there.includes(name));
  // Of several names, one device may have chosen this and another that.
  const isAnyLeft = [...here, ...there].some(stays);
  const titles = [here, there].map((names) => (isAnyLeft ? names.filter(stays) : names).join(' / ')) as [
    string,
    string,
  ];
  const names = inFixedOrder(...titles, (title) => title)
    .filter((title, place, both) => title && standsAlone(title, place, both))
    .flatMap((title) => title.split(' / '));
  return [...new Set(names)].join(' / ');
}

function areNames(found: unknown): found is string[] {
  return (
    Array.isArray(found) &&
    found.every((entry) => typeof entry === 'string') &&
    new Set(found).size === found.length
  );
}

type Form<T> = Pick<
  StoreForm<T>,
  'merge' | 'records' | 'lasting' | 'time' | 'written' | 'historyWithout' | 'joinRest' | 'settled'
>;
type Fields = Record<string, unknown>;

/** Gives a record's version for the merged value, by its id. */
type Change = (id: string, found: Found) => unknown;

/**
 * Merges two versions of a store's value that both began from `base`: each record by the rule of `joinVersions`. Where both
 * have changed the same, and where no common version is known, the store's own merge decides. With `isOneDevice`, two of its
 * windows have written at once, and the name of the writer doesn't tell that neither had seen the other's text.
 */
export function mergeSince<T>(form: Form<T>, base: T, one: T, other: T, isOneDevice = false): T {
  const merged = form.merge(one, other);
  const [was, here, there] = [base, one, other].map((value) => versionsIn(form, value));
  let hasMore = false;
  const joined = withVersions(form, merged, (id, { record, changedAt, blank }) => {
    const [known, own, others] = [was, here, there].map((versions) => versions?.get(id));
    const before = known ?? (blank && { record: blank, changedAt: 0 });
    if (!before || !own || !others || !isLater(own, before) || !isLater(others, before)) return record;
    const all = [before, own, others, { record }].map((version) => version.record);
    const { lasting } = form;
    const isClosed = all.some((version) => version !== blank && lasting?.isClosed?.(version));
    if (!all.every(isRecord) || (isClosed && !lasting?.covered)) return record;
    const [base, one, other, chosen] = all as [Fields, Fields, Fields, Fields];
    if (sameJson(one, base) || sameJson(other, base)) return record;
    // Who wrote a text is told of that very text, and the store's merge has chosen it by that.
    const joined = withOrigin(joinVersions({ base, one, other, chosen }, form.joinRest), chosen);
    const both = {
      ...joined,
      ...(isClosed && lasting
        ? coveredOf(lasting, chosen)
        : joinWritten(form, { base, one, other, chosen }, isOneDevice)),
      ...form.settled?.({ base, one, other, chosen }, joined),
    };
    if (sameJson(both, chosen)) return record;
    hasMore = true;
    return changedAt === undefined ? both : { ...both, ...laterTimes(before, chosen, changedAt) };
  });
  // The store's own rules have the last word.
  return hasMore ? form.merge(joined, merged) : merged;
}

/**
 * The text that two devices have changed apart, with both changes. Where they can't be joined, nothing; but for one with a
 * History, in which stands what gives way: then that is one sentence, and not all that its writer has written.
 */
function joinWritten<T>(
  { written: member = '', historyWithout }: Form<T>,
  { base, one, other, chosen }: Versions<Fields>,
  isOneDevice: boolean,
): Fields | undefined {
  const { writers } = asOrigin(chosen);
  if (!writers || !(isOneDevice || areApart(asOrigin(one), asOrigin(other)))) return undefined;
  const versions = [base, ...inFixedOrder(one, other, (version) => version[member])];
  const [was, here, there] = versions.map((version) => version[member]);
  const areTyped = isOneDevice && [was, here, there].every((version) => typeof version === 'string');
  const whole = areTyped
    ? joinTyped(String(was), String(here), String(there))
    : joinContents(was, here, there);
  const isHereChosen = sameJson(here, chosen[member]);
  // What was written stays, whoever has taken it out.
  const settle: JoinBoth<string> = (_, ours, others) =>
    ours.length > 0 && (isHereChosen || others.length === 0) ? ours : others;
  const keepBoth: JoinBoth<string> = (_, ...both) => both.flat();
  // Without a History, a text that is still the same has both sentences, and one that was written anew stands beside the other.
  const isSameText = [here, there].every((text) => goesOnFrom([String(was)], [String(text)]));
  const joined =
    whole ??
    (historyWithout || isSameText
      ? joinContents(was, here, there, historyWithout ? settle : keepBoth)
      : undefined);
  if (joined === undefined) return undefined;
  const both = [one, other].map((version) => lastWriting(asOrigin(version).writers ?? {}));
  const isInText = ({ by, ts }: Omit<Writing, 'body'>) =>
    whole !== undefined && both.some((writing) => writing.by === by && writing.ts === ts);
  return {
    ...(historyWithout && { history: historyWithout(isInText, chosen) }),
    // A text that has stood its ground is still its writers': who locks or removes it there, knows it.
    ...(!sameJson(joined, chosen[member]) && {
      texts: undefined,
      ...(isOneDevice ? { writers: writersAfter({ writers, time: 0 }, true) } : originOfJoined(writers)),
    }),
    [member]: joined,
  };
}

function joinContents(was: unknown, here: unknown, there: unknown, settle?: JoinBoth<string>): unknown {
  if (Array.isArray(was) && Array.isArray(here) && Array.isArray(there)) return joinListed(was, here, there);
  const areTexts = [was, here, there].every((version) => typeof version === 'string');
  return areTexts ? joinPlainTexts(was as string, here as string, there as string, settle) : undefined;
}

const isLater = (version: Found, base: Found) => (version.changedAt ?? 0) >= (base.changedAt ?? 0);

/**
 * What tells the time of a joined record: that is later than both versions, whichever devices they meet on. Two devices may
 * have come to the same time, and then it is the base's, too.
 */
function laterTimes(base: Found, chosen: Fields, changedAt: number): Fields {
  const was = base.changedAt === changedAt ? {} : (base.record as Fields);
  const names = Object.keys(chosen).filter((name) => chosen[name] === changedAt && was[name] !== changedAt);
  return Object.fromEntries(names.map((name) => [name, changedAt + 1]));
}

/** A value's records by their ids, also those inside others. */
export function versionsIn<T>(form: Form<T>, value: T): Map<string, Found> {
  const all = new Map<string, Found>();
  withVersions(form, value, (id, found) => {
    all.set(id, found);
    return found.record;
  });
  return all;
}

/** Changes the records of a value, those inside others first. A value that has a time is one itself. */
export function withVersions<T>(
  { records, lasting, time }: Omit<Form<T>, 'merge'>,
  value: T,
  change: Change,
): T {
  if (time) return change('', { record: value, changedAt: Number(value[time]) }) as T;
  const ids = new Set(lasting && recordsOf(lasting, value).keys());
  const next = records
    ? withRecords(records, value, (id, found) => (ids.has(id) ? found.record : change(id, found)))
    : value;
  if (!lasting) return next;
  const changed = [...recordsOf(lasting, next)].map(
    ([id, record]) =>
      [id, change(id, { record, changedAt: lasting.changedAt(record), blank: lasting.blank })] as const,
  );
  return lasting.with(next, new Map(changed));
}

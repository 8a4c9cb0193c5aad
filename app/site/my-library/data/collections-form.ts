/** The user's collections, and which items they hold. */

import { onceEach } from '../../lib/basics/once-each';
import { asText, asTime } from '../../lib/basics/values';
import { holdersAmong } from '../../lib/store/holders';
import { sameJson } from '../../lib/store/json';
import { changeTime, compareTexts } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { namesakesIn } from '../../lib/store/namesakes';
import { type Lasting, recordsOf } from '../../lib/store/parts';
import { parseList, type Sieve } from '../../lib/store/records';
import { recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { joinTextsOf } from '../../lib/store/versions';
import { textsOf } from './items';
import type { Collection, Memberships } from './types';

export interface CollectionsState {
  collections: Collection[];
  /** The entry of an item that is in no collection any more is emptied, never removed. */
  memberships: Memberships;
  /** By item, when the user last changed its entry. Without a time it is of an older Quorvel. */
  filed?: Record<string, number>;
}

/** An item's entry with its time. The later one counts, so that nothing else has to tell what was taken out. */
interface Filing {
  ids: string[];
  at: number;
}

const idOf = ({ id }: Collection) => id;

const lasting: Lasting<CollectionsState> = {
  each(state, take) {
    for (const itemId of Object.keys(state.memberships)) take(itemId, filingOf(state, itemId));
  },
  with: ({ collections }, records) => stateOf(collections, records as Map<string, Filing>),
  changedAt: (record) => (record as Filing).at,
  blank: { ids: [], at: 0 } satisfies Filing,
};

export const collectionsStore: StoreParts<CollectionsState> = {
  key: 'qv_my_library_meta_v1_',
  perUser: true,
  tool: 'my_library_meta',
  empty: { collections: [], memberships: {} },
  parse,
  merge,
  records,
  renew,
  holders: ({ collections, memberships }) =>
    holdersAmong(collections.map(idOf), Object.values(memberships).flat()),
  unfiled(state, ids) {
    const filings = Object.keys(state.memberships).map((itemId): [string, Filing] => {
      const filing = filingOf(state, itemId);
      return [itemId, { ...filing, ids: filing.ids.filter((id) => !ids.has(id)) }];
    });
    return stateOf(state.collections, filings);
  },
  joinRest: joinTextsOf({ titles: ['name'] }),
  lasting,
};

function parse(found: unknown): CollectionsState {
  const { collections, memberships, filed } = recordIn(found);
  const times = recordIn(filed);
  const filings = Object.entries(recordIn(memberships)).map(([itemId, ids]): [string, Filing] => [
    itemId,
    { ids: textsOf(ids), at: Object.hasOwn(times, itemId) ? asTime(times[itemId]) : 0 },
  ]);
  return stateOf(parseList(collections, asCollection), filings);
}

function stateOf(collections: Collection[], filings: Iterable<[string, Filing]>): CollectionsState {
  const all = [...filings];
  const filed = all.filter(([, { at }]) => at > 0).map(([itemId, { at }]) => [itemId, at]);
  return {
    collections,
    memberships: Object.fromEntries(all.map(([itemId, { ids }]) => [itemId, ids])),
    ...(filed.length > 0 && { filed: Object.fromEntries(filed) }),
  };
}

const filedAt = ({ filed = {} }: CollectionsState, itemId: string) =>
  Object.hasOwn(filed, itemId) ? (filed[itemId] ?? 0) : 0;

const filingOf = (state: CollectionsState, itemId: string): Filing => ({
  ids: state.memberships[itemId] ?? [],
  at: filedAt(state, itemId),
});

function asCollection({
  id,
  name,
  color,
  created,
  updated,
}: Record<string, unknown>): Collection | undefined {
  if (!asText(id)) return undefined;
  return {
    id: asText(id),
    name: asText(name),
    color: asText(color),
    created: asTime(created),
    updated: asTime(updated),
  };
}

/** Merges two devices' collections: each in its later version, and so what is said of each item. */
function merge(one: CollectionsState, other: CollectionsState): CollectionsState {
  const collections = mergeLists<Collection>(one.collections, other.collections, {
    id: idOf,
    time: 'updated',
    order: (a, b) => a.created - b.created,
  });
  const filings = recordsOf(lasting, one) as Map<string, Filing>;
  lasting.each(other, (itemId, record) => {
    const [own, others] = [filings.get(itemId), record as Filing];
    filings.set(itemId, own ? laterOf(own, others) : others);
  });
  return stateOf(collections, filings);
}

/** Of two entries as old, which those without a time are, both count. */
function laterOf(one: Filing, other: Filing): Filing {
  if (one.at !== other.at) return one.at > other.at ? one : other;
  return sameJson(one, other)
    ? one
    : { ...one, ids: [...new Set([...one.ids, ...other.ids])].sort(compareTexts) };
}

const undatedIn = onceEach((state: CollectionsState) =>
  Object.keys(state.memberships).filter((itemId) => filedAt(state, itemId) === 0),
);

/** Takes out what was removed. An older Quorvel has marked each item that was taken out of a collection, by the ids of both. */
function records(state: CollectionsState, sieve: Sieve): CollectionsState {
  const collections = sieve.list(state.collections, idOf, 'updated');
  const undated = undatedIn(state);
  if (undated.length === 0) return { ...state, collections };
  const entries = undated.map((itemId) => [
    itemId,
    sieve.list(state.memberships[itemId] ?? [], (id) => `${id}/${itemId}`),
  ]);
  return { ...state, collections, memberships: { ...state.memberships, ...Object.fromEntries(entries) } };
}

export const shownIds = onceEach(({ collections }: CollectionsState) =>
  namesakesIn(collections, ({ created }) => created),
);

/**
 * What is in which of the collections that there are. The entries know deleted ones, too: another device may have gone on with one, which
 * is then back with all that it held.
 */
export const membershipsIn = onceEach((state: CollectionsState): Memberships => {
  const shown = shownIds(state);
  const idsIn = (ids: string[]) =>
    ids.every((id) => shown.get(id) === id) ? ids : [...new Set(ids.flatMap((id) => shown.get(id) ?? []))];
  return Object.fromEntries(Object.entries(state.memberships).map(([itemId, ids]) => [itemId, idsIn(ids)]));
});

/** Each item as it was filed earlier, but for what the user has done since the recovery began. */
function renew(earlier: CollectionsState, present: CollectionsState, until: number): CollectionsState {
  const filings = Object.keys(earlier.memberships).map((itemId): [string, Filing] => {
    const [before, today] = [earlier, present].map((state) => filingOf(state, itemId)) as [Filing, Filing];
    const isRenewed = today.at <= until && !sameJson(today.ids, before.ids);
    return [itemId, isRenewed ? { ...before, at: changeTime(today.at) } : before];
  });
  return stateOf(earlier.collections, filings);
}

/** A copy of the ids of an item's collections. The item's own id is any text, "constructor" too. */
export function collectionsOf(memberships: Memberships, itemId: string): string[] {
  return Object.hasOwn(memberships, itemId) ? [...(memberships[itemId] ?? [])] : [];
}

/** Items with other collections than before. What stays as it was keeps its time. */
export function withFilings(state: CollectionsState, changes: Map<string, string[]>): CollectionsState {
  const filings = recordsOf(lasting, state) as Map<string, Filing>;
  for (const [itemId, ids] of changes) {
    const before = filings.get(itemId);
    if (!sameJson(before?.ids, ids)) filings.set(itemId, { ids, at: changeTime(before?.at) });
  }
  return stateOf(state.collections, filings);
}

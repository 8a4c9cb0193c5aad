/** The user's collections, and which items they hold. */

import { asText, asTime } from '../../lib/basics/values';
import { compareTexts } from '../../lib/store/latest';
import { mergeLists } from '../../lib/store/merge';
import { parseList, type Sieve } from '../../lib/store/records';
import { recordIn } from '../../lib/store/storage';
import type { StoreParts } from '../../lib/store/synced-store';
import { textsOf } from './items';
import type { Collection, Memberships } from './types';

export interface CollectionsState {
  collections: Collection[];
  /** The entry of an item that is in no collection any more is emptied, never removed. */
  memberships: Memberships;
}

const idOf = ({ id }: Collection) => id;

/** The name under which it is marked that an item was taken out of a collection. */
export const membershipMark = (collectionId: string, itemId: string) => `${collectionId}/${itemId}`;

export const collectionsStore: StoreParts<CollectionsState> = {
  key: 'qv_my_library_meta_v1_',
  perUser: true,
  tool: 'my_library_meta',
  empty: { collections: [], memberships: {} },
  parse,
  merge,
  records,
};

function parse(found: unknown): CollectionsState {
  const { collections, memberships } = recordIn(found);
  return {
    collections: parseList(collections, asCollection),
    memberships: mapEntries(recordIn(memberships), textsOf),
  };
}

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

/** Merges two devices' collections: each in its later version, and each item in the collections of both. */
function merge(one: CollectionsState, other: CollectionsState): CollectionsState {
  const ofBoth = (itemId: string) => [one, other].flatMap((meta) => collectionsOf(meta.memberships, itemId));
  return {
    collections: mergeLists<Collection>(one.collections, other.collections, {
      id: idOf,
      time: 'updated',
      order: (a, b) => a.created - b.created,
    }),
    memberships: mapEntries({ ...one.memberships, ...other.memberships }, (_, itemId) =>
      [...new Set(ofBoth(itemId))].sort(compareTexts),
    ),
  };
}

/** Takes out what was removed. A deleted collection takes its memberships along, so that one mark does for all. */
function records(meta: CollectionsState, sieve: Sieve): CollectionsState {
  const collections = sieve.list(meta.collections, idOf, 'updated');
  const gone = meta.collections.map(idOf).filter((id) => !collections.some((kept) => kept.id === id));
  const memberships = mapEntries(meta.memberships, (ids, itemId) =>
    sieve.list(ids, (id) => membershipMark(id, itemId)).filter((id) => !gone.includes(id)),
  );
  return { collections, memberships };
}

/** A copy of the ids of an item's collections. The item's own id is any text, "constructor" too. */
export function collectionsOf(memberships: Memberships, itemId: string): string[] {
  return Object.hasOwn(memberships, itemId) ? [...(memberships[itemId] ?? [])] : [];
}

export function withoutCollection(
  { collections, memberships }: CollectionsState,
  id: string,
): CollectionsState {
  return {
    collections: collections.filter((collection) => collection.id !== id),
    memberships: mapEntries(memberships, (ids) => ids.filter((other) => other !== id)),
  };
}

function mapEntries<Entry>(
  entries: Record<string, Entry>,
  change: (entry: Entry, itemId: string) => string[],
): Memberships {
  return Object.fromEntries(
    Object.entries(entries).map(([itemId, entry]) => [itemId, change(entry, itemId)]),
  );
}

import { onceEach } from '../../../lib/basics/once-each';
import { compareTexts, latest } from '../../../lib/store/latest';
import { mergeLists } from '../../../lib/store/merge';
import { parseList } from '../../../lib/store/records';
import { isRecord, recordIn } from '../../../lib/store/storage';
import type { StoreForm } from '../../../lib/store/synced-store';
import { textOf } from '../normalise';
import type { Snapshot, SnapshotMap } from '../types';

export const SNAPSHOTS_KEY = 'bx_snapshots_v1';

const MAX_AUTOMATIC = 20;
/** How many characters all automatic snapshots may take, since a page holds them: twenty of each of thirty sermons. */
export const MAX_SIZE = 16_000_000;

export const markId = (docId: string, snapshotId: string) => `${docId}/${snapshotId}`;

export const snapshotsForm = {
  empty: {} as SnapshotMap,
  parse: (found) => mapLists(recordIn(found), (list) => parseList(list, asSnapshot)),
  merge: mergeSnaps,
  records: (map, sieve) =>
    mapLists(map, (list, docId) => sieve.list(list, ({ id }) => markId(docId, id), 'ts')),
  lasting: {
    each(map, take) {
      for (const [docId, list] of Object.entries(map)) {
        for (const snapshot of list) take(markId(docId, snapshot.id), snapshot);
      }
    },
    with(_, snapshots) {
      const map: SnapshotMap = {};
      for (const [id, snapshot] of snapshots) {
        const docId = id.slice(0, id.lastIndexOf('/'));
        map[docId] = [...listOf(map, docId), snapshot as Snapshot];
      }
      return map;
    },
    changedAt: (snapshot) => (snapshot as Snapshot).ts,
  },
} satisfies StoreForm<SnapshotMap>;

function asSnapshot(found: Record<string, unknown>): Snapshot | undefined {
  const { id, ts, name, auto, doc } = found;
  if (!textOf(id) || !isRecord(doc)) return undefined;
  return { ...found, id: textOf(id), ts: Number(ts) || 0, name: textOf(name), auto: auto === true, doc };
}

export function listOf(map: SnapshotMap, docId: string): Snapshot[] {
  return (Object.hasOwn(map, docId) && map[docId]) || [];
}

/** Changes the list of each document. A document without snapshots has no entry. */
function mapLists<List>(
  map: Record<string, List>,
  change: (list: List, docId: string) => Snapshot[],
): SnapshotMap {
  const entries = Object.entries(map).map(([docId, list]) => [docId, change(list, docId)] as const);
  return Object.fromEntries(entries.filter(([, list]) => list.length > 0));
}

function mergeSnaps(one: SnapshotMap, other: SnapshotMap): SnapshotMap {
  const namedAt = (snapshot: Snapshot) => (snapshot.auto ? 0 : Number(snapshot.namedAt) || 1);
  const both = mapLists({ ...one, ...other }, (_, docId) =>
    mergeLists(listOf(one, docId), listOf(other, docId), {
      id: ({ id }) => id,
      time: 'ts',
      join: (later, earlier) => (later.ts > earlier.ts ? later : latest(later, earlier, namedAt)),
    }),
  );
  return trimmed(both);
}

/** The automatic snapshots of all documents, oldest first. */
export function automaticOnes(map: SnapshotMap): { docId: string; snapshot: Snapshot }[] {
  return Object.entries(map)
    .flatMap(([docId, list]) => list.filter(({ auto }) => auto).map((snapshot) => ({ docId, snapshot })))
    .sort(({ snapshot: a }, { snapshot: b }) => a.ts - b.ts || compareTexts(b.id, a.id));
}

/** Snapshots are never changed in place: so a new one costs the measuring of one. */
const sizeOf = onceEach((snapshot: Snapshot) => JSON.stringify(snapshot).length);

/**
 * Without the oldest automatic snapshots: those too many for their document, and those too much for a page to hold. These
 * go where a document has the most, so that each keeps its last ones.
 */
export function trimmed(map: SnapshotMap): SnapshotMap {
  const few = mapLists(map, (list) => {
    const surplus = new Set(list.filter(({ auto }) => auto).slice(MAX_AUTOMATIC));
    return surplus.size > 0 ? list.filter((snapshot) => !surplus.has(snapshot)) : list;
  });
  const automatic = automaticOnes(few);
  let excess = automatic.reduce((sum, { snapshot }) => sum + sizeOf(snapshot), 0) - MAX_SIZE;
  if (excess <= 0) return few;
  const dropped = new Set<Snapshot>();
  for (const snapshot of mostPlentifulFirst(automatic).slice(0, -1)) {
    if (excess <= 0) break;
    dropped.add(snapshot);
    excess -= sizeOf(snapshot);
  }
  return mapLists(few, (list) => list.filter((snapshot) => !dropped.has(snapshot)));
}

/** Those that have the most newer ones of their document come first, and among them the oldest. */
function mostPlentifulFirst(oldestFirst: ReturnType<typeof automaticOnes>): Snapshot[] {
  const counts = new Map<string, number>();
  const ranked = oldestFirst.toReversed().map(({ docId, snapshot }) => {
    const newer = counts.get(docId) ?? 0;
    counts.set(docId, newer + 1);
    return { snapshot, newer };
  });
  return ranked
    .reverse()
    .sort((a, b) => b.newer - a.newer)
    .map(({ snapshot }) => snapshot);
}

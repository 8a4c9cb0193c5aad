/*
 * Holds the sources by id and turns what they list into uniform items. `readAll` gathers the
 * entries of the sources, has each one drafted and completed by `finalizeItem`, sorts by time,
 * lets the caller choose, and only then copies the chosen items and adds their collections.
 * `summaries` reads the same sources for counts and figures. Calls into a source go through
 * `attempt`, so that an error costs one entry or one figure and not the list.
 */
import { attemptWith } from '../../lib/basics/errors';
import { onceEach } from '../../lib/basics/once-each';
import { asText } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';
import { collectionsOf } from './collections-form';
import { normTags } from './items';
import type { Memberships, MyLibraryData, SourceSpec, SourceSummary, UnifiedItem } from './types';

interface Registered {
  /**
   * `toItem` here completes a draft, whereas the `toItem` of the source makes the draft out of an
   * entry.
   */
  source: SourceSpec;
  toItem(draft: Record<string, unknown>): UnifiedItem | undefined;
}

/** The sources of the library. One that fails takes nothing of the others with it. */
export function createRegistry(builtIn: SourceSpec[]) {
  // A map keeps the place of a key that is set again, so a source that replaces another also takes
  // over its rank among items of the same time.
  const sources = new Map<string, Registered>();
  // Ours give the same draft until its record changes. Another module may change what it gave.
  for (const source of builtIn) {
    sources.set(source.id, { source, toItem: onceEach((draft) => finalizeItem(draft, source)) });
  }

  const register: MyLibraryData['registerSource'] = (source) => {
    if (!isRecord(source) || !asText(source.id) || typeof source.list !== 'function') return null;
    sources.set(asText(source.id), { source, toItem: (draft) => finalizeItem(draft, source) });
    return source;
  };

  /** Of thousands, those that aren't chosen are spared the work of being made anew. */
  function readAll(memberships: Memberships, choose = (items: UnifiedItem[]) => items): UnifiedItem[] {
    // The sort is stable: items of the same time stay in the order of their sources and, within
    // one, of its entries.
    const items = [...sources.values()].flatMap(itemsOf).sort((a, b) => b.at - a.at);
    // The copy keeps callers from changing the kept items, whose `tags` array would otherwise be
    // shared. `raw` is still the same object.
    return choose(items).map((item) => ({
      ...item,
      tags: [...item.tags],
      collections: collectionsOf(memberships, item.id),
    }));
  }

  return { register, readAll, summaries: () => [...sources.values()].map(({ source }) => summaryOf(source)) };
}

function entriesOf(source: SourceSpec): unknown[] {
  // Whatever isn't an array, also the nothing that a failure leaves, counts as no entries.
  const entries = attempt(() => source.list());
  return Array.isArray(entries) ? entries : [];
}

function itemsOf({ source, toItem }: Registered): UnifiedItem[] {
  function read(entry: unknown): UnifiedItem | undefined {
    const draft = source.toItem ? source.toItem(entry) : entry;
    return isRecord(draft) ? toItem(draft) : undefined;
  }
  // Each entry is attempted by itself. One that gives nothing becomes an empty array, which
  // `flatMap` leaves out.
  return entriesOf(source).flatMap((entry) => attempt(() => read(entry)) ?? []);
}

function finalizeItem(draft: Record<string, unknown>, source: SourceSpec): UnifiedItem | undefined {
  if (!asText(draft.id)) return undefined;
  // The draft is spread first, so that the checked fields below overwrite its own, while extras
  // such as `words` and `url` stay. A time that is no number becomes 0, which sorts last.
  const item: UnifiedItem = {
    ...draft,
    id: asText(draft.id),
    kind: asText(draft.kind) || source.kind || 'item',
    title: asText(draft.title),
    preview: asText(draft.preview),
    text: asText(draft.text),
    tags: normTags(draft.tags),
    at: Number(asText(draft.at)) || 0,
    source: asText(draft.source) || asText(source.id),
    collections: [],
    raw: draft.raw ?? null,
  };
  // Asked only once the item is complete, since `open` reads its fields. An address that the draft
  // brought goes first.
  if (!item.url && source.open) item.url = attempt(() => source.open?.(item)) || null;
  return item;
}

function summaryOf(source: SourceSpec): SourceSummary {
  const id = asText(source.id);
  const stats = attempt(() => source.stats?.());
  const count = entriesOf(source).length;
  // `stats` is left out altogether where the source has none or where reading them failed.
  return { id, label: source.label || id, kind: source.kind || null, count, ...(stats && { stats }) };
}

const attempt = attemptWith('A source of My Library failed:');

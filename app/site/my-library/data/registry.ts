import { attemptWith } from '../../lib/basics/errors';
import { asText } from '../../lib/basics/values';
import { isRecord } from '../../lib/store/storage';
import { normTags } from './items';
import { collectionsOf } from './meta';
import type { Memberships, MyLibraryData, SourceSpec, SourceSummary, UnifiedItem } from './types';

/** The sources of the library. One that fails takes nothing of the others with it. */
export function createRegistry(builtIn: SourceSpec[]) {
  const sources = new Map(builtIn.map((source) => [source.id, source]));

  const register: MyLibraryData['registerSource'] = (source) => {
    if (!isRecord(source) || !asText(source.id) || typeof source.list !== 'function') return null;
    sources.set(asText(source.id), source);
    return source;
  };

  function readAll(memberships: Memberships): UnifiedItem[] {
    const items = [...sources.values()].flatMap(itemsOf);
    for (const item of items) item.collections = collectionsOf(memberships, item.id);
    return items.sort((a, b) => b.at - a.at);
  }

  return { register, readAll, summaries: () => [...sources.values()].map(summaryOf) };
}

function entriesOf(source: SourceSpec): unknown[] {
  const entries = attempt(() => source.list());
  return Array.isArray(entries) ? entries : [];
}

function itemsOf(source: SourceSpec): UnifiedItem[] {
  return entriesOf(source).flatMap(
    (entry) => attempt(() => finalizeItem(source.toItem ? source.toItem(entry) : entry, source)) ?? [],
  );
}

function finalizeItem(draft: unknown, source: SourceSpec): UnifiedItem | undefined {
  if (!isRecord(draft) || !asText(draft.id)) return undefined;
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
  if (!item.url && source.open) item.url = attempt(() => source.open?.(item)) || null;
  return item;
}

function summaryOf(source: SourceSpec): SourceSummary {
  const id = asText(source.id);
  const stats = attempt(() => source.stats?.());
  const count = entriesOf(source).length;
  return { id, label: source.label || id, kind: source.kind || null, count, ...(stats && { stats }) };
}

const attempt = attemptWith('A source of My Library failed:');

import { namedFirst } from '../../lib/basics/searched';
import type { MeaningOf } from '../../lib/bible/passage-search';
import { compareTexts } from '../../lib/store/latest';
import type { MyLibraryData, UnifiedItem } from '../data/types';
import type { Choices } from './shelf';

/** A search goes through the whole library, whatever kind and collection are chosen, and has what is called so first. */
export function chosenItems(
  data: MyLibraryData,
  { query, kind, collId, sort }: Choices,
  meaningOf: MeaningOf,
): UnifiedItem[] {
  if (!query) return sorted(data.filter({ kind, collId }), sort);
  const found = data.search(query, meaningOf, (items) => sorted(items, sort));
  return namedFirst(found, query, ({ title }) => title);
}

export function sorted<Item extends { title: string }>(newestFirst: Item[], sort: Choices['sort']): Item[] {
  if (sort === 'oldest') return newestFirst.toReversed();
  if (sort === 'newest') return newestFirst;
  return newestFirst.toSorted((a, b) => compareTexts(a.title.toLowerCase(), b.title.toLowerCase()));
}

import { compareTexts } from '../../lib/store/latest';
import type { MyLibraryData, UnifiedItem } from '../data/types';
import type { Choices } from './shelf';

/** A search goes through the whole library, whatever kind and collection are chosen. */
export function chosenItems(data: MyLibraryData, { query, kind, collId, sort }: Choices): UnifiedItem[] {
  return sorted(query ? data.search(query) : data.filter({ kind, collId }), sort);
}

export function sorted<Item extends { title: string }>(newestFirst: Item[], sort: Choices['sort']): Item[] {
  if (sort === 'oldest') return newestFirst.toReversed();
  if (sort === 'newest') return newestFirst;
  return newestFirst.toSorted((a, b) => compareTexts(a.title.toLowerCase(), b.title.toLowerCase()));
}

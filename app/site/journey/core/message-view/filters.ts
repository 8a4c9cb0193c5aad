import type { ListOptions } from '../message-lists';

/** The categories' names, in the order in which they are offered for a new message. */
export const MB_CATEGORY_LABELS = new Map([
  ['note', 'Note'],
  ['reflection', 'Reflection'],
  ['prayer', 'Prayer'],
  ['revelation', 'Revelation'],
  ['sermon_seed', 'Sermon Seed'],
  ['encouragement', 'Encouragement'],
]);

export const categoryLabel = (category: string) => MB_CATEGORY_LABELS.get(category) ?? category;

/** What the filter by a tag begins with. The tag follows, and no chip stands for it. */
const BY_TAG = '_tag:';

export const tagFilter = (tag: string) => BY_TAG + tag;
export const tagOf = (filter: string) =>
  filter.startsWith(BY_TAG) ? filter.slice(BY_TAG.length) : undefined;

/** What a filter lists. While something is searched for, only "Archived" still counts. */
export function listOptions(filter: string, isSearching: boolean): ListOptions {
  if (filter === 'archived') return { archived: 'only' };
  if (isSearching || filter === 'all') return {};
  if (filter === 'pinned' || filter === 'starred') return { [filter]: true };
  return tagOf(filter) === undefined ? { category: filter } : { tag: tagOf(filter) };
}

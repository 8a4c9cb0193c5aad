import { asText } from '../../lib/basics/values';
import { firstText, linkOf } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { compareTexts } from '../../lib/store/latest';
import { isRecord } from '../../lib/store/storage';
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

/** Where an item opens in its tool; nothing where it has no place. */
export function getDeepLink(
  item: Pick<UnifiedItem, 'id' | 'kind' | 'title' | 'raw' | 'url'>,
): string | undefined {
  const { id, kind, title } = item;
  const raw = isRecord(item.raw) ? item.raw : {};
  const named = (member: string) => firstText(asText(raw[member]), title);
  switch (kind) {
    case 'sermon':
      return linkOf({ type: 'doc', id });
    case 'note':
    case 'study':
      return linkOf({ type: kind, id });
    case 'highlight':
    case 'bookmark':
      return linkOf({ type: 'verse', ref: named('ref') });
    case 'reading_plan':
      return `/journey/?plan=${encodeURIComponent(id)}`;
    case 'passage_guide':
      return linkOf({ type: 'passage', ref: named('ref') });
    case 'chat': {
      const mode = raw.mode === 'dr' || raw.mode === 'trace' ? raw.mode : 'chat';
      return safeLink(item.url) ?? `/explorer/#${mode}=${encodeURIComponent(id)}`;
    }
    case 'strongs':
      return linkOf({ type: 'word', id: named('number') });
    case 'wordstudy':
      return `/wordstudy/#lemma=${encodeURIComponent(named('word'))}`;
    default:
      return safeLink(item.url);
  }
}

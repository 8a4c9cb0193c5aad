import { countOf } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import type { SharePayload } from '../../shared/friends/types';
import { forFriends } from '../core/for-friends';
import type { UnifiedItem } from '../data/types';

const NAMED_TITLES = 3;

/** What a friend gets of an item. A record of another tool may lack what the library has found out about it. */
export function payloadOf({ id, kind, title, tags, at, raw }: UnifiedItem): SharePayload | undefined {
  const record = recordIn(raw);
  // What came from a friend may be a topic or a search, and goes on as such.
  return forFriends(record.source === 'shared' ? 'saved' : kind, {
    ...record,
    id: record.id || id,
    title: record.title || title,
    ...(kind !== 'sermon' && { tags: record.tags || tags, created: record.created || at || Date.now() }),
  });
}

/** What is about to be shared: "Sharing 4 items: Grace, Hope, Faith and 1 more". */
export function summaryOf(items: { title: string }[]): string {
  const titles = items.slice(0, NAMED_TITLES).map(({ title }) => title);
  const more = items.length > NAMED_TITLES ? phrase` and ${items.length - NAMED_TITLES} more` : '';
  return phrase`Sharing ${countOf(items.length, 'item')}: ${titles.join(', ')}${more}`;
}

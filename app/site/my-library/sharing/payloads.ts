import { countOf } from '../../lib/basics/wording';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import type { SharePayload } from '../../shared/friends/types';
import { forFriends } from '../core/for-friends';
import { titleForOthers } from '../core/title-and-address';
import type { UnifiedItem } from '../data/types';

const NAMED_TITLES = 3;

type Titled = Pick<UnifiedItem, 'title'>;

/** What a friend gets of an item. A record of another tool may lack what the library has found out about it. */
export function payloadOf({ id, kind, title, tags, at, raw }: UnifiedItem): SharePayload | undefined {
  const record = recordIn(raw);
  // What came from a friend may be a topic or a search, and goes on as such.
  return forFriends(record.source === 'shared' ? 'saved' : kind, {
    ...record,
    id: record.id || id,
    title: record.title || titleForOthers(title),
    ...(kind !== 'sermon' && { tags: record.tags || tags, created: record.created || at || Date.now() }),
  });
}

/** "Grace, Hope, Faith and 1 more" */
function titlesOf(items: Titled[]): string {
  const titles = items.slice(0, NAMED_TITLES).map(({ title }) => title);
  const more = items.length > NAMED_TITLES ? phrase` and ${items.length - NAMED_TITLES} more` : '';
  return titles.join(', ') + more;
}

/** What is about to be shared: "Sharing 4 items: Grace, Hope, Faith and 1 more". */
export const summaryOf = (items: Titled[]): string =>
  phrase`Sharing ${countOf(items.length, 'item')}: ${titlesOf(items)}`;

/** What is selected, but stays behind. */
export const leftOut = (items: Titled[]): string =>
  phrase`${countOf(items.length, 'item')} can’t be shared with friends yet: ${titlesOf(items)}`;

import { countOf } from '../../lib/basics/wording';
import { isRecord } from '../../lib/store/storage';
import { shareSnapshot } from '../../notebook/core/account/publish';
import { asNote } from '../../notebook/core/store/parse';
import { MAX_SHARED_TURNS, SHARED_DOC_TYPE, SNAPSHOT_SCHEMA } from '../../research/core/snapshot';
import type { SharePayload } from '../../shared/friends/types';
import type { UnifiedItem } from '../data/types';

const NAMED_TITLES = 3;

/** What a friend gets of an item; nothing for a kind that can't be sent. */
export function payloadOf({ id, kind, title, tags, at, ...item }: UnifiedItem): SharePayload | undefined {
  const raw = isRecord(item.raw) ? item.raw : {};
  switch (kind) {
    case 'note': {
      const snapshot = shareSnapshot(asNote({ ...raw, id: raw.id || id, title: raw.title || title }));
      return snapshot && { docType: 'notebook_note', snapshot };
    }
    case 'sermon':
      return { docType: 'builder_doc', snapshot: raw };
    case 'chat':
    case 'passage_guide':
      return {
        docType: SHARED_DOC_TYPE,
        snapshot: {
          schema: SNAPSHOT_SCHEMA,
          title: raw.customTitle || raw.title || title || 'Explorer research',
          mode: raw.mode || 'ai',
          kind: raw.kind || 'chat',
          tags: raw.tags || tags,
          createdAt: raw.created || at || Date.now(),
          ...(Array.isArray(raw.turns) && { turns: raw.turns.slice(-MAX_SHARED_TURNS) }),
          ...(Boolean(raw.search) && { search: raw.search }),
        },
      };
    default:
      return undefined;
  }
}

/** What is about to be shared: "Sharing 4 items: Grace, Hope, Faith and 1 more". */
export function summaryOf(items: { title: string }[]): string {
  const titles = items.slice(0, NAMED_TITLES).map(({ title }) => title);
  const more = items.length > NAMED_TITLES ? ` and ${items.length - NAMED_TITLES} more` : '';
  return `Sharing ${countOf(items.length, 'item')}: ${titles.join(', ')}${more}`;
}

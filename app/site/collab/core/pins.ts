import { asText } from '../../lib/basics/values';
import { linkOf } from '../../lib/links/resource';
import { addressOf } from '../../my-library/core/title-and-address';
import { referenceOf } from './places';
import type { CollabTrayItem } from './rows';

type Pin = Pick<CollabTrayItem, 'kind' | 'ref' | 'source_tool' | 'payload'>;

/** Where what is pinned opens; empty for what no address leads to. */
export function addressOfPin({ kind, ref, source_tool: source, payload }: Pin): string {
  /** What the pin says beyond its name. */
  const own = (name: string) => asText(payload?.[name]);
  switch (kind) {
    case 'verse':
      // The reader turns to it without loading the page anew.
      return `/read/#ref=${encodeURIComponent(referenceOf(ref))}`;
    case 'topic':
      return linkOf({ type: 'topic', id: own('topic') || ref });
    case 'strongs_entry':
      return linkOf({ type: 'word', id: ref });
    case 'word_study':
      return addressOf('wordstudy', { entry: own('id'), title: ref }, 'library');
    case 'place':
      return linkOf({ type: 'place', id: ref, meta: { tool: own('tool') } });
    case 'atlas_tool':
      return `/atlas/#tool=${encodeURIComponent(ref)}`;
    case 'event':
      return own('id') && linkOf({ type: 'event', id: own('id') });
    case 'ai_result':
      return source === 'Passage Guide' ? linkOf({ type: 'passage', ref }) : '';
    default:
      return '';
  }
}

import { asText } from '../../lib/basics/values';
import { inFull } from '../../lib/bible/references';
import { answerLink, type Resource } from '../../lib/links/resource';
import { thingOf } from '../../lib/links/thing';
import type { CollabTrayItem } from './rows';

type Pin = Pick<CollabTrayItem, 'kind' | 'ref' | 'source_tool' | 'payload'>;

/** What is pinned, as its own tool hands it to others; nothing for what only sessions know. */
export function resourceOfPin({ kind, ref, payload }: Omit<Pin, 'source_tool'>): Resource | undefined {
  /** What the pin says beyond its name. */
  const own = (name: string) => asText(payload?.[name]);
  switch (kind) {
    case 'verse':
      return { type: 'verse', ref: inFull(ref) };
    case 'topic':
      return { type: 'topic', id: own('topic') || ref, title: ref };
    case 'strongs_entry':
      return { type: 'word', id: ref };
    case 'word_study':
      return { type: 'wordstudy', id: own('id') || ref, title: ref };
    case 'place':
      return { type: 'place', id: ref, title: ref, meta: { tool: own('tool'), visit: own('visit') } };
    case 'event':
      return own('id') ? { type: 'event', id: own('id'), title: ref } : undefined;
    default:
      return undefined;
  }
}

/** Where what is pinned opens; empty for what no address leads to. */
export function addressOfPin(pin: Pin): string {
  const { kind, ref, source_tool: source } = pin;
  switch (kind) {
    case 'verse':
      // The reader turns to it without loading the page anew.
      return `/read/#ref=${encodeURIComponent(inFull(ref))}`;
    case 'atlas_tool':
      return `/atlas/#tool=${encodeURIComponent(ref)}`;
    case 'ai_result':
      return answerLink(source, ref);
    default:
      return thingOf(resourceOfPin(pin)).link;
  }
}

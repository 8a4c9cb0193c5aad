import type { BibleTimelineEvent } from '../bible/timeline-events';
import { decoded, linkOf, type Resource } from '../lib/links/resource';
import { passagesIn } from '../lib/links/thing';
import { readerCode, withBookName } from './core/books';
import { EVENT_PLACES } from './core/event-places';
import { tellingOf } from './core/telling';

/** The event that a fragment names. */
export function hashEventId(fragment: string): string | undefined {
  const id = /(?:^#?|&)event=([^&]+)/.exec(fragment)?.[1];
  return id && decoded(id);
}

export const eventHash = (id: string) => `#event=${encodeURIComponent(id)}`;

export const eventUrl = (id: string) => linkOf({ type: 'event', id });

/** The address of an event's place on the atlas; empty for an event without one. */
export function placeUrl({ id }: BibleTimelineEvent): string {
  const row = EVENT_PLACES.get(id);
  if (!row) return '';
  if (!row.place) return `/atlas/#tool=${row.tool}&event=${encodeURIComponent(id)}`;
  return linkOf({ type: 'place', id: row.place, meta: { tool: row.tool } });
}

/** Where the reader shows "NAH 1:1". */
export function refUrl(ref: string): string {
  const [, book, chapter, verse] = /^([a-z\d]+)\s+(\d+):([\d:-]+)/i.exec(ref) ?? [];
  return book ? `/read/?b=${readerCode(book.toUpperCase())}&c=${chapter}&v=${verse}` : '/read/';
}

/** All passages of an event, as every tool writes them: "1 Samuel 17:45, 50". */
const passagesOf = ({ refs }: BibleTimelineEvent) => passagesIn(refs.map(withBookName).join('; '));

export function eventResource(event: BibleTimelineEvent): Resource {
  const { id, name, era, dateApprox, refs, figures } = event;
  const meta = { source: 'Timeline', era, date: dateApprox, refs, figures };
  return { type: 'event', id, ref: passagesOf(event), title: name, text: tellingOf(event), meta };
}

export function scriptureResource(event: BibleTimelineEvent): Resource {
  return { type: 'verse', ref: passagesOf(event), meta: { source: `Timeline — ${event.name}` } };
}

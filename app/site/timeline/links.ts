import type { BibleTimelineEvent } from '../bible/timeline-events';
import { decoded, linkOf, type Resource } from '../lib/links/resource';
import { readerCode, withBookName } from './core/books';
import { EVENT_PLACES } from './core/event-places';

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

export function eventResource({
  id,
  name,
  era,
  dateApprox,
  desc,
  refs,
  figures,
}: BibleTimelineEvent): Resource {
  const meta = { source: 'Timeline', era, date: dateApprox, refs, figures };
  return { type: 'event', id, ref: refs.map(withBookName).join('; '), title: name, text: desc, meta };
}

export function verseResource({ name }: BibleTimelineEvent, ref: string): Resource {
  return { type: 'verse', ref, meta: { source: `Timeline — ${name}` } };
}

import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { onceEach } from '../../lib/basics/once-each';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { withBookName } from './books';

/** The events of which one of the passages tells. */
export function eventsAt(events: BibleTimelineEvent[], places: BookPassage[]): BibleTimelineEvent[] {
  const isThere = (one: BookPassage) =>
    places.some((other) => other.book === one.book && overlap(one, other));
  return events.filter((event) => passagesOf(event).some(isThere));
}

/** Of some events, those that cite the chapters nearest to a passage; all where none cites its book. */
export function eventsNearest(events: BibleTimelineEvent[], place: BookPassage): BibleTimelineEvent[] {
  const distances = events.map((event) => {
    const inBook = passagesOf(event).filter(({ book }) => book === place.book);
    return Math.min(...inBook.map((one) => chaptersBetween(one, place)));
  });
  const least = Math.min(...distances);
  return events.filter((_, index) => distances[index] === least);
}

const chaptersBetween = (one: BookPassage, other: BookPassage) =>
  Math.max(0, one.c - (other.c2 ?? other.c), other.c - (one.c2 ?? one.c));

const passagesOf = onceEach(({ refs }: BibleTimelineEvent) => refs.map(withBookName).flatMap(readPassages));

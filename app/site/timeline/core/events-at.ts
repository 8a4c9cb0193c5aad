import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { onceEach } from '../../lib/basics/once-each';
import { type Book, chapterCount } from '../../lib/bible/books';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages } from '../../lib/bible/references';
import { withBookName } from './books';

/** The events of which one of the passages tells. */
export function eventsAt(events: BibleTimelineEvent[], places: BookPassage[]): BibleTimelineEvent[] {
  const isThere = (one: BookPassage) =>
    places.some((other) => other.book === one.book && overlap(one, other));
  return events.filter((event) => passagesOf(event).some(isThere));
}

/**
 * Whether a book that tells of the past has one of its events before what happened earlier: so Jesus foretells what the Romans do to
 * the temple. `told` are the book's events in their order in time.
 */
export function isForetold(event: BibleTimelineEvent, told: BibleTimelineEvent[], book: Book): boolean {
  const [first = 0] = chaptersIn(event, book);
  return told.slice(0, told.indexOf(event)).some((earlier) => (chaptersIn(earlier, book)[0] ?? 0) > first);
}

/** The chapters of a book that an event cites, the first one first. */
const chaptersIn = (event: BibleTimelineEvent, book: Book): number[] =>
  passagesOf(event)
    .flatMap((own) => (own.book === book ? own.c : []))
    .sort((one, other) => one - other);

/** Whatever is this near to one of two events isn't between them. */
const NEAR = 0.25;

/**
 * Of the events that a book tells, in their order in time, the nearest to a passage of it, or the two between which it stands. Not
 * each of them has a verse there: the chapters between two that have one are spread over the others.
 */
export function eventsBeside(told: BibleTimelineEvent[], { book, c }: BookPassage): BibleTimelineEvent[] {
  const placed = told.flatMap((event, place) => {
    const [first, ...others] = chaptersIn(event, book);
    return first && !isForetold(event, told, book) ? { place, first, last: others.at(-1) ?? first } : [];
  });
  const before = placed.findLast(({ last }) => last <= c) ?? { place: 0, last: 1 };
  const after = placed.find(({ first }) => first > c) ?? {
    place: told.length - 1,
    first: chapterCount(book),
  };
  const part = (c - before.last) / Math.max(1, after.first - before.last);
  const place = before.place + part * (after.place - before.place);
  return told.filter((_, own) => Math.abs(own - place) < 1 - NEAR);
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

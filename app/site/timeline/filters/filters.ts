import type { BibleTimelineEvent } from '../../bible/timeline-events';

export interface Filters {
  era: string;
  type: string;
  /** A figure's whole name. */
  person: string;
  /** A code of `booksActive`. */
  book: string;
  /** As it stands in the field. */
  query: string;
}

export const NO_FILTERS: Filters = { era: 'all', type: 'all', person: '', book: '', query: '' };

export function eventMatches(
  event: BibleTimelineEvent,
  { era, type, person, book, query }: Filters,
): boolean {
  return (
    (era === 'all' || event.era === era) &&
    (type === 'all' || event.type === type) &&
    (!person || event.figures.includes(person)) &&
    (!book || event.booksActive.includes(book)) &&
    (!query || searchedText(event).includes(query.trim().toLowerCase()))
  );
}

function searchedText({ name, desc, figures, refs, dateApprox }: BibleTimelineEvent): string {
  return [name, desc, ...figures, ...refs, dateApprox].join(' ').toLowerCase();
}

/** How many events would show if that era were chosen. */
export function countForEra(events: BibleTimelineEvent[], filters: Filters, era: string): number {
  return events.filter((event) => eventMatches(event, { ...filters, era })).length;
}

export interface Choices {
  people: string[];
  books: string[];
}

export function choicesOf(events: BibleTimelineEvent[]): Choices {
  const sorted = (names: string[]) => [...new Set(names)].filter(Boolean).sort(new Intl.Collator().compare);
  return {
    people: sorted(events.flatMap(({ figures }) => figures)),
    books: sorted(events.flatMap(({ booksActive }) => booksActive)),
  };
}

import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { nearlyIn } from '../../lib/bible/nearly';
import { spelledOut } from '../../read/core/references';
import { withBookName } from '../core/books';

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

/** The test that lets an event pass. What stands in none of the events is looked for by its words, nearly right. */
export function eventMatcher(events: BibleTimelineEvent[], { era, type, person, book, query }: Filters) {
  const asked = query.trim();
  // "Gn. 3" is found as "Genesis 3".
  const passage = /\d$/.test(asked) && spelledOut(asked);
  const wordings = [asked, passage || asked].map((text) => text.toLowerCase());
  const isSaidBy = (event: BibleTimelineEvent) => wordings.some((text) => searchedText(event).includes(text));
  const meant = events.some(isSaidBy) ? undefined : new Set(nearlyIn(events, asked, searchedText));
  return (event: BibleTimelineEvent): boolean =>
    (era === 'all' || event.era === era) &&
    (type === 'all' || event.type === type) &&
    (!person || event.figures.includes(person)) &&
    (!book || event.booksActive.includes(book)) &&
    (meant?.has(event) ?? isSaidBy(event));
}

/** Every key that is typed asks for the texts of all events a dozen times. */
const searchedTexts = new WeakMap<BibleTimelineEvent, string>();

function searchedText(event: BibleTimelineEvent): string {
  const { name, desc, figures, refs, dateApprox } = event;
  const text =
    searchedTexts.get(event) ??
    [name, desc, ...figures, ...refs, ...refs.map(withBookName), dateApprox].join(' ').toLowerCase();
  searchedTexts.set(event, text);
  return text;
}

/** How many events would show if that era were chosen. */
export function countForEra(events: BibleTimelineEvent[], filters: Filters, era: string): number {
  return events.filter(eventMatcher(events, { ...filters, era })).length;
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

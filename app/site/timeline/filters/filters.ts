import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { byName } from '../../lib/basics/by-name';
import { isNowhere, missingFor } from '../../lib/bible/absent-books';
import type { Answer } from '../../shared/quick-answers/answers';
import { soughtIn } from '../core/sought';

export interface Filters {
  era: string;
  type: string;
  /** A figure's whole name. */
  person: string;
  /** A code of `booksActive`. */
  book: string;
  /** As it stands in the field. */
  query: string;
  /** Gives what the top search finds for a text. It is asked only for what no event says. */
  answersFor?(text: string): Answer[] | undefined;
}

export const NO_FILTERS: Filters = { era: 'all', type: 'all', person: '', book: '', query: '' };

/** The events that the filters leave, and how many would show if another era were chosen. */
export interface Found {
  shown: BibleTimelineEvent[];
  /** The passages that are searched or asked about, where no event cites them, and these only come near. */
  uncited?: string | undefined;
  /** Says what the Bible lacks of that which is searched. */
  missing?: string | undefined;
  countIn(era: string): number;
}

export function applyFilters(events: BibleTimelineEvent[], filters: Filters): Found {
  const { era, query } = filters;
  const missing = missingFor(query);
  const { isMeant, uncited } = soughtIn(events, query, filters.answersFor);
  const isFound = (event: BibleTimelineEvent) => isChosen(event, filters) && isMeant(event);
  const found = isNowhere(query) ? [] : events.filter(isFound);
  const inEra = (era: string) => found.filter((event) => era === 'all' || event.era === era);
  const shown = inEra(era);
  return {
    shown,
    uncited: shown.length > 0 ? uncited : undefined,
    missing,
    countIn: (era) => inEra(era).length,
  };
}

const isChosen = (event: BibleTimelineEvent, { type, person, book }: Filters): boolean =>
  (type === 'all' || event.type === type) &&
  (!person || event.englishFigures.includes(person)) &&
  (!book || event.booksActive.includes(book));

export interface Choices {
  /** Each with the name by which the page's language knows them. */
  people: [name: string, shown: string][];
  books: string[];
}

export function choicesOf(events: BibleTimelineEvent[]): Choices {
  const people = new Map(
    events.flatMap(({ figures, englishFigures }) =>
      englishFigures.map((name, place) => [name, figures[place] ?? name] as const),
    ),
  );
  const books = new Set(events.flatMap(({ booksActive }) => booksActive));
  return {
    people: [...people].filter(([name]) => name).sort(([, one], [, other]) => byName(one, other)),
    books: [...books].filter(Boolean).sort(byName),
  };
}

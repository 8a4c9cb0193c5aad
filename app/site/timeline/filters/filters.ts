import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { byName } from '../../lib/basics/by-name';
import { onceEach } from '../../lib/basics/once-each';
import { nearlyIn } from '../../lib/bible/nearly';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassages } from '../../lib/bible/references';
import type { Answer } from '../../shared/quick-answers/answers';
import { readerCode, withBookName } from '../core/books';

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
  countIn(era: string): number;
}

export function applyFilters(events: BibleTimelineEvent[], filters: Filters): Found {
  const found = events.filter(eventMatcher(events, filters));
  const inEra = (era: string) => found.filter((event) => era === 'all' || event.era === era);
  return { shown: inEra(filters.era), countIn: (era) => inEra(era).length };
}

/**
 * The test that lets an event pass in whichever era. What stands in none of the events is looked for by what it means.
 */
function eventMatcher(events: BibleTimelineEvent[], filters: Filters) {
  const { type, person, book, query, answersFor } = filters;
  const asked = query.trim();
  const passages = readPassages(asked);
  // "Gn. 3" is found as "Genesis 3".
  const wordings = [asked, writePassages(passages) || asked].map((text) => text.toLowerCase());
  const isSaidBy = (event: BibleTimelineEvent) => wordings.some((text) => searchedText(event).includes(text));
  const meant = events.some(isSaidBy)
    ? undefined
    : new Set(passages.length > 0 ? eventsOf(events, passages) : eventsMeant(events, asked, answersFor));
  return (event: BibleTimelineEvent): boolean =>
    (type === 'all' || event.type === type) &&
    (!person || event.englishFigures.includes(person)) &&
    (!book || event.booksActive.includes(book)) &&
    (meant?.has(event) ?? isSaidBy(event));
}

/** What begins so asks how one lives or believes, and for no event. */
const ADVICE = /^\s*(?:how (?:do|can|should|to|am|could)|can|should|may|am|is it|do|does|why)\b/i;

/**
 * The events with all words of a text, in any form. Few events have those by which people call them, and so what the Bible
 * answers leads there: "Christmas" to the birth of Jesus.
 */
function eventsMeant(
  events: BibleTimelineEvent[],
  asked: string,
  answersFor: Filters['answersFor'],
): BibleTimelineEvent[] {
  const answers = answersFor?.(asked) ?? [];
  const cited = answers.map((answer) => ('ref' in answer ? readPassages(answer.ref) : []));
  const [first = [], ...others] = cited;
  // A whole story answers what is called by its name.
  const isStory = first.some(({ v2 }) => v2 !== null);
  const isAdvice = ADVICE.test(asked);
  const [subject, ...alsoAbout] = answers.flatMap((answer) => ('topic' in answer ? answer.topic : []));
  const ways = [
    () => eventsAt(events, first),
    () => (isStory || isAdvice ? [] : nearlyIn(events, asked, searchedText, 1)),
    ...others.map((places) => () => eventsAt(events, places)),
    () => (subject ? eventsCalled(events, subject) : []),
    () => eventsAt(events, chaptersOf(first)),
    // "Who built the ark" has Noah among its answers.
    ...alsoAbout.map((name) => () => (isAdvice ? [] : eventsWith(events, name))),
    // Half of a question that happens to stand in a description is no answer.
    () =>
      isStory || isAdvice
        ? []
        : nearlyIn(events.map(calledOf), asked, ({ called }) => called).map(({ event }) => event),
  ];
  for (const find of ways) {
    const found = find();
    if (found.length > 0) return found;
  }
  return [];
}

function eventsCalled(events: BibleTimelineEvent[], name: string): BibleTimelineEvent[] {
  return events.filter((event) => event.englishName.toLowerCase().includes(name.toLowerCase()));
}

const eventsWith = (events: BibleTimelineEvent[], person: string) =>
  events.filter(({ englishFigures }) => englishFigures.some((figure) => figure.toUpperCase() === person));

/** The events that the passages tell of; failing that, those of their chapters, or those in which their books matter most. */
function eventsOf(events: BibleTimelineEvent[], passages: BookPassage[]): BibleTimelineEvent[] {
  const isActive = ({ booksActive }: BibleTimelineEvent) =>
    passages.some(({ book }) => booksActive.some((code) => readerCode(code) === book.id));
  const found = [passages, chaptersOf(passages)].map((places) => eventsAt(events, places));
  return found.find((some) => some.length > 0) ?? events.filter(isActive);
}

const chaptersOf = (passages: BookPassage[]): BookPassage[] =>
  passages.map(({ book, c, c2 = c }) => ({ book, c, v: null, v2: null, c2 }));

function eventsAt(events: BibleTimelineEvent[], places: BookPassage[]): BibleTimelineEvent[] {
  const isThere = (one: BookPassage) =>
    places.some((other) => other.book === one.book && overlap(one, other));
  return events.filter((event) => passagesOf(event).some(isThere));
}

const passagesOf = onceEach(({ refs }: BibleTimelineEvent) => refs.map(withBookName).flatMap(readPassages));

/** An object of its own: the search for what is nearly said takes apart one text of each, and that is the whole one. */
const calledOf = onceEach((event: BibleTimelineEvent) => ({
  event,
  called: [event.name, event.englishName, ...event.figures].join(' '),
}));

/** Every key that is typed asks for the texts of all events a dozen times. */
const searchedText = onceEach(({ name, englishName, desc, figures, refs, dateApprox }: BibleTimelineEvent) =>
  [name, englishName, desc, ...figures, ...refs, ...refs.map(withBookName), dateApprox]
    .join(' ')
    .toLowerCase(),
);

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

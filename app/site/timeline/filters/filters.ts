import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { byName } from '../../lib/basics/by-name';
import { onceEach } from '../../lib/basics/once-each';
import { inBiblesWords } from '../../lib/bible/everyday-words';
import { tellingWords } from '../../lib/bible/filler';
import { nearlyIn } from '../../lib/bible/nearly';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, passagesSought, readPassages } from '../../lib/bible/references';
import { stem } from '../../lib/bible/stem';
import { isSentence } from '../../lib/bible/text-search';
import type { Answer } from '../../shared/quick-answers/answers';
import { readerCode, withBookName } from '../core/books';
import { eraLabel } from '../core/eras';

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
  /** Whether they are only near the passages that are searched, since no event cites those. */
  isNearest: boolean;
  countIn(era: string): number;
}

export function applyFilters(events: BibleTimelineEvent[], filters: Filters): Found {
  const found = events.filter(eventMatcher(events, filters));
  const inEra = (era: string) => found.filter((event) => era === 'all' || event.era === era);
  const shown = inEra(filters.era);
  const passages = passagesSought(filters.query);
  const isNearest = passages.length > 0 && shown.length > 0 && eventsAt(shown, passages).length === 0;
  return { shown, isNearest, countIn: (era) => inEra(era).length };
}

/**
 * The test that lets an event pass in whichever era. What stands in none of the events is looked for by what it means.
 */
function eventMatcher(events: BibleTimelineEvent[], filters: Filters) {
  const { type, person, book, query, answersFor } = filters;
  const asked = query.trim();
  const passages = passagesSought(asked);
  // "Luke 2:4" isn't the beginning of "Luke 2:46". The events' own codes are found from their first letter.
  const textOf = passages.length > 0 ? codesOf : searchedText;
  const isSaidBy = (event: BibleTimelineEvent) => textOf(event).includes(asked.toLowerCase());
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

/** Every event has its time, so that "end times" has nothing in common with the "Time of the Judges". */
const TIME = /\b(?:time|day|age)s?\b/i;

/** Who asks for "King David" or "Isaiah the prophet" means all that is told of them. */
const TITLE =
  /\b(?:king|queen|prophet|prophetess|apostle|disciple|judge|priest|high priest|saint|st|emperor|governor)\b/gi;

const ASKS_WHO = /^\s*(?:who|which|what)\b/i;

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
  const asksWho = ASKS_WHO.test(asked);
  const isLoose = !isStory && !isAdvice && !TIME.test(asked);
  const [subject, ...alsoAbout] = answers
    .flatMap((answer) => ('topic' in answer ? answer.topic : []))
    .filter((topic) => !TIME.test(topic));
  const isTopic = isLoose && first.length === 0 && subject && isNamedIn(asked, subject) && !isSentence(asked);
  const ways = [
    () => eventsOfEra(events, asked),
    () => eventsOfPeople(events, asked.replace(TITLE, ' ')),
    () => eventsAt(events, first),
    // "Feeding of the five thousand" is "Feeding the 5,000".
    () => (isAdvice ? [] : eventsNearlyCalled(events, asked)),
    () => (isLoose ? nearlyIn(events, asked, searchedText, 1) : []),
    () => (isLoose ? eventsAbout(events, inBiblesText(asked)) : []),
    // A story may be told in several books. Any other verse only leads to an event that is called so.
    ...others.map(
      (places) => () =>
        isStory ? eventsAt(events, places) : eventsAt(events, chaptersOf(places)).filter(isAbout(asked)),
    ),
    // What the text calls otherwise. A story is one of its own: who asks for the woman at the well doesn't mean the fall of
    // Samaria.
    () =>
      subject && (!isStory || asksWho) && !isNamedIn(asked, subject) ? eventsCalled(events, subject) : [],
    () => eventsAt(events, chaptersOf(first)).filter((event) => isNamedIn(asked, calledOf(event).called)),
    // "Who built the ark" has Noah among its answers.
    ...alsoAbout.map((name) => () => (asksWho ? eventsWith(events, name) : [])),
    // The passages of a topic that is named tell what is meant: of "Babylonian captivity", the fall of Jerusalem.
    ...(isTopic ? others : []).map((places) => () => eventsAt(events, places)),
  ];
  for (const find of ways) {
    const found = find();
    if (found.length > 0) return found;
  }
  return [];
}

const stemsOf = (text: string) => tellingWords(text).map(stem);

/** The events whose name and figures have all of a text. */
const eventsNearlyCalled = (events: BibleTimelineEvent[], text: string) =>
  nearlyIn(events.map(calledOf), text, ({ called }) => called, 1).map(({ event }) => event);

const eventsAbout = (events: BibleTimelineEvent[], text: string) =>
  nearlyIn(events, text, searchedText, 1).filter(isAbout(text));

/** Whether a text has one of a name's words. */
function isNamedIn(text: string, name: string): boolean {
  const asked = stemsOf(text);
  return stemsOf(name.toLowerCase()).some((word) => asked.includes(word));
}

/** Whether an event's name has half of a text's words, beside those whom it names. */
function isAbout(text: string): (event: BibleTimelineEvent) => boolean {
  const asked = new Set(stemsOf(text));
  return ({ name, englishName, figures, englishFigures }) => {
    const people = new Set(stemsOf([...figures, ...englishFigures].join(' ')));
    const words = stemsOf(`${name} ${englishName}`);
    const own = new Set(words.filter((word) => asked.has(word) && !people.has(word)));
    return own.size > 0 && own.size >= asked.size / 2;
  };
}

/** A text with what the Bible has for the words of today: "wilderness" for "desert". */
const inBiblesText = (text: string): string =>
  tellingWords(text)
    .map((word) => inBiblesWords(stem(word))[0] ?? word)
    .join(' ');

/** The events with all the people whom a text names, where it says nothing else. */
function eventsOfPeople(events: BibleTimelineEvent[], text: string): BibleTimelineEvent[] {
  const asked = stemsOf(text);
  if (asked.length === 0) return [];
  return events.filter(({ figures, englishFigures }) => {
    const names = [...figures, ...englishFigures].map((name) => stemsOf(name.replace(/ \(.*/, '')));
    const named = names.filter((words) => words.every((word) => asked.includes(word))).flat();
    return asked.every((word) => named.includes(word));
  });
}

const eventsOfEra = (events: BibleTimelineEvent[], name: string) =>
  events.filter(({ era }) => eraLabel(era).toLowerCase() === name.toLowerCase());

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
  called: [
    event.name,
    event.englishName.replace(/^Birth/, '$& born'),
    ...event.figures,
    inBiblesText(event.englishName),
  ].join(' '),
}));

const codesOf = onceEach(({ refs }: BibleTimelineEvent) => refs.join(' ').toLowerCase());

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

import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { onceEach } from '../../lib/basics/once-each';
import { tellingWords } from '../../lib/bible/filler';
import { stem } from '../../lib/bible/stem';

export const stemsOf = (text: string): string[] => tellingWords(text).map(stem);

/** Somebody in the events, as English and the page's language call them. */
interface Figure {
  name: string;
  /** By the stems of the name alone, and with what tells them from others: "James (son of Zebedee)". */
  names: { called: string[]; known: string[] }[];
}

const figuresOf = onceEach(({ figures, englishFigures }: BibleTimelineEvent): Figure[] =>
  englishFigures.map((name, place) => ({
    name,
    names: [name, figures[place] ?? name].map((written) => ({
      called: stemsOf(written.replace(/ \(.*/, '')),
      known: stemsOf(written),
    })),
  })),
);

const calledOfAll = (people: Figure[]) =>
  people.flatMap(({ names }) => names.flatMap(({ called }) => called));

/**
 * The people whom stems name. Of those with one name, it is whom they tell most of, "the brother of Jesus", or else who has no other:
 * John isn't John the Baptist, nor is Joseph the husband of Mary.
 */
function peopleNamed(events: BibleTimelineEvent[], asked: string[]): Figure[] {
  const isAsked = (word: string) => asked.includes(word);
  const nearnessOf = ({ names }: Figure) =>
    Math.max(
      ...names.map(({ called, known }) => {
        const told = known.filter(isAsked).length;
        return told > 0 && called.every(isAsked) ? told + Number(told === known.length) / 2 : 0;
      }),
    );
  const named = [...new Map(events.flatMap(figuresOf).map((one) => [one.name, one])).values()]
    .map((one) => ({ one, called: calledOfAll([one]), nearness: nearnessOf(one) }))
    .filter(({ nearness }) => nearness > 0);
  return named
    .filter(
      ({ called, nearness }) =>
        !named.some(
          (other) => other.nearness > nearness && other.called.some((word) => called.includes(word)),
        ),
    )
    .map(({ one }) => one);
}

const withPeople = (event: BibleTimelineEvent, people: Figure[]): Figure[] =>
  figuresOf(event).filter(({ name }) => people.some((one) => one.name === name));

/** The events with all the people whom a text names, where it says nothing else, or whatever it asks about them. */
export function eventsOfPeople(
  events: BibleTimelineEvent[],
  text: string,
  mayAskMore = false,
): BibleTimelineEvent[] {
  const asked = stemsOf(text);
  const people = peopleNamed(events, asked);
  const known = people.flatMap(({ names }) => names.flatMap(({ known }) => known));
  if (!mayAskMore && !asked.every((word) => known.includes(word))) return [];
  const called = calledOfAll(people);
  const wanted = asked.filter((word) => called.includes(word));
  return events.filter((event) => {
    const there = calledOfAll(withPeople(event, people));
    return wanted.length > 0 && wanted.every((word) => there.includes(word));
  });
}

/** Whom a topic that answers a question is about. The question may tell which of several it is. */
export function peopleOfTopic(events: BibleTimelineEvent[], topic: string, asked: string): Figure[] {
  const name = stemsOf(topic.replace(/ \(.*/, ''));
  const people = peopleNamed(events, [...name, ...stemsOf(asked)]);
  return people.filter((one) => name.every((word) => calledOfAll([one]).includes(word)));
}

/** The events of somebody, unless it may be one or the other. */
export const eventsWith = (events: BibleTimelineEvent[], people: Figure[]) =>
  people.length === 1 ? events.filter((event) => withPeople(event, people).length > 0) : [];

/** Whether an event is named after one of its people: the "Death of Moses" isn't what happens to everybody. */
export function isCalledAfterSomebody(event: BibleTimelineEvent): boolean {
  const words = stemsOf(event.englishName);
  return calledOfAll(figuresOf(event)).some((word) => words.includes(word));
}

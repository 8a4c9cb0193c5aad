import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { onceEach } from '../../lib/basics/once-each';
import { findTitledBook } from '../../lib/bible/book-names';
import type { Book } from '../../lib/bible/books';
import { inBiblesWords } from '../../lib/bible/everyday-words';
import { tellingWords, wordsIn } from '../../lib/bible/filler';
import { bookAskedAbout } from '../../lib/bible/named-passages';
import { ENOUGH, nearlyIn } from '../../lib/bible/nearly';
import { type BookPassage, passagesThere, readPassages, soughtInFull } from '../../lib/bible/references';
import { commonForm } from '../../lib/bible/said-words';
import { stem } from '../../lib/bible/stem';
import { isSentence, mayQuote } from '../../lib/bible/text-search';
import type { Answer } from '../../shared/quick-answers/answers';
import { passageTelling, tellsOfPast } from '../../topics/core/doers';
import { inEnglish } from '../../topics/core/spanish';
import { readerCode, withBookName } from './books';
import { eraLabel } from './eras';
import { eventsAt, eventsBeside, eventsNearest, isForetold } from './events-at';
import { eventsOfPeople, eventsWith, isCalledAfterSomebody, peopleOfTopic, stemsOf } from './people';

// The events that a text means, whoever asks: the timeline, or the atlas for their places.

/** What a text means in whichever era. What stands in none of the events is looked for by what it means. */
export function soughtIn(
  events: BibleTimelineEvent[],
  text: string,
  answersFor?: (text: string) => Answer[] | undefined,
) {
  const asked = text.trim();
  const passages = passagesThere(asked);
  // "Luke 2:4" isn't the beginning of "Luke 2:46". The events' own codes are found from their first letter.
  const textOf = passages.length > 0 ? codesOf : searchedText;
  const isSaidBy = (event: BibleTimelineEvent) => textOf(event).includes(asked.toLowerCase());
  if (events.some(isSaidBy)) return { isMeant: isSaidBy };
  const { found, uncited } =
    passages.length > 0
      ? eventsOf(events, passages, soughtInFull(asked))
      : (eventsOfBook(events, asked) ?? eventsAnswering(events, asked, answersFor?.(asked) ?? []));
  const meant = new Set(found);
  return { isMeant: (event: BibleTimelineEvent) => meant.has(event), uncited };
}

interface Meant {
  found: BibleTimelineEvent[];
  /** The passage that is meant, where no event cites it. */
  uncited?: string;
}

/** The events of a whole book, "book of Daniel". Of who wrote it, and when, those of a book of history don't tell. */
function eventsOfBook(events: BibleTimelineEvent[], asked: string): Meant | undefined {
  const written = bookAskedAbout(asked);
  const book = written ?? findTitledBook(asked);
  if (!book) return undefined;
  return { found: written && tellsOfPast(book) ? [] : activeIn(events, book) };
}

const activeIn = (events: BibleTimelineEvent[], { id }: Book) =>
  events.filter(({ booksActive }) => booksActive.some((code) => readerCode(code) === id));

/**
 * The events that a question means in English, or else as it stands: "¿Quién traicionó a Jesús?" Few events have all that was done
 * then: where a passage tells it, those of its chapter come nearest, or those around it with the same people.
 */
export function eventsAnswering(events: BibleTimelineEvent[], asked: string, answers: Answer[]): Meant {
  const english = inEnglish(asked, () => true);
  for (const text of new Set([english, asked])) {
    const found = eventsMeant(events, text, answers);
    if (found.length > 0) return { found };
  }
  const everyone = () => (ASKS_OF_PAST.test(asked) ? eventsOfLives(events, asked.replace(TITLE, ' ')) : []);
  const telling = onlyTold(answers) ?? passageTelling(english, answers);
  if (!telling) return { found: everyone() };
  const passages = readPassages(telling.ref);
  const inChapter = passages.flatMap((place) => eventsInChapters(events, place));
  // Noah's ark is built a chapter before the flood.
  const around = eventsAt(events, chaptersOf(passages, 1));
  const withTopic = answers.flatMap((answer) =>
    'topic' in answer
      ? [
          ...around.filter(isCalled(answer.topic)),
          ...eventsWith(around, peopleOfTopic(events, answer.topic, english)),
        ]
      : [],
  );
  // A story happened, and a saying was said, near what is told around it: "Let my people go".
  const isMeant = mayQuote(english) || telling === onlyTold(answers);
  const told = passages.filter(({ book, v2 }) => (isMeant || v2 !== null) && tellsOfPast(book));
  const found = [inChapter, withTopic].find(({ length }) => length > 0) ?? eventsAround(events, told);
  return found.length > 0 ? { found, uncited: telling.ref } : { found: everyone() };
}

/** So many verses may have a word that tells of one event: "shipwreck". */
const FEW_VERSES = 4;

/** The verse of history among the few that answer a word of which no topic treats. */
function onlyTold(answers: Answer[]) {
  const verses = answers.flatMap((answer) => ('ref' in answer ? answer : []));
  const isRare = verses.length === answers.length && verses.length <= FEW_VERSES && !answers[0]?.isNearest;
  return isRare
    ? verses.find(({ ref }) => readPassages(ref).some(({ book }) => tellsOfPast(book)))
    : undefined;
}

/** What begins so asks how one lives or believes, and for no event. */
const ADVICE =
  /^\s*(?:how (?:do|can|should|to|am|could)|can|should|may|am|is|are|do|does|why(?! (?:did|was|were)\b))\b/i;

/** And so does what asks about today, or what is to come: "what happens after we die", "who goes to heaven". */
const OF_TODAY =
  /^\s*(?:(?:what|who|when|where|which) (?:do|does|will|can|should|must|goes)|what happens (?:after|if|to|when)|when (?:i|we|you))\b/i;

/** What has happened to somebody: "when did Abraham live", "why was Joseph sold". */
const ASKS_OF_PAST = /^\s*(?:when|where|why|how|(?:(?:in|on) )?(?:what|which))\b.*\b(?:did|was|were)\b/i;

/** Every event has its time, so that "end times" has nothing in common with the "Time of the Judges". */
const TIME = /\b(?:time|day|age)s?\b/i;

/** Who asks for "King David" or "Isaiah the prophet" means all that is told of them. */
const TITLE =
  /\b(?:king|queen|prophet|prophetess|apostle|disciple|judge|priest|high priest|saint|st|emperor|governor)\b/gi;

const ASKS_WHO = /^\s*(?:who|which|what)\b/i;

/** "What is love" isn't told by whatever event has the word. */
const ASKS_WHAT_IS = /^\s*(?:who|what)(?:['’]?s| is| are)\b/i;

/**
 * The events with all words of a text, in any form. Few events have those by which people call them, and so what the Bible
 * answers leads there: "Christmas" to the birth of Jesus.
 */
function eventsMeant(events: BibleTimelineEvent[], asked: string, answers: Answer[]): BibleTimelineEvent[] {
  const cited = answers.map((answer) => ('ref' in answer ? readPassages(answer.ref) : []));
  const [first = [], ...others] = cited;
  // A whole story answers what is called by its name.
  const isStory = first.some(({ v2 }) => v2 !== null);
  const asksWho = ASKS_WHO.test(asked);
  const isOfPast = ASKS_OF_PAST.test(asked);
  const [subject, ...alsoAbout] = answers
    .flatMap((answer) => ('topic' in answer ? answer.topic : []))
    .filter((topic) => !TIME.test(topic));
  const isNoEvent = ADVICE.test(asked) || OF_TODAY.test(asked) || hasStrayWord(asked, subject);
  const isLoose = !isStory && !isNoEvent && !TIME.test(asked);
  const isTopic = isLoose && first.length === 0 && subject && isNamedIn(asked, subject) && !isSentence(asked);
  // What has an answer as it stands has no slips.
  const isWord = () => answers.length > 0 && !answers.some(({ isGuess }) => isGuess);
  const ways = [
    () => eventsOfEra(events, asked),
    () => eventsOfPeople(events, asked.replace(TITLE, ' ')),
    () => eventsAt(events, first),
    // "Feeding of the five thousand" is "Feeding the 5,000". What has happened once may have happened before: the temple was
    // destroyed twice.
    () => {
      const called = isNoEvent ? [] : eventsNearlyCalled(events, asked, isWord);
      const told = called.length > 0 && isOfPast ? passageTelling(asked, answers) : undefined;
      return told ? [...called, ...eventsAt(events, readPassages(told.ref))] : called;
    },
    () => (isNoEvent || !subject || first.length > 0 ? [] : events.filter(isCalled(subject))),
    // Whatever a question of the past names first, one of its answers tells what happened.
    ...(isOfPast ? answers : []).map(
      (answer, place) => () =>
        'topic' in answer ? events.filter(isCalled(answer.topic)) : eventsAt(events, cited[place] ?? []),
    ),
    () => (isLoose && !ASKS_WHAT_IS.test(asked) ? nearlyIn(events, asked, searchedText, 1, isWord) : []),
    () => (isLoose ? eventsAbout(events, inBiblesText(asked), isWord) : []),
    // A story may be told in several books. Any other verse only leads to an event that is called so.
    ...others.map(
      (places) => () =>
        isStory ? eventsAt(events, places) : eventsAt(events, chaptersOf(places)).filter(isAbout(asked)),
    ),
    // What the text calls otherwise. A story is one of its own: who asks for the woman at the well doesn't mean the fall of
    // Samaria.
    () => {
      if (!subject || isStory || isNoEvent || isNamedIn(asked, subject)) return [];
      const people = peopleOfTopic(events, subject, asked);
      return people.length > 0 ? eventsWith(events, people) : eventsCalled(events, subject);
    },
    // "Who built the ark" has Noah among its answers.
    ...alsoAbout.map(
      (name) => () =>
        asksWho && !isNamedIn(asked, name) ? eventsWith(events, peopleOfTopic(events, name, asked)) : [],
    ),
    // The verses of a topic that is named tell what is meant, if they say so: of "speaking in tongues", Pentecost.
    ...(isTopic ? answers : []).map(
      (answer, place) => () =>
        'ref' in answer && isNamedIn(answer.text, asked) ? eventsAt(events, cited[place] ?? []) : [],
    ),
  ];
  for (const find of ways) {
    const found = find();
    if (found.length > 0) return found;
  }
  return [];
}

/**
 * Whether what a text tells is too little of it to be meant by itself: "God" in "be still and know that I am God", or "burn" in
 * "burn out", of which the topics know that it is about rest.
 */
function hasStrayWord(text: string, subject?: string): boolean {
  const words = wordsIn(text).filter((word) => !/^(?:an?|the)$/.test(word));
  const telling = tellingWords(text);
  if (mayQuote(text)) return telling.length < words.length * ENOUGH;
  return telling.length === 1 && words.length > 1 && !(subject && isNamedIn(text, subject));
}

/** The events whose name and figures have all of a text. */
const eventsNearlyCalled = (events: BibleTimelineEvent[], text: string, isWord: () => boolean) =>
  nearlyIn(events.map(calledOf), text, ({ called }) => called, 1, isWord).map(({ event }) => event);

const eventsAbout = (events: BibleTimelineEvent[], text: string, isWord: () => boolean) =>
  nearlyIn(events, text, searchedText, 1, isWord).filter(isAbout(text));

/** Whether a text has one of a name's words. */
function isNamedIn(text: string, name: string): boolean {
  const asked = stemsOf(text);
  return stemsOf(name.toLowerCase()).some((word) => asked.includes(word));
}

/** Whether an event has that very name: "The Flood" for FLOOD. */
function isCalled(name: string): (event: BibleTimelineEvent) => boolean {
  const wanted = stemsOf(name).join(' ');
  return ({ englishName }) => stemsOf(englishName).join(' ') === wanted;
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

/** Who has more events is told of in all of them, and not in answer to a question. */
const MOST_OF_LIFE = 6;

/** Of the events with the people whom a question names, those that have what else it says, or all, if they are few or it asks when. */
function eventsOfLives(events: BibleTimelineEvent[], question: string): BibleTimelineEvent[] {
  const all = eventsOfPeople(events, question, true);
  const near = nearlyIn(all, question, searchedText, ENOUGH, () => true);
  if (near.length > 0 && near.length < all.length) return near;
  return all.length <= MOST_OF_LIFE || /^\s*when\b/i.test(question) ? all : [];
}

const eventsOfEra = (events: BibleTimelineEvent[], name: string) =>
  events.filter(({ era }) => eraLabel(era).toLowerCase() === name.toLowerCase());

/** The events with a thing's name in theirs, as whole words: Gethsemane has nothing of a man. */
function eventsCalled(events: BibleTimelineEvent[], name: string): BibleTimelineEvent[] {
  const wanted = ` ${stemsOf(name).join(' ')} `;
  const called = events.filter(({ englishName }) => ` ${stemsOf(englishName).join(' ')} `.includes(wanted));
  return called.filter((event) => !isCalledAfterSomebody(event));
}

/** The events that the passages tell of; failing that, those of their chapters, or the nearest of those in which their books matter most. */
function eventsOf(events: BibleTimelineEvent[], passages: BookPassage[], typed: string): Meant {
  const told = eventsAt(events, passages);
  return told.length > 0 ? { found: told } : { found: eventsAround(events, passages), uncited: typed };
}

/** Moses' serpent is named beside "God so loved the world", but belongs to another time. */
function eventsAround(events: BibleTimelineEvent[], passages: BookPassage[]): BibleTimelineEvent[] {
  return passages.flatMap((place) => {
    const active = activeIn(events, place.book);
    const inChapters = eventsInChapters(active, place);
    if (inChapters.length > 0) return inChapters;
    return tellsOfPast(place.book) ? eventsBeside(active, place) : eventsNearest(active, place);
  });
}

/** The events that the chapters of a passage tell, but for what is only foretold there. */
function eventsInChapters(events: BibleTimelineEvent[], place: BookPassage): BibleTimelineEvent[] {
  const active = activeIn(events, place.book);
  const isTold = (event: BibleTimelineEvent) =>
    !tellsOfPast(place.book) || !active.includes(event) || !isForetold(event, active, place.book);
  return eventsAt(events, chaptersOf([place])).filter(isTold);
}

/** The chapters of passages, with so many more around them. */
const chaptersOf = (passages: BookPassage[], around = 0): BookPassage[] =>
  passages.map(({ book, c, c2 = c }) => ({ book, c: c - around, v: null, v2: null, c2: c2 + around }));

/** An object of its own: the search for what is nearly said takes apart one text of each, and that is the whole one. */
const calledOf = onceEach((event: BibleTimelineEvent) => ({
  event,
  called: [
    event.name,
    event.englishName.replace(/^Birth/, '$& born'),
    ...event.figures,
    inBiblesText(event.englishName),
    ...wordsIn(event.englishName).map(commonForm),
  ].join(' '),
}));

const codesOf = onceEach(({ refs }: BibleTimelineEvent) => refs.join(' ').toLowerCase());

/** Every key that is typed asks for the texts of all events a dozen times. */
const searchedText = onceEach(
  ({ name, englishName, desc, englishDesc, figures, refs, dateApprox }: BibleTimelineEvent) =>
    [name, englishName, desc, englishDesc, ...figures, ...refs, ...refs.map(withBookName), dateApprox]
      .join(' ')
      .toLowerCase(),
);

import type { BibleTimelineEvent } from '../../bible/timeline-events';
import { passagesCalled } from '../../lib/bible/named-passages';
import { nearlyIn } from '../../lib/bible/nearly';
import { type BookPassage, readPassages, writePassage } from '../../lib/bible/references';
import { isSentence } from '../../lib/bible/text-search';
import type { Answer } from '../../shared/quick-answers/answers';
import { eventsAt } from '../../timeline/core/events-at';
import { stemsOf } from '../../timeline/core/people';
import { eventsAnswering } from '../../timeline/core/sought';
import { passageTelling } from '../../topics/core/doers';
import { inEnglish } from '../../topics/core/spanish';
import { placeOfEvent } from '../core/event-place';
import { SAME_VERSES } from '../core/passages';
import type { PlaceIndexEntry, Point } from '../core/records';
import { placeNamed, placesAmong, placesNearest, wordsOf } from './places';

/** Who asks where Eden is means a place by its name, and no event. */
const ASKS_OF_EVENT = /^\W*where (?:did|was|were)\b/i;

export const asksOfEvent = (question: string): boolean => ASKS_OF_EVENT.test(question);

interface Known {
  answers: Answer[];
  events: BibleTimelineEvent[];
  /** Where an event stands on the map, if that is known for sure. */
  anchorOf(id: string): Point | undefined;
  /** The set that is shown. */
  set: string;
}

/**
 * The places that answer a question: those among its topics, Bethlehem for "where was Jesus born"; but of what has happened, those
 * of the passage that tells it. Who asks where it was is given the first place of any answer.
 */
export function placesAnswering(
  index: PlaceIndexEntry[],
  question: string,
  { answers, events, anchorOf, set }: Known,
): PlaceIndexEntry[] {
  const topics = answers.flatMap((answer) => ('topic' in answer ? answer.topic : []));
  const english = inEnglish(question, () => true);
  const asksWhere = asksOfEvent(english);
  const placesOf = (some: BibleTimelineEvent[]) =>
    some.flatMap(({ id }) => placeNamed(index, placeOfEvent(id, index, anchorOf) ?? '', set) ?? []);
  const isAnywhere = asksWhere || namesSomebody(question, answers);
  const telling = isAnywhere ? answers : [passageTelling(english, answers) ?? []].flat();
  const ways = telling.flatMap((answer) => {
    if ('topic' in answer) return () => placesAmong(index, [answer.topic], set);
    if (!('ref' in answer)) return [];
    const passages = readPassages(answer.ref);
    // A story says where it happened, while a verse may speak of any place.
    const saysWhere = isAnywhere || passages.some(({ v2 }) => v2 !== null);
    return [
      () => placesOf(eventsAt(events, passages)),
      () => passages.flatMap((passage) => placesOfScene(index, passage, set)),
      () => (saysWhere ? placesAmong(index, answer.text.match(NAMES) ?? [], set) : []),
    ];
  });
  const others = () =>
    asksWhere ? placesOf(nearlyIn(events, english, textOf, 1)) : placesAmong(index, topics, set);
  // Of an event that only has the word somewhere, the place has nothing to do with it.
  const ofEvents = () => {
    const cited = answers.flatMap((answer) => ('ref' in answer ? readPassages(answer.ref) : []));
    const told = eventsAt(events, cited);
    const isNamed = ({ englishName }: BibleTimelineEvent) =>
      stemsOf(englishName).some((word) => stemsOf(english).includes(word));
    const { found } = eventsAnswering(events, question, answers);
    return placesOf(found.filter((event) => told.includes(event) || isNamed(event)));
  };
  // Some maps call a place by whoever was there: who asks where Jonah went isn't told "Jonah".
  const asked = new Set(wordsOf(question));
  const isNew = ({ name }: PlaceIndexEntry) => !asksWhere || !wordsOf(name).every((word) => asked.has(word));
  for (const find of [...ways, others, ofEvents]) {
    const found = find().filter(isNew);
    if (found.length > 0) return found;
  }
  return [];
}

/** Whether a text is somebody's name, however it is spelt: their places are those of what is told of them. */
const namesSomebody = (text: string, [first]: Answer[]): boolean =>
  first !== undefined && 'topic' in first && first.isPerson === true && !isSentence(text);

/** The places of the story that is called so, "David and Goliath", or of a whole book. */
export function placesTold(index: PlaceIndexEntry[], text: string, set: string): PlaceIndexEntry[] {
  const [story] = passagesCalled(text);
  return story ? placesOfScene(index, story, set) : placesNearest(index, text, set);
}

/** The places with verses of a passage; or with the verse before it, which often sets the scene: the sower's is the lake. */
function placesOfScene(index: PlaceIndexEntry[], passage: BookPassage, set: string): PlaceIndexEntry[] {
  const { v } = passage;
  const before = v && v > 1 ? [{ ...passage, v: v - 1, v2: null, c2: undefined }] : [];
  const [found = []] = [passage, ...before]
    .map((one) => placesNearest(index, writePassage(one), set).filter(({ _score }) => _score === SAME_VERSES))
    .filter(({ length }) => length > 0);
  return found;
}

/** What a verse writes with a capital, but for the first word of a sentence. */
const NAMES = /(?<=[^.?!] )[A-Z][a-z]+(?:-[a-z]+)?/g;

const textOf = ({ name, desc, figures }: BibleTimelineEvent) => [name, desc, ...figures].join(' ');

import { grouped } from '../../lib/basics/grouped';
import { onceEach } from '../../lib/basics/once-each';
import { tellingWords } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import type { Relevance } from '../../lib/bible/own-texts';
import { readPassages } from '../../lib/bible/references';
import { asks } from '../../lib/bible/text-search';
import { type Places, placesOf, VERSES } from '../../lib/bible/verse-places';
import { refsOfTopic } from '../../topics/core/browse';
import { citationsOf } from '../../topics/core/citations';
import { referredTo } from '../../topics/core/find-topic';
import { isNamed, isSubject } from '../../topics/core/question';
import { searchTopics } from '../../topics/core/search';
import type { TopicEntry } from '../../topics/core/topic-files';
import type { Answer, AnswerSources } from './answers';
import { isWordIn } from './as-answers';
import { passagesLike, timesSaid } from './known';
import { subjectsIn } from './other-words';
import { meantBy } from './question';

/** What the first answer counts, what others say in the very same words, or in other words for it, and a verse of the first topic. */
const ANSWER = 1.5;
const SAID = 1.2;
const SAID_OTHERWISE = 1;
const TOPIC = 0.8;
/** How much less each next one counts. */
const NEXT_ANSWER = 0.15;
const NEXT_TOPIC = 0.35;
const MOST_TOPICS = 7;
/** A topic with many more verses treats of anything. */
const FEW_VERSES = 16;
/** Where a topic cites a verse again, that adds so much. */
const AGAIN = 0.3;
const MOST_TIMES = 3;
/** So much has to be the same of what others say; and more where it is said in other words. */
const SOMEWHAT = 0.3;
const HALF = 0.5;
/** A longer passage has other things, too. */
const LONG = 12;

interface Weighed {
  places: Places;
  weight: number;
}

/**
 * How well each verse of the Bible answers a text, by its place: best the answers themselves, then what others ask for in like words, and
 * the verses of the topics on it. None does where the text isn't about the Bible.
 */
export function relevanceTo(
  asked: string,
  answers: Answer[],
  topics: TopicEntry[],
  sources: AnswerSources,
): Relevance | undefined {
  const { about } = meantBy(asked, sources);
  if (answers.length === 0 || !isOfBible(about, sources)) return undefined;
  const relevance = new Float32Array(VERSES);
  function add(found: Weighed[], worth: number): void {
    for (const { places, weight } of found) {
      const [first, last] = places;
      const each = worth * weight * Math.min(1, LONG / (last - first + 1));
      for (let place = first; place <= last; place++) relevance[place] = (relevance[place] ?? 0) + each;
    }
  }
  const answering = answers.flatMap((answer, rank) =>
    ('ref' in answer ? readPassages(answer.ref) : []).map((passage) => ({
      places: placesOf(passage),
      weight: 1 / (1 + rank * NEXT_ANSWER),
    })),
  );
  add(answering, ANSWER);
  add(saidLike(about, sources.known), SAID);
  add(bestOf(subjectsIn(about).flatMap(saidOn(sources.known))), SAID_OTHERWISE);
  for (const [rank, topic] of topicsOn(asked, answers, topics, sources).entries())
    add(citedBy(topic), TOPIC / (1 + rank * NEXT_TOPIC));
  return relevance;
}

/** Words in which others ask for passages as often as this are of the Bible's world. */
const OFTEN = 2;

/**
 * Whether a text is about something in the Bible: it is a subject as a whole, asks about one, or others ask with each of its words.
 * "Insurance" leads to providence, but there is no psalm for "car insurance".
 */
function isOfBible(about: string, sources: AnswerSources): boolean {
  const { index, known } = sources;
  const telling = tellingWords(about).filter((word) => word.length > 2);
  return (
    telling.length < 2 ||
    isSubject(index, about) ||
    (asks(about) && isNamed(index, about, isWordIn(sources))) ||
    telling.every((word) => timesSaid(word, known) >= OFTEN)
  );
}

/** The passages that people ask for in like words. */
const saidLike = (text: string, known: KnownPassages): Weighed[] =>
  passagesLike([text], known, SOMEWHAT).map(({ passage, alike }) => ({
    places: placesOf(passage),
    weight: alike ** 2,
  }));

/** Each passage once, by its greatest weight. */
function bestOf(found: Weighed[]): Weighed[] {
  const best = new Map<string, Weighed>();
  for (const one of found) {
    const key = one.places.join();
    if (one.weight > (best.get(key)?.weight ?? 0)) best.set(key, one);
  }
  return [...best.values()];
}

/** What others ask for in any of a subject's words: in "hospital" for "cancer". */
const saidOn = onceEach((known: KnownPassages) =>
  onceEach(({ asked }: { asked: string[] }) =>
    passagesLike(asked, known, HALF).map(({ passage, alike, part }) => ({
      places: placesOf(passage),
      weight: alike ** 2 * part,
    })),
  ),
);

/** The topics on a text, those among its answers first. */
function topicsOn(asked: string, answers: Answer[], topics: TopicEntry[], sources: AnswerSources) {
  const { index, headings } = sources;
  const { matches } = searchTopics(index, asked, { limit: MOST_TOPICS }, headings, isWordIn(sources));
  const names = [
    ...answers.flatMap((one) => ('topic' in one ? one.topic : [])),
    ...matches.map(({ name }) => name),
  ];
  const treating = [...new Set(names)].slice(0, MOST_TOPICS).flatMap((name) => {
    const topic = topicsByName(topics).get(name);
    return topic ? referredTo(topics, topic) : [];
  });
  return [...new Set(treating)];
}

const topicsByName = onceEach((topics: TopicEntry[]) => new Map(topics.map((topic) => [topic.n, topic])));

/** What a topic cites, and how much it treats of each. Whole chapters have too much besides. */
const citedBy = onceEach((topic: TopicEntry): Weighed[] => {
  const passages = citationsOf(refsOfTopic(topic)).filter(({ v }) => v !== null);
  const cited = grouped(passages.map(placesOf), ([first]) => first);
  const weight = Math.log2(FEW_VERSES) / Math.log2(FEW_VERSES + cited.size);
  return [...cited.values()].flatMap((times) =>
    times
      .slice(0, MOST_TIMES)
      .map((places, time) => ({ places, weight: time === 0 ? weight : weight * AGAIN })),
  );
});

import { inTurn } from '../../lib/basics/in-turn';
import { wordsIn } from '../../lib/bible/filler';
import { meantVerses } from '../../lib/bible/meant-verses';
import { type BookPassage, writePassage } from '../../lib/bible/references';
import type { FoundVerse, MemoryAids } from '../../lib/bible/remembered';
import { mayQuote } from '../../lib/bible/text-search';
import type { VerseRow } from '../../lib/bible/verse-text';
import { refsOfTopic } from '../../topics/core/browse';
import { citationsOf, excerptOf } from '../../topics/core/citations';
import { isSubject } from '../../topics/core/question';
import { referredTo, searchTopics } from '../../topics/core/search';
import type { TopicEntry, TopicIndexEntry } from '../../topics/core/topic-files';

/** What answers a typed text: a verse with its words, or a topic. */
export type Answer = { ref: string; text: string } | { topic: string; references: number };

export interface AnswerSources {
  rowsOf(id: string): VerseRow[] | undefined;
  aids: MemoryAids;
  index: TopicIndexEntry[];
  headings: string[];
  topics: TopicEntry[];
}

const MOST_ANSWERS = 5;
/** How many of them are verses where a sentence is quoted, and topics where something is asked. */
const MOST_FIRST = 3;
/** A verse with less of a question isn't what it is about. */
const NEAR = 0.6;
/** One with more of a longer text is quoted by it. */
const QUOTED = 0.95;

/**
 * The verses that a sentence quotes, and what it is about; or, of a question or a subject, its topics, and then the verses
 * that people mean by them, with the one whose words come nearest.
 */
export function answersTo(text: string, sources: AnswerSources): Answer[] {
  const { rowsOf, aids, index, headings, topics } = sources;
  const verses = meantVerses(text, rowsOf, aids);
  // By the topic that has the verses: ANXIETY only leads to CARE.
  const found = new Map<TopicEntry, string>();
  for (const { name } of searchTopics(index, text, {}, headings).matches) {
    const topic = topics.find(({ n }) => n === name);
    const treated = topic && referredTo(topics, topic);
    if (treated && !found.has(treated)) found.set(treated, name);
    if (found.size === MOST_FIRST) break;
  }
  const topicAnswers = [...found].map(([treated, topic]) => ({
    topic,
    references: refsOfTopic(treated).length,
  }));
  const verseAnswers = (passages: BookPassage[]) =>
    [...new Map(passages.map((passage) => [writePassage(passage), passage]))].map(([ref, passage]) => ({
      ref,
      text: excerptOf(rowsOf(passage.book.id) ?? [], passage),
    }));
  const answers = isQuotation(text, verses, isSubject(index, text))
    ? [verseAnswers(verses.slice(0, MOST_FIRST).map(passageOf)), topicAnswers]
    : [
        topicAnswers,
        verseAnswers(
          inTurn([
            ...[...found.keys()].map((topic) => citationsOf(refsOfTopic(topic).slice(0, MOST_FIRST))),
            verses.filter(({ likeness }) => likeness > NEAR).map(passageOf),
          ]),
        ),
      ];
  return answers.flat().slice(0, MOST_ANSWERS);
}

const passageOf = ({ book, row: [c, v] }: FoundVerse): BookPassage => ({ book, c, v, v2: null });

/** Also where it is short, or begins as a question does: "Jesus wept", "Where your treasure is, there …". */
function isQuotation(text: string, [best, , third]: FoundVerse[], isSubject: boolean): boolean {
  if (!best) return false;
  const { length } = wordsIn(text);
  // "Death of a child" is a subject, and "God is love" a verse.
  if (isSubject && !(best.isQuoted && length > 2)) return false;
  const isRare = best.isQuoted && !third?.isQuoted;
  return mayQuote(text) || (length > 1 && isRare) || (length > 5 && best.likeness > QUOTED);
}

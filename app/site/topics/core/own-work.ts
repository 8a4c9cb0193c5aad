import { asSearched, patternOf } from '../../lib/basics/searched';
import { books } from '../../lib/bible/books';
import { tellingWords } from '../../lib/bible/filler';
import { asTyped } from '../../lib/bible/lexicon';
import { hasOriginalLetters } from '../../lib/bible/original-letters';
import type { MeaningOf, Meant } from '../../lib/bible/passage-search';
import { readPassages } from '../../lib/bible/references';
import { areAkin } from '../../lib/bible/stem';
import { isLiteral, isQuestion, isSentence, mayQuote } from '../../lib/bible/text-search';
import type { Answer } from '../../shared/quick-answers/answers';
import { createOwnAnswers } from './answers';
import { asksOfPast } from './doers';

/**
 * What the queries of a field mean that searches the user's own work: the top search knows it. `arrived` is called when it has
 * answered, and the field is to be searched again.
 */
export const createMeaning = (field: string, arrived: () => void): MeaningOf =>
  meaningBy(createOwnAnswers(field, arrived));

/** The same by what gives the top search's answers, as soon as there are any. */
export const meaningBy =
  (answersFor: (query: string) => Answer[] | undefined): MeaningOf =>
  (query, isFound) => {
    const isClear = isLiteral(query) || (isFound && !saysMore(query));
    const answers = isClear ? undefined : answersFor(query.trim());
    // Nothing is taken for a slip before that is known.
    return answers ? meantBy(query, answers) : { others: [], passages: [], areSpelt: true };
  };

/** A sentence may stand in a verse that somebody cites, and a Greek word may be written in English letters. */
const saysMore = (query: string) => mayQuote(query) || hasOriginalLetters(query);

/** What a query means by what answers it. */
export const meantBy = (query: string, answers: Answer[]): Meant => ({
  others: othersFor(query, answers),
  passages: passagesOn(query, answers),
  areSpelt: answers.length > 0 && !answers.some(({ isGuess }) => isGuess),
});

/**
 * The verses that answer a subject, of "rapture" those on the Second Coming, or tell what has happened: "who married Bathsheba"; and all
 * that say much the same as a sentence does. Of several other words the topics have to know one, or there would be a psalm for "car
 * insurance".
 */
function passagesOn(query: string, answers: Answer[]): string[] {
  const [first] = answers;
  if (!first || first.isGuess || !('topic' in first || mayQuote(query))) return [];
  const isNamed = answers.some((answer) => 'topic' in answer && wordsNaming(answer.topic, query).length > 0);
  if (!isNamed && !asksOfPast(query) && tellingWords(query).length > 1) return [];
  const refs = answers.flatMap((answer) => ('ref' in answer ? answer.ref : []));
  return refs.filter((ref) => readPassages(ref).every(({ v }) => v !== null));
}

function othersFor(query: string, answers: Answer[]): string[] {
  const [first] = answers;
  if (!first) return [];
  if (hasOriginalLetters(query))
    return answers.flatMap((answer) => ('word' in answer ? asTyped(answer.translit) : []));
  if ('topic' in first) return isQuestion(query) ? wordsNaming(first.topic, query) : [];
  if (!('ref' in first)) return [];
  const people = isQuestion(query) ? peopleIn(query, answers) : [];
  // A story has its name. A single verse is meant only by a sentence, and not by a misspelt one.
  const isStory = readPassages(first.ref).some(({ v, v2 }) => v === null || v2 !== null);
  if (!isStory && (first.isGuess || !isSentence(query))) return people;
  const written = patternOf(query);
  const quoting = answers.flatMap((answer) =>
    'ref' in answer && written.test(asSearched(answer.text)) ? answer.ref : [],
  );
  return [...new Set([first.ref, ...quoting, ...people])];
}

/** Those whom a question names, but for John and others whose books are cited in notes on anything. */
function peopleIn(question: string, answers: Answer[]): string[] {
  const names = answers.flatMap((answer) =>
    'isPerson' in answer ? wordsNaming(answer.topic, question) : [],
  );
  return names.filter((name) => !books.some((book) => book.name.toLowerCase().endsWith(name)));
}

/** Of a question, the words that lead to a topic: "divorced" of "can a divorced person remarry". */
function wordsNaming(topic: string, question: string): string[] {
  const names = tellingWords(topic);
  const naming = tellingWords(question).filter((word) => names.some((name) => areAkin(word, name)));
  return naming.map((word) => word.replace(/'s$/, ''));
}

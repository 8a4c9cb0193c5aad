import { asSearched, patternOf } from '../../lib/basics/searched';
import { books } from '../../lib/bible/books';
import { tellingWords } from '../../lib/bible/filler';
import { asTyped } from '../../lib/bible/lexicon';
import { hasOriginalLetters } from '../../lib/bible/original-letters';
import { type MeaningOf, type Meant, subjectOf } from '../../lib/bible/passage-search';
import { readPassages } from '../../lib/bible/references';
import { areAkin } from '../../lib/bible/stem';
import { isLiteral, isQuestion, isSentence } from '../../lib/bible/text-search';
import type { Answer, Found } from '../../shared/quick-answers/answers';
import { createFieldSearch, untilArrived } from './answers';

/**
 * What the queries of a field mean that searches the user's own work: the top search knows it. `arrived` is called when it has
 * answered, and the field is to be searched again.
 */
export const createMeaning = (field: string, arrived: () => void): MeaningOf =>
  meaningBy(untilArrived(createFieldSearch(field, 'own work'), { answers: [] }, arrived));

/** The same by what gives the top search's answers, as soon as there are any. */
export const meaningBy =
  (answersFor: (query: string) => Found | undefined): MeaningOf =>
  (query) => {
    if (isLiteral(query)) return { others: [], areSpelt: true };
    const found = answersFor(subjectOf(query).trim());
    return found && meantBy(query, found);
  };

/** What a query means by what answers it. */
export const meantBy = (
  query: string,
  { answers, relevance, otherWords, akinWords, madeOfSame = [] }: Found,
): Meant => ({
  others: [...othersFor(query, answers), ...madeOfSame],
  otherWords,
  relevance,
  akinWords,
  areSpelt: answers.length > 0 && !answers.some(({ isGuess }) => isGuess),
});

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

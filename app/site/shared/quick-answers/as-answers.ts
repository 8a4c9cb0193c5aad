import { onceEach } from '../../lib/basics/once-each';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { overlap } from '../../lib/bible/passage';
import { type BookPassage, readPassages, writePassage } from '../../lib/bible/references';
import type { FoundVerse } from '../../lib/bible/remembered';
import { excerptOf } from '../../topics/core/citations';
import type { Answer, AnswerSources } from './answers';

export const MOST_ANSWERS = 5;
/** How many of them are verses where a sentence is quoted, and topics where something is asked. */
export const MOST_FIRST = 3;
/** So many passages may be known by the same words. */
export const MOST_KNOWN = 2;

export const answerWith =
  ({ rowsOf }: AnswerSources) =>
  (passage: BookPassage) => ({
    ref: writePassage(passage),
    text: excerptOf(rowsOf(passage.book.id) ?? [], passage),
  });

export const passageOf = ({ book, row: [c, v] }: FoundVerse): BookPassage => ({ book, c, v, v2: null });

/** No verse twice: 1 Timothy 2:9 gives its place to 2:9-10. */
export function withoutRepeats(passages: BookPassage[]): BookPassage[] {
  const kept: BookPassage[] = [];
  for (const passage of passages) {
    const place = kept.findIndex((one) => isSame(one, passage));
    if (place < 0) kept.push(passage);
    else if (passage.v2 !== null && kept[place]?.v2 === null) kept[place] = passage;
  }
  return kept;
}

export const isSame = (one: BookPassage, other: BookPassage) =>
  one.book === other.book && overlap(one, other);

/** Whether an answer has verses of a passage. */
export const isOf = (answer: Answer, passage: BookPassage): boolean =>
  'ref' in answer && readPassages(answer.ref).some((own) => isSame(own, passage));

/** Knows the stems of the lexicons' English, and of the words in which people ask for passages: "Lilith" is no slip for Luhith. */
export const isWordIn =
  ({ aids, known }: AnswerSources) =>
  (one: string) =>
    one in aids.meanings || stemsAskedFor(known).has(one);

const stemsAskedFor = onceEach(({ spellings, stems }: KnownPassages) => new Set([...spellings, ...stems]));

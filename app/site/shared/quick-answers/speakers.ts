import { findBook, findTitledBook, isEverydayWord, namesakesOf } from '../../lib/bible/book-names';
import { tellingWords } from '../../lib/bible/filler';
import type { BookPassage } from '../../lib/bible/references';
import { citationsOf } from '../../topics/core/citations';
import { topicsFor } from '../../topics/core/search';
import { isOfChrist } from '../../verses/core/words-of-christ';
import type { AnswerSources } from './answers';
import { isSame } from './as-answers';
import { passagesAskedFor, passagesKnownBy, SAID_SO } from './known';

/** Where people's words stand. Others are named as their books are: James, Isaiah. */
const SPEAKERS = new Map(
  Object.entries({
    paul: 'ROM 1CO 2CO GAL EPH PHP COL 1TH 2TH 1TI 2TI TIT PHM',
    peter: '1PE 2PE',
    john: 'JHN 1JN 2JN 3JN REV',
    luke: 'LUK ACT',
    moses: 'GEN EXO LEV NUM DEU',
    david: 'PSA',
    solomon: 'PRO ECC SNG',
    jeremiah: 'JER LAM',
  }),
);

/** Says which passages have the words of whoever is named, or of the book itself: "the apostle Paul", "the book of Proverbs". */
export function wordsOf(speaker: string): ((passage: BookPassage) => boolean) | undefined {
  const name = /\p{L}+(?=(?:['’]s?)?$)/u.exec(speaker.toLowerCase())?.[0] ?? '';
  if (/^(?:jesus|christ)s*$/.test(name)) return isSaidByJesus;
  const titled = findTitledBook(speaker);
  if (titled) {
    const own = namesakesOf(speaker, titled);
    return ({ book }) => own.includes(book);
  }
  const called = isEverydayWord(name) ? undefined : (findBook(speaker) ?? findBook(name));
  const own = SPEAKERS.get(name)?.split(' ') ?? (called ? [called.id] : []);
  return own.length > 0 ? ({ book }) => own.includes(book.id) : undefined;
}

function isSaidByJesus({ book, c, v, v2 }: BookPassage): boolean {
  const first = v ?? 1;
  const length = (v2 ?? first) - first + 1;
  return Array.from({ length }, (_, place) => first + place).some((verse) => isOfChrist(book.id, c, verse));
}

/** So many passages of each kind are compared. */
const MOST = 4;
/** Who asks for a passage in such words means it. */
const ASKED_FOR = 0.8;

/**
 * What somebody says of a subject: what its topics have of that, what people ask for in such words, also in those of the whole
 * text, and what answers them. `isOwn` knows their words. What several of these have comes first.
 */
export function saidOf(
  typed: string,
  about: string,
  isOwn: (passage: BookPassage) => boolean,
  answers: BookPassage[],
  { index, headings, sayings, known, aids }: AnswerSources,
): BookPassage[] {
  const isWord = (one: string) => one in aids.meanings;
  const [first = [], second = []] = topicsFor(index, about, headings, isWord)
    .slice(0, 2)
    .map(({ name }) => citationsOf(sayings[index.findIndex(({ n }) => n === name)]));
  const asked = [typed, about]
    .flatMap((text) => passagesAskedFor(text, known, isWord))
    .filter(({ alike }) => alike > ASKED_FOR);
  const [word = '', another] = tellingWords(about);
  const told = [...asked.map(({ passage }) => passage), ...(another ? [] : passagesKnownBy(word, known))];
  // The others only help to choose: of the subject itself, they may say nothing.
  if (![...first, ...told].some(isOwn)) return [];
  const meant = asked.filter(({ alike }) => alike > SAID_SO).map(({ passage }) => passage);
  const found = [first, first, second, told, meant, answers].flatMap((passages) =>
    withoutParts(passages.filter(isOwn))
      .slice(0, MOST)
      .map((passage, place) => ({ passage, worth: 1 / (place + 1) })),
  );
  const worthOf = ({ passage }: { passage: BookPassage }) =>
    found.reduce((sum, other) => sum + (isSame(passage, other.passage) ? other.worth : 0), 0);
  const ranked = found.toSorted((a, b) => worthOf(b) - worthOf(a));
  return withoutParts(ranked.map(({ passage }) => passage));
}

const withoutParts = (passages: BookPassage[]) =>
  passages.filter((passage, place) => !passages.slice(0, place).some((one) => isSame(one, passage)));

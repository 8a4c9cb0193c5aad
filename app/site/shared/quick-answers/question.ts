import { asHeard } from '../../lib/basics/misspelt';
import { onceEach } from '../../lib/basics/once-each';
import { findTitledBook, isEverydayWord } from '../../lib/bible/book-names';
import { books } from '../../lib/bible/books';
import { tellingWords } from '../../lib/bible/filler';
import type { KnownPassages } from '../../lib/bible/known-passages';
import { bookStudied, wordsOfNames } from '../../lib/bible/named-passages';
import { numbered } from '../../lib/bible/numbered-text';
import { type Asked, withoutOpening } from '../../lib/bible/opening';
import { isKnownWord, respellIn } from '../../lib/bible/respell';
import { writtenOut } from '../../lib/bible/short-words';
import { asMeantByEar } from '../../lib/bible/sound-alikes';
import { stem } from '../../lib/bible/stem';
import { lexiconOf } from '../../topics/core/lexicon';
import { hasOperators } from '../../topics/core/query';
import { inEnglish } from '../../topics/core/spanish';
import type { TopicIndexEntry } from '../../topics/core/topic-files';
import type { AnswerSources } from './answers';
import { passagesAskedFor } from './known';
import { wordsOf } from './speakers';

/** Whatever has as much in common with a story's name is that name. */
const CALLED_SO = 0.99;

interface Meant extends Asked {
  /** Whether neither Bible nor topics know a word. It may be a slip of the keys, or stand in the user's own work: a friend's name. */
  isGuess?: boolean;
}

/** What is asked, in English and without slips of the keys, unless the text asks for its very words. */
export function meantBy(asked: string, sources: AnswerSources): Meant {
  const { meanings } = sources.aids;
  const lexicon = lexiconOf(sources.index);
  const said = bareLetters(inEnglish(asked, (word) => stem(word) in meanings || lexicon.words.has(word)));
  if (hasOperators(asked)) return { about: said };
  // The text's words are known as soon as they have their numbers.
  for (const { id } of books) numbered(sources.rowsOf(id) ?? []);
  const whole = writtenOut(said);
  const { about: typed, ...how } =
    inOneBook(whole) ??
    saidBySomebody(whole, sources) ??
    withoutOpening(whole, (word) => isKnownWord(word, meanings));
  const about = asMeantByEar(typed);
  const respell = respellIn(about, meanings, wordsAskedFor(sources.index)(sources.known));
  // Neither text nor lexicons have "coward", but it leads to cowardice, and is no slip for "toward".
  const isAskedFor = (word: string) => lexicon.topicsFor(stem(word), word) !== undefined;
  // But "profesy" is prophecy, though it may be made of the same as "profession".
  const isHeard = (word: string, meant: string) => asHeard(word) === asHeard(meant);
  const spelt = (text: string) =>
    text.replace(/[a-z]+/gi, (typed) => {
      const word = typed.toLowerCase();
      const meant = respell(word);
      return meant !== word && isAskedFor(word) && !isHeard(word, meant) ? word : meant;
    });
  return {
    ...how,
    about: bookStudied(about, spelt)?.name.toLowerCase() ?? lexicon.inPairs(spelt(about)),
    isGuess: tellingWords(typed).some((word) => !isKnownWord(word, meanings) && !isAskedFor(word)),
  };
}

const BOOK =
  '(?<book>(?:the )?(?:(?:book|gospel|letter|epistle) (?:of|to) (?:the )?)?(?:(?:[1-3]|first|second|third) )?[a-z]{3,})';
const BOOK_ABOUT = new RegExp(
  `^(?:(?:what|which|any|some) )?(?:(?:verses?|passages?|scriptures?) (?:in|from) )?${BOOK} (?:(?:say|speak|talk)s? )?(?:about|on|for) (?<subject>.+)`,
  'i',
);
const IN_BOOK = new RegExp(`^(?<subject>.+) (?:in|from) ${BOOK}\\W*$`, 'i');

/** What a text asks of one book: "Psalms about hope", "salvation in Romans". */
function inOneBook(text: string): Asked | undefined {
  for (const pattern of [BOOK_ABOUT, IN_BOOK]) {
    const { book = '', subject = '' } = pattern.exec(text)?.groups ?? {};
    const bare = book.replace(/^the /i, '');
    const speaker = findTitledBook(bare) || isEverydayWord(bare) ? bare : `book of ${bare}`;
    if (findTitledBook(speaker))
      return { about: withoutOpening(subject, () => true).about, speaker, isSubject: true };
  }
  return undefined;
}

/** "Paul on marriage", but not "Jesus on the cross". */
const SOMEBODY_ON =
  /^(?:(?:the )?(?:apostle|prophet|king|saint|st) )?(?<speaker>[a-z]+) on (?!(?:an?|the|his)\b)(?<subject>.+)/i;

/** What a text asks of somebody's words. Where a story is called so, "Paul on trial", that is meant; and nobody speaks "on Malta". */
function saidBySomebody(text: string, { index, known, aids }: AnswerSources): Asked | undefined {
  const { speaker = '', subject = '' } = SOMEBODY_ON.exec(text)?.groups ?? {};
  if (!subject || !wordsOf(speaker)) return undefined;
  const [topic] = lexiconOf(index).topicsFor(tellingWords(subject).map(stem).join(' ')) ?? [];
  const isStory = passagesAskedFor(`${speaker} on ${subject}`, known, (word) => word in aids.meanings).some(
    ({ alike, isTold }) => isTold && alike > CALLED_SO,
  );
  return topic && topic.c !== 'places' && !isStory ? { about: subject, speaker, isSubject: true } : undefined;
}

/** "Hilastērion" as "hilasterion". */
const bareLetters = (text: string) => text.normalize('NFD').replace(/(?<=[a-z])\p{Mn}/giu, '');

/** What leads to a topic, or asks for a passage. */
const wordsAskedFor = onceEach((index: TopicIndexEntry[]) =>
  onceEach(({ spellings, stems }: KnownPassages) => {
    const titles = books.map(({ name }) => name.toLowerCase());
    const words = [...wordsOfNames(), ...titles, ...spellings, ...stems].map((word) => [word, 0.5] as const);
    return new Map([...words, ...lexiconOf(index).words]);
  }),
);

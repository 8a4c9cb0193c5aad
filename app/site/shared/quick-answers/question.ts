import { onceEach } from '../../lib/basics/once-each';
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
  const { about: typed, ...how } = withoutOpening(writtenOut(said), (word) => isKnownWord(word, meanings));
  const about = asMeantByEar(typed);
  const respell = respellIn(about, meanings, wordsAskedFor(sources.index)(sources.known));
  // Neither text nor lexicons have "coward", but it leads to cowardice, and is no slip for "toward".
  const isAskedFor = (word: string) => lexicon.topicsFor(stem(word), word) !== undefined;
  const spelt = (text: string) =>
    text.replace(/[a-z]+/gi, (typed) => {
      const word = typed.toLowerCase();
      const meant = respell(word);
      return meant !== word && isAskedFor(word) ? word : meant;
    });
  return {
    ...how,
    about: bookStudied(about, spelt)?.name.toLowerCase() ?? lexicon.inPairs(spelt(about)),
    isGuess: tellingWords(typed).some((word) => !isKnownWord(word, meanings) && !isAskedFor(word)),
  };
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

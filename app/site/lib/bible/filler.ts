import { isWithin } from '../basics/misspelt';
import { numbersInWords } from './spellings';

/** Words that only make a question or a sentence of what somebody is looking for. */
const FILLER = new Set(
  `a an the no of to for in on with by that this these those is are was were be been being am from as at all any some about
  into over when what which who whom whose how why where whats what's
  whos who's wheres where's hows how's my our your their his her its i im i'm i've ive me we us you he
  him she it they them has have had having do does did doing done dont don't didnt didn't doesnt doesn't cant can't isnt
  isn't arent aren't wasnt wasn't werent weren't hasnt hasn't havent haven't hadnt hadn't wont won't couldnt couldn't
  wouldnt wouldn't shouldnt shouldn't youre you're youve you've theyre they're theyve they've we've hes he's shes she's it's
  thats that's theres there's so if then than there here because but and or can could will would should shall may might must verses verse
  passage passages readings bible bibles biblical scripture scriptures text texts tell telling told show find give gives gave make get getting got let
  lets way ways while tells list contains concerning regarding relating related relate said say says saying talk talks
  talking through more less most very really just also too even ever still always again only mean means meant
  meaning definition define please want wants wanted need needs like kind sort thing things something anything everything
  someone somebody anyone everyone one ok okay right use uses using put puts putting happen happens happened happening occur occurs go going goes went
  come comes came coming much many stuff deal dealing handle cope coping explain describe look looks looking see sees seen seeing know knows think
  thinks thought feel feeling feels felt every each such between against before after during towards toward within up out off
  que el la los las lo un una unos unas de del al en es y sobre para por con como cual cuales quien cuando donde su sus
  dice dicen significa biblia versiculo versiculos pasaje pasajes`.split(/\s+/),
);

export const isFiller = (word: string) => FILLER.has(word);

const MAY_BE_NOUN = new Set(['will', 'might']);

/** Whether a word is no small one after all, by those beside it: "God's will", "will of God". */
export const isNoun = (word: string, place: number, words: string[]): boolean =>
  MAY_BE_NOUN.has(word) &&
  (words[place + 1] === 'of' || /['’]s$|^(?:the|my|thy|your|his|our|free)$/i.test(words[place - 1] ?? ''));

export const smallWords = (): string[] => [...FILLER];

const lettersOf = (word: string) => [...word].sort().join('');

/** The small word whose letters have changed places: "the" for "teh". A longer one may also miss a letter: "abot". */
export const fillerMeant = (word: string): string | undefined =>
  [...FILLER].find((one) =>
    one.length === word.length
      ? lettersOf(one) === lettersOf(word)
      : one.length > 4 && one[0] === word[0] && isWithin(1, one, word),
  );

export function wordsIn(text: string): string[] {
  const plain = numbersInWords(text)
    .normalize('NFD')
    .replace(/\p{Mn}/gu, '')
    .replace(/[‘’ʼ]/g, "'");
  return plain.toLowerCase().match(/[\p{L}\p{N}']+/gu) ?? [];
}

/** The words of a text that tell what it is about. Of nothing but small words, all are meant. */
export function tellingWords(
  text: string,
  tells = (word: string, ..._: [number, string[]]) => !isFiller(word),
): string[] {
  const words = wordsIn(text);
  const telling = words.filter(tells);
  return telling.length > 0 ? telling : words;
}

/** Whether a word tells something of what somebody has written: a noun that is mostly a small word does, and a mere "not" doesn't. */
export const isTelling = (typed: string, place: number, words: string[]): boolean => {
  const word = typed.toLowerCase();
  return isNoun(word, place, words) || !(isFiller(word) || word === 'not');
};

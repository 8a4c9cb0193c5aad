import { wordsIn } from '../../lib/bible/filler';
import type { FoundVerse } from '../../lib/bible/remembered';
import { mayQuote, soughtIn, wishIn } from '../../lib/bible/text-search';

/** With fewer words than this, a text is rather a subject than a sentence. */
export const SENTENCE = 4;
/** A verse with less of a question isn't what it is about. */
export const NEAR = 0.65;
/** But half of a long sentence is enough for a verse that is known: "If anyone won't work he shouldn't eat". */
const HALF = 0.5;
const LONG = 7;
const KNOWN = 4;
/** A verse that has so much of a sentence, together and in its order, is quoted by it. */
const QUOTED = 0.6;
/** Where no verse has so much of it, a sentence may be said in other words: "Don't worry about tomorrow". */
const RECALLED = 0.4;
/** Who has nearly all of a verse quotes it, even if only one of its words tells something: "Be still and know I'm God". */
const NEARLY_ALL = 0.85;
/** A known verse is meant by a long sentence that has all of its words, but for a few small ones: "I lift my eyes to the hills". */
const ALL = 0.9;
/** So does a sentence of which a verse has each word, and most together, whatever subject it names: "When I'm weak, I'm strong". */
const MOST = 0.8;
/** Who begins so rather tells of their own life than quotes a verse, unless that has most of the words in their order. */
const MOSTLY = 0.68;
const OWN_LIFE = /^\s*(?:i|i['’]?m|i['’]?ve|my|our|we|we['’]re|we['’]ve)\s/i;
/** So does who names what befalls them: "being bullied at school". */
const BEFALLS = /^\s*(?:being|getting|feeling|having|losing|dealing|coping|struggling|living|moving)\s/i;
/** Nobody quotes so: "I lost my son", "I hate my job". */
const OWN_LOSS = /^\s*i(?:['’]?ve| have)? \w+ my \w+\s*$/i;
/** But "you" is said by somebody else: "I know the plans I have for you". */
const TO_SOMEBODY = /\s(?:you|your|yours|yourself|thee|thy)\b/i;
/** Verses go on from those before them: "For I know the plans I have for you". */
const JOINING = /^\s*(?:for|and|but|because)(?=\s)/i;
/** Who asks so may still quote a verse, unless the rest is a subject: "Who is this King of glory?" */
const ASKS_ABOUT = /^\s*(?:who|what)(?:['’]?s| is| are| was| were)\b/i;
const ASKS_WHO_WAS = /^\s*who (?:was|were)\b/i;
const ASKS_HOW_TO = /^\s*how (?:to|(?:do|can|could|should|must) (?:i|we|you))\b/i;

/**
 * How a text stands to the verse that comes nearest to its words: it quotes the verse, or says it in other words, or is
 * about something of which the verse may tell, or asks for something.
 */
export type Saying = 'quotes' | 'recalls' | 'resembles' | 'differs' | 'asks';

/** `verses` are those that come nearest, and `named` says whether the text as a whole is a subject: "broken heart". */
export function sayingOf(text: string, verses: FoundVerse[], named: boolean, renown: string): Saying {
  const [{ id = -1, nearness = 0, likeness = 0, isQuoted = false, row } = {}] = verses;
  const isToSomebody = OWN_LIFE.test(text.replace(JOINING, '')) && TO_SOMEBODY.test(text);
  const isSubject = (named || wishIn(text) !== undefined) && !isToSomebody;
  // Many verses have "the name of God", but who types "names of God" asks for those.
  const isShort = wordsIn(text).length < SENTENCE;
  if (isSubject && isShort && row && !soughtIn({ pos: [text], areWhole: true }).isIn(row[2])) return 'asks';
  const mayBeQuoted = (isQuoted || nearness >= MOSTLY) && !OWN_LOSS.test(text);
  const isOwnLife = !isToSomebody && !mayBeQuoted && (tellsOfOwnLife(text) || BEFALLS.test(text));
  if (!isOwnLife && isQuotation(text, verses, isSubject)) return 'quotes';
  if (!mayQuote(text)) return 'asks';
  const isRenowned = Number(renown[id]) >= KNOWN;
  if (isRenowned && likeness >= ALL) return 'recalls';
  const isSaid = !isOwnLife && !isSubject;
  if (isSaid && (isToSomebody || nearness > RECALLED)) return 'recalls';
  // Who prays for somebody ill isn't told "Woe unto the wicked! it shall be ill with him".
  return likeness > (isSaid && isRenowned && wordsIn(text).length >= LONG ? HALF : NEAR)
    ? 'resembles'
    : 'differs';
}

/** Whoever has none of them names something, and so does who begins with an article: "little children", "my son". */
const SMALL_WORDS =
  /^(?!(?:an?|the|my|thy|your|his|her|our|their) ).*\b(?:not|me|unto|ye|and|be|in|on|to)\b/i;

/** Whether a verse opens with a few words as a saying of their own: "Judge not, that ye be not judged." */
export const isSaying = (text: string, { row: [, , tokens] }: FoundVerse): boolean =>
  SMALL_WORDS.test(text) && /[^ ]/.test(soughtIn({ pos: [text], areWhole: true }).signAfter(tokens) ?? '');

/** "The lady who turned into salt", "walls that fell down" */
const OF_SOMEBODY =
  /^\s*(?!(?:who|what|which)\b)(?:[\w'’]+ ){1,4}?(?:who|that|whose) (?!(?:is|are|am|has|have)\b)/i;

/** Whether a text tells of somebody or something by what they did, or what befell them. */
export const tellsOfSomebody = (text: string): boolean => OF_SOMEBODY.test(text) && !tellsOfOwnLife(text);

export const tellsOfOwnLife = (text: string): boolean => OWN_LIFE.test(text);

/** Also where it is short, or begins as a question does: "Jesus wept", "Where your treasure is, there …". */
function isQuotation(text: string, [best, , third]: FoundVerse[], isSubject: boolean): boolean {
  if (!best) return false;
  const { length } = wordsIn(text);
  // "Which were Moses and Elias" tells nobody who Moses was.
  if (ASKS_WHO_WAS.test(text) || ASKS_HOW_TO.test(text) || (isSubject && ASKS_ABOUT.test(text))) return false;
  if (length > 2 && (best.isQuoted || (!isSubject && best.nearness > NEARLY_ALL))) return true;
  if (length > SENTENCE && best.likeness >= ALL && best.nearness > MOST) return true;
  // "Broken heart" is a subject, and "Jesus wept" a verse.
  if (isSubject) return mayQuote(text) && best.nearness > NEARLY_ALL;
  return (best.isQuoted && length > 1 && !third?.isQuoted) || (length >= SENTENCE && best.nearness > QUOTED);
}

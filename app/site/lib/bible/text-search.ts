import { onceEach } from '../basics/once-each';
import { isFiller } from './filler';
import { strongsMeant } from './lexicon';
import { needIn } from './need';
import { writtenOut } from './short-words';
import { inEachAge, inOldWords, spellingsOf } from './spellings';
import { searchedText, type VerseRow, verseText } from './verse-text';

/**
 * Words and phrases, found in whatever case and at any place, also within a word. "you|thee" is either of the two, the second
 * only as a whole word.
 */
export interface TextTerms {
  /** All of these stand in the verse. Without any, nothing is found. */
  pos: string[];
  /** None of these does. */
  neg?: string[];
  /** Whether all stand there as whole words, or at least one only as a part of another. Otherwise, it may be either. */
  areWhole?: boolean;
  /** The phrase that the words would make together. Verses that have it are found already, and left out. */
  phrase?: string;
}

/** Who says a word twice, as in "verily, verily", means both together. */
const TOKEN = /(-?)(?:["“”]([^"“”]+)["“”]|(([\p{L}'’]+)(?:[\s,;.!]+\4(?![\p{L}\p{N}'’-]))+|\S+))/giu;
/** What joins the words of a query, and says nothing, since a verse must have every term anyway. */
const JOINING = /^(?:and|or|AND|OR|NOT)$/;

/** Reads a query: words, "exact phrases", and with a "-" before them those that a verse must not have. */
export function parseTerms(query: string): { pos: string[]; neg: string[] } {
  const [pos, neg, joining] = [new Set<string>(), new Set<string>(), new Set<string>()];
  for (const [, minus, phrase, word = ''] of query.matchAll(TOKEN)) {
    const term = phrase ?? word.replace(/^["“”'([]+|[.,;:!?)\]]+$/g, '');
    // "&", "+" or "…" says nothing, and stands in no verse.
    if (/[\p{L}\p{N}]/u.test(term))
      (minus ? neg : !phrase && JOINING.test(term) ? joining : pos).add(term.toLowerCase());
  }
  return { pos: [...(pos.size > 0 ? pos : joining)], neg: [...neg] };
}

/** Whether that are more words than one. */
export const isSeveral = (terms: string[]): boolean => terms.join(' ').includes(' ');

/**
 * What a query may be in the text: its words in their order, of whatever age. Where one reading finds nothing, the next is
 * tried.
 */
export function readingsOf(query: string): TextTerms[] {
  if (strongsMeant(query).length > 0) return [{ pos: [query] }];
  const terms = parseTerms(query);
  if (hasQuotation(query)) return [{ ...terms, areWhole: true }, terms];
  if (isLiteral(query)) return [terms];
  if (!isSeveral(terms.pos)) return [{ pos: terms.pos.map(inEachAge) }];
  const sentence = writtenOut(query).toLowerCase();
  return [{ pos: [sentence.replace(/[a-z'’]+/g, (word) => inOldWords(word))] }];
}

/**
 * The words of a query wherever they stand in a verse: what comes after the verses that have them side by side. There is no such
 * reading where the very phrase is meant, or where the words only ask for something.
 */
export function wordsApart(query: string): TextTerms | undefined {
  const [together] = readingsOf(query);
  const words = parseTerms(writtenOut(query)).pos;
  if (words.length < 2 || isLiteral(query) || strongsMeant(query).length > 0) return undefined;
  if (isQuestion(query) || OPENS_QUESTION.test(query) || needIn(query)) return undefined;
  return { pos: words.map(inOldWords), areWhole: true, phrase: together?.pos[0] ?? '' };
}

/** However short it is: "how to pray". */
const OPENS_QUESTION = /^(?:how|what|why|who|when|where|which)\b/i;

/** Which of the words are marked where they stand apart: "in" and "the" are everywhere. */
export const tellingTerms = ({ pos }: TextTerms): string[] =>
  pos.filter((term) => !isFiller(term.replace(/\|.*/, '')));

/** What a search that ends somewhere looks for, one after the other: "said" would hide the town of Ai. */
export function wholeWordsFirst(terms: TextTerms): TextTerms[] {
  const isSettled = terms.areWhole || terms.neg?.length || soughtIn(terms).numbers.length > 0;
  return isSettled ? [terms] : [true, false].map((areWhole) => ({ ...terms, areWhole }));
}

/** Whether a query asks for its very words, by quotation marks or a "-". Any other may be remembered nearly right. */
export const isLiteral = (query: string): boolean => hasQuotation(query) || parseTerms(query).neg.length > 0;

const hasQuotation = (query: string) => /["“”][^"“”]+["“”]/.test(query);

/** A query without its quotation marks. */
export const unquoted = (query: string): string => query.replace(/["“”]/g, ' ').trim();

/** How many verses with a sentence's very words show that it is quoted to the letter. */
const QUOTED = 3;

/**
 * Whether more than the verses with the very words may be meant: there are none, or a longer sentence stands in one by
 * chance, as "be strong and courageous" in Chronicles. Many quote a verse as their own Bible has it.
 */
export function mayMeanOthers(query: string, found: number): boolean {
  if (isLiteral(query)) return found === 0 && parseTerms(query).neg.length === 0;
  return found === 0 || (found < QUOTED && new Set(query.toLowerCase().match(/\S+/g)).size > 2);
}

/** Who asks, and doesn't quote. */
const QUESTION =
  /^(?:how|what|why|who|when|where|which|is|are|am|can|could|do(?! not| unto)|does|did|should|will|would|tell|show|find|explain|verses?|scriptures?|(?:readings?|passages?|texts?|psalms?|prayers?|comfort|help|encouragement) (?:for|about|on|before|after|during)|i'?m|i (?:feel|need|want))\b|\b(?:verses?|bible)\b|\?$/i;

/**
 * What people look for in some plight, or for it: "strength in hard times", "wisdom for a decision". But "trust in the Lord"
 * may well go on as its verse does.
 */
const WISH =
  /^(?:(?:finding|having|keeping) )?(strength|courage|hope|peace|comfort|help|joy|rest|faith|trust|patience|wisdom|guidance|heal|encourage|protection|forgive|thankful|gratitude|perseverance|calm|relief)(?:ing|ness|ment)?(?: god)? (?:in(?! (?:the lord|god)\b)|for|during|through|amid|amidst|after|under|when|while|against|with)\b/i;

/** What a text wishes for, beside the plight that it names. */
export const wishIn = (text: string): string | undefined => WISH.exec(text.trim())?.[1];

/** Whether somebody may be looking for a verse by its words, and not for a topic: a sentence that is no question. */
export const mayQuote = (text: string): boolean => isSentence(text) && !asks(text);

/** Stands above verses of which none has a text, so that nobody takes a saying for one of the Bible's. */
export const NOT_WORD_FOR_WORD = 'No verse has it word for word. These come nearest, the likeliest first.';

/** Whether a text asks something, beside its mere subject. */
export const isQuestion = (text: string): boolean => isSentence(text) && asks(text);

/** Whether a text asks something, however short it is. */
export const asks = (text: string): boolean => QUESTION.test(text) || wishIn(text) !== undefined;

export const isSentence = (text: string): boolean => text.trim().split(/\s+/).length > 3;

/**
 * Each verse of a book with its tokens run together: made when the book is first searched, and kept with it. That is
 * three times as quick as its true text, which is then needed only of the few verses that have the wanted letters.
 */
const runTogether = onceEach((rows: VerseRow[]) => rows.map(([, , tokens]) => tokens.join('').toLowerCase()));

/**
 * Words as the Bible's text has them: "Bethlehem" for the "Beth-lehem" of printed Bibles, "Caesar" for "Cæsar", and
 * straight apostrophes for the curly ones of keyboards and pasted texts.
 */
export const asInText = (words: string) =>
  words.toLowerCase().replace(/[‘’ʼ]/g, "'").replaceAll('æ', 'ae').replace(HYPHEN_IN_WORD, '');

/** Only "joint-heirs" and words like "God-ward" have theirs in the text. */
const HYPHEN_IN_WORD = /(?<=[a-z])[-\u2010\u2011](?!ward\b|heirs\b)/g;

/** A verse is read once for all that a query may mean in it. */
const textOf = onceEach(searchedText);

/** What the terms mean, for a search that asks book after book for the same ones. */
export const soughtIn = onceEach(({ pos, neg = [], areWhole, phrase = '' }: TextTerms) => {
  const sought = (term: string) => soughtOf(term, areWhole);
  const wanted = pos.map(sought);
  const unwanted = [...neg.map(sought), soughtOf(phrase)];
  const wholeWords = areWhole === false ? pos.map((term) => soughtOf(term, true)) : undefined;
  return {
    /** The text has a Greek or Hebrew word by its Strong's number. */
    numbers: pos.length === 1 ? strongsMeant(pos[0] ?? '').map(({ id }) => id) : [],
    /** All of these stand in a verse that is found. Without any, none is. */
    words: wanted.every(Boolean) ? wanted.flatMap((sought) => sought?.words ?? []) : [],
    /** Whether a verse that has them has them as they are meant. */
    isIn(tokens: string[]): boolean {
      const text = textOf(tokens);
      const holds = (sought?: Sought) => sought?.whole.test(text);
      return wanted.every(holds) && !unwanted.some(holds) && !wholeWords?.every(holds);
    },
    /** What follows them in a verse that opens with them: a blank, or the comma after a saying such as "Judge not, …". */
    signAfter(tokens: string[]): string | undefined {
      const text = verseText(tokens);
      const found = wanted[0]?.whole.exec(text);
      return found?.index === 0 ? text.charAt(found[0].length) : undefined;
    },
  };
});

/** The first verses that the terms find. */
export function versesWith(terms: TextTerms, rows: VerseRow[], limit: number): VerseRow[] {
  const { numbers, words, isIn } = soughtIn(terms);
  if (numbers.length > 0)
    return rows
      .filter(([, , , words = {}]) => Object.values(words).some((id) => numbers.includes(id)))
      .slice(0, limit);
  if (words.length === 0) return [];
  const letters = runTogether(rows);
  const found: VerseRow[] = [];
  for (const [index, row] of rows.entries()) {
    if (found.length === limit) break;
    const run = letters[index] ?? '';
    if (words.every(({ inRun }) => inRun.test(run)) && isIn(row[2])) found.push(row);
  }
  return found;
}

/** A text cut at the terms, the longest first: every second part, from the second on, is a place where one stands. */
export function cutAt(terms: string[], text: string): string[] {
  const patterns = terms
    .toSorted((a, b) => b.length - a.length)
    .flatMap((term) => soughtOf(term)?.whole.source ?? []);
  return patterns.length > 0 ? text.split(new RegExp(`(${patterns.join('|')})`, 'i')) : [text];
}

/** How a term is looked for. Its punctuation doesn't count, and neither does that of the verse. */
interface Sought {
  words: SoughtWord[];
  whole: RegExp;
}

/** A word in small letters. */
interface SoughtWord {
  /** In letters that are run together. */
  inRun: RegExp;
  /** In a single word of the text: of "for ever", the second tells more. */
  inWord: RegExp;
}

function soughtOf(term: string, isWhole = false): Sought | undefined {
  const typed = asInText(term).match(/[\p{L}\p{M}\p{N}]+(?:['|-][\p{L}\p{M}\p{N}]+)*/gu);
  if (!typed) return undefined;
  const isRepeated = (word: string, place: number) =>
    REPEATED.test(word) && JOINING.test(typed[place - 1] ?? '') && place < typed.length - 1;
  const words = isWhole ? typed : typed.filter((word, place) => !isRepeated(word, place));
  const whole = words.map((word, place) => {
    const next = words[place + 1];
    const mayRepeat = !isWhole && place > 0 && JOINING.test(word);
    return inEachSpelling(word, GAP) + (next ? gapBetween(word, next) + (mayRepeat ? MAY_REPEAT : '') : '');
  });
  // A long word is rare, and rules a verse out soonest.
  const byLength = words.toSorted((a, b) => b.length - a.length);
  return {
    words: byLength.map((word) => ({
      inRun: new RegExp(inEachSpelling(word, '', '$1')),
      inWord: new RegExp(inEachSpelling(word, ' ').replace(/[a-z]+ /g, '^')),
    })),
    whole: new RegExp(isWhole ? `(?<![a-z0-9'])${whole.join('')}(?!'?[a-z0-9])` : whole.join(''), 'i'),
  };
}

const GAP = '[^a-z0-9]+';

/** What is said once of several may as well be said of each: "thy father and mother", "thy father and thy mother". */
const REPEATED = /^(?:an?|the|my|thy|thine|your|his|her|its|our|their)(?![a-z'-])/;
const MAY_REPEAT = `(?:(?:an?|the|my|thy|thine|your|his|her|our|their)${GAP})?`;

/** Whether the text may have two words as one: "stumblingblock", "birthright". "Be loved" isn't "beloved". */
export const mayBeOne = (...words: [string, string]): boolean =>
  words.every((word) => /^[a-z]{4,}$/.test(word) || (/^[a-z]{3}$/.test(word) && !isFiller(word)));

/**
 * A text in which those stand together that `isOne` knows as one word: "antichrist" for "anti christ" and "anti-christ". Whoever types a
 * hyphen means one word anyway, however short its parts are: "Beth-el".
 */
export const withoutGaps = (text: string, isOne: (word: string, next: string) => boolean): string =>
  text.replace(
    /(?<![\p{L}'’-])([a-z]+)([ \u2010\u2011-])(?=([a-z]+)(?![\p{L}'’-]))/giu,
    (typed, word: string, gap: string, next: string) => {
      const words: [string, string] = [word.toLowerCase(), next.toLowerCase()];
      return (gap !== ' ' || mayBeOne(...words)) && isOne(...words) ? word : typed;
    },
  );

const gapBetween = (...words: [string, string]) => {
  const [word, next] = words.map((one) => one.replace(/\|.*/, ''));
  return word && next && mayBeOne(word, next) ? '[^a-z0-9]*' : GAP;
};

/** `asWord` makes a whole word of what stands for another one. */
function inEachSpelling(word: string, gap: string, asWord = '(?<![a-z])$1(?![a-z])'): string {
  const spellings = word.split('|').flatMap((one, place) =>
    spellingsOf(one).map((spelling) => {
      const written = spelling.replace(/(?<=[a-z]{2})s$/, "'?s").replace(' ', gap);
      return place > 0 ? asWord.replace('$1', written) : written;
    }),
  );
  return spellings.length > 1 ? `(?:${spellings.join('|')})` : spellings.join('');
}

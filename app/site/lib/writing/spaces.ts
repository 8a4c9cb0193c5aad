import { type Caret, endsOf } from './caret';

// Words, and the spaces around those that are moved. What stands before and behind them reaches to the ends of their line.

/**
 * What something cut, copied or dragged was of its text, and is to be at its new place: letters go in as they are, whole words
 * have spaces around them, and lines their ends. Some lines weren't selected with their last end, and one goes on behind their
 * last letter. If that is only one line, it comes as a line among lines, and as words among words. A lone word
 * that is pasted from elsewhere may be a part of one, and goes on behind a letter, as if it were typed.
 */
export type Was = 'letters' | 'lone word' | 'words' | 'lines' | 'open lines' | 'one line';

/** What pasted words were elsewhere: only several, a reference or an address are sure to be whole, and so is what comes for others. */
export const wasElsewhere = (words: string, gap?: Gap): Was =>
  gap !== 'gap before' && /^[\p{L}\p{M}\p{N}'’-]+[,.;:!?…)"”’]*$/u.test(words) ? 'lone word' : 'words';

export const areLines = (was?: Was) => was !== undefined && /line/.test(was);
export const isOpenLine = (was?: Was) => was === 'open lines' || was === 'one line';

const [WORD_BEFORE, WORD_BEHIND] = [/[\p{L}\p{M}\p{N}'’]+$/u, /^[\p{L}\p{M}\p{N}'’]+/u];

/** The word that a place is in the midst of. At either end it is in none. */
export function wordAround(text: string, at: number): [from: number, to: number] | undefined {
  const [before, behind] = [WORD_BEFORE.exec(text.slice(0, at)), WORD_BEHIND.exec(text.slice(at))];
  return before && behind ? [at - before[0].length, at + behind[0].length] : undefined;
}

/** The nearest place where no word is cut in two: nobody drops words from elsewhere into one. */
export function besideWord(text: string, at: number): number {
  const [from, to] = wordAround(text, at) ?? [at, at];
  return at - from < to - at ? from : to;
}

/** Whether a place is behind a letter, with more of the line behind it: nobody who comes from elsewhere goes on there. */
export const isAmidLine = (text: string, at: number): boolean =>
  /\S$/.test(text.slice(0, at)) && /^./.test(text.slice(at));

/** Whether a text ends with a whole sentence, or is empty. */
export const isSentenceEnded = (text: string) => /(^|[.!?:;…]["'”’)*_]*)\s*$/.test(text);

/** Whether a line ends within quotation marks that it has opened. Single ones may be apostrophes, but for the last letter. */
export const isQuoting = (line: string) => /(?:^|[\s([—–])(?:["“”„«][^"“”„«»]*|['‘‚])$/u.test(line);

/** The same for a bracket. */
export const isBracketed = (line: string) => /[([][^()[\]]*$/u.test(line);

/** Whether a line has a sentence that a clause goes on with. At its very end, a colon rather announces something with a line of its own. */
export const isSentenceBegun = (line: string) => !/(^|[.!?…]["'”’»)*_]*)\s*$|:$/.test(line);

/** Whether one text ends with a whole sentence, and the other begins one: where lines are joined, a space parts them. An initial ends none. */
export const areSentences = (one: string, other: string) =>
  /[\p{L}\p{M}]{2}[.!?…]+["'”’»*_]*$/u.test(one) && beginsSentence(other);

const beginsSentence = (text: string) => /^["'“„‘‚«*_]*\p{Lu}/u.test(text);

/**
 * Whether words that were a line of their own finish another one: that ends amid a sentence, or they go on with it in small letters. Where
 * lines may be whole without a full stop, such as points, those in small letters are.
 */
export const finishes = (line: string, words: string, isPoint: boolean) =>
  !/[.!?…]["'”’»)*_]*$/.test(line) &&
  (/[,;:—–-]$/.test(line) || (/^["'“„‘‚«(*_]*\p{Ll}/u.test(words) && (!isPoint || beginsSentence(line))));

// A quotation mark opens or closes by what is beside it: a straight one tells no more, and “ or » ends a quotation elsewhere. A
// note's signs are like it.
const QUOTES = `["'“”„‘’‚«»‹›*_]*`;
/** A text behind which a word may begin. */
const BEGINNING = new RegExp(`(^|[\\s([{¿¡/\\p{Sc}\\p{Pd}])${QUOTES}$`, 'u');
/** A text before which a word may end. */
const ENDING = new RegExp(`^${QUOTES}($|[\\s,.;:!?…)\\]}—/%-])`);

/** Whether a text ends within a word that has lost its beginning or its end to an apostrophe: "l'homme", "God's". */
const isElided = (one: string, other: string) =>
  (/\p{L}['’]$/u.test(one) && !/(^|[\s([{¿¡—-])['‘]\S/.test(one)) ||
  /^['’](s|t|d|m|re|ve|ll)(?!\p{L})/u.test(other);

/** Whether a text ends with a chapter, and its verse follows, or with the letter of a Strong's number. */
const isReference = (one: string, other: string) =>
  /(\d:|(^|[^\p{L}\p{M}\p{N}])[GH])$/u.test(one) && /^\d/.test(other);

/** Whether a text ends with what Hebrew, Arabic and Syriac write joined to the next word: "and", "the", "in" and the like. */
const isPrefix = (one: string, other: string) =>
  /^[\u0590-\u074f]/.test(other) &&
  /(^|\P{L})(ו?(כש|[ושהכלבמ])|[وف]?([بكلس](ال)?|ال|لل)|[وف]|ܘ?[ܕܒܠ]|ܘ)$/u.test(one.replace(/\p{M}/gu, ''));

/** Whether two texts would run into each other. */
export const needSpace = (one: string, other: string) =>
  !BEGINNING.test(one) && !ENDING.test(other) && !isElided(one, other) && !isReference(one, other);

/** The same for the points of a list, most of which are whole sentences without a full stop. */
export const arePoints = (one: string, other: string) => needSpace(one, other) && beginsSentence(other);

/**
 * Whether lines stay lines behind the words of another. One that was selected without its end goes on there as words, unless it is a
 * point.
 */
export const stayLines = (was: Was | undefined, before: string, words: string, isPoint: boolean) =>
  before.trim() !== '' && (was !== 'one line' || (isPoint && needSpace(before, words)));

/** A sign that stands between words as one of them. */
const isLoneSign = (text: string) => /^([–—&+=]|--?)$/.test(text);
const [SPACE_BEFORE, SPACE_BEHIND] = [/(^|\s)$/, /^(\s|$)/];

/** The last letter of a word before another, or the first. Nobody writes a word in two sorts of letters. */
const [ANCIENT_END, ANCIENT_START] = [
  /[\p{Script=Greek}\p{Script=Hebrew}]\p{M}*$/u,
  /^[\p{Script=Greek}\p{Script=Hebrew}]/u,
];

/** Whether a lone word goes on with one at its new place, or with a number. */
const isPart = (before: string, word: string, after: string) =>
  (/[\p{L}\p{M}\p{N}]$/u.test(before) && ANCIENT_END.test(before) === ANCIENT_START.test(word)) ||
  /\d[.,:]?\n\d/.test([before, word, after].join('\n'));

/** Whether a text stands by itself between its neighbours, as whole words do. Only then does it need spaces elsewhere. */
export function areWords(before: string, text: string, after: string): boolean {
  if (isLoneSign(text)) return SPACE_BEFORE.test(before) === SPACE_BEHIND.test(after);
  return text.trim() !== '' && !needSpace(before, text) && !needSpace(text, after);
}

/** On which side a space is left over where words are taken out: before them (-1), behind them (1), or on none. */
export function spareSpace(before: string, words: string, after: string): -1 | 0 | 1 {
  if (!/^\S(.*\S)?$/s.test(words)) return 0;
  if (after.startsWith(' ') && BEGINNING.test(before) && !/\p{Pd}$/u.test(before)) return 1;
  return before.endsWith(' ') && ENDING.test(after) && !/^[—-]/.test(after) ? -1 : 0;
}

/** Whether words go with the spaces on both their sides, and those beside them would join: one of the two stays, as where neither goes. */
export const takeBothSpaces = (before: string, words: string, after: string): boolean =>
  /^ \S(.*\S)? $/s.test(words) && needSpace(before, after);

/**
 * What a command has left at the caret. Where words were taken out with a space, it is the side on which the next ones need that
 * back; where words were put in, the space that parts them from those behind. The same goes for whole lines and their ends: the next words
 * are a line below the caret's or above it, or an end parts the line that was put in from the next. Below a quotation they are the writer's own.
 * Where their line has been begun for them, that parts them already.
 */
export type Gap =
  | 'gap before'
  | 'gap behind'
  | 'space behind'
  | 'own line'
  | 'own words'
  | 'line behind'
  | 'line begun'
  | 'end behind';

/** What is left where a space has gone along with words: a `spareSpace`. */
export const gapOf = (spare: -1 | 0 | 1): Gap | undefined =>
  spare === 0 ? undefined : spare < 0 ? 'gap before' : 'gap behind';

/** Whether something begins with a sign that ends a word or a sentence, and stands right behind it. */
export const isEndSign = (typed: string) => /^[,.;:!?…)\]”’]/.test(typed);

/** Whether whatever is typed begins a line below the caret's. There the caret is seen, and so every key works there. */
export const isBelowLine = (gap?: string) => gap === 'own line' || gap === 'own words';

/** Whether a sign that is typed belongs to the word before a gap, and before its other space. Some languages want one before the rest. */
export const closesWord = (gap: Gap | undefined, before: string, typed: string) =>
  gap === 'gap behind' && /\S $/.test(before) && /^[,.]/.test(typed);

/** Whether a gap gets its space back for what is typed there. */
export const fillsGap = (gap: Gap, typed: string) =>
  gap === 'gap behind' || (gap === 'gap before' && !isEndSign(typed));

/** Whether the next words lack a space on one side. */
export const isMissing = (gap?: Gap): boolean => gap === 'gap before' || gap === 'gap behind';

/**
 * Whether a key means the space that has gone along with words, and has nothing more to erase: many press it a second time for that. The
 * caret only goes over the other space.
 */
export const erasesGap = (gap: string | undefined, isBackward: boolean, letter?: string) =>
  gap === 'gap before' || isBelowLine(gap)
    ? isBackward || (gap === 'gap before' && letter === ' ')
    : gap === 'gap behind' && (!isBackward || letter === ' ');

/**
 * What the next words still lack after a change, for as long as those are there from which they are to be parted. Given is what stands before
 * and behind the caret in its line, earlier and now.
 */
export const gapStill = (gap: Gap | undefined, was: string[], is: string[]): Gap | undefined =>
  (gap === 'gap before' && was[0] === is[0]) || (gap === 'gap behind' && was[1] === is[1]) ? gap : undefined;

/** The same when only the caret has moved. What is selected up to a gap, or from there on, gives way to words that lack the same space. */
export function gapAt(gap: Gap | undefined, at: Caret, caret: Caret): Gap | undefined {
  const side = { 'gap before': 0, 'gap behind': 1 }[gap as string];
  return side !== undefined && endsOf(at)[side] === endsOf(caret)[side] ? gap : undefined;
}

/**
 * How many spaces words need more at their two ends where they are put in. Those that land within a word stay as they are. At a
 * line's start or end, and beside a sign that sticks to them, they leave behind the one that parted them from others. More than one is an
 * indent.
 */
export function spacesFor(
  before: string,
  words: string,
  after: string,
  was: Was = 'words',
): [before: number, after: number] {
  const isWithinWord = /[\p{L}\p{M}\p{N}]$/u.test(before) && /^[\p{L}\p{M}\p{N}]/u.test(after);
  const isWithoutSpaces = !SPACE_BEFORE.test(before) && !SPACE_BEHIND.test(after);
  const areLetters = was === 'letters' || (was === 'lone word' && isPart(before, words, after));
  if (areLetters || !words.trim() || isWithinWord || (isLoneSign(words) && isWithoutSpaces)) return [0, 0];
  const isDoubled = (one: string, other: string) => one.endsWith(' ') && other.startsWith(' ');
  const missing = (one: string, other: string) =>
    isDoubled(one, other) ? -1 : Number(needSpace(one, other) && !isPrefix(one, other));
  // A dash with spaces around it stands there like a word.
  const [one, other] = [
    /^\s/.test(after) ? before.replace(/(?<=\s)([–—]|--?)$/, 'x') : before,
    SPACE_BEFORE.test(before) ? after.replace(/^([–—]|--?)(?=\s|$)/, 'x') : after,
  ];
  const own = isLoneSign(words) ? 'x' : words;
  const isSpareBefore = BEGINNING.test(one) && /^ (?! |.*\n )/s.test(words);
  const isSpareBehind = ENDING.test(other) && endsWithSpace(words);
  return [isSpareBefore ? -1 : missing(one, own), isSpareBehind ? -1 : missing(own, other)];
}

const endsWithSpace = (words: string) => /\S $/.test(words);

/**
 * What is left behind something that has been put in: what parts it from others, be it only from the next words. Given is also what stands
 * before and behind the caret in its line, and whether that is before an end that has come along.
 */
export function gapBehind(
  was: Was | undefined,
  words: string,
  [before, after]: [before: string, after: string],
  isBeforeEnd: boolean,
): Gap | undefined {
  if (isBeforeEnd) return 'end behind';
  if (after.startsWith(' ')) return 'space behind';
  if (was === 'lines' && before && !after) return 'own line';
  return was === 'words' && after === '' && endsWithSpace(words) ? 'gap before' : undefined;
}

/** Whether a sign that ends a word or a sentence comes before the next one, and belongs before the space there. */
export const isBeforeSpace = (before: string, sign: string, after: string) =>
  /^[,.;:!?…]+$/.test(sign) && /\S $/.test(before) && /^\S/.test(after);

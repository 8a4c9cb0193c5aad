// Words, and the spaces around those that are moved. What stands before and behind them reaches to the ends of their line.

/**
 * What something cut, copied or dragged was of its text, and is to be at its new place: letters go in as they are, whole words
 * have spaces around them, and lines their ends. Some lines weren't selected with their last end, and one goes on behind their
 * last letter. If that is only one line, it comes as a line among lines, and as words among words.
 */
export type Was = 'letters' | 'words' | 'lines' | 'open lines' | 'one line';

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

/** Whether a line ends within quotation marks or a bracket that it has opened. Single ones may be apostrophes, but for the last letter. */
export const isEnclosed = (line: string) =>
  /(?:^|[\s([—–])(?:["“”„«][^"“”„«»]*|['‘‚])$|[([][^()[\]]*$/u.test(line);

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
const BEGINNING = new RegExp(`(^|[\\s([{¿¡—/\\p{Sc}-])${QUOTES}$`, 'u');
/** A text before which a word may end. */
const ENDING = new RegExp(`^${QUOTES}($|[\\s,.;:!?…)\\]}—/%-])`);

/** Whether a text ends within a word that has lost its beginning or its end to an apostrophe: "l'homme", "God's". */
const isElided = (one: string, other: string) =>
  (/\p{L}['’]$/u.test(one) && !/(^|[\s([{¿¡—-])['‘]\S/.test(one)) ||
  /^['’](s|t|d|m|re|ve|ll)(?!\p{L})/u.test(other);

/** Whether a text ends with a chapter, and its verse follows. */
const isReference = (one: string, other: string) => /\d:$/.test(one) && /^\d/.test(other);

/** Whether two texts would run into each other. */
export const needSpace = (one: string, other: string) =>
  !BEGINNING.test(one) && !ENDING.test(other) && !isElided(one, other) && !isReference(one, other);

/** The same for the points of a list, most of which are whole sentences without a full stop. */
export const arePoints = (one: string, other: string) => needSpace(one, other) && beginsSentence(other);

/** A sign that stands between words as one of them. */
const isLoneSign = (text: string) => /^([–—&+=]|--?)$/.test(text);
const [SPACE_BEFORE, SPACE_BEHIND] = [/(^|\s)$/, /^(\s|$)/];

/** Whether a text stands by itself between its neighbours, as whole words do. Only then does it need spaces elsewhere. */
export function areWords(before: string, text: string, after: string): boolean {
  if (isLoneSign(text)) return SPACE_BEFORE.test(before) === SPACE_BEHIND.test(after);
  return text.trim() !== '' && !needSpace(before, text) && !needSpace(text, after);
}

/** On which side a space is left over where words are taken out: before them (-1), behind them (1), or on none. */
export function spareSpace(before: string, words: string, after: string): -1 | 0 | 1 {
  if (!/^\S(.*\S)?$/s.test(words)) return 0;
  if (after.startsWith(' ') && BEGINNING.test(before) && !/[—-]$/.test(before)) return 1;
  return before.endsWith(' ') && ENDING.test(after) && !/^[—-]/.test(after) ? -1 : 0;
}

/**
 * What a command has left at the caret. Where words were taken out with a space, it is the side on which the next ones need that
 * back; where words were put in, the space that parts them from those behind. The same goes for whole lines and their ends: the next words
 * are a line below the caret's or above it, or an end parts the line that was put in from the next. Where the writer's own line is
 * gone, whatever they type is another one below the caret's.
 */
export type Gap =
  'gap before' | 'gap behind' | 'space behind' | 'line before' | 'line behind' | 'own line' | 'end behind';

/** What is left where a space has gone along with words: a `spareSpace`. */
export const gapOf = (spare: -1 | 0 | 1): Gap | undefined =>
  spare === 0 ? undefined : spare < 0 ? 'gap before' : 'gap behind';

/** Whether something begins with a sign that ends a word or a sentence, and stands right behind it. */
export const isEndSign = (typed: string) => /^[,.;:!?…)\]”’]/.test(typed);

/** Whether what is typed beside whole lines begins one. A sign, or a space, still goes on with the words before it. */
export const beginsLine = (gap: Gap | undefined, typed: string) =>
  gap === 'line behind' ||
  gap === 'own line' ||
  (gap === 'line before' && /^\S/.test(typed) && !isEndSign(typed));

/** Whether a sign that is typed belongs to the word before a gap, and before its other space. Some languages want one before the rest. */
export const closesWord = (gap: Gap | undefined, before: string, typed: string) =>
  gap === 'gap behind' && /\S $/.test(before) && /^[,.]/.test(typed);

/** Whether a gap gets its space back for what is typed there. */
export const fillsGap = (gap: Gap, typed: string) =>
  gap === 'gap behind' || (gap === 'gap before' && !isEndSign(typed));

/**
 * Whether a key means the space that has gone along with words, and has nothing more to erase: many press it a second time for that. The
 * caret only goes before the other space.
 */
export const erasesGap = (gap: string | undefined, isBackward: boolean, letter?: string) =>
  gap === 'gap before' || gap === 'own line'
    ? isBackward
    : gap === 'gap behind' && (!isBackward || letter === ' ');

/**
 * How many spaces words need more at their two ends where they are put in. Those that land within a word stay as they are. At a
 * line's start or end they leave behind the one that parted them from others. More than one is an indent.
 */
export function spacesFor(before: string, words: string, after: string): [before: number, after: number] {
  const isWithinWord = /[\p{L}\p{M}\p{N}]$/u.test(before) && /^[\p{L}\p{M}\p{N}]/u.test(after);
  const isWithoutSpaces = !SPACE_BEFORE.test(before) && !SPACE_BEHIND.test(after);
  if (!words.trim() || isWithinWord || (isLoneSign(words) && isWithoutSpaces)) return [0, 0];
  const isDoubled = (one: string, other: string) => one.endsWith(' ') && other.startsWith(' ');
  const missing = (one: string, other: string) =>
    isDoubled(one, other) ? -1 : Number(needSpace(one, other));
  const isSpare = before === '' && /^ (?! |.*\n )/s.test(words);
  // A dash only sticks to words where it has no spaces around it. The shorter one never does.
  const [one, other] = [
    SPACE_BEHIND.test(after) ? before.replace(/(?<=^|\s)(?:—|--?)$/, '–') : before,
    SPACE_BEFORE.test(before) ? after.replace(/^(?:—|--?)(?=\s|$)/, '–') : after,
  ];
  const own = isLoneSign(words) ? '–' : words;
  return [isSpare ? -1 : missing(one, own), after === '' && endsWithSpace(words) ? -1 : missing(own, other)];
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
  if (was === 'lines' && before && !after) return 'line before';
  return was === 'words' && after === '' && endsWithSpace(words) ? 'gap before' : undefined;
}

/** Whether a sign that ends a word or a sentence comes before the next one, and belongs before the space there. */
export const isBeforeSpace = (before: string, sign: string, after: string) =>
  /^[,.;:!?…]+$/.test(sign) && /\S $/.test(before) && /^\S/.test(after);

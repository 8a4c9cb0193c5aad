import { editBetween, positionAfterSameWords } from '../live/text-edit';
import { additionsTo } from '../store/join/additions';
import { namesOf, type Sentence } from '../store/join/same-sentences';
import { type Gap, isSentenceEnded } from './spaces';

/** A line that begins another text, where several are led through as one. */
export const TEXT_BEGIN = '§';

/** What follows a sentence whose end isn't written yet. */
export const NEXT_SENTENCE = /^\s+["'“‘(]*\p{Lu}/u;

/** Where a caret is to stand, and what parts the next letter from the words there. */
export interface PlaceToGoOn {
  at: number;
  gap?: Gap | undefined;
  /** Where the writer's sentence is gone: what they had begun of it, and what stood behind the caret. */
  lost?: [before: string, behind: string];
}

/**
 * Leads a writer along with their own sentence when others have made the text `after` of `before`. Where it is gone, they go on in a line
 * of their own, and are led back if it comes back: whoever moves words cuts them first. `shown` is where the letters around the caret
 * have led it, which is right unless those are another sentence's.
 */
type Follower = (before: string, after: string, at: number, shown: number) => PlaceToGoOn;

export function createFollower(): Follower {
  let lost: { before: string; at: number; text: string; left: number } | undefined;
  return (before, after, at, shown) => {
    const known = lost?.text === before && lost.left === at ? lost : undefined;
    const own = known ?? { before, at };
    const led = known ? positionAfterSameWords(own.before, after, own.at) : shown;
    const place = placeIn(own.before, after, own.at, led);
    lost = place.lost ? { before: own.before, at: own.at, text: after, left: place.at } : undefined;
    return place;
  };
}

/** A sentence with the spaces behind it. Its text is without them. */
interface Placed extends Sentence<string> {
  from: number;
}

function placeIn(before: string, after: string, at: number, shown: number): PlaceToGoOn {
  const was = sentencesIn(before);
  const index = was.findIndex(({ from, words }) => at <= from + words.join('').length);
  const own = was[index];
  // Whoever has taken out less than a sentence has moved none.
  const isSmall = own && (editBetween(before, after).removed < own.text.length || additionsTo(before, after));
  if (!own?.isWritten || isSmall || isBesideSameLetters(before, after, at, shown, own)) return { at: shown };
  const is = sentencesIn(after);
  let next = was.length;
  const names = namesOf(is, was, [...was.keys()], () => next++);
  const nowOf = (name: number) => is[names.indexOf(name)];

  const now = nowOf(index);
  if (!now) {
    const lost = partsOf(own, at - own.from);
    if (isEmptyLine(after, shown)) return { at: shown, lost };
    const above = nowOf(was.findLastIndex((one, other) => other < index && one.isWritten && nowOf(other)));
    const from = (above?.from ?? 0) + (above?.text === TEXT_BEGIN ? TEXT_BEGIN.length + 1 : 0);
    const end = endOfLine(after, from);
    return { at: end, gap: end > from ? 'own line' : undefined, lost };
  }
  const end = now.from + now.text.length;
  const offset = at - own.from;
  // Behind it, others may have begun the next one before them.
  const last = offset < own.text.length ? end : endOfLine(after, end);
  if (shown >= now.from && shown <= last) return { at: shown };
  if (offset <= own.text.length) return { at: now.from + positionAfterSameWords(own.text, now.text, offset) };
  return after[end] === ' ' ? { at: end + 1 } : { at: end, gap: 'gap before' };
}

/** A sentence before and behind a place. Behind its end, another one begins, and so it does before the end is written. */
function partsOf({ words, text }: Placed, offset: number): [before: string, behind: string] {
  const isEnded = offset >= text.length && isSentenceEnded(text);
  const behind = text.slice(offset);
  return isEnded ? ['', ''] : [words.join('').slice(0, offset), NEXT_SENTENCE.test(behind) ? '' : behind];
}

const isEmptyLine = (text: string, at: number) =>
  /(^|\n)$/.test(text.slice(0, at)) && /^(\n|$)/.test(text.slice(at));

function endOfLine(text: string, from: number): number {
  const end = text.indexOf('\n', from);
  return end < 0 ? text.length : end;
}

/** So many letters tell a place in a sentence apart from others. */
export const MANY_LETTERS = 8;

/** Whether the letters of a sentence still stand before a place, or behind it. Of few of them, all do. */
function isBesideSameLetters(
  before: string,
  after: string,
  at: number,
  shown: number,
  { from, text }: Placed,
): boolean {
  const above = before.slice(Math.max(from, at - MANY_LETTERS), at);
  const below = before.slice(at, Math.min(from + text.length, at + MANY_LETTERS));
  const isAbove = after.slice(0, shown).endsWith(above);
  const isBelow = after.startsWith(below, shown);
  const isMany = (letters: string) => letters.length === MANY_LETTERS;
  return (isAbove && isBelow) || (isAbove && isMany(above)) || (isBelow && isMany(below));
}

function sentencesIn(text: string): Placed[] {
  let row = 0;
  return [...text.matchAll(/^$|.+?(?:[.!?…]["'”’»)]*[^\S\n]+?(?=\S)|$)/gm)].map(
    ({ 0: words, index: from }) => {
      if (text[from - 1] === '\n') row++;
      const own = words.trimEnd();
      return { row, from, words: [words], text: own || '\n', isWritten: own !== '' };
    },
  );
}

import { isBeginning, isNumberOf, numbersIn, withoutWords } from '../../lib/live/writers';

type Library = typeof import('yjs');

/** So long the others have to say their own words, before somebody else is believed. */
const SPEAK_WITHIN_MS = 2000;

/**
 * Parts what a peer sends of a text into their own words, which count at once, and what they pass on. That counts a moment
 * later, and never under a number whose page has spoken itself since this one came: whoever made up words of another's
 * would keep theirs from arriving.
 */
export function createHearsay(Y: Library, take: (updates: Uint8Array[]) => void) {
  /** The numbers under which pages have spoken themselves. */
  const heard = new Set<number>();
  let passedOn: Uint8Array[] = [];
  let waiting: ReturnType<typeof setTimeout> | undefined;

  function takePassedOn(): void {
    const due = passedOn;
    passedOn = [];
    waiting = undefined;
    take(due.map((update) => withoutWords(Y, update, [...heard])));
  }

  return {
    /** The sender's own words in an update. */
    ownWords(update: Uint8Array, by: string): Uint8Array {
      const numbers = numbersIn(Y, update);
      const others = numbers.filter((number) => !isNumberOf(by, number) && !isBeginning(number));
      for (const number of numbers) if (isNumberOf(by, number)) heard.add(number);
      // What is deleted meanwhile may be passed on, too, and not here yet.
      if (others.length > 0 || waiting) passedOn.push(update);
      if (passedOn.length > 0) waiting ??= setTimeout(takePassedOn, SPEAK_WITHIN_MS);
      return withoutWords(Y, update, others);
    },
    /** This page writes under a number itself. */
    claim: (number: number) => void heard.add(number),
    /** After an outage, whoever spoke before it may have gone since. */
    forget: () => heard.clear(),
    end: () => clearTimeout(waiting),
  };
}

import { isRecord, parseJson } from '../store/storage';
import { isInQuotes } from './spaces';

// What our own texts say of themselves on the clipboard, besides their words.

/** What a copied text was: a `Was`. */
export const WAS_TYPE = 'application/x-qv-was';
/** A passage, as `{ ref, text }`: a sermon quotes it, in whatever form it was copied. */
export const VERSE_TYPE = 'application/x-bx-verse';
/** A text with formatting, in the signs of a note. */
export const NOTE_TYPE = 'application/x-qv-note';

/** The words of a copied verse, without its reference, for a line that has opened quotation marks. Several verses don't fit there. */
export function wordsToQuote(data: DataTransfer, line: string): string | undefined {
  const verse = parseJson(data.getData(VERSE_TYPE));
  const text = isRecord(verse) && typeof verse.text === 'string' ? verse.text : '';
  return isInQuotes(line) && /^.+$/.test(text) ? text : undefined;
}

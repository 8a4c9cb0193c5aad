import { inOneParagraph, inOneSentence } from '../bible/verse-text';
import { isRecord, parseJson } from '../store/storage';
import { isEnclosed, isSentenceBegun, isSentenceEnded } from './spaces';

// What our own texts say of themselves on the clipboard, besides their words.

/** What a copied text was: a `Was`. */
export const WAS_TYPE = 'application/x-qv-was';
/** A passage, as `{ ref, text }`: a sermon quotes it, in whatever form it was copied. A part of a verse is told by `isPart`. */
export const VERSE_TYPE = 'application/x-bx-verse';
/** A text with formatting, in the signs of a note. */
export const NOTE_TYPE = 'application/x-qv-note';

/** The passage on a clipboard, as it stands there. */
function passageIn(data: DataTransfer): Record<string, unknown> {
  const passage = parseJson(data.getData(VERSE_TYPE));
  return isRecord(passage) ? passage : {};
}

/** The passage that has been copied, or is dragged, as such. */
export const verseOfTransfer = (data: DataTransfer | null) => readVerse(data && passageIn(data));

export function readVerse(found: unknown): { ref: string; txt: string } | undefined {
  if (!isRecord(found) || typeof found.ref !== 'string' || !found.ref) return undefined;
  return { ref: found.ref, txt: typeof found.text === 'string' ? inOneParagraph(found.text) : '' };
}

/** The words of copied verses, without their references. */
function wordsOfVerses(data: DataTransfer): string | undefined {
  const { text } = passageIn(data);
  return typeof text === 'string' && text ? inOneSentence(text) : undefined;
}

/** The same for a line that has opened quotation marks, or a bracket. */
export const wordsToQuote = (data: DataTransfer, line: string): string | undefined =>
  isEnclosed(line) ? wordsOfVerses(data) : undefined;

/**
 * The same for any sentence in which they are pasted, given by what stands before and behind the caret. A part of a verse also goes on
 * with what has only been begun.
 */
export function wordsForSentence(
  data: DataTransfer,
  [before, behind]: [before: string, behind: string],
): string | undefined {
  const isAmidSentence = !isSentenceEnded(before) && behind.trim() !== '';
  const isClause = passageIn(data).isPart === true && isSentenceBegun(before);
  return isAmidSentence || isClause ? wordsOfVerses(data) : wordsToQuote(data, before);
}

import { inOneParagraph, inOneSentence } from '../bible/verse-text';
import { phrase } from '../page/translate';
import { isRecord, parseJson } from '../store/storage';
import { isBracketed, isQuoting, isSentenceBegun, isSentenceEnded } from './spaces';

// What our own texts say of themselves on the clipboard, besides their words.

/** What a copied text was: a `Was`. */
export const WAS_TYPE = 'application/x-qv-was';
/** A passage, as `{ ref, text }`: a sermon quotes it, in whatever form it was copied. A part of a verse is told by `isPart`. */
export const VERSE_TYPE = 'application/x-bx-verse';
/** A text with formatting, in the signs of a note. */
export const NOTE_TYPE = 'application/x-qv-note';
/** The book that is quoted, where it is another than the Bible. */
export const SOURCE_TYPE = 'application/x-qv-source';

/** The passage on a clipboard, as it stands there. */
function passageIn(data: DataTransfer): Record<string, unknown> {
  const passage = parseJson(data.getData(VERSE_TYPE));
  return isRecord(passage) ? passage : {};
}

/** The passage that has been copied, or is dragged, as such. */
export const verseOfTransfer = (data: DataTransfer | null, layOut = inOneParagraph) =>
  readVerse(data && passageIn(data), layOut);

export function readVerse(found: unknown, layOut = inOneParagraph): { ref: string; txt: string } | undefined {
  if (!isRecord(found) || typeof found.ref !== 'string' || !found.ref) return undefined;
  return { ref: found.ref, txt: typeof found.text === 'string' ? layOut(found.text) : '' };
}

/** The words of copied verses, without their references. */
function wordsOfVerses(data: DataTransfer): string | undefined {
  const { text } = passageIn(data);
  return typeof text === 'string' && text ? inOneSentence(text) : undefined;
}

/** Their reference, where the copied text has it, too. Whoever selects only words wants no more. */
function citationIn(data: DataTransfer): string {
  const { ref } = passageIn(data);
  const shown = typeof ref === 'string' ? phrase(ref) : '';
  const [first = ''] = shown.split(/[,;]/);
  return data.getData('text/plain').includes(first) ? shown : '';
}

/** The words for a line that has opened quotation marks, or a bracket. */
export const wordsToQuote = (data: DataTransfer, line: string): string | undefined =>
  isQuoting(line) || isBracketed(line) ? wordsOfVerses(data) : undefined;

/**
 * Copied verses as a part of the sentence in which they are pasted, given by what stands before and behind the caret: "… (Luke 15:4)".
 * A part of a verse also goes on with what has only been begun.
 */
export function wordsForSentence(
  data: DataTransfer,
  beside: [before: string, behind: string],
): string | undefined {
  const [before, behind] = beside;
  const isAmidSentence = !isSentenceEnded(before) && behind.trim() !== '';
  const isClause = passageIn(data).isPart === true && isSentenceBegun(before);
  const words = isAmidSentence || isClause ? wordsOfVerses(data) : wordsToQuote(data, before);
  return words && asClause(words, citationIn(data), beside);
}

/** The same where they are dropped: whole verses aren't aimed at a word. */
export const wordsToDrop = (data: DataTransfer, beside: [before: string, behind: string]) =>
  passageIn(data).isPart === true ? wordsForSentence(data, beside) : wordsToQuote(data, beside[0]);

/**
 * What is on the clipboard for notes and sermons. The name that a text has got there is for a line of its own: within a sentence only the words
 * are meant that were selected, and their source stands in brackets.
 */
export function noteIn(data: DataTransfer, before: string): string {
  const [note, source, plain] = [NOTE_TYPE, SOURCE_TYPE, 'text/plain'].map((type) => data.getData(type));
  if (!note || !plain || !before.trim()) return note ?? '';
  if (source) return asClause(plain, source, [before, '']);
  return note.endsWith(`: ${plain}`) ? plain : note;
}

/** The words of verses with what cites them, if anything. Within quotation marks only the Bible's own words stand. */
export function asClause(words: string, citation: string, [before, behind]: [string, string]): string {
  if (!citation || isQuoting(before) || (before + behind).includes(citation)) return words;
  const clause = words.replace(/[.,;:]$/, '');
  return isBracketed(before) ? `${clause} — ${citation}` : `${clause} (${citation})`;
}

/*
 * Checks how copied words are fitted to what stands around the caret, with a bare object for the
 * clipboard whose `getData` gives '' for a type it lacks.
 */
import { expect, test } from 'vitest';
import { NOTE_TYPE, noteIn, SOURCE_TYPE, VERSE_TYPE, wordsForSentence } from './clipboard';

const [ref, text] = ['John 11:35', 'Jesus wept.'];

// The bar is the caret. A reference is added only if the plain text has it, the line doesn't, and
// no quotation is open; the verse then loses its full stop. Behind a finished sentence nothing is
// made.
test.each([
  [`${ref} — ${text}`, 'John says | and so on', 'Jesus wept (John 11:35)'],
  [`${text}  — ${ref}`, '(cf. |) for more', 'Jesus wept — John 11:35'],
  [`${text}  — ${ref}`, 'John says: "|" and so on', text],
  [`${text}  — ${ref}`, 'In John 11:35 we read | and so on', text],
  [text, 'John says | and so on', text],
  [`${text}  — ${ref}`, 'John says it. |', undefined],
])('“%s”, pasted into “%s”, is “%s” there', (plain, line, words) => {
  const types: Record<string, string> = { 'text/plain': plain, [VERSE_TYPE]: JSON.stringify({ ref, text }) };
  const data = { getData: (type: string) => types[type] ?? '' } as DataTransfer;
  const [before = '', behind = ''] = line.split('|');
  expect(wordsForSentence(data, [before, behind])).toBe(words);
});

// With nothing before the caret the note stays whole. Behind words, "G26 · agape: love" ends with
// ": love", so only "love" is left.
test.each([
  ['', '', 'G26 · agape: love', 'G26 · agape: love'],
  ['It means ', '', 'G26 · agape: love', 'love'],
  ['', 'One Lord · §3', '“love” — One Lord · §3', '“love” — One Lord · §3'],
  ['It means ', 'One Lord · §3', '“love” — One Lord · §3', 'love (One Lord · §3)'],
  ['It says “', 'One Lord · §3', '“love” — One Lord · §3', 'love'],
])('behind %j, a text copied out of %j, %j for notes, is %j', (before, source, note, words) => {
  const types: Record<string, string> = { 'text/plain': 'love', [NOTE_TYPE]: note, [SOURCE_TYPE]: source };
  expect(noteIn({ getData: (type: string) => types[type] ?? '' } as DataTransfer, before)).toBe(words);
});

import { expect, test } from 'vitest';
import { NOTE_TYPE, noteIn, VERSE_TYPE, wordsForSentence } from './clipboard';

const [ref, text] = ['John 11:35', 'Jesus wept.'];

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

test.each([
  ['', 'G26 · agape: love'],
  ['It means ', 'love'],
])('what was copied of a word has its name in a line of its own, and none behind %j', (before, words) => {
  const types: Record<string, string> = { 'text/plain': 'love', [NOTE_TYPE]: 'G26 · agape: love' };
  expect(noteIn({ getData: (type: string) => types[type] ?? '' } as DataTransfer, before)).toBe(words);
});

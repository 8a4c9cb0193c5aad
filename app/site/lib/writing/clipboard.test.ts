import { expect, test } from 'vitest';
import { VERSE_TYPE, wordsForSentence } from './clipboard';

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

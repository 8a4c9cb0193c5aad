import { expect, test } from 'vitest';
import { sketch } from '../../../../../tools/testing/builder';
import { joinRichTexts } from './join';
import { paragraph, withBlocks } from './tree';

/** "One. Two.|Three." is a text of two paragraphs. */
const text = (lines: string) => withBlocks('', lines.split('|').filter(Boolean).map(paragraph));

test.each([
  ['another paragraph', 'A. B.|C.', 'A. B!|C.', 'A. B.|D.', 'p(A. B!) p(D.)'],
  ['another sentence', 'A. B. C.', 'Z. B. C.', 'A. B. C. And more.', 'p(Z. B. C. And more.)'],
  ['a paragraph added at each end', 'A.', '0.|A.', 'A.|B.', 'p(0.) p(A.) p(B.)'],
  ['both add at the end', 'A.', 'A.|B.', 'A.|C.', 'p(A.) p(B.) p(C.)'],
  ['one has seen what the other added', 'A.', 'A.|B.', 'A.|B.|C.', 'p(A.) p(B.) p(C.)'],
  ['a paragraph removed, another written in', 'A.|B.|C.', 'A.|C.', 'A.|B.|C!', 'p(A.) p(C!)'],
  ['every paragraph, but other sentences', 'A. B.|C.', 'X. B.|C. D.', 'A. B. E.|C.', 'p(X. B. E.) p(C. D.)'],
  ['both begin', '', 'A.', 'B.', 'p(A.) p(B.)'],
  ['one sentence', 'A b c. C.', 'So A b c. C.', 'A b d. C.', 'p(So A b d. C.)'],
  ['one word', 'A b. C.', 'A c. C.', 'A d. C.', ''],
  ['removed, and written in', 'A.|B.|C.', 'A.|C.', 'A.|B!|C.', ''],
])('%s', (_name, was, here, there, both) => {
  expect(sketch(joinRichTexts(text(was), text(here), text(there)))).toBe(both);
});

test('where one word was changed by both, the rest of both stays', () => {
  const versions = [text('A b. C. D.'), text('A c. C! D. Mine.'), text('A d. C. D. Theirs.')] as const;
  expect(sketch(joinRichTexts(...versions, (_, ours) => ours))).toBe('p(A c. C! D. Mine. Theirs.)');
});

test('a plain text has the lines of the one that the editor makes of it', () => {
  const run = (text: string) => ({ type: 'text', text });
  const typed = (...lines: [string, string]) => {
    const content = [run(lines[0]), { type: 'hardBreak' }, run(lines[1])];
    return JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
  };
  expect(joinRichTexts('A.\nB.', typed('A. And m', 'B.'), typed('A. Or l', 'B.'))).toBe(
    typed('A. And m Or l', 'B.'),
  );
});

test('a joined text is stored as if it had been typed', () => {
  expect(joinRichTexts(text('A. B.'), text('X. B.'), text('A. B. C.'))).toBe(text('X. B. C.'));
});

test('what a sentence looks like is kept', () => {
  const bold = [{ type: 'bold' }];
  const line = (...content: object[]) =>
    JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
  const run = (value: string, marks?: object[]) => ({ type: 'text', text: value, ...(marks && { marks }) });
  const [was, here, there] = [
    line(run('A '), run('b', bold), run('. C.')),
    line(run('A '), run('b', bold), run('. C.'), run(' D.', bold)),
    line(run('A '), run('b', bold), run('. X.')),
  ];
  expect(sketch(joinRichTexts(was, here, there))).toBe('p(A [bold:b]. X.[bold: D.])');
});

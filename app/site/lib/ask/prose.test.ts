/*
 * Checks how the Markdown of an answer is split into headings, paragraphs and lists, and how it
 * reads as plain lines. `sketch` writes each block as one short string, so that a case is just the
 * text and the strings expected from it.
 */
import { expect, test } from 'vitest';
import { parseProse, plainLines, type Run } from './prose';

/** A block in one line: "# Heading", "A [bold] text", "1. one | two". */
function sketch(block: ReturnType<typeof parseProse>[number]): string {
  // Square brackets mark the bold runs, which keeps them apart from stars that are left in the
  // text.
  const line = (runs: Run[]) => runs.map(({ text, isBold }) => (isBold ? `[${text}]` : text)).join('');
  if ('heading' in block) return `# ${block.heading}`;
  if ('runs' in block) return line(block.runs);
  // A list without a first number is a bulleted one. Only that first number is kept, so "2. [Two]
  // | Three" stands for the items 2 and 3.
  return `${block.first ? `${block.first}.` : '•'} ${block.items.map(line).join(' | ')}`;
}

// The cases pin down the borders: a line that is bold as a whole is a heading, one that is bold in
// part is not, and "1517." on the second line of a paragraph starts no list.
test.each([
  ['**Meaning** \n\nA **deep** love.\n\n \n\nOne\nline', ['# Meaning', 'A [deep] love.', 'One\nline']],
  [
    '**One**  \nText in **bold**\n**Two** and **three**\n\n**Four**',
    ['# One', 'Text in [bold]\n[Two] and [three]', '# Four'],
  ],
  ['## The *new* birth\nIt is *a* **gift** (*free*)', ['# The new birth', 'It is a [gift] (free)']],
  [
    'It is **grace**\nSo:\n- It **saves**\n\n*   **It teaches**\n\nAmen',
    ['It is [grace]\nSo:', '• It [saves] | [It teaches]', 'Amen'],
  ],
  ['1. Repent\n2) Believe\n• Pray', ['1. Repent | Believe', '• Pray']],
  [
    '1. **One**\n\nWhy.\n\n2. **Two**\n3. Three\n\nIn\n1517. Or',
    ['1. [One]', 'Why.', '2. [Two] | Three', 'In\n1517. Or'],
  ],
  ['1. Repent\nNow.\n2. Believe\n- 7 -', ['1. Repent', 'Now.', '2. Believe', '• 7 -']],
  [
    '_Come_ to **_him_**, some_one_else\n\n> Matt 11:28\n>\n> - all',
    ['Come to [him], some_one_else', 'Matt 11:28', '• all'],
  ],
  [' \n', []],
])('%j has its blocks', (markdown, blocks) => {
  expect(parseProse(markdown).map(sketch)).toEqual(blocks);
});

test('without bold letters the signs of bold text go, and nothing else', () => {
  // The star in "2 * 3" and the "-two" without a space are no Markdown signs, so they stay as they
  // are.
  expect(plainLines('**Grace** is 2 * 3\n- one\n-two\n# Two')).toBe('Grace is 2 * 3\n• one\n-two\nTwo');
});

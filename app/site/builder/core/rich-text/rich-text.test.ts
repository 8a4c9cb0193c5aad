/*
 * Builds small trees by hand, stores them as JSON and compares what the readers make of them:
 * HTML, Markdown, plain text, word counts and the content an editor opens. As the readers take a
 * string, the cases that go through `stored` also go through `parseTree`, which drops or mends
 * malformed nodes before anything is written. Two stubbed globals are shared by all tests and
 * decide whether a link gets an address; the test that changes one of them puts it back.
 */
import { expect, test, vi } from 'vitest';
import { jsonToHTML } from './html';
import { jsonToMarkdown } from './markdown';
import { countWords, jsonToPlain, layOut } from './plain';
import { paragraph, parseInitialContent, type RichNode, verseParagraph, withBlocks, withLink } from './tree';

// Imports run before this line, so the stubs reach only code that looks the globals up when it is
// called.
vi.stubGlobal('HAS_WEBSITE', true);
vi.stubGlobal('WEBSITE_URL', 'https://quorvel.example');

const node = (type: string, ...content: RichNode[]): RichNode => ({ type, content });
/**
 * Without names, `marks` is an empty array and not absent, unlike in a run that `paragraph` makes.
 */
const run = (text: string, ...marks: string[]): RichNode => ({
  type: 'text',
  text,
  marks: marks.map((type) => ({ type })),
});
/**
 * The level is `unknown` so that a case can pass 7 or the string '3', both of which `levelOf`
 * turns into 2.
 */
const heading = (level: unknown, text: string) => ({ ...node('heading', run(text)), attrs: { level } });
const items = (...texts: string[]) => texts.map((text) => node('listItem', paragraph(text)));
const coloured = (color: unknown) => ({ ...run('a'), marks: [{ type: 'highlight', attrs: { color } }] });
/**
 * Takes anything, so that null or a paragraph whose content is 5 can get into the JSON as well.
 */
const stored = (...blocks: unknown[]) => JSON.stringify({ type: 'doc', content: blocks });
const yellow = '<p><mark data-color="#FFF176" style="background:#FFF176">a</mark></p>';

// Markdown keeps the blank line at its end, while plain text is trimmed. In plain text, list items
// stand a blank line apart: a paragraph ends with two breaks and its item adds a third, which
// `withSingleBlankLines` cuts back to two.
test.each<[name: string, json: string, html: string, markdown: string, plain: string]>([
  [
    'blocks',
    stored(heading(3, 'H'), paragraph('p'), node('bulletList', ...items('a', 'b'))),
    '<h3>H</h3><p>p</p><ul><li><p>a</p></li><li><p>b</p></li></ul>',
    '### H\n\np\n\n- a\n- b\n\n',
    'H\n\np\n\na\n\nb',
  ],
  [
    'a numbered list',
    stored(node('orderedList', ...items('a', 'b'))),
    '<ol><li><p>a</p></li><li><p>b</p></li></ol>',
    '1. a\n2. b\n\n',
    'a\n\nb',
  ],
  [
    'a list within a list',
    stored(node('orderedList', node('listItem', paragraph('a'), node('bulletList', ...items('b', 'c'))))),
    '<ol><li><p>a</p><ul><li><p>b</p></li><li><p>c</p></li></ul></li></ol>',
    '1. a\n   - b\n   - c\n\n',
    'a\n\nb\n\nc',
  ],
  [
    'numbers within numbers',
    stored(node('orderedList', node('listItem', paragraph('a'), node('orderedList', ...items('b', 'c'))))),
    '<ol><li><p>a</p><ol type="a"><li><p>b</p></li><li><p>c</p></li></ol></li></ol>',
    '1. a\n   1. b\n   2. c\n\n',
    'a\n\nb\n\nc',
  ],
  [
    'levels that are none',
    stored(heading(7, 'a'), heading('3', 'b')),
    '<h2>a</h2><h2>b</h2>',
    '## a\n\n## b\n\n',
    'a\n\nb',
  ],
  [
    'marks, the first innermost',
    stored(node('paragraph', run('a', 'bold', 'underline'), run('b', 'strike', 'blink'))),
    '<p><u><strong>a</strong></u><s>b</s></p>',
    '_**a**_b\n\n',
    'ab',
  ],
  [
    'the name of a thing, in brackets',
    stored(...withLink([paragraph('[Nineveh] A city')], 'Nineveh', '/atlas/#tool=ane&place=Nineveh')),
    '<p>[<a class="bx-link" href="https://quorvel.example/atlas/#tool=ane&amp;place=Nineveh">Nineveh</a>] A city</p>',
    '[Nineveh](https://quorvel.example/atlas/#tool=ane&place=Nineveh) A city\n\n',
    '[Nineveh] A city',
  ],
  [
    'a highlight without a colour',
    stored(node('paragraph', run('a', 'highlight'))),
    yellow,
    '==a==\n\n',
    'a',
  ],
  [
    'a colour that is a style',
    stored(node('paragraph', coloured('red;position:fixed'))),
    yellow,
    '==a==\n\n',
    'a',
  ],
  [
    'markup in a verse',
    stored(verseParagraph('"x"', '<b>')),
    '<p class="bx-verse-inline" data-ref="&quot;x&quot;">&quot;x&quot; — &lt;b&gt;</p>',
    '"x" — <b>\n\n',
    '"x" — <b>',
  ],
  [
    'line breaks of both kinds',
    stored(node('paragraph', run('a\nb'), node('hardBreak'), run('c'))),
    '<p>a<br>b<br>c</p>',
    'a\nb  \nc\n\n',
    'a\nb\nc',
  ],
  [
    'a quote and a rule',
    stored(node('blockquote', paragraph('a')), node('horizontalRule')),
    '<blockquote><p>a</p></blockquote><hr>',
    '> a\n> \n> \n\n---\n\n',
    'a',
  ],
  [
    'code',
    stored(node('codeBlock', run('```', 'bold')), paragraph('b')),
    '<pre><code>```</code></pre><p>b</p>',
    '````\n```\n````\n\nb\n\n',
    '```\n\nb',
  ],
  ['bare runs', stored(run('a '), run('b', 'bold')), 'a <strong>b</strong>', 'a **b**\n\n', 'a b'],
  [
    'broken nodes',
    stored(
      null,
      { type: 'paragraph', content: 5 },
      node('paragraph', { type: 'text', text: 'a', marks: 1 as never }),
    ),
    '<p></p><p>a</p>',
    '\n\na\n\n',
    'a',
  ],
  ['a damaged tree', '{"a<', '{&quot;a&lt;', '{"a<', '{"a<'],
  ['a number', '12', '12', '12', '12'],
])('%s as markup, Markdown and plain text', (_name, json, ...expected) => {
  // `expected` holds the last three columns, so the readers must be called in the order HTML,
  // Markdown, plain.
  expect([jsonToHTML(json), jsonToMarkdown(json), jsonToPlain(json)]).toEqual(expected);
});

test('where no website is named, nobody else gets a link that leads nowhere', () => {
  vi.stubGlobal('HAS_WEBSITE', false);
  const named = stored(
    ...withLink([paragraph('Nineveh, a city')], 'Nineveh', '/atlas/#tool=ane&place=Nineveh'),
  );
  // Without an address, `closingSign` finds no sign for a link and gives an empty string, which
  // `piecesOf` filters out: the words stay without brackets.
  expect(jsonToMarkdown(named)).toBe('Nineveh, a city\n\n');
  expect(jsonToHTML(named)).not.toContain('href');
  vi.stubGlobal('HAS_WEBSITE', true);
});

// A sign that ends closes those opened after it too. In the third row, italic ends behind "two",
// so bold closes with it as `***` and opens again at "three", since a space opens nothing. In the
// fifth, code goes innermost although bold lasts longer.
test.each([
  [
    [
      run('Hear '),
      run('the word ', 'bold'),
      run('abide', 'bold', 'italic'),
      run(' in John, ', 'bold'),
      run('and'),
    ],
    'Hear **the word *abide* in John,** and',
  ],
  [[run('yes, ', 'bold'), run('truly')], '**yes,** truly'],
  [[run('one ', 'italic'), run('two', 'italic', 'bold'), run(' three', 'bold')], '*one **two*** **three**'],
  [[run('one', 'bold'), run(' ', 'bold', 'italic'), run('two', 'italic')], '**one** *two*'],
  [[run('a', 'code', 'bold'), run(' b', 'bold')], '**`a` b**'],
  [[run('one ', 'bold'), node('hardBreak'), run(' ', 'bold'), run('two', 'bold')], '**one**   \n **two**'],
  [
    [run('\tfast '), run('falls', 'bold'), node('hardBreak'), run('    the\t')],
    '&emsp;fast **falls**  \n&emsp;the\t',
  ],
])(
  'in Markdown, signs touch the words, neighbours share them, and an indent makes no code: %#',
  (runs, markdown) => {
    expect(jsonToMarkdown(stored(node('paragraph', ...runs)))).toBe(`${markdown}\n\n`);
  },
);

// `asNode` throws beyond 100 levels, and `parseTree` catches that and gives nothing, so the 5000
// levels come back as the very text that went in.
test('a tree that is nested without end is taken for text', () => {
  const json = `${'{"content":['.repeat(5000)}${']}'.repeat(5000)}`;
  expect(jsonToPlain(json)).toBe(json);
});

test('only the words of the writer are counted', () => {
  expect(
    [stored(paragraph('one two'), paragraph('three')), ' one\ntwo ', stored(paragraph()), ''].map(countWords),
  ).toEqual([3, 2, 0, 0]);
});

// The value is trimmed before its first character is looked at, which is why the last row, with a
// space before its brace, still opens as a tree.
test.each([
  [undefined, paragraph()],
  [' \n', paragraph()],
  [' a\n\nb ', paragraph('a\n\nb')],
  ['{broken', paragraph('{broken')],
  [` ${stored(heading(1, 'a'))}`, heading(1, 'a')],
])('an editor opens %j', (value, block) => {
  expect(parseInitialContent(value).content).toEqual([block]);
});

test('a line is added to the tree, whose formatting stays', () => {
  const bold = node('paragraph', run('a', 'bold'));
  const added = (value: string) => JSON.parse(withBlocks(value, [paragraph('z')])).content;
  expect(added(stored(bold, paragraph()))).toEqual([bold, paragraph('z')]);
  expect(added('plain')).toEqual([paragraph('plain'), paragraph('z')]);
  // An empty value opens as one empty paragraph, which the added block replaces like any other
  // empty last one.
  expect(added('')).toEqual([paragraph('z')]);
});

test.each([
  [paragraph('שָׁלוֹם means more than peace.'), '<p>…</p>'],
  [paragraph('He says: הנה לא ינום ולא יישן'), '<p>…</p>'],
  [paragraph('שְׁמַע יִשְׂרָאֵל (Deuteronomy 6:4).'), '<p dir="rtl">…</p>'],
  [
    node('bulletList', ...items('חֶסֶד – steadfast love', 'אֱמֶת')),
    '<ul><li><p>…</p></li><li><p dir="rtl">…</p></li></ul>',
  ],
  [
    node('bulletList', ...items('חֶסֶד', 'אֱמֶת', 'truth')),
    '<ul dir="rtl"><li><p>…</p></li><li><p>…</p></li><li><p dir="ltr">…</p></li></ul>',
  ],
])('lines and lists run as their words do: %#', (block, markup) => {
  // Only the words right behind an opening `<p>` become "…", so an element within the line would
  // still show up in the comparison.
  expect(jsonToHTML(stored(block)).replace(/(?<=<p[^>]*>)[^<]+/g, '…')).toBe(markup);
});

test('how often a Hebrew word is found stands behind it in an English list', () => {
  const list = node('bulletList', ...items('שָׁלוֹם 237 times', 'רֹעֶה (1)', 'the flock'));
  expect(jsonToHTML(stored(list))).toContain('<p><bdi>רֹעֶה</bdi> (1)</p>');
});

test('plain text has the signs of numbers within numbers that the page shows', () => {
  // Each list has two items, x and y, and the inner lists stand within x: y gets the number after
  // `start`, but is written after everything inside x.
  const within = (start: number, ...inner: RichNode[]) => ({
    ...node('orderedList', node('listItem', paragraph('x'), ...inner), ...items('y')),
    attrs: { start },
  });
  const text = layOut(stored(within(1, within(26, within(8)))));
  // Letters pass from z to aa, as `lettersOf(27)` is `lettersOf(1)` followed by "a". Inner lists
  // come before their parent's second item, hence "aa" behind "ix" and "2" at the end.
  expect(text.match(/\w+(?=\.)/g)).toEqual(['1', 'z', 'viii', 'ix', 'aa', '2']);
});

test('points that are left below a line without a sign are counted by themselves', () => {
  // The inner list is a direct child of the outer one, so `numbered` wraps it in an item without a
  // number and c still gets 1.
  const list = stored(node('orderedList', node('orderedList', ...items('x', 'y')), ...items('c')));
  // Both inner lines are indented by the two spaces that replace a sign, but the final trim takes
  // them from the first line.
  expect(layOut(list)).toBe('a. x\n  b. y\n1. c');
  // Here the missing sign is an empty string, so nothing is indented, and Markdown writes figures
  // where `layOut` has letters.
  expect(jsonToMarkdown(list)).toBe('1. x\n2. y\n1. c\n\n');
});

test('two numbered lists in a row are two in Markdown', () => {
  const list = (text: string) => node('orderedList', node('listItem', paragraph(text)));
  // The second list changes its full stop to a bracket, because two lists with the same signs
  // would be read as one.
  expect(jsonToMarkdown(stored(list('a'), list('b')))).toBe('1. a\n\n1) b\n\n');
});

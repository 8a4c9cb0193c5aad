/*
 * Checks how two changed versions of a rich text are joined over the one that both come from. Most
 * cases are written in a short notation: `text` makes a stored text of it, `joinRichTexts` takes
 * the old text and the two versions, and `sketch` turns the result into a string to compare. Where
 * the look of single runs or the stored form matters, documents are built by hand as JSON. The
 * tables cover words and lines first, then marks.
 */
import { expect, test } from 'vitest';
import { sketch, written } from '../../../../../tools/testing/builder';
import { joinRichTexts } from './join';
import { withBlocks } from './tree';

/**
 * An empty notation gives a text without blocks. The case 'both begin' starts from it, so that A.
 * and B. are each added to nothing.
 */
const text = (lines: string) => (lines ? written(lines) : withBlocks('', []));

// Each row has a name, the old text, the two versions and the expected sketch. An empty sketch
// stands for no joined text: no `settle` is passed, so the join gives undefined where the changes
// collide, as when A b. becomes A c. in one version and A d. in the other. Where both add at one
// spot, the first version's part comes first: A.|B. and A.|C. over A. give A. B. C.
test.each([
  ['another paragraph', 'A. B.|C.', 'A. B!|C.', 'A. B.|D.', 'p(A. B!) p(D.)'],
  [
    'a paragraph moved, and gone on from',
    'A b.|C.|D.',
    'C.|D.|A b.',
    'A b. E.|C.|D.',
    'p(C.) p(D.) p(A b. E.)',
  ],
  [
    'a heading moved with its line, and both lines gone on from',
    'Z.|# W|A b.|# N|C d.|Y.',
    'Z.|# N|C d.|# W|A b.|Y.',
    'Z.|# W|A b. E.|# N|C d. F.|Y.',
    'p(Z.) h2(N) p(C d. F.) h2(W) p(A b. E.) p(Y.)',
  ],
  ['another sentence', 'A. B. C.', 'Z. B. C.', 'A. B. C. And more.', 'p(Z. B. C. And more.)'],
  ['the space behind the last one', 'A.', 'A. B. ', 'Z. A.', 'p(Z. A. B. )'],
  ['a paragraph added at each end', 'A.', '0.|A.', 'A.|B.', 'p(0.) p(A.) p(B.)'],
  ['both add at the end', 'A.', 'A.|B.', 'A.|C.', 'p(A.) p(B.) p(C.)'],
  ['one has seen what the other added', 'A.', 'A.|B.', 'A.|B.|C.', 'p(A.) p(B.) p(C.)'],
  ['a paragraph removed, another written in', 'A.|B.|C.', 'A.|C.', 'A.|B.|C!', 'p(A.) p(C!)'],
  ['every paragraph, but other sentences', 'A. B.|C.', 'X. B.|C. D.', 'A. B. E.|C.', 'p(X. B. E.) p(C. D.)'],
  ['both begin', '', 'A.', 'B.', 'p(A.) p(B.)'],
  ['unfinished words before a sentence that goes', 'A. B c. D.', 'A. E f B c. D.', 'A. D.', 'p(A. E f D.)'],
  ['one sentence', 'A b c. C.', 'So A b c. C.', 'A b d. C.', 'p(So A b d. C.)'],
  ['one word', 'A b. C.', 'A c. C.', 'A d. C.', ''],
  ['removed, and written in', 'A.|B.|C.', 'A.|C.', 'A.|B!|C.', ''],
  ['removed beside another change, and gone on from', 'A.|- B c.', '- B d.', 'A. E.|F.|- B c.', ''],
  [
    'an item, and more items',
    '- A. - B.',
    '- A. Z. - B.',
    '- A. - B. - C.',
    'ul(li(p(A. Z.))li(p(B.))li(p(C.)))',
  ],
  [
    'an item moved to the front, and the first one taken out',
    '- A. - B. - C.',
    '- C. - A. - B.',
    '- B. - C.',
    'ul(li(p(C.))li(p(B.)))',
  ],
  [
    'items within one',
    '- A. -- B.',
    '- A. -- B. -- C.',
    '- A! -- B. D.',
    'ul(li(p(A!)ul(li(p(B. D.))li(p(C.)))))',
  ],
  [
    'an item gone on from in a new one',
    '- A b.',
    '- A b. C. - D.',
    '- So A b.',
    'ul(li(p(So A b. C.))li(p(D.)))',
  ],
  ['a paragraph gone on from in a new one', 'A b.', 'A b. C.|D.', 'So A b.', 'p(So A b. C.) p(D.)'],
  [
    'a heading and a list behind it',
    'A b.',
    'A b. C.|# D|- E.',
    'So A b.',
    'p(So A b. C.) h2(D) ul(li(p(E.)))',
  ],
  ['both go on in a new one', 'A b.', 'A b. C.|D.', 'So A b. E.|F.', 'p(So A b. C. E.) p(D.) p(F.)'],
  ['both put one before', 'Z.|A b.', 'Z.|C.|A b. D.', 'Z.|E.|So A b.', 'p(Z.) p(C.) p(E.) p(So A b. D.)'],
  [
    'cut at two places',
    'A. B. C. D.',
    'A.|# H|B. C. D.',
    'A. B. C.|N.|D.',
    'p(A.) h2(H) p(B. C.) p(N.) p(D.)',
  ],
  [
    'moved below a heading that moves, too',
    '# 1|A.|# 2|B.|C.|# 3|D.',
    '# 1|# 2|A.|B.|C.|# 3|D.',
    '# 1|A.|# 3|D.|# 2|B.|C.',
    'h2(1) h2(3) p(D.) h2(2) p(A.) p(B.) p(C.)',
  ],
  [
    'a sentence moved, and its line made one',
    'A.|B. C.|D.',
    'A.|B.|D. C.',
    'A. B. C.|D.',
    'p(A. B.) p(D. C.)',
  ],
  [
    'a point made a heading, and the first taken out',
    '- A. - B. - C.',
    '- A.|# B.|- C.',
    '- B. - C.',
    'h2(B.) ul(li(p(C.)))',
  ],
  ['cut in two, and gone on from', 'A. B.', 'A.|B.', 'A. B. C.', 'p(A.) p(B. C.)'],
  ['a sentence cut in two, and one of its words', 'A b c d.', 'A b|c d.', 'A b c so d.', 'p(A b) p(c so d.)'],
  ['two made one, and gone on from', 'A.|B.', 'A. B.', 'A.|B. C.', 'p(A. B. C.)'],
  ['made a heading, and gone on from', 'A b', '# A b', 'A b c', 'h2(A b c)'],
  ['made a list, and gone on from', 'A.|B.', '- A. - B.', 'A. C.|B.', 'ul(li(p(A. C.))li(p(B.)))'],
])('%s', (_name, was, here, there, both) => {
  // Sorting leaves only the words and how often they occur. Block names such as p and h2 count as
  // words, while punctuation is dropped. An empty sketch gives undefined, so a case that can't be
  // joined must fail to join the other way round, too.
  const inOrder = (words: string) => words.match(/\w+/g)?.sort();
  expect(sketch(joinRichTexts(text(was), text(here), text(there)))).toBe(both);
  // Swapping the versions can swap what both added at one spot, so the whole sketch can't be
  // expected to be equal here.
  const other = sketch(joinRichTexts(text(was), text(there), text(here)));
  expect(inOrder(other), 'in the other order').toEqual(inOrder(both));
});

test('where one word was changed by both, the rest of both stays', () => {
  // `as const` keeps this a tuple of three, which the spread below needs to fill the three text
  // parameters.
  const versions = [text('A b. C. D.'), text('A c. C! D. Mine.'), text('A d. C. D. Theirs.')] as const;
  // `settle` picks ours for the sentence that both changed, so A c. holds over A d. The change to
  // C! was made in one version only, and both added sentences stay, ours first.
  expect(sketch(joinRichTexts(...versions, (_, ours) => ours))).toBe('p(A c. C! D. Mine. Theirs.)');
});

test('a plain text has the lines of the one that the editor makes of it', () => {
  const run = (text: string) => ({ type: 'text', text });
  const typed = (...lines: [string, string]) => {
    // The break lies within one paragraph, so this is a single line of the join and not two.
    const content = [run(lines[0]), { type: 'hardBreak' }, run(lines[1])];
    return JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
  };
  // The old text is plain, with a line feed where the typed ones have a break. Its words must
  // still match theirs, so that both endings count as additions behind A. The strings are compared
  // as JSON, so the added words must end up in one run.
  expect(joinRichTexts('A.\nB.', typed('A. And m', 'B.'), typed('A. Or l', 'B.'))).toBe(
    typed('A. And m Or l', 'B.'),
  );
});

test('a joined text is stored as if it had been typed', () => {
  // The result equals none of the three versions, so it is built anew. Comparing the stored
  // strings shows that the words cut apart for joining are one run again, and that the space put
  // before each line's first word is gone.
  expect(joinRichTexts(text('A. B.'), text('X. B.'), text('A. B. C.'))).toBe(text('X. B. C.'));
});

// Here a change of marks alone doesn't collide with a change of words. A mark follows its word
// when that is corrected, as from tor to tore, and goes when the sentence is replaced or removed.
test.each([
  [
    'a word corrected',
    'Christ is rissen.',
    '*Christ is rissen.*',
    'Christ is risen.',
    'p([bold:Christ is risen.])',
  ],
  ['the marked word', 'He tor it. A.', 'He *tor* it. A.', 'He tore it. A.', 'p(He [bold:tore] it. A.)'],
  [
    'words added',
    'He tore it.',
    'He *tore* it.',
    'Then he tore it in two.',
    'p(Then he [bold:tore] it in two.)',
  ],
  ['no longer marked', 'He *tore* it.', 'He tore it.', 'He *tore* all.', 'p(He tore all.)'],
  [
    'another sentence',
    'The king tore it. A.',
    'The king *tore* it. A.',
    'The court wept. A.',
    'p(The court wept. A.)',
  ],
  ['the sentence gone', 'A. He tore it.', 'A. He *tore* it.', 'A.', 'p(A.)'],
  ['the line gone', 'A.|He tore it.', 'A.|He *tore* it.', 'A.', 'p(A.)'],
  ['other marks', 'He tore it.', 'He *tore* it.', 'He tore *it.*', 'p(He [bold:tore] [bold:it.])'],
  ['cut in two', 'A b. C d.', '*A b. C d.*', 'A b.|C d.', 'p([bold:A b.]) p([bold:C d.])'],
])('marks are laid over what the other has written: %s', (_, ...lines) => {
  const [was = '', here = '', there = '', both] = lines;
  expect(sketch(joinRichTexts(text(was), text(here), text(there)))).toBe(both);
  // Unlike in the first table, the whole sketch must be equal in both orders.
  expect(sketch(joinRichTexts(text(was), text(there), text(here))), 'the other way round').toBe(both);
});

test('what a sentence looks like is kept', () => {
  const bold = [{ type: 'bold' }];
  const line = (...content: object[]) =>
    JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
  const run = (value: string, marks?: object[]) => ({ type: 'text', text: value, ...(marks && { marks }) });
  // The run after the bold b holds the end of one sentence and all of the next. It is split behind
  // the first full stop, so C. can become X. while b stays bold.
  const [was, here, there] = [
    line(run('A '), run('b', bold), run('. C.')),
    line(run('A '), run('b', bold), run('. C.'), run(' D.', bold)),
    line(run('A '), run('b', bold), run('. X.')),
  ];
  expect(sketch(joinRichTexts(was, here, there))).toBe('p(A [bold:b]. X.[bold: D.])');
});

test('what stands around a new line keeps its look', () => {
  const run = (text: string, ...marks: object[]) => ({
    type: 'text',
    text,
    ...(marks.length > 0 && { marks }),
  });
  const bold = { type: 'bold' };
  const link = { type: 'link', attrs: { href: '/read/?ref=RUT.2' } };
  const line = (...content: object[]) => ({ type: 'paragraph', content });
  const verse = {
    ...line(run('Ruth 2:3 — She went.')),
    attrs: { class: 'bx-verse-inline', 'data-ref': 'Ruth 2:3' },
  };
  const hebrew = line(run('וַתֵּלֶךְ וַתָּבוֹא'));
  const doc = (...content: object[]) => JSON.stringify({ type: 'doc', content });
  const begun = [run('Ruth', bold), run(' gleans in '), run('a field', link), run('.')];
  // The space before See: matters: a new sentence begins only at white space behind an ended one.
  // Without it, See: would belong to the sentence that the other version begins with Now.
  const [was, here, there] = [
    doc(line(...begun)),
    doc(line(...begun, run(' See:')), verse, hebrew),
    doc(line(run('Now '), ...begun)),
  ];
  expect(sketch(joinRichTexts(was, here, there))).toBe(
    'p(Now [bold:Ruth] gleans in [link:a field]. See:) verse(Ruth 2:3 — She went.) p(וַתֵּלֶךְ וַתָּבוֹא)',
  );
});

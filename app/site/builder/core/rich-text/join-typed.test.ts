/*
 * Checks how two versions of a text that grew from the same beginning are joined, once for two
 * windows of one writer and once for a change made in a text that others have gone on with. Rows
 * of short sketches are turned into rich text, joined, and the result is sketched again as a tree
 * to compare with the last column. In the sketches `|` parts lines, `- ` begins an item and
 * asterisks mark bold words. One case stands outside the tables, since it mixes a plain string
 * with a built document.
 */
import { expect, test } from 'vitest';
import { sketch, written as text } from '../../../../../tools/testing/builder';
import { changeTyped, joinTyped } from './join-typed';
import { plainText } from './plain';
import { withBlocks } from './tree';

// The columns are the name, the text both began from, what each window has made of it, and the
// joined result. An empty beginning means that both texts are new, so that "One" and "Two" must
// both stay.
test.each([
  ['at both ends of a line', 'b', 'a b', 'b c', 'p(a b c)'],
  ['at one place', 'He came', 'He came early', 'He came late', 'p(He came early late)'],
  [
    'both before a full stop',
    'Ruth gleans.',
    'Ruth gleans late.',
    'Ruth gleans there.',
    'p(Ruth gleans late there.)',
  ],
  [
    'one of them the full stop',
    'in the flood',
    'in the flood Jam was thrown.',
    'in the flood. Spi',
    'p(in the flood. Spi Jam was thrown.)',
  ],
  ['words of which one is the same', '', 'first window', 'second window', 'p(first window second window)'],
  ['on with a word that the other has seen', 'ear', 'early', 'It was ear', 'p(It was early)'],
  ['on from a space', 'in ', 'in the flood.', 'In in Jam was ', 'p(In in the flood. Jam was )'],
  ['on with a sentence', 'So do', 'So do deacons.', 'So do All sing.', 'p(So do deacons. All sing.)'],
  [
    'the same words, of which one has more',
    'a',
    'a late word',
    'a late word of Ben',
    'p(a late word of Ben)',
  ],
  [
    'the same words, of which one was half typed',
    'a',
    'a fruit should r',
    'a fruit should remain.',
    'p(a fruit should remain.)',
  ],
  ['both begin', '', 'One', 'Two', 'p(One Two)'],
  ['a new line, and the end of the last', 'a b', 'a b|c', 'a b d', 'p(a b d) p(c)'],
  ['a line cut in two, and one of its words', 'a b c', 'a|b c', 'a b c d', 'p(a) p(b c d)'],
  ['a word taken away, and written on', 'a b c', 'a c', 'a bb c', 'p(a bb c)'],
  ['in two items of a list', '- a - b', '- a x - b', '- a - b y', 'ul(li(p(a x))li(p(b y)))'],
  ['beside a list that the other puts there', 'a|b', 'a|b c', 'a|- d|b e', 'p(a) ul(li(p(d))) p(b e c)'],
  ['beside a line made a point', 'a b c', 'a|- b c', 'd b c e', 'p(d) ul(li(p(b c e)))'],
  [
    'in words that the other marks',
    'He is rissen.',
    '*He is rissen.*',
    'He is risen.',
    'p([bold:He is risen.])',
  ],
  [
    'anew where the other marks a word',
    'He is risen. A',
    'He *is* risen. A',
    'All sing. A',
    'p(All sing. A)',
  ],
  ['in a text of which the other marks a line that goes', 'a b|c', '*a b*|c', 'c d', 'p(c d)'],
  ['a new line amid marked words', 'a b c', '*a b* c', 'a|b c', 'p([bold:a]) p([bold:b] c)'],
  ['an item for each', '- a', '- a - b', '- a - c', 'ul(li(p(a))li(p(b))li(p(c)))'],
])('%s', (_name, was, here, there, both) => {
  // The expected order has to follow from the texts themselves, not from their columns, for each
  // row runs again with the windows exchanged.
  const versions = [text(here), text(there)] as const;
  expect(sketch(joinTyped(text(was), ...versions))).toBe(both);
  expect(sketch(joinTyped(text(was), versions[1], versions[0])), 'in the other window').toBe(both);
});

// The common beginning has its break as a newline within a plain string, the two versions as a
// `hardBreak` node. The newline must come out once, with the words of both before it.
test('a line break is the same one in a plain text and in what was written in it since', () => {
  const typed = (words: string) =>
    withBlocks('', [
      {
        type: 'paragraph',
        content: [
          { type: 'text', text: `One. ${words}` },
          { type: 'hardBreak' },
          { type: 'text', text: 'Two.' },
        ],
      },
    ]);
  const both = joinTyped('One.\nTwo.', typed('Ann.'), typed('Ben.'));
  expect(plainText(both)).toBe('One. Ann. Ben.\nTwo.');
});

// Here the columns have roles: the third is the writer's change, the fourth what others have by
// now. In the second row the change takes out "two three"; of "One two Ben three" that leaves "One
// Ben".
test.each([
  [
    'a paragraph to which others have added',
    'a.|Go and love.|b.',
    'a.|b.',
    'a.|Go and love. Ben.|b.',
    'p(a.) p(Ben.) p(b.)',
  ],
  ['words amid which others have written', 'One two three', 'One', 'One two Ben three', 'p(One Ben)'],
  ['words that others have written anew', 'a Go and love', 'a', 'a you and me', 'p(a you and me)'],
  ['words that come back beside others’', 'a', 'a b c', 'a Ben', 'p(a b c Ben)'],
])('of a change, others’ words stay: %s', (_name, was, here, there, both) => {
  // This runs one way only, as the change and the text it is made in aren't interchangeable.
  expect(sketch(changeTyped(text(was), text(here), text(there)))).toBe(both);
});

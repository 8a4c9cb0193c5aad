/*
 * Runs typed lines through `withTypedLists` and compares the result, drawn as one string, with the
 * expected outline. Each row holds a text and its drawing, and the text is also the name of its
 * test. Since the drawing is compared exactly, even blanks and signs left in a plain paragraph
 * count.
 */
import { expect, test } from 'vitest';
import { lineOf } from './piece';
import { draw } from './sketch';
import { withTypedLists } from './typed-lists';

// In a drawing, brackets show what stands in what, and a number behind `ol` is the start that the
// list states. In the third row, "so" is set in by 3, and only points further out than that stay
// open: it explains "one" and ends the inner list, so "c." begins another at 3, drawn as `ol3`. A
// second "1." right below a list gives `ol1`, as its start is stated to begin anew. Rows with no
// list at all expect their lines back with signs and blanks.
test.each([
  ['Dear,|- one|- two|Yours', 'p(Dear,) ul(li(p(one))li(p(two))) p(Yours)'],
  [
    ' * one|   * two, which is as long as the lines of a mail usually are, and|     goes on| * three',
    'ul(li(p(one)ul(li(p(two, which is as long as the lines of a mail usually are, and goes on))))li(p(three)))',
  ],
  [
    '1. one|   a. x|   b. y|      why|   so|   c. z|2. two',
    'ol(li(p(one)ol(li(p(x))li(p(y)p(why)))p(so)ol3(li(p(z))))li(p(two)))',
  ],
  [
    '1. Vine|   - a|Abide.|   - b|     1. x|   - c|2. Branch',
    'ol(li(p(Vine)ul(li(p(a))))) p(Abide.) ol2(ul(li(p(b)ol(li(p(x))))li(p(c)))li(p(Branch)))',
  ],
  [
    '1. Vine|   - a|Abide.|   - b|Remain.|   - c',
    'ol(li(p(Vine)ul(li(p(a))))) p(Abide.) ol2(ul(li(p(b)))) p(Remain.) ol2(ul(li(p(c))))',
  ],
  ['1. one|2. two|Bring:|  - x|  - y', 'ol(li(p(one))li(p(two))) p(Bring:) ul(li(p(x))li(p(y)))'],
  ['1. one|2. two|1. three|2. four', 'ol(li(p(one))li(p(two))) ol1(li(p(three))li(p(four)))'],
  ['3. one|\t- two|4) three', 'ol3(li(p(one)ul(li(p(two))))li(p(three)))'],
  ['1. God|   A. called|   B. taught|2. We', 'ol(li(p(God)ol(li(p(called))li(p(taught))))li(p(We)))'],
  // lines out of a printed page, and points whose blanks are lost
  [
    '• He sees him while he is still a great way off, and he has|compassion.|• He runs.|So he|• kisses',
    'ul(li(p(He sees him while he is still a great way off, and he has compassion.))li(p(He runs.))) p(So he) ul(li(p(kisses)))',
  ],
  ['•\tone|o\tx|▪\ty|•\ttwo', 'ul(li(p(one)ul(li(p(x)ul(li(p(y))))))li(p(two)))'],
  // an outline that no list has stays as it is, with the points below it
  [
    'I. The son|  A. asks|    1. give me|    2. my share|  B. goes|II. The father|  1. runs|  2. kisses',
    'p(I. The son) p(  A. asks) p(    1. give me) p(    2. my share) p(  B. goes) p(II. The father) ol(li(p(runs))li(p(kisses)))',
  ],
  // what has a sign for another reason
  ['1. Love|   J. Edwards on it|2. We', 'ol(li(p(Love)p(J. Edwards on it))li(p(We)))'],
  ['— Augustine|- one', 'p(— Augustine) p(- one)'],
  ['1. one|   i. e. it is so', 'p(1. one) p(   i. e. it is so)'],
  ['1. Samuel 3|5. Mose 6', 'p(1. Samuel 3) p(5. Mose 6)'],
  ['1. Januar: Schnee|2. Januar: frei', 'p(1. Januar: Schnee) p(2. Januar: frei)'],
  ['-- |John', 'p(-- ) p(John)'],
  [
    '16. For God so loved the world, that he gave his only begotten Son.|17. For God sent not his Son to condemn the world; but that it might be saved.|- mercy|- truth',
    'p(16. For God so loved the world, that he gave his only begotten Son.) p(17. For God sent not his Son to condemn the world; but that it might be saved.) ul(li(p(mercy))li(p(truth)))',
  ],
])('%s', (text, made) => {
  // A bar parts lines, so no row can have one among its words. Nothing is trimmed, because leading
  // blanks and tabs decide how deep a point stands.
  const lines = text.split('|').map((words) => lineOf([{ type: 'text', text: words }]));
  expect(draw({ lines: withTypedLists(lines) })).toBe(made);
});

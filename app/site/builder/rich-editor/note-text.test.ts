import { expect, test } from 'vitest';
import { linesOfText } from '../core/rich-text/from-note';
import { noteTextOf, pieceOfMarkdown, pieceOfNote } from './note-text';
import { draw, read } from './text/sketch';
import { hasSign } from './text/typed-lists';

test('what is pasted from a note into a sermon, or back, keeps its look', () => {
  const note = '## Plan\nAll is **_by_ grace**\n• one\n\t1. first\n\t2. second\n• two\n> quoted\n────\nend';
  const { lines } = pieceOfNote(note, 'letters');
  expect(draw({ lines })).toBe(
    'h2(Plan) p(All is [bold+italic:by][bold: grace]) ul(li(p(one)ol(li(p(first))li(p(second))))li(p(two))) quote(p(quoted)) hr() p(end)',
  );
  expect(noteTextOf(lines)).toBe(note.replace('**_by_ grace**', '**_by_** **grace**'));
});

test('points go on with their numbers in a note, also behind an explanation', () => {
  const sermon =
    'ol4(li(p(a))) p(why) ol5(li(p(b)ol(li(p(x))))li(p(c))) p(so) ol7(li(p(d))) h2(B) ol(li(p(e)))';
  expect(noteTextOf(read(sermon).lines)).toBe('4. a\nwhy\n5. b\n\t1. x\n6. c\nso\n7. d\n## B\n1. e');
});

test('a blank line of a note stays beside a stanza, but for a heading’s', () => {
  const { lines } = pieceOfNote('One.\n\nTwo:\n\n• a\n• b\n\nc\nd\n\ne\nf\n\n## G\nh\ni', 'letters');
  expect(draw({ lines })).toBe(
    'p(One.) p(Two:) ul(li(p(a))li(p(b))) p() p(c) p(d) p() p(e) p(f) h2(G) p(h) p(i)',
  );
  // What explains a point is none.
  const list = ['1. a', '   why', '   so'];
  expect(linesOfText(`One.\n\n${list.join('\n')}\n\nTwo.`, hasSign)).toEqual(['One.', ...list, 'Two.']);
});

test.each([
  [
    'Mercy\n\n# Plan\nHe is **good**.\n> Come\n> and see\n• one\n• two\n\nSee [[Ruth]]',
    'p(Mercy) h1(Plan) p(He is [bold:good].) quote(p(Come)p(and see)) ul(li(p(one))li(p(two))) p(See Ruth)',
  ],
  [
    '### Answer\n\n* **Agape**: love\n* *filia*',
    'h2(Answer) ul(li(p([bold:Agape]: love))li(p([italic:filia])))',
  ],
  [
    'Yes, gladly.\n\n- Ruth\n\n> Will you preach?\n\nBring:\n- Bibles',
    'p(Yes, gladly.) p(-\u00a0Ruth) quote(p(Will you preach?)) p(Bring:) ul(li(p(Bibles)))',
  ],
  ['a_b_c is 2*3*4', undefined],
])('a whole note, or what else is copied with such signs, has its look in a sermon: %j', (text, drawn) => {
  const piece = pieceOfMarkdown(text);
  expect(piece && draw(piece)).toBe(drawn);
});

/*
 * Checks that text keeps its look between a note and a sermon: pieceOfNote and pieceOfMarkdown
 * read signs into lines, and noteTextOf writes lines back as signs. Sermons are given as sketches,
 * which read turns into lines and draw turns back into a string to compare. Where insert is
 * called, the piece also goes through a paste into a sermon, so that numbering and the place of
 * the caret are tested against the text already there. In a sketch, | is the caret and ^ the other
 * end of a selection.
 */
import { expect, test } from 'vitest';
import { linesOfText } from '../core/rich-text/from-note';
import { noteTextOf, pieceOfMarkdown, pieceOfNote } from './note-text';
import { insert } from './text/edits';
import type { Piece } from './text/piece';
import { draw, read } from './text/sketch';
import { hasSign } from './text/typed-lists';

test('what is pasted from a note into a sermon, or back, keeps its look', () => {
  const note = '## Plan\nAll is **_by_ grace**\n• one\n\t1. first\n\t2. second\n• two\n> quoted\n────\nend';
  const { lines } = pieceOfNote(note, 'letters');
  expect(draw({ lines })).toBe(
    'h2(Plan) p(All is [bold+italic:by][bold: grace]) ul(li(p(one)ol(li(p(first))li(p(second))))li(p(two))) quote(p(quoted)) hr() p(end)',
  );
  // Each run is written with signs of its own, so a bold stretch that is partly italic comes back
  // as two bold ones, with the space between them outside the asterisks.
  expect(noteTextOf(lines)).toBe(note.replace('**_by_ grace**', '**_by_** **grace**'));
});

// A note holds only the rank of a heading among those present: h1 over h2 and h2 over h3 both
// become # over ##, and both return as h2 over h3.
test.each([
  ['h2(A) h3(B)', '# A\n## B', 'h2(A) h3(B)'],
  ['h1(A) h2(B)', '# A\n## B', 'h2(A) h3(B)'],
  ['h2(A) p(b)', '## A\nb', 'h2(A) p(b)'],
])('two levels of headings are two in a note, and when they come back: %s', (sermon, note, back) => {
  expect(noteTextOf(read(sermon).lines)).toBe(note);
  expect(draw(pieceOfNote(note, 'letters'))).toBe(back);
  // One more # on each heading changes nothing, as pieceOfMarkdown ranks the levels it finds: ##
  // and ### are read as # and ##.
  expect(draw(pieceOfMarkdown(note.replace(/^#/gm, '##')) as Piece)).toBe(back);
});

test('a quoted verse is one again when it comes back from a note', () => {
  const sermon =
    'p(He says:) verse(Psalms 23:1-2 — The LORD is my shepherd. [2] He maketh) quote(p(Ruth — a friend))';
  const note = noteTextOf(read(sermon).lines);
  expect(note).toBe('He says:\n> Psalms 23:1-2 — The LORD is my shepherd. [2] He maketh\n> Ruth — a friend');
  // Both lines carry the same quotation sign. Only the one that begins with chapter and verse
  // becomes a verse again.
  expect(draw(pieceOfNote(note, 'letters'))).toBe(sermon);
});

test.each([
  'Psalms 23:1-2\n23:1 The LORD\n\n23:2 He maketh',
  '> 1.\u00a0The LORD\n> 2.\u00a0He maketh  — Psalms 23:1-2',
  '> 1. The LORD\n> 2. He maketh\n> — Psalms 23:1-2 (KJV)',
])(
  'a passage that was put into a note is a quotation in a sermon, and the words around it are one’s own: %j',
  (passage) => {
    // The neighbours test the limits: a dash and a name make no verse of a quotation, and a
    // reference makes none of a line without the quotation sign.
    const note = `Ruth — a friend\n${passage}\n> Grace — Ruth\nMine — John 3:16`;
    expect(draw(pieceOfNote(note, 'letters'))).toBe(
      'p(Ruth — a friend) verse(Psalms 23:1-2 — The LORD [2] He maketh) quote(p(Grace — Ruth)) p(Mine — John 3:16)',
    );
  },
);

test('what explains a point belongs to it in a note, too, and when it comes back', () => {
  const sermon =
    'ol(li(p(one)p(why)verse(Ruth 1:1 — Now)ol(li(p(x)quote(p(y)))))li(p(two/so)ul(li(p(z)))p(end))li(p(three))) p(Amen)';
  const note = noteTextOf(read(sermon).lines);
  expect(note).toBe(
    '1. one\n\twhy\n> \tRuth 1:1 — Now\n\t1. x\n> \t\ty\n2. two\n\tso\n\t• z\n\tend\n3. three\nAmen',
  );
  // A note parts a point's words as Shift and Enter do here.
  expect(draw(pieceOfNote(note, 'letters'))).toBe(sermon.replace('one)p(why', 'one/why'));
});

test.each([
  ['\t• b\n\t\t• c', 'ul(li(p(a)ul(li(p(b)ul(li(p(c)))))))'],
  ['\t• b\n• c', 'ul(li(p(a)ul(li(p(b))))li(p(c)))'],
])('points that come without the one around them stand below another: %j', (note, sermon) => {
  const piece = pieceOfNote(note, 'open lines');
  expect(noteTextOf(piece.lines).trimEnd()).toBe(note);
  // The pattern matches before the closing brackets at the end, which puts the expected caret
  // behind the last letter.
  expect(draw(insert(read('ul(li(p(a|)))'), piece))).toBe(sermon.replace(/(?=\)+$)/, '|'));
});

test('whoever pastes a list whose last point was only begun goes on there', () => {
  // The text ends in a sign without words, so pieceOfNote takes it as 'lines' instead of 'open
  // lines', and the caret lands in the empty point.
  const made = insert(read('p(|)'), pieceOfNote('Why\n- a\n- ', 'open lines'));
  expect(draw(made)).toBe('p(Why) ul(li(p(a))li(p(|)))');
});

// Copied points count from 1 again, but what interrupts them doesn't restart them: 3 and 4 become
// 1 and 2. Numbers such as 123 and 87 stay words, held by a no-break space, since a list would
// recount them.
test.each([
  ['2. a\n3. b', 'ol(li(p(a))li(p(b)))'],
  ['3. a\nwhy\n4. b', 'ol(li(p(a))) p(why) ol2(li(p(b)))'],
  ['\t2. a\n\t3. b\n2. c', 'ol(ol(li(p(a))li(p(b)))li(p(c)))'],
  ['\twhy\n\t1. a\n2. b', 'p(why) ol(ol(li(p(a)))li(p(b)))'],
  ['123. Grace\n87. Vision', 'p(123.\u00a0Grace) p(87.\u00a0Vision)'],
])('points that are copied out of a note’s list are one of their own in a sermon: %j', (note, sermon) => {
  expect(draw(insert(read('p(|)'), pieceOfNote(note, 'open lines')))).toBe(sermon.replace(/(?=\)+$)/, '|'));
});

test('points go on with their numbers in a note, also behind an explanation', () => {
  const sermon =
    'ol4(li(p(a))) p(why) ol5(li(p(b)ol(li(p(x))))li(p(c))) p(so) ol7(li(p(d))) h2(B) ol(li(p(e)))';
  // Each row has its own count. The inner x takes 1 without moving the outer row, so c is 6 after
  // b. The list below the heading starts at 1.
  expect(noteTextOf(read(sermon).lines)).toBe('4. a\nwhy\n5. b\n\t1. x\n6. c\nso\n7. d\n## B\n1. e');
});

test.each([
  [
    '1. Abide\n\t• a\nwhy\n\t• b\n\t• c\n2. Go',
    'ol(li(p(Abide)ul(li(p(a))))) p(why) ol2(ul(li(p(b))li(p(c)))li(p(Go)))',
  ],
  [
    '1. A\n\t1. x\n> Ruth 1:1 — Now\n\t2. y\n\t\t• z\nso\n\t\t• u\n\t3. v',
    'ol(li(p(A)ol(li(p(x))))) verse(Ruth 1:1 — Now) ol2(ol2(li(p(y)ul(li(p(z)))))) p(so) ol2(ol3(ul(li(p(u)))li(p(v))))',
  ],
  ['• a\n\t• b\n## C\n\t• d\n\t• e', 'ul(li(p(a)ul(li(p(b))))) h2(C) ul(li(p(d))li(p(e)))'],
])('points of a note are as far in behind what explains the one above them: %j', (note, sermon) => {
  // A list may hold another without a point before it, as in ol2(ul(…)li(p(Go))): b stays one
  // level in, and Go is still 2. Below a heading that depth is dropped.
  const { lines } = pieceOfNote(note, 'letters');
  expect(draw({ lines })).toBe(sermon);
  expect(draw(pieceOfNote(noteTextOf(lines), 'letters'))).toBe(sermon);
});

test('two numbered lists that touch are two in a note, and when they come back', () => {
  const sermon = 'ol(li(p(a))li(p(b))) ol1(li(p(c))li(p(d)))';
  const note = noteTextOf(read(sermon).lines);
  expect(note).toBe('1. a\n2. b\n1. c\n2. d');
  // The number falling back to 1 is all that parts the lists in the note.
  expect(draw(pieceOfNote(note, 'letters'))).toBe(sermon);
});

test('an outline of a note is counted as there, wherever it comes into a sermon', () => {
  const pasted = (place: string, note: string) => draw(insert(read(place), pieceOfNote(note, 'open lines')));
  const outline = '1. a\nwhy\n2. b';
  // Nothing of a list remains before the pasted text in these places, so it counts from 1.
  for (const place of ['p(|)', 'ol(li(p(|)))', 'ol(li(p(^x))li(p(y|)))'])
    expect(pasted(place, outline)).toBe('ol(li(p(a))) p(why) ol2(li(p(b|)))');
  // Behind x, which is 1, the pasted points 1 and 2 become 2 and 3, across the paragraph between
  // them.
  const goingOn = 'ol(li(p(x))li(p(a))) p(why) ol3(li(p(b|)))';
  expect(pasted('ol(li(p(x))) p(|)', outline)).toBe(goingOn);
  expect(pasted('ol(li(p(x))li(p(|)))', outline)).toBe(goingOn);
  const lists = '1. a\n2. b\nEvening\n1. c';
  expect(pasted('ol(li(p(^x|)))', lists)).toBe('ol(li(p(a))li(p(b))) p(Evening) ol(li(p(c|)))');
});

test('a blank line of a note stays beside a stanza, but for a heading’s, and before numbers that begin anew', () => {
  const { lines } = pieceOfNote('One.\n\nTwo:\n\n• a\n• b\n\nc\nd\n\ne\nf\n\n## G\nh\ni', 'letters');
  expect(draw({ lines })).toBe(
    'p(One.) p(Two:) ul(li(p(a))li(p(b))) p() p(c) p(d) p() p(e) p(f) h2(G) p(h) p(i)',
  );
  // The blank line before 2 vanishes because the count goes on. The one before the second 1 stays
  // as an empty paragraph and keeps the lists apart.
  const anew = pieceOfNote('1. a\n\n2. b\n\n1. c', 'letters');
  expect(draw(anew)).toBe('ol(li(p(a))li(p(b))) p() ol(li(p(c)))');
  // What explains a point is none, nor is the rest of one that was broken by a page.
  const broken = [
    '- He sees him while he is still a great way off,',
    'and has compassion; and he runs to him, and',
    'kisses him.',
  ];
  for (const list of [['1. a', '   why', '   so'], broken])
    expect(linesOfText(`One.\n\n${list.join('\n')}\n\nTwo.`, hasSign)).toEqual(['One.', ...list, 'Two.']);
});

test('sub-points with letters are counted in a sermon, whether the text around them has other signs or not', () => {
  const sermon = 'ol(li(p(one)ol(li(p(two)ol(li(p(x))li(p(y))))li(p(three))))li(p(four)))';
  const text = '1. one\n   a. two\n      i. x\n      ii. y\n   b. three\n2. four';
  expect(draw(pieceOfNote(text, 'letters'))).toBe(sermon);
  // The bold word gives pieceOfMarkdown a look to find. The fallback lets a missing piece fail as
  // a wrong drawing.
  expect(draw(pieceOfMarkdown(`${text}\n\n**So**`) ?? { lines: [] })).toBe(`${sermon} p([bold:So])`);
  // An abbreviation may look like a lettered point, but stays words.
  const words = '• one\n\tv. 3 says\n\ti. e. it is so';
  expect(draw(pieceOfNote(words, 'letters'))).toBe('ul(li(p(one)p(v. 3 says)p(i. e. it is so)))');
});

test.each([
  [
    'Mercy\n\n# Plan\nHe is **good**.\n> Come\n> and see\n• one\n• two\n\nSee [[Ruth]]',
    'p(Mercy) h2(Plan) p(He is [bold:good].) quote(p(Come)p(and see)) ul(li(p(one))li(p(two))) p(See Ruth)',
  ],
  [
    '### Answer\n\n* **Agape**: love\n* *filia*',
    'h2(Answer) ul(li(p([bold:Agape]: love))li(p([italic:filia])))',
  ],
  [
    'Yes, gladly.\n\n- Ruth\n\n> Will you preach?\n\nBring:\n- Bibles',
    'p(Yes, gladly.) p(-\u00a0Ruth) quote(p(Will you preach?)) p(Bring:) ul(li(p(Bibles)))',
  ],
  ['1. **Love**\n\n   It waits.', 'ol(li(p([bold:Love])p(It waits.)))'],
  ['> Will you preach?\nYes.\n', 'quote(p(Will you preach?)) p(Yes.) p()'],
  ['a_b_c is 2*3*4', undefined],
  ['__So__ it is, ____', 'p([bold:So] it is, ____)'],
  // signs that are words
  ['# of chairs: 40\n> 50 people', undefined],
  ['**So:**\n# needed: 40\n> 50 people', 'p([bold:So:]) p(#\u00a0needed: 40) p(>\u00a050 people)'],
  [
    '- ring pastor_tom_smith\n- **buy** _bread_',
    'ul(li(p(ring pastor_tom_smith))li(p([bold:buy] [italic:bread])))',
  ],
])('a whole note, or what else is copied with such signs, has its look in a sermon: %j', (text, drawn) => {
  const piece = pieceOfMarkdown(text);
  // Undefined is an expected result: in a_b_c and 2*3*4 the signs stand within words, so no look
  // is found.
  expect(piece && draw(piece)).toBe(drawn);
});

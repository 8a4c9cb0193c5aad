import { expect, test } from 'vitest';
import { linesOfText, noteTextOf, pieceOfNote } from './note-text';
import { draw } from './text/sketch';

test('what is pasted from a note into a sermon, or back, keeps its look', () => {
  const note = '## Plan\nAll is **_by_ grace**\n• one\n\t1. first\n\t2. second\n• two\n> quoted\n────\nend';
  const { lines } = pieceOfNote(note, 'letters');
  expect(draw({ lines })).toBe(
    'h2(Plan) p(All is [bold+italic:by][bold: grace]) ul(li(p(one)ol(li(p(first))li(p(second))))li(p(two))) quote(p(quoted)) hr() p(end)',
  );
  expect(noteTextOf(lines)).toBe(note.replace('**_by_ grace**', '**_by_** **grace**'));
});

test('a blank line of a note stays beside a stanza', () => {
  const { lines } = pieceOfNote('One.\n\nTwo:\n\n• a\n• b\n\nc\nd\n\ne\nf', 'letters');
  expect(draw({ lines })).toBe('p(One.) p(Two:) ul(li(p(a))li(p(b))) p() p(c) p(d) p() p(e) p(f)');
});

test('a blank line of a plain text stays on both sides of a list, whose signs stay signs', () => {
  const text = 'One\n\n- a\n- b\n\nTwo';
  expect(linesOfText(text)).toEqual(text.split('\n'));
});

import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { aNote } from '../test-notes';
import { diffLines } from './diff';
import { excerptOf } from './excerpt';
import { inlineMarkdown, parseMarkdown, type Run, withoutSigns } from './markdown';
import { findBackLinks, getNoteMatches, typedLink, withLink } from './note-links';
import { countNoteWords } from './word-count';

const written = (runs: Run[]) =>
  runs
    .map(({ text, bold, italic }) =>
      bold || italic ? `${bold ? 'B' : ''}${italic ? 'I' : ''}(${text})` : text,
    )
    .join('');

test('each line is a block, and a blank one ends a list', () => {
  const runs = (text: string) => [{ text, bold: false, italic: false }];
  expect(parseMarkdown('# **T**\n## Sub\n> q\n- a\n\t• b\n\n- c\n ──── \n---\n### x\n - d')).toEqual([
    { kind: 'heading', level: 1, text: '**T**' },
    { kind: 'heading', level: 2, text: 'Sub' },
    { kind: 'quote', runs: runs('q') },
    {
      kind: 'list',
      items: [
        { depth: 0, runs: runs('a') },
        { depth: 1, runs: runs('b') },
      ],
    },
    { kind: 'list', items: [{ depth: 0, runs: runs('c') }] },
    { kind: 'rule' },
    ...['---', '### x', ' - d'].map((text) => ({ kind: 'paragraph', runs: runs(text) })),
  ]);
});

test('on paper a note has no signs, but all its lines', () => {
  expect(withoutSigns('# חֶסֶד\n\n- **רַב** _much_\n\t- more\n> quoted [[Ruth]]\n2 - 1')).toBe(
    'חֶסֶד\n\n• רַב much\n\t• more\nquoted Ruth\n2 - 1',
  );
});

test('a list shows the first words of a note as they read, and nothing of a locked one', () => {
  const body =
    '\n## **Born** again\n────────\nHe _asks_:\n- wind\n\t- dust\n• water\n\n> See [[Ruth]] and [[Grace]].';
  expect(excerptOf({ body, refs: [] })).toBe('Born again He asks: wind dust water See Ruth and Grace.');
  expect(excerptOf({ body: '__ENC__:{"c":"x"}', refs: [], encrypted: true })).toBe('');
});

test('a note that only holds passages is listed with the words of the first', () => {
  const text = '18:21 Then came Peter to him.\n\n18:22 Jesus saith unto him, + 18.22 note';
  const { refs } = aNote('Mercy', { refs: [{ ref: 'Matthew 18:21-22', text, sourceTool: '', addedAt: 1 }] });
  expect(excerptOf({ body: '', refs })).toBe('Then came Peter to him. Jesus saith unto him,');
  expect(excerptOf({ body: 'Seventy times seven', refs })).toBe('Seventy times seven');
});

test('bullets, numbers and rules are no words', () => {
  expect(countNoteWords('# The lamp\n- one – two\n\t1. three\n> four\n────────\n- ')).toBe(7);
});

test.each([
  ['**bold** and _italic_', 'B(bold) and I(italic)'],
  ['_a **b** c_', 'I(a )BI(b)I( c)'],
  ['**a_b** c_', 'B(a)BI(b)I( c)'],
  ['__x__', '_I(x)_'],
  ['**a*b**', '**a*b**'],
])('%s reads %s', (line, runs) => {
  expect(written(inlineMarkdown(line))).toBe(runs);
});

test('a link is typed from the last open brackets to the caret', () => {
  const typed = (before: string) => typedLink(`${before}]] rest`, before.length);
  expect(['[[', '[[a]] [[Ser', '[[a]] ', `[[${'x'.repeat(31)}`, 'a'].map(typed)).toEqual([
    '',
    'Ser',
    undefined,
    undefined,
    undefined,
  ]);
  expect(withLink({ text: 'On [[ser now', caret: caretAt(8) }, 'Sermon')).toEqual({
    text: 'On [[Sermon]] now',
    caret: caretAt(13),
  });
  const sermons = Array.from({ length: 10 }, (_, index) => aNote(`Sermon ${index}`));
  expect(getNoteMatches([aNote('Other'), ...sermons], 'SER')).toEqual(sermons.slice(0, 8));
});

test('only other notes link back, by the exact title', () => {
  const grace = aNote('Grace', { body: '[[Grace]]' });
  const notes = [grace, aNote('a', { body: 'see [[Grace]] [[]]' }), aNote('b', { body: '[[grace]]' })];
  expect(findBackLinks(notes, grace).map(({ id }) => id)).toEqual(['a']);
  expect(findBackLinks(notes, aNote('c', { title: '' }))).toEqual([]);
});

test.each([
  ['a', 'b', '-a +b'],
  ['a|b|c', 'a|x|c', '=a -b +x =c'],
  ['a|b', '', '-a -b +'],
  ['a', 'a|a', '+a =a'],
  ['a|b|c|d', 'a|c|x|b|d|e', '=a -b =c +x +b =d +e'],
])('from %s to %s', (before, after, lines) => {
  const signs = { unchanged: '=', added: '+', removed: '-' };
  const diff = diffLines(before.replaceAll('|', '\n'), after.replaceAll('|', '\n'));
  expect(diff.map(({ kind, text }) => signs[kind] + text).join(' ')).toBe(lines);
});

test('one changed line of a very long text is found', () => {
  const lines = Array.from({ length: 100_000 }, (_, index) => `line ${index}`);
  const diff = diffLines(lines.join('\n'), lines.with(50_000, 'new').join('\n'));
  expect(diff.filter(({ kind }) => kind !== 'unchanged').map(({ text }) => text)).toEqual([
    'line 50000',
    'new',
  ]);
});

/*
 * Checks what notes become on their way to the screen, to paper, to other fields and into lists of
 * notes, and how links, diffs and pasted lists or verses are made from plain text. The functions
 * are called directly with short strings, and the tests share nothing but the helper `written`.
 * Several tables write "|" for a line break or "_" for a firm space, so that a whole text fits in
 * one row; the test body translates them before or after the call.
 */
import { expect, test } from 'vitest';
import { caretAt } from '../../../lib/writing/caret';
import { aNote } from '../test-notes';
import { diffLines } from './diff';
import { excerptOf } from './excerpt';
import { forOtherFields, inlineMarkdown, parseMarkdown, type Run, withoutSigns } from './markdown';
import { findBackLinks, getNoteMatches, typedLink, withLink } from './note-links';
import { withVerseNumbers } from './numbers';
import { withOurLists } from './signs';
import { countNoteWords } from './word-count';

/**
 * Puts runs into one string, so that a wrong border between two of them shows: bold is B(…),
 * italic I(…), both BI(…), and plain text stands bare.
 */
const written = (runs: Run[]) =>
  runs
    .map(({ text, bold, italic }) =>
      bold || italic ? `${bold ? 'B' : ''}${italic ? 'I' : ''}(${text})` : text,
    )
    .join('');

test('each line is a block, and a blank one ends a list', () => {
  const runs = (text: string) => [{ text, bold: false, italic: false }];
  // A heading keeps its text raw, with the asterisks, while other blocks get runs. Three hyphens
  // are words here, and only the drawn line is a rule. A bullet below a numbered line stays a
  // paragraph, with its "-" turned into "•".
  expect(parseMarkdown('# **T**\n## Sub\n> q\n- a\n\t• b\n\n- c\n ──── \n---\n### x\n1. d\n\t- e')).toEqual([
    { kind: 'heading', level: 1, text: '**T**' },
    { kind: 'heading', level: 2, text: 'Sub' },
    { kind: 'quote', runs: runs('q'), depth: 0 },
    {
      kind: 'list',
      items: [
        { depth: 0, runs: runs('a') },
        { depth: 1, runs: runs('b') },
      ],
    },
    { kind: 'list', items: [{ depth: 0, runs: runs('c') }] },
    { kind: 'rule' },
    ...['---', '### x', '1. d', '\t• e'].map((text) => ({
      kind: 'paragraph',
      runs: runs(text),
      isNext: text === '\t• e',
    })),
  ]);
});

test('on paper a note has no signs, but all its lines', () => {
  // Only signs at work go: the hyphen in "2 - 1" stands amid words and stays, as does the empty
  // line.
  expect(withoutSigns('# חֶסֶד\n\n- **רַב** _much_\n\t- more\n> quoted [[Ruth]]\n2 - 1')).toBe(
    'חֶסֶד\n\n• רַב much\n\t• more\nquoted Ruth\n2 - 1',
  );
});

test.each([
  ['> He **is _very_** _good_,\n- see [[Ruth]]', 'He is very good,\n- see Ruth'],
  ['https://a.org/b_c_d, and ____ or ____', 'https://a.org/b_c_d, and ____ or ____'],
  ['a_b_c is in the_last_draft.docx, _once_', 'abc is in the_last_draft.docx, once'],
  ['Ask @tom_b and @ann_c, un_believ_able or _part_ly', 'Ask @tom_b and @ann_c, unbelievable or partly'],
  ['file_a is _really_ so', 'file_a is really so'],
  ['My shepherd is _ and he _ me, _indeed_.', 'My shepherd is _ and he _ me, indeed.'],
])('%j comes to other fields as %j', (body, words) => {
  // Unlike on paper, a bullet keeps its hyphen here. Underscores stay in addresses, file names and
  // handles, and where they are blanks to fill in.
  expect(forOtherFields(body)).toBe(words);
});

test('a list shows the first words of a note as they read, and nothing of a locked one', () => {
  const body =
    '\n## **Born** again\n────────\nHe _asks_:\n- wind\n\t- dust\n• water\n\n> See [[Ruth]] and [[Grace]].';
  // Line breaks, the rule and the bullets all shrink to single spaces between words.
  expect(excerptOf({ body, refs: [] })).toBe('Born again He asks: wind dust water See Ruth and Grace.');
  expect(excerptOf({ body: '__ENC__:{"c":"x"}', refs: [], encrypted: true })).toBe('');
});

test('a note that only holds passages is listed with the words of the first', () => {
  const text = '18:21 Then came Peter to him.\n\n18:22 Jesus saith unto him, + 18.22 note';
  const { refs } = aNote('Mercy', { refs: [{ ref: 'Matthew 18:21-22', text, sourceTool: '', addedAt: 1 }] });
  // The verse numbers are left out, and the words end before the "+" that begins a note on the
  // passage.
  expect(excerptOf({ body: '', refs })).toBe('Then came Peter to him. Jesus saith unto him,');
  expect(excerptOf({ body: 'Seventy times seven', refs })).toBe('Seventy times seven');
});

test('bullets, numbers and rules are no words', () => {
  expect(countNoteWords('# The lamp\n- one – two\n\t1. three\n> four\n────────\n- ')).toBe(7);
});

test.each([
  ['**bold** and _italic_', 'B(bold) and I(italic)'],
  ['_a **b** c_', 'I(a )BI(b)I( c)'],
  ['**a _b** c_', 'B(a )BI(b)I( c)'],
  ['__x__', '_I(x)_'],
  ['**a*b**', '**a*b**'],
  ...[
    'https://x.example/my_long_page_name',
    'see www.x.example/_a_/b, or x.org/a_b_c.',
    'to my_own_name@x.example',
    'God is ___ and ____.',
  ].map((line) => [line, line] as [string, string]),
  ['_see https://x.example/a_b_c now_, _yes_', 'I(see https://x.example/a_b_c now), I(yes)'],
  ['_https://x.example/a_b_ too', 'I(https://x.example/a_b) too'],
  ['one_ two_ a_b_c', 'oneI( two) aI(b)c'],
  ['_gra_ce **and**_b_**c**', 'I(gra)ce B(and)I(b)B(c)'],
])('%s reads %s', (line, runs) => {
  // Underscores within an address are no signs, but one at its end closes an italic that began
  // before it.
  expect(written(inlineMarkdown(line))).toBe(runs);
});

test('a link is typed from the last open brackets to the caret', () => {
  // Closing brackets stand right behind the caret each time, and must not count: only what is
  // before it decides.
  const typed = (before: string) => typedLink(`${before}]] rest`, before.length);
  // A link just begun gives an empty string, not undefined, so callers can't test for truth. The
  // 31 letters are one more than a typed link may have.
  expect(['[[', '[[a]] [[Ser', '[[a]] ', `[[${'x'.repeat(31)}`, 'a'].map(typed)).toEqual([
    '',
    'Ser',
    undefined,
    undefined,
    undefined,
  ]);
  // The five characters from 3 to 8, "[[ser", give way to the ten of "[[Sermon]]", so the caret
  // lands at 3 + 10 = 13, behind the brackets.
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
  // The body of note "a" holds "[[]]", which an empty title would match if it were not turned away
  // first.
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
  // Removed lines come before those added in their place. An empty text still counts as one empty
  // line, hence the bare "+".
  expect(diff.map(({ kind, text }) => signs[kind] + text).join(' ')).toBe(lines);
});

test('one changed line of a very long text is found', () => {
  // Comparing each line with each would take 100,000 × 100,000 steps, so the equal lines around
  // the change must be passed over cheaply.
  const lines = Array.from({ length: 100_000 }, (_, index) => `line ${index}`);
  const diff = diffLines(lines.join('\n'), lines.with(50_000, 'new').join('\n'));
  expect(diff.filter(({ kind }) => kind !== 'unchanged').map(({ text }) => text)).toEqual([
    'line 50000',
    'new',
  ]);
});

test.each([
  ['16. For God  — John 3:16-17', '16. For God  — John 3:16-17'],
  ['16. For God\n17. For God  — John 3:16-17', '16._For God\n17._For God  — John 3:16-17'],
  [`16. Rejoice.\n17. ${'Pray '.repeat(30)}.`, `16._Rejoice.\n17._${'Pray '.repeat(30)}.`],
  ['3. Bread.\n4. Milk.', '3. Bread.\n4. Milk.'],
  [
    '3. Blessed are the poor in spirit.\n4. Blessed are they that mourn.',
    '3._Blessed are the poor in spirit.\n4._Blessed are they that mourn.',
  ],
  ['28. And\n38. For', '28._And\n38._For'],
  ['1. The LORD\n2. He maketh  — Psalms 23:1-2', '1._The LORD\n2._He maketh  — Psalms 23:1-2'],
  ['1. Pray\nwhy\n2. Rest — Matthew 11:28\n1. Go', '1. Pray\nwhy\n2. Rest — Matthew 11:28\n1. Go'],
  ['3. Bread', '3. Bread'],
])('%j is a list, or verses that nobody counts anew', (text, kept) => {
  // Without a citation or a gap, length decides: the two Beatitudes have 34 + 31 = 65 characters,
  // above 2 × 30, while bread and milk have 17. A citation counts only at the end of the whole
  // text.
  expect(withVerseNumbers(text).replaceAll('\u00a0', '_')).toBe(kept);
});

test.each([
  ['Bring:|  * bread|    * white|And:|  * wine', 'Bring:|• bread|\t• white|And:|• wine'],
  ['1. Vine|  - a|Abide.|  - b|  Remain.|  - c|2. Go', '1. Vine|\t- a|Abide.|\t- b|\tRemain.|\t- c|2. Go'],
  ['1. one|2. two|Bring:|  - x|    - y', '1. one|2. two|Bring:|- x|\t- y'],
  ['1. one||  - x|    why|  - y|2. two', '1. one||\t- x|\t\twhy|\t- y|2. two'],
  ['1. one|  why|    1. x|2. two', '1. one|\twhy|\t1. x|2. two'],
  [
    'II. Son|   He says:|     Father,|       I|   1) x|   B. y',
    'II. Son|\tHe says:|\t  Father,|\t    I|\t1) x|\tB. y',
  ],
  ['1. one|  1. two|    1. three|  2. four|2. five', '1. one|\t1. two|\t\t1. three|\t2. four|2. five'],
  ['So:|    - x|  - y|- a', 'So:|\t\t- x|\t- y|- a'],
  [' 9. nine|10. ten', '9. nine|10. ten'],
  ['•\tone|o\tx|•\ttwo', '•\tone|\t• x|•\ttwo'],
  // what its signs say in words
  ['# of chairs: 40*|> 50 people|* as agreed', '#\u00a0of chairs: 40*|>\u00a050 people|*\u00a0as agreed'],
  ['It was|- 5 degrees.', 'It was|-\u00a05 degrees.'],
  ['Buy:|- 5 loaves', 'Buy:|- 5 loaves'],
  ['> 2 of us|> come', '> 2 of us|> come'],
])(
  'a list from elsewhere begins at the margin, and keeps its levels, also behind other lines: %s',
  (text, made) => {
    // "Bring:" at the margin ends the list above it, so "- x" starts again at level 0. After
    // "Abide." the bullet "- b" stays one level in, because "2. Go" further down shows that the
    // list has an outer level. " 9." and "10." differ by one blank only, which makes no level.
    expect(withOurLists(text.replaceAll('|', '\n'))).toBe(made.replaceAll('|', '\n'));
  },
);

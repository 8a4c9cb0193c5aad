/*
 * Checks what `replaceIn` makes of a field and, in most cases, how many matches it counts. Plain
 * strings go through it as a single run of text; the trees built by `textWith` let a match begin
 * in one run and end in another with different marks. The cases follow the steps of a replacement:
 * what the pattern finds, which capitals the new words get, and whose looks they take.
 */
import { expect, test } from 'vitest';
import { replaceIn } from './replace';
import type { RichNode } from './rich-text/tree';

test.each([
  ["doesn't", "He doesn't, and they doesn’t.", 'He does not, and they does not.'],
  ['"doesn’t"', `“doesn’t” "doesn't"`, 'does not does not'],
])('%s is found with the signs of a keyboard and of a word processor', (find, text, after) => {
  expect(replaceIn(text, { find }, 'does not')).toEqual({ value: after, matches: 2 });
});

// A letter without accents stands for all its accented forms, but the é of "él" is asked for as it
// is, so "el" is left alone. "CORAZON" gives way to a small "mente", since its line isn't all in
// capitals.
test.each([
  ['corazon', 'mente', 'El corazón, el CORAZON', 'El mente, el mente'],
  ['ελεος', 'ἀγάπη', 'ἔλεος ἔλεος.', 'ἀγάπη ἀγάπη.'],
  ['חסד', 'mercy', 'חֶסֶד, חסד', 'mercy, mercy'],
  ['él', 'Dios', 'Él, el, él', 'Dios, el, Dios'],
])('%s is found with all its accents', (find, replacement, text, after) => {
  expect(replaceIn(text, { find }, replacement)).toEqual({ value: after, matches: 2 });
});

// A query without letters or digits isn't widened to similar signs: the closing ” stays and only
// one match is counted.
test.each([
  ['„', '«', '„Amen“', '«Amen“'],
  ['"', '“', '"Amen.” He doesn’t', '“Amen.” He doesn’t'],
])('the sign %s looked for alone is that sign', (find, replacement, text, after) => {
  expect(replaceIn(text, { find }, replacement)).toEqual({ value: after, matches: 1 });
});

// "the Lord" begins with the same letter as "the lord", so it gets a capital at the start of the
// line. "Home" for "house" is neither all small nor begun alike, and stands as typed.
test.each([
  ['a house', 'a home', 'A house has a house.', 'A home has a home.'],
  ['the lord', 'the Lord', 'The lord, the lord', 'The Lord, the Lord'],
  ['house', 'Home', 'House, house', 'Home, Home'],
  ['grace', 'grace', 'Grace, grace', 'grace, grace'],
  ['lord', '$& god', 'Lord, lord', 'Lord god, lord god'],
  ['grace', 'mercy', 'BY GRACE! GRACE', 'BY MERCY! MERCY'],
  [
    'Elijah',
    'he',
    'Then Elijah slept (1 Kings 19:5). “Elijah” ate.',
    'Then he slept (1 Kings 19:5). “He” ate.',
  ],
])('%s gives way to %s, and lines and sentences keep their capitals', (find, replacement, text, after) => {
  // Matches count places found, not changes: the second "grace" in "Grace, grace" stays as it was
  // and still counts.
  expect(replaceIn(text, { find }, replacement)).toEqual({ value: after, matches: 2 });
});

const textWith = (...content: RichNode[]) =>
  JSON.stringify({ type: 'doc', content: [{ type: 'paragraph', content }] });
const plain = (text: string): RichNode => ({ type: 'text', text });
const bold = (text: string): RichNode => ({ ...plain(text), marks: [{ type: 'bold' }] });

// Words take the place of words in turn. "God" comes for "name:" and is plain like it; the bold
// run is left empty and goes. For "only by His grace" the old "grace" is kept, and the new words
// share the looks of "by".
test.each([
  ['name: the Lord', 'God', [plain('a name: '), bold('the Lord'), plain(' is')], [plain('a God is')]],
  [
    'the lord is',
    'he was',
    [plain('a '), bold('the Lord'), plain(' is b')],
    [plain('a '), bold('he was'), plain(' b')],
  ],
  ['ab', 'x', [plain('ab a'), bold('b ab a'), plain('b')], [plain('x x'), bold(' x x')]],
  ['ab', '', [bold('a'), plain('b')], []],
  // each word looks like the one in whose place it comes
  [
    'by grace alone',
    'through faith only',
    [plain('by '), bold('grace'), plain(' alone')],
    [plain('through '), bold('faith'), plain(' only')],
  ],
  ['by grace', 'grace', [plain('by '), bold('grace')], [bold('grace')]],
  ['by grace', 'only by His grace', [plain('by '), bold('grace')], [plain('only by His '), bold('grace')]],
  ['grace is', 'grace was', [bold('gr'), plain('ace is')], [bold('gr'), plain('ace was')]],
  ['ab', 'ab', [plain('a'), bold('b')], [plain('a'), bold('b')]],
])('%s gives way to %s across changes of looks', (find, replacement, before, after) => {
  // Strings are compared, so the order of members counts, and neighbours that look alike must have
  // become one run.
  expect(replaceIn(textWith(...before), { find }, replacement).value).toBe(textWith(...after));
});

test('whoever corrects accents means the letters without them', () => {
  // Without `accentSensitive` this would also find "maná", and "maña" within "mañana".
  const query = { find: 'mana', accentSensitive: true };
  expect(replaceIn('Mana, y mañana maná', query, 'maná')).toEqual({
    value: 'Maná, y mañana maná',
    matches: 1,
  });
});

test('whoever asks for capitals means those of the replacement, too', () => {
  expect(replaceIn('A house', { find: 'A house', caseSensitive: true }, 'a home').value).toBe('a home');
});

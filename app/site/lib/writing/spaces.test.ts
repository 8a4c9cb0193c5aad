import { expect, test } from 'vitest';
import { spacesFor, type Was, wasElsewhere } from './spaces';

/** What comes to "|" has been pasted from elsewhere, unless it is told what it was. */
test.each<[place: string, words: string, after: string, was?: Was]>([
  ['grace| and', 'of God', 'grace of God and'],
  ['grace| and', 'alone', 'grace alone and', 'words'],
  ['one |two', 'big', 'one big two'],
  ['Amen.|', 'So', 'Amen. So'],
  ['John|', '3:16', 'John 3:16'],
  // a part of a word or number
  ['Jesu|', 's', 'Jesus'],
  ['20|', '26', '2026'],
  ['The word is|', 'πατήρ', 'The word is πατήρ'],
  ['πατ|', 'ήρ', 'πατήρ'],
  ['1,|', '000', '1,000'],
  ['See G|', '5485', 'See G5485'],
  ['See G|', '5485', 'See G5485', 'words'],
  // a dash sticks to words
  ['—|', 'grace and truth', '—grace and truth'],
  ['1914–|', '1918 or so', '1914–1918 or so'],
  // so do some words in other languages
  ['ה|', 'ארץ', 'הארץ', 'words'],
  ['וְהָ|', 'אָרֶץ', 'וְהָאָרֶץ', 'words'],
  ['|ארץ', 'ה', 'הארץ', 'words'],
  ['ספר| הזה', 'משה', 'ספר משה הזה', 'words'],
  ['وال|', 'كتاب', 'والكتاب', 'words'],
  // a space that came along stands before no sign
  ['One three|.', 'two ', 'One three two.', 'words'],
  ['"One three|", he', 'two ', '"One three two", he', 'words'],
  ['One (|three)', ' two', 'One (two three)', 'words'],
  ['One |— three', 'two ', 'One two — three', 'words'],
])('%j: %j comes there as %j', (place, words, after, was = wasElsewhere(words)) => {
  const [before = '', behind = ''] = place.split('|');
  const [one, other] = spacesFor(before, words, behind, was);
  const own = words.slice(one < 0 ? 1 : 0, other < 0 ? -1 : undefined);
  expect([before, one > 0 ? ' ' : '', own, other > 0 ? ' ' : '', behind].join('')).toBe(after);
});

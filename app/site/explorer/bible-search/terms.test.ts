/*
 * Checks how a query is split into wanted and unwanted terms, among them the odd cases: with an
 * unclosed mark, “-“of God” bars “of” but wants “god”.
 */
import { expect, test } from 'vitest';
import { parseTerms } from './terms';

test.each([
  ['Faith OR hope faith', ['faith', 'hope'], []],
  ['and or not -and', [], ['and']],
  ['"In the  beginning," -"the Word" -god', ['in the  beginning,'], ['the word', 'god']],
  ["(\"love), 'tis sons' ...", ['love', 'tis', "sons'"], []],
  ['"living water', ['living', 'water'], []],
  ['“living water” -“of God', ['living water', 'god'], ['of']],
  ['well-beloved', ['well-beloved'], []],
])('%s wants %j and not %j', (query, pos, neg) => {
  expect(parseTerms(query)).toEqual({ pos, neg });
});

/*
 * Checks which numbers count as a word's relatives.
 */
import { expect, test } from 'vitest';
import { buildWordFamily } from './family';

test('roots may be of either language; what is derived names the whole number', () => {
  // G22 isn't G2, H5 is of the other language, and G9 counts once though named twice.
  const G = {
    2: { derivation: 'from H2 and G9 (compare G2, G9)' },
    3: { derivation: 'from G22' },
    10: { derivation: 'from G2;' },
    4: { derivation: '(G2)' },
  };
  expect(buildWordFamily('G2', { G, H: { 5: { derivation: 'G2' } } })).toEqual({
    parentSids: ['H2', 'G9'],
    childSids: ['G4', 'G10'],
  });
});

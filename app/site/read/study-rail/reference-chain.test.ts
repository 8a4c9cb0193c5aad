/*
 * Checks the chain of followed passages by planning a step and then arriving at a verse. The chain
 * lives in its module and is not reset between tests, so each chain test starts by arriving
 * somewhere that leaves a chain of one. The last two groups check the keys by which verses are
 * named, in both directions.
 */
import { expect, test } from 'vitest';
import { osisKey, readOsisKey } from '../../lib/bible/osis';
import { positionName } from '../core/address';
import { currentChain, planNext, planReturn, syncChain } from './reference-chain';

const placeOf = (key: string) => readOsisKey(key) ?? { bid: key, c: 1, v: 1 };
const goTo = (key: string) => syncChain(placeOf(key));
const shown = () => currentChain().map((passage) => positionName(passage));

function follow(key: string): void {
  planNext(placeOf(key));
  goTo(key);
}

test('the chain grows with each reference followed, and goes back the way it came', () => {
  goTo('John.3.16');
  follow('Rom.5.8');
  follow('1John.4.9');
  expect(shown()).toEqual(['John 3:16', 'Romans 5:8', '1 John 4:9']);

  goTo('Rom.5.8'); // as by the browser's own way back
  expect(shown()).toEqual(['John 3:16', 'Romans 5:8']);
  planReturn(0);
  goTo('John.3.16');
  expect(shown()).toEqual(['John 3:16']);
});

test('what is selected is in the chain as a whole, also after it has changed', () => {
  const passage = placeOf('Rom.12.1');
  syncChain({ ...passage, rangeEnd: 2 });
  planNext({ ...placeOf('Isa.52.13'), rangeEnd: { c: 53, v: 12 } });
  syncChain({ ...placeOf('Isa.52.13'), rangeEnd: { c: 53, v: 12 } });
  expect(shown()).toEqual(['Romans 12:1-2', 'Isaiah 52:13-53:12']);
  // The first verse is the same, so only the last entry is replaced, and its range goes.
  goTo('Isa.52.13');
  expect(shown()).toEqual(['Romans 12:1-2', 'Isaiah 52:13']);
});

test('the chain waits for a book that is still to come', () => {
  goTo('John.3.16');
  planNext(placeOf('Rom.5.8'));
  // This arrival matches the end of the present chain, which leaves the plan for Romans in place.
  goTo('John.3.16'); // the rail is drawn again meanwhile
  goTo('Rom.5.8');
  expect(shown()).toEqual(['John 3:16', 'Romans 5:8']);
});

test('a verse chosen in another way begins a new chain, also when it was followed to before', () => {
  goTo('John.3.16');
  follow('Rom.5.8');
  goTo('Gen.1.1');
  // Genesis has dropped both the plan and the old chain, so nothing leads to Romans any more.
  goTo('Rom.5.8');
  expect(shown()).toEqual(['Romans 5:8']);
  syncChain(null);
  expect(shown()).toEqual([]);
});

test('a long chain keeps its newest 24 verses', () => {
  goTo('Ps.119.1');
  // 31 verses pass through; the first seven fall off, which leaves 8 to 31.
  for (let verse = 2; verse <= 31; verse++) follow(`Ps.119.${verse}`);
  expect(shown()).toHaveLength(24);
  expect(shown()[0]).toBe('Psalms 119:8');
});

test.each([
  ['PSA', 'Ps.23.1'],
  ['SNG', 'Song.23.1'],
  ['1KI', '1Kgs.23.1'],
  ['MAL', 'Mal.23.1'],
  ['MAT', 'Matt.23.1'],
  ['PHM', 'Phlm.23.1'],
  ['1JN', '1John.23.1'],
  ['REV', 'Rev.23.1'],
])('%s 23:1 is %s', (bid, key) => {
  // Philemon has a single chapter: a key carries its numbers without a check that the place
  // exists.
  expect(osisKey({ bid, c: 23, v: 1 })).toBe(key);
  expect(readOsisKey(key)).toEqual({ bid, c: 23, v: 1 });
});

test.each(['', 'John', 'John.3', 'Jhn.3.16', 'John.3.16-18', '4John.1.1'])('"%s" names no verse', (key) => {
  expect(readOsisKey(key)).toBeUndefined();
});

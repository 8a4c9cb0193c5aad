/*
 * Checks how lexicon entries are shortened to glosses, how typed Strong's numbers are read, how
 * words are folded for comparison, and how data files are loaded. The lexicon cases are pure calls
 * with expected results. The loading cases replace the loader's source or the global `fetch`, so
 * no server is needed, and the last one also puts the clock and the globals back.
 */
import { expect, test, vi } from 'vitest';
import { createLoader, DATA_AWAITED, fetchFile } from './data-file';
import { englishGloss, fold, parseStrongsId, strongsMeant } from './lexicon';

// Four renderings get the "…", exactly three don't. Commas within parentheses, even nested ones,
// split nothing. "Heel" stays although it is marked as a mistake, because dropping it would leave
// no rendering at all.
test.each([
  ['peace (-ably), (be at) rest, quietness, one', 'peace · rest · quietness …'],
  ['(feast of) charity(-ably), dear, love', 'charity · dear · love'],
  ['(be-)love(-ed). compare G5368 (φιλέω), G1, G2.', 'love'],
  ['God (gods) (-dess, -ly), [idiom] (very) great', 'God'],
  ['lift (self) up, (in) (the) order, prepare', 'lift up · order · prepare'],
  ['sing(-er), behold (by mistake for H7789 (שׁוּר)), excellent (from the margin)', 'sing'],
  ['heel (by mistake for H6119 (עָקֵב))', 'heel'],
  ['[idiom] shortly, [idiom] quickly', 'shortly · quickly'],
  ['after-, (only), [idiom]', 'after'],
  ['(bond-) servant, (man-) servant, bondman', 'servant · bondman'],
  ['((birth-), each, to) day, (now a, two) days (agone), faith(-ful, (man))', 'day · days · faith'],
  [undefined, ''],
])('the gloss of "%s" is "%s"', (kjv, gloss) => {
  expect(englishGloss({ kjv })).toBe(gloss);
});

// "Hebrew 4" could be a chapter of the book, which has 13, so it names no word, while "hebrew 430"
// does.
test.each([
  [' g0026 ', 'G26'],
  ['H000', 'H0'],
  ['G 26', 'G26'],
  ["Strong's G26", 'G26'],
  ['Strong’s number H0430', 'H430'],
  ['strongs greek 26', 'G26'],
  ['hebrew 430', 'H430'],
  ['hebrew 4', undefined],
  ['hebrews 430', undefined],
  ['26', undefined],
  ['strongs 26', undefined],
  ['strong 26 men', undefined],
  ['G26a', undefined],
  ['constructor', undefined],
])('"%s" names %s', (text, id) => {
  expect(parseStrongsId(text)?.id).toBe(id);
});

// 3056 is within both lexicons, but 7225 is beyond the last Greek number, 5624. A bare "3056"
// doesn't mention Strong's and gives nothing.
test('a number without its language may be of either that has so many', () => {
  const idsOf = (text: string) => strongsMeant(text).map(({ id }) => id);
  expect(['strongs 3056', "Strong's #7225", 'greek 26', '3056'].map(idsOf)).toEqual([
    ['G3056', 'H3056'],
    ['H7225'],
    ['G26'],
    [],
  ]);
});

test('words are compared without their accents', () => {
  expect(['Yᵉhôvâh', 'ἈΓΆΠΗ'].map(fold)).toEqual(['yhovah', 'αγαπη']);
});

test('a file is asked for once, but again after a failure', async () => {
  const asked: string[] = [];
  const load = createLoader(async (name: string) => {
    // `push` returns the new length, so the first request alone fails.
    if (asked.push(name) === 1) throw new Error('Not there yet');
    return name;
  });
  await expect(Promise.all([load('a'), load('a')])).rejects.toThrow('Not there yet');
  // The failed promise has been dropped, so the first call here asks again and the second shares
  // its answer: two requests for four calls.
  expect([await load('a'), await load('a')]).toEqual(['a', 'a']);
  expect(asked).toEqual(['a', 'a']);
});

test('a file that is still being made is waited for, and the page can say so', async () => {
  vi.useFakeTimers();
  const waits = vi.fn();
  vi.stubGlobal('dispatchEvent', ({ type }: Event) => waits(type));
  const later = () => new Response('', { status: 503, headers: { 'Retry-After': '1' } });
  // Each 503 sends one event before its wait, so the third request is the one that succeeds, after
  // two waits of a second.
  vi.stubGlobal('fetch', async () => (waits.mock.calls.length < 2 ? later() : new Response('there')));
  const reply = fetchFile('/sermon/topics.js');
  await vi.advanceTimersByTimeAsync(2000);
  expect(await (await reply).text()).toBe('there');
  expect(waits.mock.calls).toEqual([[DATA_AWAITED], [DATA_AWAITED]]);
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/*
 * Pins down what readAddress makes of fragments and queries. The tables cover the hash that
 * readerHash writes back, the message for places that the Bible lacks, and the list that is kept
 * where one chapter can't hold all that is named.
 */
import { expect, test } from 'vitest';
import { chapterByChapter, readAddress, readerHash } from './address';

// A fragment wins, so "?ref=John+3:16#top" opens Genesis 1. The range 52:13-53:12 keeps its first
// chapter number in the hash at c=53 and loses it at c=52; c=60 lies outside it, so no verse is
// left.
test.each([
  ['', '#b=GEN&c=1'],
  ['#ref=John%203%3A16', '#b=JHN&c=3&v=16'],
  ['#ref=Isa.+9:6', '#b=ISA&c=9&v=6'],
  ['#ref=%E0%A4%A', '#b=GEN&c=1'],
  ['#b=43&c=3', '#b=JHN&c=3'],
  ['#b=XYZ&c=2', '#b=GEN&c=2'],
  ['#b=jhn&c=3', '#b=GEN&c=3'],
  ['#b=JHN&c=0&v=x', '#b=JHN&c=1'],
  ['#b=JHN&c=-4', '#b=JHN&c=1'],
  ['?ref=John+3:16', '#b=JHN&c=3&v=16'],
  ['?ref=Juan%203:16', '#b=JHN&c=3&v=16'],
  ['?ref=Acts+2+and+3', '#b=ACT&c=2'],
  ['?ref=Read+Ruth+2:3+aloud', '#b=RUT&c=2&v=3'],
  ['?b=ACT&c=2&v=38', '#b=ACT&c=2&v=38'],
  ['?ref=John+3:16#top', '#b=GEN&c=1'],
  ['?ref=Day+1:+Genesis+1:1,+3-5+(Creation)', '#b=GEN&c=1&v=1,3-5'],
  ['?ref=Luke+15:11-32', '#b=LUK&c=15&v=11-32'],
  ['?ref=Rom+8:28,+38-39', '#b=ROM&c=8&v=28,38-39'],
  ['?ref=Rom+8:38-39,28;+12:1', '#b=ROM&c=8&v=38-39,28'],
  ['#b=ROM&c=8&v=28,38-39', '#b=ROM&c=8&v=28,38-39'],
  ['?ref=ephesians%202:8,9', '#b=EPH&c=2&v=8-9'],
  ['?ref=proverb+3+verses+5+and+6', '#b=PRO&c=3&v=5-6'],
  ['?ref=Joshua+3-6', '#b=JOS&c=3'],
  ['?ref=Ruth', '#b=RUT&c=1'],
  ['?ref=Ruth;+Philippians', '#b=RUT&c=1'],
  ['?ref=Ruth;+Jude;+Psalms+23', '#b=RUT&c=1'],
  ['?ref=Genesis+50:24-Exodus+1:5', '#b=GEN&c=50&v=24-26'],
  ['#b=LUK&c=15&v=11-32', '#b=LUK&c=15&v=11-32'],
  ['#b=LUK&c=15&v=11-', '#b=LUK&c=15&v=11'],
  ['#b=ISA&c=52&v=13-53:12', '#b=ISA&c=52&v=13-53:12'],
  ['#b=ISA&c=53&v=52:13-53:12', '#b=ISA&c=53&v=52:13-53:12'],
  ['#b=MAT&c=6&v=5:3-7:29', '#b=MAT&c=6&v=5:3-7:29'],
  ['#b=ISA&c=60&v=52:13-53:12', '#b=ISA&c=60'],
  ['?ref=Isaiah+52:13-53:5,+7-12', '#b=ISA&c=52&v=13-53:5,7-12'],
  ['#b=ISA&c=53&v=52:13-53:5,7-12', '#b=ISA&c=53&v=52:13-53:5,7-12'],
  ['#b=ISA&c=53&v=52:13,15-53:12', '#b=ISA&c=53&v=52:13,15-53:12'],
])('/read/%s opens %s', (address, hash) => {
  const { search, hash: fragment } = new URL(`http://reader/read/${address}`);
  expect(readerHash(readAddress(fragment, search))).toBe(hash);
});

test.each([
  ['#b=JHN&c=3&v=40', 'John 3 has 36 verses.'],
  ['#b=JHN&c=3&v=35-40', 'John 3 has 36 verses.'],
  ['#b=JHN&c=3&v=16,40', 'John 3 has 36 verses.'],
  ['?ref=John+3:16,40', 'John 3 has 36 verses.'],
  ['?b=PSA&c=151', 'Psalms has 150 chapters.'],
  ['#ref=John+3:40', 'John 3 has 36 verses.'],
  ['?ref=Exodus+1:5-Genesis+50:24', 'This is no passage of the Bible.'],
  ['#b=JHN&c=3&v=16', undefined],
])('/read/%s says what the Bible lacks: %s', (address, missing) => {
  const { search, hash } = new URL(`http://reader/read/${address}`);
  const asked = readAddress(hash, search);
  // A typed reference reports in missing and opens no verse; stored fields report in beyond and
  // keep their position.
  expect(asked.missing ?? asked.beyond).toBe(missing);
});

test.each([
  ['Matthew 5-7', 'Matthew 5; 6; 7'],
  ['Psalms 23; 42-43; John 10:1-11:4', 'Psalms 23; 42; 43; John 10:1-11:4'],
])('of %s the first chapter opens, and the others are offered', (ref, chapters) => {
  // Whole chapters leave v null. "5-7" is written out as three chapters, while John 10:1-11:4
  // names verses and stays one range.
  const { v, list = '' } = readAddress(`#ref=${ref}`, '');
  expect([v, list, chapterByChapter(list)]).toEqual([null, ref, chapters]);
});

test('an address with several passages opens the first, and knows the others', () => {
  // Acts 4:12 lies in another chapter, so the list has to carry it; a further verse of John 14
  // would come in others instead.
  expect(readAddress('', '?ref=jn+14:6;+acts+4:12')).toEqual({
    bid: 'JHN',
    c: 14,
    v: 6,
    list: 'John 14:6; Acts 4:12',
  });
});

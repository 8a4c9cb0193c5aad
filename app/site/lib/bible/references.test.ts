import { expect, test } from 'vitest';
import { cutAtRefs, findBook } from './references';

test.each([
  ['song of  solomon', 'SNG'],
  ['songofsongs', 'SNG'],
  ['jhn', 'JHN'],
  ['1sam.', '1SA'],
  ['1 S', '1SA'],
  ['I Sa', '1SA'],
  ['Isa', 'ISA'],
  ['III John', '3JN'],
  ['iiijohn', '3JN'],
  ['is a', undefined],
  ['Exodo', 'EXO'],
  ['constructor', undefined],
  ['', undefined],
])('"%s" is %s', (name, id) => {
  expect(findBook(name)?.id).toBe(id);
});

test.each([
  ['See John 3:16 and 1 John 4:8.', 'See [JHN 3:16] and [1JN 4:8].'],
  ['Song of\nSolomon 2:1; 1 Cor 13:4 – 7', '[SNG 2:1]; [1CO 13:4-7]'],
  ['Psalm 23, not john 3:16 or Acts 2000', '[PSA 23], not john 3:16 or Acts 2000'],
  ['see John 3:16-18, and 1 John 1:9.', 'see [JHN 3:16-18], and [1JN 1:9].'],
  ['"Song 2:1" (Ps 23)', '"[SNG 2:1]" ([PSA 23])'],
  ['See John 3:16; Rom. 8:28; 1John 1:9; Room 5', 'See [JHN 3:16]; [ROM 8:28]; [1JN 1:9]; Room 5'],
  ['1. John 3:16\n2. Jude 24', '1. [JHN 3:16]\n2. [JUD 1:24]'],
  ['Genesis 1 John 1:9, Mark 1 John', 'Genesis [1JN 1:9], [MRK 1] John'],
  ['So 12 men. Is 5 enough? Am 3, job 2 men', 'So 12 men. Is 5 enough? Am 3, job 2 men'],
  ['Is 53:5, Am 5:24; on Mar 3 at Jn3:16', '[ISA 53:5], [AMO 5:24]; on Mar 3 at [JHN 3:16]'],
])('the references of %j are found, and nothing of it is lost', (text, marked) => {
  const pieces = cutAtRefs(text);
  expect(pieces.map((one) => (typeof one === 'string' ? one : `[${one.book.id} ${one.spec}]`)).join('')).toBe(
    marked,
  );
  expect(pieces.map((one) => (typeof one === 'string' ? one : one.text)).join('')).toBe(text);
});

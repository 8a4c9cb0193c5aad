import { expect, test } from 'vitest';
import { type Movement, startMovement, startOver } from './movement';

/**
 * In a step, a letter is a book: small for a jump, a capital for a deep link. ">a1" begins a movement to it, "a1" is
 * the book's arrival, "!a1" its failure.
 */
test.each([
  { story: 'the later one arrives first', steps: '>a1 >b1 b1 a1', counts: 'b1' },
  { story: 'the earlier one arrives first', steps: '>a1 >b1 a1 b1', counts: 'a1 b1' },
  { story: 'the later one fails', steps: '>a1 >b1 a1 !b1', counts: 'a1 !b1' },
  { story: 'two go to one book', steps: '>a1 >b1 >b2 b1 b2 a1', counts: 'b2' },
  { story: 'an earlier one fails when nobody waits for it any more', steps: '>a1 >b1 b1 !a1', counts: 'b1' },
  { story: 'a deep link fails that came after a jump', steps: '>a1 >B1 !B1 a1', counts: '!B1' },
])('the last movement wins: $story', ({ steps, counts }) => {
  const movements = new Map<string, Movement>();
  const counted = steps.split(' ').filter((step) => {
    const name = step.slice(-2);
    const [book = ''] = name;
    const movement = movements.get(name);
    if (movement) return step.startsWith('!') ? movement.fails() : movement.arrives();
    movements.set(name, /[A-Z]/.test(book) ? startOver(book) : startMovement(book));
    return false;
  });
  expect(counted.join(' ')).toBe(counts);
});

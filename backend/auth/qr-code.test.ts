/*
 * Plays the reader: it draws a code, then takes it apart again by its own account of where marks
 * lie and how bytes are dealt out. Of the drawing code it borrows just the field's multiplication.
 * First come the format and version notes, then the guard bytes, and last the text.
 */
import { expect, test } from 'vitest';
import { multiply, qrModules } from './qr-code';

/** Version 7: the smallest with every kind of mark, and with two blocks. */
const SIZE = 45;
const BLOCKS = 2;
/**
 * Version 7 holds 196 bytes: less 2 × 20 guard bytes that leaves 156, or 78 for each block.
 */
const DATA = 78;
const GUARD = 20;

test('a reader finds the text again, and the guard bytes that mend stains', () => {
  // These are 152 bytes. With 3 for the header they need 155, too many for the 136 of version 6
  // but within the 156 of version 7.
  const text = `otpauth://totp/Quorvel:${'a'.repeat(60)}%40example.org?secret=ABCDEFGHIJKLMNOPQRSTUVWXYZ234567&issuer=Quorvel`;
  const rows = qrModules(Buffer.from(text));
  expect(rows).toHaveLength(SIZE);

  const dark = (x: number, y: number) => (rows[y]?.[x] ? 1 : 0);
  // Place 6 is left out in both directions, because the dotted ruler runs there.
  const format = [0, 1, 2, 3, 4, 5, 7, 8]
    .map((x) => dark(x, 8))
    .concat([7, 5, 4, 3, 2, 1, 0].map((y) => dark(8, y)));
  expect(format.join('')).toBe('111011111000100');
  // Read from the highest bit down, so the first six digits are the version: 000111 is 7.
  const version = Array.from({ length: 18 }, (_, bit) => dark(SIZE - 9 - (bit % 3), 5 - Math.floor(bit / 3)));
  expect(version.join('')).toBe('000111110010010100');

  const blocks = readBlocks(dark);
  for (const block of blocks) {
    // Each root of the generator, the powers of 2 from 0 to 19, must make the whole block, read as
    // a polynomial, zero.
    for (let power = 0, root = 1; power < GUARD; power++, root = multiply(root, 2)) {
      expect(block.reduce((sum, byte) => multiply(sum, root) ^ byte, 0)).toBe(0);
    }
  }
  const bits = blocks
    .flatMap((block) => block.slice(0, DATA))
    .map((byte) => byte.toString(2).padStart(8, '0'))
    .join('');
  expect(bits.slice(0, 4)).toBe('0100');
  const length = parseInt(bits.slice(4, 12), 2);
  const bytes = bits.slice(12, 12 + length * 8).match(/.{8}/g) ?? [];
  expect(Buffer.from(bytes.map((byte) => parseInt(byte, 2))).toString()).toBe(text);
});

/** Reads the snake of columns past the marks, and gathers each block's bytes. */
function readBlocks(dark: (x: number, y: number) => number): number[][] {
  const bits: number[] = [];
  // The right-hand column of each pair. After 8 comes 5, since column 6 is a ruler and belongs to
  // no pair.
  const columns = [44, 42, 40, 38, 36, 34, 32, 30, 28, 26, 24, 22, 20, 18, 16, 14, 12, 10, 8, 5, 3, 1];
  columns.forEach((right, turn) => {
    for (let step = 0; step < SIZE; step++) {
      const y = turn % 2 === 0 ? SIZE - 1 - step : step;
      for (const x of [right, right - 1])
        if (!isMark(x, y)) bits.push(dark(x, y) ^ ((x + y) % 2 === 0 ? 1 : 0));
    }
  });
  const bytes = Array.from({ length: BLOCKS * (DATA + GUARD) }, (_, place) =>
    parseInt(bits.slice(place * 8, place * 8 + 8).join(''), 2),
  );
  return Array.from({ length: BLOCKS }, (_, block) => bytes.filter((_, place) => place % BLOCKS === block));
}

function isMark(x: number, y: number): boolean {
  const corner = (x < 9 && y < 9) || (x < 9 && y > SIZE - 9) || (x > SIZE - 9 && y < 9);
  const versionNote = (x < 6 && y > SIZE - 12) || (x > SIZE - 12 && y < 6);
  const near = (place: number) => [6, 22, 38].some((centre) => Math.abs(place - centre) <= 2);
  return (
    corner ||
    versionNote ||
    x === 6 ||
    y === 6 ||
    (near(x) && near(y) && !(x < 9 && y > 35) && !(x > 35 && y < 9))
  );
}

/*
 * Checks where ring, card and arrow land, with plain boxes and no browser. Each table row gives a
 * target and the exact pixels that follow from it by the margins in place.ts. The windows matter:
 * narrow counts as small by its width and low by its height, while wide lets the card stand beside
 * its target.
 */
import { expect, test } from 'vitest';
import { arrowAlong, type Box, cardBeside, ringAround } from './place';

const wide = { width: 1440, height: 900 };
const narrow = { width: 420, height: 800 };
const low = { width: 720, height: 450 };
const card = { width: 380, height: 220 };
const box = (left: number, top: number, width: number, height: number): Box => ({ left, top, width, height });

// A small window keeps 55 percent of its height for the ring: 440 of 800 pixels, 247 of 450. A
// target from 300 to 600 is cut so that its ring ends at 440. One that begins at 400 would show
// under 100 pixels there, so it stays whole.
test.each([
  ['stands eight pixels around its target', wide, box(100, 100, 50, 20), box(92, 92, 66, 36)],
  ['ends above the docked card', narrow, box(20, 300, 100, 300), box(12, 292, 116, 148)],
  ['ends above it in a low window too', low, box(20, 120, 600, 2000), box(12, 112, 616, 135)],
  ['is whole where the card gives way', narrow, box(20, 400, 100, 300), box(12, 392, 116, 316)],
  ['stays in the window', narrow, box(-10, 2, 440, 40), box(0, 0, 420, 50)],
])('the ring %s', (_, view, target, ring) => {
  expect(ringAround(target, view)).toEqual(ring);
});

/**
 * No side is free here. Both right corners hide 76 by 136 pixels, and the lower one wins because
 * it is tried first.
 */
const ofThePage = box(280, 100, 840, 700);
test.each([
  ['on the wanted side', box(700, 400, 40, 40), 'top', { placement: 'top', left: 530, top: 164 }],
  [
    'on another where that has no room',
    box(700, 60, 40, 40),
    'top',
    { placement: 'bottom', left: 530, top: 116 },
  ],
  ['slid into the window', box(4, 4, 40, 40), 'right', { placement: 'right', left: 60, top: 8 }],
  ['slid along the foot', box(1390, 850, 40, 40), 'top', { placement: 'top', left: 1052, top: 614 }],
  ['in a corner, off what fills the page', ofThePage, 'top', { placement: 'center', left: 1044, top: 664 }],
  ['beside the part in sight', box(1130, 100, 300, 3000), 'left', { placement: 'left', left: 734, top: 390 }],
  ['in the middle by wish', box(700, 60, 40, 40), 'center', { placement: 'center', left: 530, top: 340 }],
  ['in the middle without a target', undefined, 'top', { placement: 'center', left: 530, top: 340 }],
] as const)('the card stands %s', (_, target, wanted, place) => {
  expect(cardBeside(target, wanted, card, wide)).toEqual(place);
});

// The arrow stays 20 pixels from the corners: the third target's middle lies 16 below the card's
// top, which becomes 20.
test.each([
  ['at the middle of the side', box(700, 60, 40, 40), 'bottom', 190],
  ['at its target, where the card was pushed inwards', box(1390, 850, 40, 40), 'top', 358],
  ['no farther than the corner', box(4, 4, 40, 40), 'right', 20],
] as const)('the arrow stands %s', (_, target, wanted, arrow) => {
  const { placement, ...spot } = cardBeside(target, wanted, card, wide);
  expect(arrowAlong(target, { ...spot, ...card }, placement, wide)).toBe(arrow);
});

// To the right, the card would span 162 to 542 and cover the title from 474 on.
test('the card leaves the field free in which the user is typing', () => {
  const [button, title] = [box(12, 156, 134, 28), box(474, 60, 700, 50)];
  expect(cardBeside(button, 'right', card, wide)).toMatchObject({ placement: 'right', left: 162 });
  expect(cardBeside(button, 'right', card, wide, title)).toMatchObject({ placement: 'bottom', top: 200 });
});

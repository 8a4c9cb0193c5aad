import { expect, test } from 'vitest';
import { parseProse } from './prose';

test('bold text that ends its line is a heading', () => {
  expect(parseProse('**Meaning** \n\nA **deep** love.\n\n \n\nOne\nline', 'ends a line')).toEqual([
    { heading: 'Meaning' },
    {
      runs: [
        { text: 'A ', isBold: false },
        { text: 'deep', isBold: true },
        { text: ' love.', isBold: false },
      ],
    },
    { runs: [{ text: 'One\nline', isBold: false }] },
  ]);
});

test('or only bold text that is all of its line', () => {
  const shapes = parseProse(
    '**One**  \nText in **bold**\n**Two** and **three**\n\n**Four**',
    'is a line',
  ).map((block) =>
    'heading' in block ? block.heading : block.runs.filter(({ isBold }) => isBold).map(({ text }) => text),
  );
  expect(shapes).toEqual(['One', ['bold', 'Two', 'three'], 'Four']);
});

import { expect, test } from 'vitest';
import { type BibleTimelineEvent, TIMELINE_EVENTS } from '../../bible/timeline-events';
import { bookName } from '../core/books';
import { hashEventId, refUrl } from '../links';
import { applyFilters, choicesOf, type Filters, NO_FILTERS } from './filters';

const ids = (filters: Partial<Filters>) =>
  applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, ...filters }).shown.map(({ id }) => id);

test.each<[Partial<Filters>, string, boolean]>([
  [{ query: 'GEN 3' }, 'fall', true],
  [{ query: 'GEN 3' }, 'joseph_egypt', true],
  [{ query: 'Genesis 3:' }, 'fall', true],
  [{ query: 'gn 3.6' }, 'fall', true],
  [{ query: 'Psalm 89' }, 'davidic_covenant', true],
  [{ query: 'Psalm 89' }, 'david_reign', false],
  [{ query: ' mORIAH ' }, 'isaac_offering', true],
  [{ query: '586 BC' }, 'fall_jerusalem', true],
  [{ query: 'noahs flood' }, 'flood', true],
  [{ query: 'pauls first journey' }, 'paul_first_journey', true],
  [{ query: 'damascus road' }, 'paul_conversion', true],
  [{ query: 'crucifiction' }, 'crucifixion', true],
  [{ query: 'xylophone' }, 'crucifixion', false],
  [{ query: '1 Corinthians 13:4-7' }, 'paul_letters', true],
  [{ query: '1 Corinthians 13:4-7' }, 'ruth', false],
  [{ query: 'jhon 3 16' }, 'jesus_baptism', false],
  [{ query: 'feeding the 5000' }, 'feeding_5000', true],
  [{ query: 'christmas', answersFor: () => [{ ref: 'Luke 2:1-20', text: '' }] }, 'jesus_birth', true],
  [
    { query: 'good samaritan', answersFor: () => [{ ref: 'Luke 10:30-37', text: '' }] },
    'fall_samaria',
    false,
  ],
  [{ query: 'good samaritan', answersFor: () => [{ ref: 'Luke 10:30-37', text: '' }] }, 'jesus_birth', false],
  [{ query: 'when is jesus coming back' }, 'josiah_reform', false],
  [{ query: 'how do i know im saved' }, 'judges_era', false],
  [
    { query: 'good friday', answersFor: () => [{ topic: 'CRUCIFIXION', references: 9 }] },
    'crucifixion',
    true,
  ],
  [
    {
      query: 'who built the ark',
      answersFor: () => [
        { ref: 'Genesis 6:13-22', text: '' },
        { topic: 'ARK', references: 120 },
        { topic: 'NOAH', references: 50 },
      ],
    },
    'flood',
    true,
  ],
  [
    { query: 'how did judas die', answersFor: () => [{ ref: 'Matthew 27:3-5', text: '' }] },
    'moses_death',
    false,
  ],
  [{ person: 'John the Baptist' }, 'john_ministry', true],
  [{ person: 'John' }, 'john_ministry', false],
  [{ book: 'MAT' }, 'jesus_birth', true],
  [{ book: 'MIC' }, 'jesus_birth', false],
  [{ era: 'gospels', type: 'covenant' }, 'last_supper', true],
  [{ era: 'gospels', type: 'covenant' }, 'passover', false],
])('%o lets %s pass: %s', (filters, id, passes) => {
  expect(ids(filters).includes(id)).toBe(passes);
});

test('an era is counted under the other filters, whichever era is chosen', () => {
  const { countIn } = applyFilters(TIMELINE_EVENTS, { ...NO_FILTERS, era: 'acts', type: 'covenant' });
  expect(countIn('exodus')).toBe(2);
});

test('two people whose names are one in the page’s language are chosen apart', () => {
  const [prophet, priest] = ['Zechariah', 'Zacharias'].map((name) => ({
    ...(TIMELINE_EVENTS[0] as BibleTimelineEvent),
    figures: ['Zacarías'],
    englishFigures: [name],
  }));
  const both = [prophet, priest] as BibleTimelineEvent[];
  expect(choicesOf(both).people.map(([, shown]) => shown)).toEqual(['Zacarías', 'Zacarías']);
  expect(applyFilters(both, { ...NO_FILTERS, person: 'Zacharias' }).shown).toEqual([priest]);
});

test('books are offered in the order of their codes, and each by its name', () => {
  const { people, books } = choicesOf(TIMELINE_EVENTS);
  expect([people.length, books.length]).toEqual([122, 60]);
  expect(books.slice(0, 3).map(bookName)).toEqual(['1 Chronicles', '1 Corinthians', '1 John']);
  expect(books.filter((code) => bookName(code) === code)).toEqual([]);
});

test.each([
  ['1JO 4:8', '/read/?b=1JN&c=4&v=8'],
  ['gen 1:1-3', '/read/?b=GEN&c=1&v=1-3'],
  ['Genesis', '/read/'],
])('%s is read at %s', (ref, address) => {
  expect(refUrl(ref)).toBe(address);
});

test.each([
  ['#event=ruth', 'ruth'],
  ['#a=1&event=a+b%21&c', 'a b!'],
  ['#event=%E0', '%E0'],
  ['#event=', undefined],
  ['#prevent=ruth', undefined],
])('%s names %s', (fragment, id) => {
  expect(hashEventId(fragment)).toBe(id);
});

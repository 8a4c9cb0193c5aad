import { afterEach, expect, test, vi } from 'vitest';
import { inEnglish } from './spanish';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['ansiedad', 'anxiety'],
  ['¿Qué dice la Biblia sobre el perdón?', '¿that say the bible about the forgiveness?'],
  ['murió mi madre', 'my mother died'],
  ['la ira de Dios', 'the anger of god'],
  ['Ira the Jairite', 'Ira the Jairite'],
  ['I don’t sin in the sea', 'I don’t sin in the sea'],
  ['John 3:16', 'John 3:16'],
  ['Elias', 'Elias'],
  ['Elías', 'elijah'],
  ['El Shaddai', 'El Shaddai'],
  ['el mar', 'the sea'],
])('"%s" is looked for as "%s"', (asked, english) => {
  expect(inEnglish(asked)).toBe(english);
});

test('a word that is also English means what it says in the page’s language', () => {
  expect(inEnglish('ira')).toBe('ira');
  vi.stubGlobal('self', { name: 'es' });
  expect([inEnglish('ira'), inEnglish('sal')]).toEqual(['anger', 'salt']);
  expect([inEnglish('sin'), inEnglish('sin pecado')]).toEqual(['sin', 'without sin']);
  expect([inEnglish('arrepentimento'), inEnglish('courage', (word) => word === 'courage')]).toEqual([
    'repentance',
    'courage',
  ]);
});

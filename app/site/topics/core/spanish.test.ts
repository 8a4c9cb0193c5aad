/*
 * Checks what inEnglish makes of Spanish questions, and that it leaves English text and names
 * alone. A test makes the page Spanish by stubbing `self` with the name "es"; without that, the
 * wording of the text has to show that it is Spanish. One test reads the file of each book under
 * SITE, and fails where those aren't there.
 */
import { readFileSync } from 'node:fs';
import { afterEach, expect, test, vi } from 'vitest';
import { SITE } from '../../../../tools/testing/built';
import { books } from '../../lib/bible/books';
import { inEnglish } from './spanish';

// Otherwise the Spanish page of one test would still be there for the next.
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
  ['Abed-nego', 'Abed-nego'],
  ['el mar', 'the sea'],
  ['nabucodonosor', 'nebuchadnezzar'],
  ['fariseos', 'pharisees'],
  ['donde nacio jesus', 'where jesus born'],
  ['hablar en lenguas', 'speaking in tongues'],
  ['quien fue el hombre mas fuerte', 'who was the strongest man'],
])('"%s" is looked for as "%s"', (asked, english) => {
  expect(inEnglish(asked)).toBe(english);
});

test('no word of the English text makes Spanish of what stands beside it', () => {
  const text = books.map(({ vfile }) => readFileSync(`${SITE}/strongs/${vfile}`, 'utf8')).join();
  const words = [...new Set(text.toLowerCase().match(/[a-z]{3,}/g))];
  // With no words read, the list below would be empty and the test would pass without having
  // checked anything.
  expect(words.length).toBeGreaterThan(10_000);
  // If the word made the text Spanish, "sin" beside it would become "without".
  expect(words.filter((word) => !inEnglish(`${word} sin`).endsWith(' sin'))).toEqual([]);
});

test('a word that is also English means what it says in the page’s language', () => {
  expect(inEnglish('ira')).toBe('ira');
  vi.stubGlobal('self', { name: 'es' });
  expect([inEnglish('ira'), inEnglish('sal')]).toEqual(['anger', 'salt']);
  expect([inEnglish('sin', (word) => word === 'sin'), inEnglish('sin pecado')]).toEqual([
    'sin',
    'without sin',
  ]);
  expect([inEnglish('arrepentimento'), inEnglish('courage', (word) => word === 'courage')]).toEqual([
    'repentance',
    'courage',
  ]);
});

test('on a Spanish page, a word is known in all its forms, and no unknown one is taken for English', () => {
  vi.stubGlobal('self', { name: 'es' });
  const asked = ['luces', 'estoy cansada', 'quiénes lo mataron', 'zapatería', 'siembra', 'G26'];
  // "Luces" is found as "luz", and "siembra" by the changed root of "sembrar". "Zapatería" has no
  // meaning and is left out, while the G of "G26" isn't taken for a word, as a digit follows it.
  expect(asked.map((text) => inEnglish(text).trim())).toEqual([
    'light',
    'am tired',
    'who the killed',
    '',
    'sow',
    'G26',
  ]);
});

test('a verb is known in whatever person and time it stands, and a word that English has with another ending', () => {
  vi.stubGlobal('self', { name: 'es' });
  const english = ['providence', 'longevity', 'hospital'];
  const asked = ['cuando morimos', 'perdonamos', 'perdonaremos', 'ayúdanos', 'pierdo', 'pido', 'juegan'];
  const said = [...asked, 'providencia', 'longevidad', 'hospital'].map((text) =>
    inEnglish(text, (word) => english.includes(word)),
  );
  expect(said).toEqual([...['when death', 'forgive', 'forgive', 'help', 'lose', 'ask', 'games'], ...english]);
});

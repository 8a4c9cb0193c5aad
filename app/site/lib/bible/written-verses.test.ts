/*
 * Takes passages apart into verses by the numbers written in them, and puts them together again by
 * lines.
 */
import { expect, test } from 'vitest';
import { byLines, versesOfText } from './written-verses';

// "[4:1]" has a colon and replaces all of "3:36", while "[21]" replaces only the "20" of "15:20".
// A name in another language comes back in English, and a text without numbers keeps its whole
// reference.
test.each([
  ['Luke 15:20-21', 'And he arose. [21] And the son said', ['Luke 15:20', 'Luke 15:21']],
  ['Romans 8:28, 38', 'And we know [38] For I am', ['Romans 8:28', 'Romans 8:38']],
  ['John 3:36-4:1', 'He that believeth [4:1] When therefore', ['John 3:36', 'John 4:1']],
  ['Joel 2:28; 1 John 1:1', 'And it shall [1 John 1:1] That which', ['Joel 2:28', '1 John 1:1']],
  ['Joel 2:28; Exodus 3:1', 'And it shall [Éxodo 3:1] Now Moses', ['Joel 2:28', 'Exodus 3:1']],
  ['Psalms 117', 'O praise the LORD. [2] For his', ['Psalms 117:1', 'Psalms 117:2']],
  ['Psalms 23:1-6', 'The LORD is my shepherd', ['Psalms 23:1-6']],
])('each verse of %s is known by its own reference', (ref, text, refs) => {
  const verses = versesOfText(ref, text);
  expect(verses.map((verse) => verse.ref)).toEqual(refs);
  expect(verses.map((verse) => verse.text).join(' ')).toBe(text.replace(/\[.*?\] /g, ''));
});

// The second text has its lines already: they become "And he arose. [21] And …" first, and the 20
// comes back from the reference.
test.each([
  ['Luke 15:20-21', 'And he arose. [21] And the son said', '20. And he arose.\n21. And the son said'],
  ['Luke 15:20-21', '20. And he arose.\n21. And the son said', '20. And he arose.\n21. And the son said'],
  ['John 3:36-4:1', 'He that believeth [4:1] When', '3:36. He that believeth\n4:1. When'],
  ['Joel 2:28; Acts 2:4', 'And it shall [Acts 2:4] And they', 'Joel 2:28. And it shall\nActs 2:4. And they'],
  ['John 11:35', 'Jesus wept.', 'Jesus wept.'],
])('%s is handed on with a line for each verse, whatever form it had', (ref, text, lines) => {
  expect(byLines(ref, text)).toBe(lines);
});

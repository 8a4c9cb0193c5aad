/*
 * Runs the verse loader against a stubbed `fetch`, so that what it asks for can be counted and its
 * failures staged. `serve` queues the bad replies and hands back a list that goes on filling as
 * requests come in. The tests check that requests are shared, that failures are retried or kept,
 * and that a head start comes first. The last one feeds `textOfPassages` made-up chapters and
 * needs no `fetch`.
 */
import { expect, onTestFinished, test, vi } from 'vitest';
import { createVerseLoader, textOfPassages } from './verse-loader';
import type { VerseRow } from './verse-text';

const rows: VerseRow[] = [[1, 1, ['Jude', ',', 'the', 'servant']]];

/** Answers with the failures first, then with the verses. Gives the addresses that were asked for. */
function serve(...failures: Response[]): string[] {
  const asked: string[] = [];
  vi.stubGlobal('fetch', async (address: string) => {
    asked.push(address);
    // Each call needs a new `Response`, since a body can be read only once.
    return failures.shift() ?? Response.json(rows);
  });
  onTestFinished(() => void vi.unstubAllGlobals());
  return asked;
}

test('a book is fetched once for each loader, however many ask', async () => {
  const asked = serve();
  const { load, loaded, isLoading } = createVerseLoader('/strongs/');
  // Both calls come before any await, so the second must find the first one's promise.
  const both = Promise.all([load('JUD'), load('JUD')]);
  expect([isLoading('JUD'), loaded('JUD')]).toEqual([true, undefined]);
  expect(await both).toEqual([rows, rows]);
  expect([isLoading('JUD'), loaded('JUD')]).toEqual([false, rows]);
  await load('JUD');
  // Another loader shares nothing with the first, so it asks again, in its own folder.
  await createVerseLoader('/sermon/').load('JUD');
  // An unknown id fails before `fetch` is called, and so leaves no third address below.
  await expect(load('XYZ')).rejects.toThrow('no book');
  expect(asked).toEqual(['/strongs/v/95-JUD.json', '/sermon/v/95-JUD.json']);
});

// The 503 carries a valid empty array, so only its status gives it away. The page fails as JSON is
// read from it, the object because it is no array.
test.each([
  ['an error status', Response.json([], { status: 503 })],
  ['a page', new Response('<h1>Back soon</h1>')],
  ['other data', Response.json({ error: 'Back soon' })],
])('%s in place of the verses is a failure, and the next call tries again', async (_, failure) => {
  serve(failure);
  const { load, isLoading } = createVerseLoader('/sermon/');
  await expect(load('JUD')).rejects.toThrow();
  expect(isLoading('JUD')).toBe(false);
  expect(await load('JUD')).toEqual(rows);
});

test('a failure can be kept', async () => {
  // Just one failure is queued: a second request would get the verses, so the second rejection
  // must be the kept one.
  serve(new Response('', { status: 503 }));
  const { load } = createVerseLoader('/sermon/', { keepFailures: true });
  await expect(load('JUD')).rejects.toThrow('HTTP 503');
  await expect(load('JUD')).rejects.toThrow('HTTP 503');
});

test('a head start saves the request, unless it brings nothing', async () => {
  const asked = serve();
  const { load } = createVerseLoader('/strongs/', {
    headStart: async (id) => (id === 'JUD' ? rows : undefined),
  });
  await Promise.all([load('JUD'), load('REV')]);
  expect(asked).toEqual(['/strongs/v/96-REV.json']);
});

test.each([
  ['Luke 1:1, 3-4', 'text [3] text [4] text'],
  ['Luke 1:4-2:1; 2:3', 'text [2:1] text [3] text'],
  ['John 1:1; Acts 1:1, 3', 'text [Acts 1:1] text [3] text'],
])('in the text of %s, each verse can be told from the one before', async (passages, text) => {
  // Whatever book is named, it has these two chapters of four verses. "Luke 1:4-2:1; 2:3" thus
  // gives three verses, and the chapter is named only where it changes.
  const chapter = (number: number) => [1, 2, 3, 4].map((verse): VerseRow => [number, verse, ['text']]);
  expect(await textOfPassages(passages, async () => [...chapter(1), ...chapter(2)])).toBe(text);
});

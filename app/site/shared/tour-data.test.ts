import { expect, test, vi } from 'vitest';

test('where there are no accounts, no tutorial speaks of them', async () => {
  vi.stubGlobal('window', globalThis);
  vi.stubGlobal('SUPABASE_URL', '');
  vi.stubGlobal('HAS_WEBSITE', false);
  // Imported only after the stubs, because the module reads these globals while it loads.
  await import('./tour-data');
  const texts = Object.values(window.ZANTourTracks?.tracks ?? {}).flatMap(({ steps }) => steps);
  expect(texts.filter(({ body }) => /an account|sign(ed)? in/i.test(body))).toEqual([]);
  // Guards against passing merely because no texts were left.
  expect(texts.map(({ body }) => body)).toContain(
    'Open a chapter, and it counts; there is nothing to fill in.',
  );
});

/*
 * Checks what is left in storage when the words of all are too many or don't fit. A stubbed
 * localStorage refuses long texts, and fake timers set off the delayed keeping.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { createKeeping } from './keeping';

afterEach(() => {
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

test.each([
  ['is much', 2_000_000, Number.POSITIVE_INFINITY],
  ['finds no room', 5000, 1000],
])('where what others write %s, the user’s own words are kept all the same', (_, length, room) => {
  vi.useFakeTimers();
  const stored = new Map<string, string>();
  const setItem = (key: string, text: string) => {
    if (text.length > room) throw new Error('Full');
    stored.set(key, text);
  };
  const storage = { getItem: (key: string) => stored.get(key) ?? null, setItem };
  // A notice of full storage would fail the test: the smaller second write still succeeds.
  vi.stubGlobal('window', { addEventListener() {}, dispatchEvent: () => expect.unreachable('It is full.') });
  vi.stubGlobal('localStorage', storage);
  const keeping = createKeeping('session');
  keeping.follow('quiet', { all: () => 'all', own: () => 'own' });
  keeping.follow('flooded', { all: () => 'x'.repeat(length), own: () => 'mine' });
  keeping.keepSoon('quiet');
  vi.runAllTimers();
  expect(keeping.read('quiet')).toBe('all');
  keeping.keepSoon('flooded');
  vi.runAllTimers();
  // The fallback writes the own part of each followed text, so quiet goes from all to own although
  // only flooded has changed.
  expect([keeping.read('quiet'), keeping.read('flooded')]).toEqual(['own', 'mine']);
});

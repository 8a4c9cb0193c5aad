/*
 * Runs the storage wrapper in a real page and checks that callers get the same answers whether
 * localStorage works, throws on access or is full. The tests open the module, drive
 * `window.safeLS` from inside the page and compare what comes back.
 */
import { expect, test } from 'vitest';
import { openModule } from '../../../../tools/testing/page';

const refuseStorage = `<script>
  Object.defineProperty(window, 'localStorage', { get() { throw new DOMException('', 'SecurityError') } });
</script>`;

test.each([
  ['kept by the browser', ''],
  ['refused by the browser', refuseStorage],
])('storage %s behaves the same for the life of the page', async (_, body) => {
  const page = await openModule('shared/safe-storage', { body });
  const seen = await page.evaluate(() => {
    const storage = window.safeLS;
    if (!storage) return undefined;
    storage.setItem('number', 5);
    storage.setItem('gone', 'x');
    storage.removeItem('gone');
    const keys = Array.from({ length: storage.length }, (_, index) => storage.key(index));
    // The number comes back as '5' because either store turns values into strings. 'constructor'
    // was never set, so it must give null, which a plain object used as the memory would not.
    return [storage.getItem('number'), storage.getItem('constructor'), storage.key(storage.length), keys];
  });
  expect(seen).toEqual(['5', null, null, ['number']]);
});

test('a full storage still gives back what it holds', async () => {
  const page = await openModule('shared/safe-storage', { storage: { note: 'kept' } });
  const seen = await page.evaluate(() => {
    // A refused size is skipped, so ever smaller pieces fill the room that the larger ones
    // couldn't.
    for (let size = 5_000_000; size >= 1; size = Math.floor(size / 2)) {
      try {
        localStorage.setItem(`filling ${size}`, 'x'.repeat(size));
      } catch {}
    }
    window.safeLS?.setItem('more', 'x'.repeat(1000));
    return window.safeLS?.getItem('note');
  });
  expect(seen).toBe('kept');
  // The module chooses its store anew at each load, this time with the storage already filled;
  // falling back to the empty memory here would lose the note.
  await page.reload();
  expect(await page.evaluate(() => window.safeLS?.getItem('note'))).toBe('kept');
});

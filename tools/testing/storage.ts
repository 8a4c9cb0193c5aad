import type { JSHandle, Page } from 'playwright-core';
import { MARKS_ROOM_KEY } from '../../app/site/lib/store/room-for-marks';

/** What the browser lets one origin keep, in characters of keys and values. */
const QUOTA = 5 * 1024 * 1024;

/** Fills page storage until only so many characters fit in. By one write, for those of that size are slow. */
export async function exhaustStorage(page: Page, room = 0): Promise<void> {
  await page.evaluate(
    ({ quota, left }) => {
      localStorage.setItem('ballast', '');
      const free = quota - Object.entries(localStorage).flat().join('').length;
      try {
        localStorage.setItem('ballast', 'x'.repeat(free + 1));
      } catch {
        return localStorage.setItem('ballast', 'x'.repeat(free - left));
      }
      throw new Error('This browser keeps more than the tests expect of it.');
    },
    { quota: QUOTA, left: room },
  );
}

/** Has the device's database take no more older records, either: then what page storage refuses is kept nowhere. */
export async function exhaustDevice(page: Page, room = 0): Promise<void> {
  await exhaustStorage(page, room);
  await exhaustDatabase(page);
}

const exhaustDatabase = (page: Page) =>
  page.evaluate(() => {
    const full = () => Promise.reject(new DOMException('The disk is full.', 'QuotaExceededError'));
    if (window.__qvParts) window.__qvParts.write = full;
  });

/** Fills the disk: page storage then takes not even less than it holds. Gives what makes room again. */
export async function fillDisk(page: Page): Promise<() => Promise<void>> {
  await exhaustDatabase(page);
  const free = await page.evaluateHandle(() => {
    const { setItem } = Storage.prototype;
    Storage.prototype.setItem = () => {
      throw new DOMException('The disk is full.', 'QuotaExceededError');
    };
    return () => {
      Storage.prototype.setItem = setItem;
      // As the shell tells of it.
      window.dispatchEvent(new StorageEvent('storage'));
    };
  });
  return () => free.evaluate((run) => run());
}

/** Also takes what page storage spares for removals, where other small changes find room. */
export async function exhaustAll(page: Page): Promise<void> {
  await page.evaluate((key) => localStorage.removeItem(key), MARKS_ROOM_KEY);
  await exhaustDevice(page);
}

/** The value under a key of page storage; null where there is none. */
export function stored(page: Page, key: string) {
  return page.evaluate((name) => JSON.parse(localStorage.getItem(name) ?? 'null'), key);
}

/** Values as a page's `storage` option takes them. */
export function asStorage(values: Record<string, unknown>): Record<string, string> {
  return Object.fromEntries(Object.entries(values).map(([key, value]) => [key, JSON.stringify(value)]));
}

/** Keeps the notices of the page's chrome from the screen, and hands them out in their order. */
export function collectToasts(page: Page): Promise<JSHandle<string[]>> {
  return page.evaluateHandle(() => {
    const messages: string[] = [];
    if (window.Hub) window.Hub.toast = (message) => void messages.push(message);
    return messages;
  });
}

/*
 * Checks where an unsent message turns up again: in its own place, in one whose writer has gone,
 * or nowhere while somebody may still be writing it. Windows and panes are mere names given to
 * `createDrafts`, which all share one fake storage and one fake list of locks. A window counts as
 * open once `holdWindow` has been called for it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { textsToLose } from '../../lib/page/leaving';
import { createDrafts, holdWindow } from './drafts';

let held: { name: string }[];
let isFull: boolean;

beforeEach(() => {
  held = [];
  isFull = false;
  const stored = new Map<string, string>();
  vi.stubGlobal('window', new EventTarget());
  const store = (key: string, newValue: string | null) => {
    // Thrown before anything changes, so a refused text leaves no trace and causes no event.
    if (isFull) throw new Error('QuotaExceededError');
    const oldValue = stored.get(key) ?? null;
    if (newValue === null) stored.delete(key);
    else stored.set(key, newValue);
    // A browser tells this to other pages alone. Here all pages share one `window`, so each field
    // that is shown hears of it.
    window.dispatchEvent(Object.assign(new Event('storage'), { key, oldValue, newValue }));
  };
  vi.stubGlobal('navigator', {
    locks: { request: (name: string) => held.push({ name }), query: async () => ({ held }) },
  });
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: store,
    removeItem: (key: string) => store(key, null),
  });
});
afterEach(() => vi.unstubAllGlobals());

const at = (window: string, pane = '') => createDrafts('session', { window, pane });

/** The field of the discussion as a page shows it that opens there. */
async function fieldAt(window: string, pane?: string) {
  const field = { value: '' };
  await at(window, pane).show('discussion', field);
  return field;
}

test('what is sent in one window takes nothing from the message that another has begun', async () => {
  const windows = { left: at('a', 'frame-L'), right: at('a', 'frame-R'), other: at('b') };
  holdWindow({ window: 'a' });
  windows.left.keep('discussion', 'Nothing can part us');
  // Both stay empty for different reasons: the right pane because the left one of its window may
  // be in use, window "b" because "a" holds its lock.
  expect([await fieldAt('a', 'frame-R'), await fieldAt('b')]).toEqual([{ value: '' }, { value: '' }]);
  for (const window of [windows.right, windows.other]) {
    window.keep('discussion', 'Amen');
    window.keep('discussion', '');
  }
  expect(await fieldAt('a', 'frame-L')).toEqual({ value: 'Nothing can part us' });
  expect(at('c').texts()).toEqual(['Nothing can part us']);
});

test('a begun message goes on in the split view, and after a new start, and is gone once it is sent there', async () => {
  at('a').keep('discussion', 'Nothing can');
  // A text from outside the split view is free for the first pane that asks, which takes it over
  // under its own key. The right pane then finds it in use, but "b" may have it, as nobody holds
  // "a".
  expect(await fieldAt('a', 'frame-L')).toEqual({ value: 'Nothing can' });
  expect(await fieldAt('a', 'frame-R')).toEqual({ value: '' });
  expect(await fieldAt('b')).toEqual({ value: 'Nothing can' });
  at('b').keep('discussion', '');
  expect(at('a').texts()).toEqual([]);
});

test('the page under a session’s split screen shows what becomes there of the message that was begun on it', async () => {
  at('a').keep('discussion', 'Nothing');
  const [under, unstored] = [await fieldAt('a'), await fieldAt('a')];
  // Differs from what was stored, so the events that follow leave this field alone.
  unstored.value = 'Nothing that a full storage took';
  at('a').keep('discussion', 'Nothing can part us');
  expect(under.value).toBe('Nothing can part us');
  at('a').keep('discussion', '');
  expect([under.value, unstored.value]).toEqual(['', 'Nothing that a full storage took']);
});

test('a message that a full storage refuses goes on in its place, and the page isn’t left without a question', async () => {
  holdWindow({ window: 'a' });
  isFull = true;
  at('a').keep('discussion', 'Nothing can part us');
  expect([await fieldAt('a'), at('a').texts()]).toEqual([
    { value: 'Nothing can part us' },
    ['Nothing can part us'],
  ]);
  // Asking tries to store the text once more. While that fails the page has to warn; once there is
  // room, the text moves to storage and the copy on `window` goes.
  expect(textsToLose()).toHaveLength(1);
  isFull = false;
  expect(textsToLose()).toEqual([]);
  expect([window.__qvUnstoredDrafts, at('b').texts()]).toEqual([undefined, ['Nothing can part us']]);
});

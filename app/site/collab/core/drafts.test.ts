import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createDrafts } from './drafts';

beforeEach(() => {
  const stored = new Map<string, string>();
  vi.stubGlobal('window', {});
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, text: string) => void stored.set(key, text),
    removeItem: (key: string) => void stored.delete(key),
  });
});
afterEach(() => vi.unstubAllGlobals());

const at = (window: string, pane = '') => createDrafts('session', { window, pane });

test('what is sent in one window takes nothing from the message that another has begun', () => {
  const windows = { left: at('a', 'frame-L'), right: at('a', 'frame-R'), other: at('b') };
  windows.left.keep('discussion', 'Nothing can part us');
  for (const window of [windows.right, windows.other]) {
    window.keep('discussion', 'Amen');
    window.keep('discussion', '');
  }
  expect(windows.right.read('discussion')).toBe('');
  expect(windows.left.read('discussion')).toBe('Nothing can part us');
  expect(at('c').texts()).toEqual(['Nothing can part us']);
});

test('a begun message goes on in the split view, and after a new start, and is gone once it is sent there', () => {
  at('a').keep('discussion', 'Nothing can');
  expect(at('a', 'frame-L').read('discussion')).toBe('Nothing can');
  expect(at('a', 'frame-R').read('discussion')).toBe('');
  expect(at('b').read('discussion')).toBe('Nothing can');
  at('b').keep('discussion', '');
  expect(at('a').texts()).toEqual([]);
});

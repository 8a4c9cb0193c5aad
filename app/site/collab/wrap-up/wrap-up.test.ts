/*
 * Checks when the closing dialog of a session appears and which duration it shows. `openDialog`
 * and `collect` are replaced, so nothing is drawn or fetched, and the fake clock decides how much
 * time goes by.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { followTyping } from '../../lib/ui/typing-pause';
import type { CollabSession } from '../core/rows';
import { showWrapUp } from './wrap-up';

/**
 * Vitest moves `vi.mock` above the imports, so the function that its factory hands out has to be
 * made just as early.
 */
const openDialog = vi.hoisted(() => vi.fn());
vi.mock('../../lib/ui/overlays/dialog', () => ({ openDialog }));
const endedAt = '2026-01-02T21:00:00Z';
vi.mock('./collect', () => ({
  collect: async () => ({ endedAt, annotations: [], tray: [], discussion: [], documents: [], common: [] }),
}));
const page = { CloudAccount: { isSignedIn: () => true }, parent: {} };
afterEach(() => {
  openDialog.mockClear();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('the end of a session waits until whoever is writing has finished', async () => {
  vi.useFakeTimers();
  const window = Object.assign(new EventTarget(), page);
  vi.stubGlobal('window', window);
  const typingPauses = followTyping();
  const type = () => window.dispatchEvent(new Event('input'));
  type();
  // Not awaited: it can't settle before the typing pauses, and the clock only moves further down.
  void showWrapUp({ session: { id: 'session' } as CollabSession, typingPauses });
  // Twenty keys, 500 ms apart, make ten seconds without a real pause.
  for (let key = 0; key < 20; key++) {
    await vi.advanceTimersByTimeAsync(500);
    type();
  }
  expect(openDialog).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(4000);
  expect(openDialog).toHaveBeenCalledOnce();
});

// From 19:30 to 21:00 is 1h 30m; measured to the clock's 07:00 it would be 11h 30m.
test('an evening is as long as it was, also where its end is only seen the morning after', async () => {
  vi.useFakeTimers({ now: new Date('2026-01-03T07:00:00Z') });
  vi.stubGlobal('window', page);
  await showWrapUp({ session: { id: 'session', started_at: '2026-01-02T19:30:00Z' } as CollabSession });
  expect(JSON.stringify(openDialog.mock.calls)).toContain('1h 30m');
});

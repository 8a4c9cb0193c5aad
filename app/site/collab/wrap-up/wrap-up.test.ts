import { afterEach, expect, test, vi } from 'vitest';
import { followTyping } from '../../lib/ui/typing-pause';
import type { CollabSession } from '../core/rows';
import { showWrapUp } from './wrap-up';

const openDialog = vi.hoisted(() => vi.fn());
vi.mock('../../lib/ui/overlays/dialog', () => ({ openDialog }));
vi.mock('./collect', () => ({
  collect: async () => ({ annotations: [], tray: [], discussion: [], documents: [], common: [] }),
}));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('the end of a session waits until whoever is writing has finished', async () => {
  vi.useFakeTimers();
  const window = Object.assign(new EventTarget(), { CloudAccount: { isSignedIn: () => true } });
  vi.stubGlobal('window', window);
  const typingPauses = followTyping();
  const type = () => window.dispatchEvent(new Event('input'));
  type();
  void showWrapUp({ session: { id: 'session' } as CollabSession, typingPauses });
  for (let key = 0; key < 20; key++) {
    await vi.advanceTimersByTimeAsync(500);
    type();
  }
  expect(openDialog).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(4000);
  expect(openDialog).toHaveBeenCalledOnce();
});

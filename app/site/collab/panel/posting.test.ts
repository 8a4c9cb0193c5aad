/*
 * Checks that a message is posted a second time, and its field emptied, when the first attempt
 * fails only after the retry was asked for.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { QvCollab } from '../../shared/collab';
import type { CollabMessage } from '../core/rows';
import { createPosting } from './posting';

afterEach(() => vi.unstubAllGlobals());

test('a message whose answer never came is posted when the line has long been back', async () => {
  vi.stubGlobal('window', { Hub: { toast: () => {} } });
  let giveUp = (_: Error) => {};
  const lost = new Promise<CollabMessage>((_, reject) => {
    giveUp = reject;
  });
  // Author and body must equal the participant and the text below, or the posting wouldn't
  // recognise the row as its own.
  const row = { author_id: 'ben', body: 'Amen' } as CollabMessage;
  const postMessage = vi.fn().mockReturnValueOnce(lost).mockResolvedValueOnce(row);
  const collab = { postMessage, participant: () => ({ user_id: 'ben' }) } as unknown as QvCollab;
  const posting = createPosting(collab, () => {});
  const field = { value: 'Amen' } as HTMLInputElement;
  void posting.post(field, 'observation');
  // Queued while the first attempt still hangs: `postAgain` runs only after that one has settled,
  // as a post during another is dropped.
  const again = posting.settled().then(posting.postAgain);
  giveUp(new Error("The session can't be reached."));
  expect(await again).toBe(row);
  expect([field.value, posting.isPosting(), postMessage.mock.calls.length]).toEqual(['', false, 2]);
});

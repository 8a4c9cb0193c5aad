import type { QvFriends, SharePayload } from '../../shared/friends/types';

/** Sends copies to friends. After a failure, the next try leaves out those that have arrived or are still on their way. */
export function createOutbox(shareDocument: QvFriends['shareDocument']) {
  const copies = new Map<string, Promise<void>>();

  function sendCopy(friendId: string, { docType, snapshot }: SharePayload, message?: string): Promise<void> {
    const key = JSON.stringify([friendId, docType, snapshot]);
    async function deliver(): Promise<void> {
      const { error } = await shareDocument(friendId, docType, snapshot, message);
      if (error) throw new Error(error.message || 'share_failed');
    }
    const copy = copies.get(key) ?? deliver();
    copies.set(key, copy);
    copy.catch(() => copies.delete(key));
    return copy;
  }

  /** Fails with the first copy that does. */
  return async (payloads: SharePayload[], friendIds: string[], message?: string): Promise<void> => {
    await Promise.all(payloads.flatMap((payload) => friendIds.map((id) => sendCopy(id, payload, message))));
    copies.clear();
  };
}

import { noLongerShared } from '../../shared/friends/core/taken-back';
import type { InboxItem } from '../../shared/friends/types';
import { titleOf } from './received';

/** Why a gift can't be taken in now. */
interface Hindrance {
  /** Its sender has taken it back, rather than that nobody can tell. */
  isTakenBack: boolean;
  words: string;
}

/**
 * What keeps the user from a gift in an inbox that was read before: its sender may have locked the note since. One that they have
 * only deleted is still given. To be asked right before anything is kept of it.
 */
export async function hindranceTo(gift: InboxItem): Promise<Hindrance | undefined> {
  const isThere = await window.QvFriends?.isStillShared(gift.id).catch(() => undefined);
  if (isThere) return undefined;
  const words =
    isThere === false
      ? noLongerShared(gift.sender_name, titleOf(gift))
      : "The account service can't be reached. Check your connection and try again.";
  return { isTakenBack: isThere === false, words };
}

import { firstText } from '../../../lib/basics/values';
import { withEllipsis } from '../../../lib/basics/wording';
import { loadScript } from '../../../lib/page/load-script';
import { phrase } from '../../../lib/page/translate';
import { recordIn } from '../../../lib/store/storage';
import type { Notice } from './bell-view';

const MAX_NAME = 100;

/**
 * Calls what friends have shared as the inbox does. The service only knows its name on the friend's page, which may have another
 * language.
 */
export async function asNamedHere(notices: Notice[]): Promise<Notice[]> {
  if (!notices.some(({ share_id }) => share_id)) return notices;
  if (!window.QvFriends) await loadScript('/shared/friends.js');
  const inbox = (await window.QvFriends?.getInbox()) ?? [];
  return notices.map((notice) => {
    const gift = inbox.find(({ id }) => id === notice.share_id);
    if (!gift) return notice;
    const { sender_name, doc_snapshot } = gift;
    const name = firstText(recordIn(doc_snapshot).title).trim();
    const title = name
      ? phrase`${sender_name} shared “${withEllipsis(name, MAX_NAME)}”`
      : phrase`${sender_name} shared something with you`;
    return { ...notice, title };
  });
}

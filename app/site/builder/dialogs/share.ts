/*
 * Sends a copy of the open document to a friend chosen in a dialog. The copy and its payload are
 * made before the first wait, so later edits reach neither the friend nor the title shown. Once
 * the dialog is open, an obstacle only raises a toast and leaves it open for another try.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { forFriends } from '../../my-library/core/for-friends';
import {
  choiceIn,
  FRIENDS_OUT_OF_REACH,
  friendChoiceView,
  friendsIfReached,
  NO_FRIENDS,
  sendToFriend,
} from '../../shared/friends/core/friend-choice';
import { isTooLargeToShare, TOO_LARGE_TO_SHARE } from '../../shared/friends/core/share-limit';
import type { QvFriends } from '../../shared/friends/types';
import { currentDoc, toast } from '../documents/state';
import { showDialog } from './modal';

export async function openFriendShareModal(friends: QvFriends): Promise<void> {
  const doc = structuredClone(currentDoc());
  const payload = doc && forFriends('sermon', doc);
  if (!payload) return toast('Open a document first');
  // Set up before the wait for the friends, so that it covers that wait; only if it reports
  // something is isStillWanted consulted.
  const hasGoneOn = watchUser();
  const list = await friendsIfReached(friends);
  // Those who study with the user right now are whom they mean.
  if (!list?.length && window.QvCollab?.session()) return window.QvCollabBringStudy?.show();
  // No list means that the friends couldn't be reached, an empty one that there are none.
  if (!list) return toast(FRIENDS_OUT_OF_REACH);
  if (list.length === 0) return toast(NO_FRIENDS);
  if (hasGoneOn() && !(await isStillWanted())) return;
  const online = friends.getOnlineFriendIds();

  // May read element, which is declared further down, because it runs only at a click on Share,
  // when showDialog has returned.
  const send = async (close: () => void) => {
    const choice = choiceIn(element);
    if (!choice) return toast('Please select a friend');
    if (isTooLargeToShare(payload.snapshot)) return toast(TOO_LARGE_TO_SHARE);
    const isSent = await sendToFriend(friends, choice, payload);
    if (isSent) close();
    toast(isSent ? 'Shared with friend!' : 'Share failed. Please try again.');
  };

  const { element } = showDialog({
    title: 'Share with a Friend',
    boxClass: 'narrow',
    body: html`<div class="hub-stack">
      <p>Share <strong>${doc.title || phrase('this document')}</strong> with a friend:</p>
      ${friendChoiceView(list, online, 3)}
    </div>`,
    foot: [{ label: 'Share', primary: true, id: 'bxShareFriendBtn', action: send }, { label: 'Cancel' }],
  });
}

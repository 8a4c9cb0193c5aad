import { html } from '../../lib/page';
import { isTooLargeToShare, TOO_LARGE_TO_SHARE } from '../../lib/share-limit';
import type { FriendEntry, QvFriends } from '../../shared/friends/types';
import { currentDoc, toast } from '../shell/state';
import { showDialog } from './modal';

export async function openFriendShareModal(friends: QvFriends): Promise<void> {
  const list = await friends.getFriends();
  const doc = structuredClone(currentDoc());
  if (!doc) return toast('Open a document first');
  if (list.length === 0) return toast('Add some friends first on your Friends page!');
  const online = friends.getOnlineFriendIds();

  const send = async (close: () => void) => {
    const friendId = element.querySelector<HTMLInputElement>('input:checked')?.value;
    if (!friendId) return toast('Please select a friend');
    if (isTooLargeToShare(doc)) return toast(TOO_LARGE_TO_SHARE);
    const message = element.querySelector('textarea')?.value ?? '';
    const isSent = await friends.shareDocument(friendId, 'builder_doc', doc, message).then(
      ({ error }) => !error,
      () => false,
    );
    if (isSent) close();
    toast(isSent ? 'Shared with friend!' : 'Share failed. Please try again.');
  };

  const { element } = showDialog({
    title: 'Share with a Friend',
    boxClass: 'narrow',
    body: html`<div class="hub-stack">
      <p>Share <strong>${doc.title || 'this document'}</strong> with a friend:</p>
      <div class="bx-friends" role="radiogroup" aria-label="Friends">
        ${list.map((friend) => friendRow(friend, online[friend.other_user_id] === true))}
      </div>
      <label class="hub-field">Optional message <textarea rows="3" maxlength="500" placeholder="Add a note…"></textarea></label>
    </div>`,
    foot: [{ label: 'Share', primary: true, id: 'bxShareFriendBtn', action: send }, { label: 'Cancel' }],
  });
}

function friendRow({ other_user_id: id, full_name: name }: FriendEntry, isOnline: boolean) {
  const initials = (name?.match(/(?<!\S)\S/gu) ?? ['?']).slice(0, 2).join('').toUpperCase();
  return html`<label class="hub-check">
    <input type="radio" name="bxFriend" value=${id}>
    <span class="bx-friend-initials" aria-hidden="true">${initials}</span>
    <span class="hub-dot ${isOnline ? 'hub-ok' : 'bx-offline'}" role="img" aria-label=${isOnline ? 'Online' : 'Offline'}></span>
    ${name}
  </label>`;
}

import { initialsOf } from '../../../lib/basics/wording';
import { addStyle, html } from '../../../lib/page/page';
import type { FriendEntry, OnlineSet, QvFriends, SharePayload } from '../types';
import css from './friend-choice.css';
import { MAX_MESSAGE_LENGTH } from './share-limit';

export const FRIENDS_OUT_OF_REACH = "Couldn't load your friends. Please try again.";
export const NO_FRIENDS =
  "You don't have any friends to share with yet. Friends are made on the website, not in this edition.";

/** The friends to choose from; nothing where they can't be had, which is something else than having none. */
export function friendsIfReached(friends: QvFriends): Promise<FriendEntry[] | undefined> {
  return friends.getFriends({ mayFail: true }).catch(() => undefined);
}

export interface FriendChoice {
  friendId: string;
  message: string;
}

/** The part of a dialog in which one friend is chosen, and a message written to them. */
export function friendChoiceView(friends: FriendEntry[], online: OnlineSet, messageRows: number) {
  addStyle('hub-friends-style', css);
  return html`<div class="hub-friends" role="radiogroup" aria-label="Friends">
      ${friends.map((friend) => friendRow(friend, Boolean(online[friend.other_user_id])))}
    </div>
    <label class="hub-field">Optional message
      <textarea rows=${messageRows} maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a note…"></textarea>
    </label>`;
}

function friendRow({ other_user_id: id, full_name: name }: FriendEntry, isOnline: boolean) {
  return html`<label class="hub-check">
    <input type="radio" name="friend" value=${id}>
    <span class="hub-avatar" aria-hidden="true">${initialsOf(name ?? '')}</span>
    <span class="hub-dot ${isOnline ? 'hub-ok' : 'offline'}" role="img" aria-label=${isOnline ? 'Online' : 'Offline'}></span>
    ${name}
  </label>`;
}

/** What the user has chosen and written in a dialog; nothing while no friend is chosen. */
export function choiceIn(dialog: Element): FriendChoice | undefined {
  const friendId = dialog.querySelector<HTMLInputElement>('input:checked')?.value;
  return friendId ? { friendId, message: dialog.querySelector('textarea')?.value ?? '' } : undefined;
}

/** Sends a friend a copy of something; tells whether it arrived. */
export function sendToFriend(
  friends: QvFriends,
  { friendId, message }: FriendChoice,
  { docType, snapshot }: SharePayload,
): Promise<boolean> {
  return friends.shareDocument(friendId, docType, snapshot, message).then(
    ({ error }) => !error,
    () => false,
  );
}

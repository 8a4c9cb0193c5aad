/*
 * Joins requests, the list of friends, sharing and the inbox into one object on the window, which
 * other scripts call. A resource is shared as a snapshot, directly where recipients are named and
 * otherwise through the picker. Presence runs beside it and follows the account: it begins when
 * the account is ready and begins anew when the sign-in changes.
 */
import {
  acceptRequest,
  cancelRequest,
  declineRequest,
  getPendingRequests,
  loadFriends,
  removeFriend,
  searchUsers,
  sendRequest,
} from './friends/friendships';
import { CANNOT_SHARE, createPicker } from './friends/picker';
import { pickerOptionsFor } from './friends/picker-options';
import { createPresence, type Presence } from './friends/presence';
import {
  isStillShared,
  loadInbox,
  markImported,
  resourceShareUrl,
  shareDocument,
  shareWithFriends,
} from './friends/shares';
import { buildResourceSnapshot, membersOf } from './friends/snapshots';
import type { ListOptions, QvFriends, ResourceShare } from './friends/types';

function createFriends({ init, onOnlineChange, getOnlineFriendIds }: Presence): QvFriends {
  // Methods reach each other through this constant and not through `this`, so they also work when
  // passed on as plain functions.
  const friends: QvFriends = {
    init,
    onOnlineChange,
    getOnlineFriendIds,
    getOnlineFriendCount: () => Object.keys(getOnlineFriendIds()).length,
    searchUsers,
    sendRequest,
    acceptRequest,
    declineRequest,
    cancelRequest,
    removeFriend,
    getFriends: (options) => listed(loadFriends(), options),
    getPendingRequests,
    shareDocument,
    shareWithFriends,
    buildResourceSnapshot,
    resourceShareUrl,
    openShareModal(item, extra) {
      const options = pickerOptionsFor(item, extra);
      if (options) window.QvShareWithFriend?.open(options);
      else window.Hub?.toast(CANNOT_SHARE);
      // True means only that the picker was opened, not that anything was shared.
      return Boolean(options && window.QvShareWithFriend);
    },
    async shareResourceWithFriends(recipientIds, resource, message, link) {
      const snapshot = buildResourceSnapshot(resource, link);
      // In an async method this rejects the promise; nothing is thrown at the caller directly.
      if (!snapshot) throw new Error('invalid_resource');
      return friends.shareWithFriends(recipientIds, 'qv_resource', snapshot, message);
    },
    async shareResource(options) {
      // The options may be the resource itself: `{ type: 'verse', ref: 'Ruth 1:16' }` has no
      // `resource` and no recipients, so the whole object goes to the picker.
      const given = membersOf(options);
      const { resource, recipients, message, link }: ResourceShare = given;
      return Array.isArray(recipients) && recipients.length > 0
        ? friends.shareResourceWithFriends(recipients, resource ?? {}, message, link)
        : friends.openShareModal(resource ?? given, { link });
    },
    getInbox: (options) => listed(loadInbox(), options),
    isStillShared,
    markImported,
  };
  return friends;
}

/**
 * A list that fails to load becomes an empty one, unless the caller sets `mayFail` to tell the two
 * apart.
 */
function listed<Entry>(list: Promise<Entry[]>, options?: ListOptions): Promise<Entry[]> {
  return options?.mayFail ? list : list.catch(() => []);
}

/**
 * Where the account isn't there yet, this waits for its event and then runs once more from the
 * top.
 */
function followSignIn(presence: Presence): void {
  const account = window.CloudAccount;
  if (!account) {
    window.addEventListener('qv:account-ready', () => followSignIn(presence), { once: true });
    return;
  }
  void account.ready.then(presence.init);
  account.onAuthChange(() => {
    // `stop` is called first, so that the former user's presence isn't carried into the next
    // one's.
    presence.stop();
    presence.init();
  });
}

// Without accounts there are no friends: whoever offers to share something looks for this first.
if (SUPABASE_URL && !window.QvFriends) {
  const presence = createPresence();
  const friends = createFriends(presence);
  window.QvShareWithFriend = createPicker(friends);
  followSignIn(presence);
  // Set last: whoever finds this object also finds the picker that `openShareModal` needs.
  window.QvFriends = friends;
}

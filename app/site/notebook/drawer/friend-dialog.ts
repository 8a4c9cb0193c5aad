/*
 * Lets the user pick a friend and sends that friend a note. It loads the friends script if needed,
 * fetches the friends, and ends with a message at the first thing that is lacking: the script, the
 * connection, a friend, or a note that may be shared. Only then does the dialog open, with the
 * payload already made.
 */
import { loadScript } from '../../lib/page/load-script';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isStillWanted, watchUser } from '../../lib/ui/late';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { alert } from '../../lib/ui/overlays/questions';
import { forFriends } from '../../my-library/core/for-friends';
import {
  choiceIn,
  FRIENDS_OUT_OF_REACH,
  friendChoiceView,
  friendsIfReached,
  NO_FRIENDS,
  sendToFriend,
} from '../../shared/friends/core/friend-choice';
import { LOCKED_STAYS } from '../core/account/publish';
import { shownTitle } from '../core/notes';
import type { Drawer } from './state';

/** Sends one friend a copy of the note as it is when the dialog opens. */
export async function openFriendShareModal({ notebook, toast }: Drawer, noteId: string): Promise<void> {
  // Starts watching before the first wait, so that what the user does while the script and the
  // friends load is noticed below.
  const hasGoneOn = watchUser();
  if (!window.QvFriends) await loadScript('/shared/friends.js');
  const { QvFriends } = window;
  if (!QvFriends) return toast('Friends feature not available.');
  const friends = await friendsIfReached(QvFriends);
  if (!friends) return toast(FRIENDS_OUT_OF_REACH);
  if (friends.length === 0) return toast(NO_FRIENDS);
  // The dialog comes late, after loading. If the user has gone on to something else, it opens only
  // if it is still wanted.
  if (hasGoneOn() && !(await isStillWanted())) return;
  // Looked up after the waits, so the copy holds what was written during them. A note that is
  // found but yields no payload gets the LOCKED_STAYS message; a missing one gets "No note to
  // share".
  const note = notebook.find(noteId);
  const payload = note && forFriends('note', note);
  if (!payload) return toast(note ? LOCKED_STAYS : 'No note to share');
  const online = QvFriends.getOnlineFriendIds();

  const share = async (close: () => void) => {
    // `element` comes from the openDialog call below; it is set by the time the Share button can
    // run this.
    const choice = choiceIn(element);
    if (!choice) return alert('Please select a friend.');
    // A failed sending leaves the dialog open with its choice, so the user can press Share again.
    const isShared = await sendToFriend(QvFriends, choice, payload);
    if (isShared) close();
    toast(isShared ? 'Shared!' : 'Share failed. Please try again.');
  };
  const { element } = openDialog({
    title: 'Share with a Friend',
    boxClass: 'narrow',
    body: html`<div class="hub-stack">
      <p>Choose a friend to share <strong>${shownTitle(note, phrase('this note'))}</strong> with:</p>
      ${friendChoiceView(friends, online, 2)}
    </div>`,
    foot: [{ label: 'Cancel' }, { label: 'Share', primary: true, action: share }],
  });
}

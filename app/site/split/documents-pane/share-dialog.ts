/*
 * Opens a dialog in which the user picks a friend and may add a message, then sends that friend a
 * snapshot of the document. The dialog opens at once and the friends are filled in when they
 * arrive. What is chosen and typed lives in the page's elements alone and is read on sending,
 * while say redraws the body with the current friends and a status line.
 */
import { asText } from '../../lib/basics/values';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { openDialog } from '../../lib/ui/overlays/dialog';
import { forFriends } from '../../my-library/core/for-friends';
import { NO_FRIENDS } from '../../shared/friends/core/friend-choice';
import { MAX_MESSAGE_LENGTH } from '../../shared/friends/core/share-limit';
import type { FriendEntry } from '../../shared/friends/types';
import { showToast } from './toast';

/** Sends one friend a copy of a document, as it is when "Send" is pressed. */
export async function openShare(docId: string | undefined): Promise<void> {
  if (!docId) return showToast('Open a document first');
  let friends: FriendEntry[] = [];
  // Uses dialog, which is declared further down, so it may be called only after openDialog has
  // returned.
  const say = (status: string) => dialog.update({ body: bodyView(friends, status) });

  async function send(): Promise<void> {
    const { QvFriends, CostudyDocs } = window;
    const friendId = dialog.element.querySelector<HTMLInputElement>('input:checked')?.value;
    const friend = friends.find((one) => idOf(one) === friendId);
    const doc = docId && CostudyDocs?.snapshot(docId);
    const payload = doc && forFriends('note', doc);
    // Nothing is sent until all four checks pass; the first that fails is the one reported.
    if (!friend) return say('Choose a friend to share with.');
    if (!QvFriends) return say('Sharing unavailable.');
    if (!CostudyDocs) return say('Nothing to share.');
    if (!payload) return say('Could not read the document.');

    say('Sharing…');
    const message = dialog.element.querySelector('textarea')?.value;
    // A rejected call is brought into the same form as a returned error. Should it reject with
    // undefined, the empty object still counts as an error, and the message falls back to "error".
    const { error } = await QvFriends.shareDocument(
      idOf(friend),
      payload.docType,
      payload.snapshot,
      message,
    ).catch((failure: unknown) => ({ error: failure ?? {} }));
    if (error)
      return say(
        phrase`Could not share: ${asText(isRecord(error) ? error.message : error) || phrase('error')}`,
      );
    showToast(phrase`Shared with ${friend.full_name || phrase('friend')}`);
    // Reached only on success: after an error the dialog stays open with its status.
    dialog.close();
  }

  const dialog = openDialog({
    id: 'cs-share-modal',
    label: 'Share note with a friend',
    title: 'Share note',
    boxClass: 'narrow',
    body: bodyView(friends, 'Loading friends…'),
    foot: [{ label: 'Cancel' }, { label: 'Send', primary: true, action: send }],
  });
  try {
    friends = (await window.QvFriends?.getFriends({ mayFail: true })) ?? [];
    say(friends.length > 0 ? '' : NO_FRIENDS);
  } catch {
    say('Could not load friends.');
  }
}

function idOf(friend: FriendEntry): string {
  // Serves both as the radio button's value and to find the friend again, so the two always match.
  return friend.other_user_id || friend.id;
}

function bodyView(friends: FriendEntry[], status: string) {
  const choice = (friend: FriendEntry) =>
    html`<label class="hub-check">
      <input type="radio" name="cs-share-friend" value=${idOf(friend)}>${friend.full_name || phrase('Friend')}
    </label>`;
  return html`<div class="hub-stack">
    <div role="radiogroup" aria-label="Friends" ?hidden=${friends.length === 0}>${friends.map(choice)}</div>
    <textarea rows="3" maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a message (optional)" aria-label="Message"></textarea>
    <p class="hub-hint" role="status">${phrase(status)}</p>
  </div>`;
}

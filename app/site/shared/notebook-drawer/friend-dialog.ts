/*
 * Lets the user pick one friend and sends that friend a copy of a note with an optional message.
 * Friends, note and online state are gathered first, and whatever is lacking ends in a toast
 * instead of a dialog. The Share button then reads the choice and the message from the dialog's
 * own elements, and the dialog is closed from here only after a success.
 */
import { shareSnapshot } from '../../lib/notebook/account/publish';
import { html } from '../../lib/page';
import { openDialog } from '../../lib/ui/dialog';
import { alert } from '../../lib/ui/questions';
import type { FriendEntry } from '../friends/types';
import type { Drawer } from './state';

/** What the service takes. */
const MAX_MESSAGE_LENGTH = 500;

/** Sends one friend a copy of the note as it is when the dialog opens. */
export async function openFriendShareModal({ notebook, toast }: Drawer, noteId: string): Promise<void> {
  const { QvFriends } = window;
  if (!QvFriends) return toast('Friends feature not available.');
  const friends = await QvFriends.getFriends();
  if (friends.length === 0) return toast('Add some friends first to share with them!');
  // Looked up after the wait for the friends, so a note that has gone in the meantime is noticed.
  const note = notebook.find(noteId);
  if (!note) return toast('No note to share');
  // Asked once, so the dots show who was online at the opening. Rows test it with `in`: the id
  // must be a key, whatever its value.
  const online = QvFriends.getOnlineFriendIds();

  // Uses `element`, which is declared further down. That works because this runs only at a press,
  // when `openDialog` has already returned.
  const share = async (close: () => void) => {
    const friend = element.querySelector<HTMLInputElement>('input:checked')?.value;
    if (!friend) return alert('Please select a friend.');
    const message = element.querySelector('textarea')?.value ?? '';
    // An answer with an `error` and a rejected promise both become false, so either way the dialog
    // stays open with the message still in it.
    const isShared = await QvFriends.shareDocument(
      friend,
      'notebook_note',
      shareSnapshot(note),
      message,
    ).then(
      ({ error }) => !error,
      () => false,
    );
    if (isShared) close();
    toast(isShared ? 'Shared!' : 'Share failed. Please try again.');
  };
  const { element } = openDialog({
    title: 'Share with a Friend',
    boxClass: 'narrow',
    body: html`<p>Choose a friend to share <strong>${note.title || 'this note'}</strong> with:</p>
      <div class="bn-friends" role="radiogroup" aria-label="Friends">
        ${friends.map((friend) => friendRow(friend, friend.other_user_id in online))}
      </div>
      <label class="hub-field">
        Optional message
        <textarea rows="2" maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a note…"></textarea>
      </label>`,
    foot: [{ label: 'Cancel' }, { label: 'Share', primary: true, action: share }],
  });
}

function friendRow({ other_user_id, full_name }: FriendEntry, isOnline: boolean) {
  // "Ann Lee Fox" gives A, L, F, of which the row shows "AL". A double space leaves an empty part
  // without a first character, which `?? []` drops. A missing name shows "?".
  const initials = (full_name || '?').split(' ').flatMap(([first]) => first ?? []);
  return html`<label class="hub-check">
    <input type="radio" name="bn-friend" value=${other_user_id}>
    <span class="bn-initials" aria-hidden="true">${initials.slice(0, 2).join('').toUpperCase()}</span>
    <span class="hub-dot ${isOnline ? 'hub-ok' : 'bn-offline'}" role="img" aria-label=${isOnline ? 'Online' : 'Offline'}></span>
    ${full_name}
  </label>`;
}

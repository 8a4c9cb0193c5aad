import { asText } from '../../lib/basics/values';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { isRecord } from '../../lib/store/storage';
import { createDialog, dialogBox } from '../../lib/ui/overlays/dialog';
import { forFriends } from '../../my-library/core/for-friends';
import { NO_FRIENDS } from '../../shared/friends/core/friend-choice';
import { MAX_MESSAGE_LENGTH } from '../../shared/friends/core/share-limit';
import type { FriendEntry } from '../../shared/friends/types';
import { showToast } from './toast';

/** One opening of the dialog. An answer that comes after the next opening changes nothing. */
interface Sharing {
  docId: string;
  friends: FriendEntry[];
}

const dialog = createDialog({ id: 'cs-share-modal', label: 'Share note with a friend', holdsText: true });
let current: Sharing | undefined;

/** Sends one friend a copy of a document, as it is when "Send" is pressed. */
export async function openShare(docId: string | undefined): Promise<void> {
  if (!docId) return showToast('Open a document first');
  const sharing: Sharing = { docId, friends: [] };
  current = sharing;
  render(nothing, dialog.element);
  say(sharing, 'Loading friends…');
  dialog.open();
  try {
    sharing.friends = (await window.QvFriends?.getFriends({ mayFail: true })) ?? [];
    say(sharing, sharing.friends.length > 0 ? '' : NO_FRIENDS);
  } catch {
    say(sharing, 'Could not load friends.');
  }
}

async function send(sharing: Sharing): Promise<void> {
  const { QvFriends, CostudyDocs } = window;
  const friendId = dialog.element.querySelector<HTMLInputElement>('input:checked')?.value;
  const friend = sharing.friends.find((one) => idOf(one) === friendId);
  const doc = CostudyDocs?.snapshot(sharing.docId);
  const payload = doc && forFriends('note', doc);
  if (!friend) return say(sharing, 'Choose a friend to share with.');
  if (!QvFriends) return say(sharing, 'Sharing unavailable.');
  if (!CostudyDocs) return say(sharing, 'Nothing to share.');
  if (!payload) return say(sharing, 'Could not read the document.');

  say(sharing, 'Sharing…');
  const message = dialog.element.querySelector('textarea')?.value;
  const { error } = await QvFriends.shareDocument(
    idOf(friend),
    payload.docType,
    payload.snapshot,
    message,
  ).catch((failure: unknown) => ({ error: failure ?? {} }));
  if (error)
    return say(
      sharing,
      phrase`Could not share: ${asText(isRecord(error) ? error.message : error) || phrase('error')}`,
    );
  showToast(phrase`Shared with ${friend.full_name || phrase('friend')}`);
  if (sharing === current) dialog.close();
}

function idOf(friend: FriendEntry): string {
  return friend.other_user_id || friend.id;
}

function say(sharing: Sharing, status: string): void {
  if (sharing !== current) return;
  const choice = (friend: FriendEntry) =>
    html`<label class="hub-check">
      <input type="radio" name="cs-share-friend" value=${idOf(friend)}>${friend.full_name || phrase('Friend')}
    </label>`;
  const body = html`<div class="hub-stack">
    <div role="radiogroup" aria-label="Friends" ?hidden=${sharing.friends.length === 0}>${sharing.friends.map(choice)}</div>
    <textarea rows="3" maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a message (optional)" aria-label="Message"></textarea>
    <p class="hub-hint" role="status">${phrase(status)}</p>
  </div>`;
  const foot = [{ label: 'Cancel' }, { label: 'Send', primary: true, action: () => send(sharing) }];
  const parts = { title: 'Share note', body, foot, boxClass: 'narrow' };
  render(dialogBox(parts, dialog.close, dialog.leave), dialog.element);
}

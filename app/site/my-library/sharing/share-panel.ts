/*
 * Lets the user send the selected library items to friends from a drawer. Opening it turns the
 * selection into payloads once, and sending uses those same payloads, so later changes to the
 * selection don't alter what goes out. Ticked friends and the message live in the page's own form
 * fields and are read when Send is pressed. Drawing is keyed by the opening, which keeps those
 * fields through redraws and gives a new opening empty ones.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { createDrawer } from '../../lib/ui/overlays/drawer';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { NO_FRIENDS } from '../../shared/friends/core/friend-choice';
import { MAX_MESSAGE_LENGTH } from '../../shared/friends/core/share-limit';
import type { FriendEntry, OnlineSet, SharePayload } from '../../shared/friends/types';
import type { UnifiedItem } from '../data/types';
import { isSignedIn, type Shelf, toast } from '../shelf/shelf';
import { avatarView } from './avatar';
import { createOutbox } from './outbox';
import { leftOut, payloadOf, summaryOf } from './payloads';

/** One opening of the panel. What is sent is what its summary named. */
interface Opening {
  /** Of what is selected, that which friends can get. */
  items: UnifiedItem[];
  payloads: SharePayload[];
  /** The others. */
  skipped: UnifiedItem[];
  friendList: unknown;
}

const compact = { compact: true };

export function createSharePanel(shelf: Shelf) {
  const scrim = { id: 'mlShareOverlay', holdsText: true } as const;
  const panel = createDrawer({ id: 'mlSharePanel', label: 'Share Items', scrim });
  const friends = window.QvFriends;
  // Made once for the panel, not per opening, because it remembers which copies have arrived. The
  // arrow calls the method on its object, so that it keeps its this.
  const outbox = friends && createOutbox((...share) => friends.shareDocument(...share));
  let opening: Opening | undefined;
  let isSending = false;

  // Does nothing before the first opening. The key is the object itself: filling in its friend
  // list keeps ticks and text, while a new object builds the form anew.
  const draw = () => opening && render(keyed(opening, view(opening)), panel.element);

  async function open(): Promise<void> {
    const selected = shelf.selectedItems();
    // Items without a payload fall out here and are named in the panel as left behind.
    const sendable = selected.flatMap((item) => {
      const payload = payloadOf(item);
      return payload ? { item, payload } : [];
    });
    const mine: Opening = {
      items: sendable.map(({ item }) => item),
      payloads: sendable.map(({ payload }) => payload),
      skipped: selected.filter((item) => !sendable.some((other) => other.item === item)),
      friendList: loadingState('Loading friends…', compact),
    };
    opening = mine;
    draw();
    panel.open();
    // The list goes into the opening that asked for it. If the panel has been opened again
    // meanwhile, the redraw shows the newer opening, and this late answer doesn't touch it.
    mine.friendList = await friendListView();
    draw();
  }

  async function send(): Promise<void> {
    // Held for the whole of the sending, since opening may point to another selection by the time
    // the copies have arrived.
    const mine = opening;
    if (!mine || !isSignedIn()) return;
    const friendIds = [...panel.element.querySelectorAll<HTMLInputElement>(':checked')].map(
      ({ value }) => value,
    );
    if (!outbox || friendIds.length === 0) return toast('Select at least one friend to share with.');
    // Drawn at once, so that the Send button is disabled while the copies are on their way.
    isSending = true;
    draw();
    try {
      await outbox(
        mine.payloads,
        friendIds,
        panel.element.querySelector('textarea')?.value.trim() || undefined,
      );
      // The user may have gone on to other items meanwhile.
      if (opening === mine && panel.isOpen()) {
        panel.close();
        shelf.select([]);
      }
      toast(mine.skipped.length > 0 ? phrase`Shared. ${leftOut(mine.skipped)}` : 'Shared successfully!');
    } catch {
      // The panel stays open with its ticks and message, so pressing Send again goes on with the
      // copies that are missing.
      toast('Share failed — please try again.');
    }
    isSending = false;
    draw();
  }

  const view = ({ items, skipped, friendList }: Opening) => html`<div class="hub-drawer-head">
      <h2>Share Items</h2>
      ${closeButtonView(panel.leave, { id: 'mlShareClose' })}
    </div>
    <div class="hub-drawer-body hub-stack">
      <p id="mlShareSummary">${summaryOf(items)}</p>
      ${skipped.length > 0 ? html`<p class="hub-hint">${leftOut(skipped)}</p>` : nothing}
      <div class="hub-field">Share with friends
        <div id="mlFriendList" role="group" aria-label="Share with friends">${friendList}</div>
      </div>
      <label class="hub-field">Message (optional)
        <textarea id="mlShareMessage" rows="3" maxlength=${MAX_MESSAGE_LENGTH} placeholder="Add a note to your share…"></textarea>
      </label>
    </div>
    <footer class="hub-actions">
      <button type="button" id="mlShareCancelBtn" @click=${panel.cancel}>Cancel</button>
      <button type="button" class="hub-btn-primary" id="mlShareSendBtn" ?disabled=${isSending}
        @click=${send}>${isSending ? 'Sending…' : 'Send'}</button>
    </footer>`;

  return { open };
}

async function friendListView(): Promise<unknown> {
  if (!window.QvFriends) return emptyState('Friends not available.', compact);
  // Taken once before the friends are fetched, so all rows show who was online at that moment.
  const online = window.QvFriends.getOnlineFriendIds();
  try {
    const friends = await window.QvFriends.getFriends({ mayFail: true });
    if (friends.length > 0) return friends.map((friend) => friendView(friend, online));
    return emptyState(NO_FRIENDS, compact);
  } catch {
    return failedState('Could not load friends.', compact);
  }
}

function friendView({ other_user_id: id, full_name: name }: FriendEntry, online: OnlineSet) {
  return html`<label class="hub-check ml-friend">
    <input type="checkbox" value=${id}>${avatarView(name, online[id])}${name}
  </label>`;
}

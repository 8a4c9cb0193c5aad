/*
 * Runs the share dialog from its opening to the result. A state object is drawn, the friends are
 * loaded into it, and sharing sends the snapshot to those ticked and ends in `finish` or `fail`.
 * Both also serve a dialog that was closed meanwhile, with a notice in place of the status line.
 * Drawing goes through `show`, which merges changes into the state and renders the whole view
 * again.
 */
import { tellAll } from '../../lib/basics/listeners';
import { countOf } from '../../lib/basics/wording';
import { addStyle } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { createDialog } from '../../lib/ui/overlays/dialog';
import { redraw } from '../../lib/ui/overlays/layers';
import { showNotice } from '../../lib/ui/overlays/notice';
import { FRIENDS_OUT_OF_REACH, NO_FRIENDS } from './core/friend-choice';
import { TOO_LARGE_TO_SHARE } from './core/share-limit';
import { loadFriends } from './friendships';
import css from './picker.css';
import { type PickerActions, type PickerState, pickerView } from './picker-view';
import { faultOf, isDocType, membersOf, plainText } from './snapshots';
import type { PickerOptions, QvFriends, QvShareWithFriend, ShareResult } from './types';

/** How long the dialog still says that all has gone out. */
const CLOSES_MS = 900;
const NOTICE_MS = 6000;

export const CANNOT_SHARE = "This item can't be shared.";
const TRY_AGAIN = "Couldn't share right now. Please try again.";
const ERROR_TEXTS = new Map([
  ['snapshot_too_large', TOO_LARGE_TO_SHARE],
  ['no_recipients', 'Choose at least one friend.'],
  ['not_signed_in', 'Sign in to share with friends.'],
  ['invalid_doc_type', CANNOT_SHARE],
  ['invalid_snapshot', CANNOT_SHARE],
  ['invalid_resource', CANNOT_SHARE],
]);

/**
 * A code without an entry, such as `invalid_recipients`, reads as the general text, and so does an
 * error without a message.
 */
const shareErrorText = (code: string) => ERROR_TEXTS.get(code) ?? TRY_AGAIN;
const failure = (text: string) => ({ text, tone: 'hub-danger' }) as const;

export function createPicker(friends: QvFriends): QvShareWithFriend {
  let closeLast: (() => void) | undefined;
  return {
    open(options) {
      // The last dialog has to go before the next is built, since both use the ids
      // `qvFriendsModal` and `qvShareTitle`.
      closeLast?.();
      closeLast = openPicker(friends, options ?? {});
    },
  };
}

/** Opens the picker; the returned function closes it. */
function openPicker(friends: QvFriends, options: PickerOptions): () => void {
  // The default doesn't hide a missing snapshot: the check further down looks at
  // `options.snapshot` itself and finds `invalid_snapshot`.
  const { snapshot = {}, onShared } = options;
  // A type that isn't known falls back to this one instead of stopping the picker.
  const docType = isDocType(options.docType) ? options.docType : 'explorer_research';
  const { title, search } = membersOf(snapshot);
  const state: PickerState = {
    title: plainText(options.title) || 'Share with friends',
    subtitle: plainText(title) || plainText(membersOf(search).q),
    message: plainText(options.message),
    stage: 'loading',
    friends: [],
    online: {},
    selected: new Set(),
    status: { text: 'Loading…' },
  };
  const dialog = createShareDialog({
    // What has gone out can't be lost any more.
    holdsText: () => state.stage !== 'shared' && messageField()?.value.trim() !== state.message.trim(),
    // Wrapped in a function because `unfollow` gets its value only further down, once the dialog
    // exists.
    onClose: () => unfollow(),
  });
  const messageField = () => dialog.element.querySelector('textarea');

  function show(changes: Partial<PickerState>): void {
    // A key given as undefined counts as a change: `{ status: undefined }` wipes the status, and
    // the view goes back to the count of ticks.
    Object.assign(state, changes);
    redraw(pickerView(state, actions), dialog.element);
  }
  const disable = (reason: string) => show({ stage: 'disabled', status: failure(reason) });

  function finish(result: ShareResult): void {
    // Sending to several friends resolves even when it failed for all of them, so an empty `sent`
    // is what marks the failure.
    if (result.sent.length === 0) {
      fail(TRY_AGAIN);
      return;
    }
    // With the dialog gone the result comes as a notice, and `onShared` isn't called.
    if (!dialog.isOpen()) {
      showNotice(sharedText(result), NOTICE_MS);
      return;
    }
    if (onShared) tellAll([onShared], result);
    show({ stage: 'shared', status: { text: sharedText(result), tone: 'hub-ok' } });
    setTimeout(() => {
      dialog.close();
      // The status line gives only the number of those who weren't reached; their names follow in
      // a notice once the dialog has closed.
      const names = state.friends
        .filter(({ other_user_id: id }) => result.failed.includes(id))
        .map(({ full_name }) => full_name || phrase('Friend'));
      if (names.length > 0) showNotice(phrase`${names.join(', ')} couldn't be reached.`, NOTICE_MS);
    }, CLOSES_MS);
  }

  /** Whoever has closed the dialog meanwhile is told all the same. */
  function fail(text: string): void {
    if (dialog.isOpen()) show({ stage: 'ready', status: failure(text) });
    else showNotice(text, NOTICE_MS);
  }

  const actions: PickerActions = {
    select(userId, isSelected) {
      // The set is changed in place, so `show` is needed for the redraw and to clear an older
      // status that would cover the count.
      if (isSelected) state.selected.add(userId);
      else state.selected.delete(userId);
      show({ status: undefined });
    },
    share() {
      // An empty or blank message goes out as null.
      const message = messageField()?.value.trim() || null;
      // The `busy` stage turns the share button off, so a second click can't send again while the
      // first is on its way.
      show({ stage: 'busy', status: { text: 'Sharing…' } });
      friends
        .shareWithFriends([...state.selected], docType, snapshot, message)
        .then(finish, (error) => fail(shareErrorText(error?.message)));
    },
    cancel: () => dialog.cancel(),
  };

  // Has to come after `actions`: a new listener is told who is online as it's added, and `show`
  // reads `actions` to draw.
  const unfollow = friends.onOnlineChange((online) => show({ online }));
  // Being signed out comes first: the snapshot isn't looked at then, and no friends are loaded.
  const fault = window.CloudAccount?.isSignedIn() ? faultOf(options.snapshot) : 'not_signed_in';
  if (fault) {
    disable(shareErrorText(fault));
  } else {
    // An empty list and a rejected load both disable the dialog, but with different words, so that
    // trouble with the service doesn't read as having no friends.
    loadFriends().then(
      (list) =>
        list.length > 0 ? show({ stage: 'ready', friends: list, status: undefined }) : disable(NO_FRIENDS),
      () => disable(FRIENDS_OUT_OF_REACH),
    );
  }
  dialog.open();
  return dialog.close;
}

function sharedText({ sent, failed, hadIt = [] }: ShareResult): string {
  // `sent` includes those who had it already, so they're taken off: 3 sent with 1 in `hadIt` are
  // told as 2 reached and 1 who had it. A part that counts zero drops out of the text.
  const reached = sent.length - hadIt.length;
  return [
    reached > 0 && phrase`Shared with ${countOf(reached, 'friend')}.`,
    hadIt.length > 0 && phrase`${countOf(hadIt.length, 'friend')} had it already.`,
    failed.length > 0 && phrase`${failed.length} couldn't be reached.`,
  ]
    .filter(Boolean)
    .join(' ');
}

/** The picker's dialog, in the place that the page keeps for it, or in one that comes and goes with it. */
function createShareDialog({ holdsText, onClose }: { holdsText: () => boolean; onClose: () => void }) {
  addStyle('qv-share-style', css);
  const pagesOwn = document.getElementById('qvFriendsModal');
  const mount =
    pagesOwn ??
    Object.assign(document.createElement('div'), { id: 'qvFriendsModal', className: 'qv-modal-root' });
  const element = mount.appendChild(document.createElement('dialog'));
  element.setAttribute('aria-labelledby', 'qvShareTitle');
  mount.style.pointerEvents = 'auto';
  if (!pagesOwn) document.body.append(mount);
  // Only a mount that was made here is taken out again; the page's own stays and loses just the
  // inline `pointerEvents`.
  const leave = () => {
    element.remove();
    if (!pagesOwn) mount.remove();
    mount.style.pointerEvents = '';
    onClose();
  };
  return createDialog({ className: 'qv-modal-backdrop', holdsText, onClose: leave }, element);
}

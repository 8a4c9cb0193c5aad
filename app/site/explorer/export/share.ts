import { publicOrigin } from '../../lib/links/resource';
import { elementById } from '../../lib/page/page';
import { toast } from '../../lib/ui/overlays/notice';
import { forFriends } from '../../my-library/core/for-friends';
import { SHARED_DOC_TYPE } from '../../research/core/snapshot';
import type { SharePayload } from '../../shared/friends/types';
import { topicCategory } from '../frame/elements';
import { type Mode, storedName } from '../frame/mode-table';
import { explorer } from '../frame/page-names';
import { askedIn, gather, shownResult } from './gather';
import { currentSession, receivedOnShow, watchReceived } from './received';
import { snapshotOfPage } from './snapshot';

/** The Share button, which is there for those who are signed in. */
export function startSharing(): void {
  const button = elementById('expShareBtn');
  const offer = () => {
    button.hidden = !(window.QvShareWithFriend && window.CloudAccount?.isSignedIn());
  };
  watchReceived();
  button.addEventListener('click', share);
  window.CloudAccount?.ready.then(offer);
  window.CloudAccount?.onAuthChange(offer);
}

function share(): void {
  const mode = explorer.ExplorerModes.getMode();
  if (shownResult(mode).length === 0) toast('There is no answer to share yet.');
  else if (!window.QvShareWithFriend) toast('Sharing unavailable.');
  else if (!window.CloudAccount?.isSignedIn()) toast('Sign in to share with friends.');
  else {
    window.QvShareWithFriend.open({
      title: 'Share research',
      ...currentPayload(mode),
      onShared: () => toast('Shared with friends.'),
    });
  }
}

function currentPayload(mode: Mode): SharePayload | undefined {
  // With a friend's research on the page, the mode's current session is work of the user's own, which they don't see
  // and don't mean.
  const received = receivedOnShow(mode);
  if (received) return forFriends('saved', received);
  const page = {
    origin: publicOrigin(),
    mode: storedName(mode),
    q: askedIn(mode),
    category: topicCategory(),
    matches: explorer.__expLastMatches ?? [],
    answer: gather(mode).body,
  };
  const session = currentSession(mode);
  // An answer that the library couldn't take is shown all the same.
  const hasContent = session && (session.turns.length > 0 || session.search);
  return hasContent
    ? forFriends('chat', session)
    : { docType: SHARED_DOC_TYPE, snapshot: snapshotOfPage(page) };
}

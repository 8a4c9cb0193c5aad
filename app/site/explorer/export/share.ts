import { elementById } from '../../lib/page';
import { type ResearchSnapshot, SHARED_DOC_TYPE } from '../../lib/research/snapshot';
import { MODES } from '../../lib/research/types';
import { toast } from '../../lib/ui/notice';
import { queryBox, topicCategory } from '../elements';
import { storedName } from '../modes/table';
import { explorer } from '../page-names';
import { shownText } from './gather';
import { snapshotOfPage, snapshotOfSession } from './snapshot';

/** The Share button, which is there for those who are signed in. */
export function startSharing(): void {
  const button = elementById('expShareBtn');
  const offer = () => {
    button.hidden = !(window.QvShareWithFriend && window.CloudAccount?.isSignedIn());
  };
  button.addEventListener('click', share);
  window.CloudAccount?.ready.then(offer);
  window.CloudAccount?.onAuthChange(offer);
}

function share(): void {
  if (!window.QvShareWithFriend) toast('Sharing unavailable.');
  else if (!window.CloudAccount?.isSignedIn()) toast('Sign in to share with friends.');
  else {
    window.QvShareWithFriend.open({
      title: 'Share research',
      snapshot: currentSnapshot(),
      docType: SHARED_DOC_TYPE,
      onShared: () => toast('Shared with friends.'),
    });
  }
}

function currentSnapshot(): ResearchSnapshot {
  const page = {
    origin: location.origin,
    mode: storedName(explorer.ExplorerModes.getMode()),
    q: queryBox().value.trim(),
    category: topicCategory(),
    matches: explorer.__expLastMatches ?? [],
    answer: shownText(elementById('qanswer')).trim(),
  };
  const kept = MODES.find((mode) => mode === page.mode);
  const session = kept && window.ChatHistory?.getCurrent(kept);
  // A failed ask leaves a session with nothing in it, while its topics stand on the page.
  const hasContent = session && (session.turns.length > 0 || session.search);
  return hasContent ? snapshotOfSession(session, page) : snapshotOfPage(page);
}

import { atNextSignIn } from '../../lib/page/next-sign-in';
import { elementById, html, scrollBehavior } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState, loadingState } from '../../lib/ui/states';
import { sessionAnswering } from '../../research/core/answer-text';
import { sendRecall } from '../../research/core/recall';
import { isNamed } from '../../research/core/saved';
import {
  fragmentValue,
  namedHere,
  noteAsked,
  recalledBefore,
  showsEntry,
  topicOfAddress,
  writeAddress,
} from '../frame/address';
import { runFromBar, setQuery, whenSignInIsKnown } from '../frame/command-bar';
import { empty, queryBox, setTopicCategory, showIn } from '../frame/elements';
import { storedName } from '../frame/mode-table';
import { explorer } from '../frame/page-names';
import { previewTopics } from '../standard/preview';
import { openTopic } from '../topic/topic-view';
import { recallOpenSession } from './recall';

/** Opens what the address names. The first of its kinds decides; only the category goes with what follows. */
export async function followDeepLinks(): Promise<void> {
  const linked = new URLSearchParams(location.search).get('item') ?? linkedSession();
  if (linked) await openLinked(linked);
  else await openNamed(recalledBefore);
}

/**
 * The ways back from a topic and from another mode load no page. What they lead to may have been on the page only before
 * a reload, or another answer may have taken its place.
 */
export function followSteps(): void {
  const follow = () => {
    // An entry without a state is a link within the page, and changes nothing.
    const isStep = history.state && !topicOfAddress(location);
    if (isStep && !showsEntry(explorer.ExplorerModes.getMode())) void openNamed(history.state.recalled);
  };
  window.addEventListener('popstate', follow);
  elementById('topicCrumbs').addEventListener('click', follow);
}

async function openNamed(recalled: string | undefined): Promise<void> {
  if (recalled && (await openWork(recalled))) return;
  const category = new URLSearchParams(location.search).get('cat');
  const topic = topicOfAddress(location);
  const { q } = namedHere(explorer.ExplorerModes.getMode());
  if (category) setTopicCategory(category);
  if (topic) openTopic(topic, { step: 'replace' });
  // The guide runs its passage by itself, and a query beside it is left over from another mode.
  else if (q && !fragmentValue(location.hash, 'pg')) await runQuery(q);
}

/** A link from this page to this page, such as Quick Jump's, changes only the fragment. */
export function followSessionLinks(): void {
  window.addEventListener('hashchange', async () => {
    const linked = linkedSession();
    if (linked) await openLinked(linked);
  });
}

function linkedSession(): string | undefined {
  return ['chat', 'dr', 'trace'].map((name) => fragmentValue(location.hash, name)).find(Boolean);
}

/** Tells whether the user has turned to something else since, and mustn't be called back by what arrives late. */
function watchUser(): () => boolean {
  const place = () => [location.href, explorer.ExplorerModes.getMode()].join('\n');
  const before = place();
  return () => place() !== before;
}

const OPENING = phrase('Opening your research');

/**
 * Opens a session or a saved item, which may be years old and a moment away. False where the library surely hasn't got
 * it. What has been typed since `typedBefore` stays.
 */
async function openWork(id: string, typedBefore = queryBox().value): Promise<boolean> {
  const library = window.ChatHistory;
  if (!library) return false;
  const savedItem = () => library.listSavedItems().find((saved) => isNamed(saved, id));
  const hasGoneOn = watchUser();
  showIn('qanswer', loadingState(OPENING));
  const found = await library.find(() => library.getById(id) ?? savedItem());
  const isShown = elementById('qanswer').textContent?.includes(OPENING);
  if (isShown) empty('qanswer');
  if (hasGoneOn()) return true;
  if (!found) return false;

  // A reload is to find what is on the page by then, which may be something else.
  writeAddress({ item: null });
  history.replaceState(history.state, '', location.pathname + location.search);
  const [item, typed] = [savedItem(), queryBox().value];
  if (recallOpenSession(library.switchTo(id))) {
    // Only an answer needs scrolling to: a passage guide stands above its place, which is empty then.
    elementById('qanswer').firstElementChild?.scrollIntoView({ block: 'start', behavior: scrollBehavior() });
  } else if (item) {
    sendRecall('qv:library-open', { item });
  }
  // The next question may have been begun meanwhile.
  if (typed !== typedBefore) setQuery(typed);
  return true;
}

/** Says it where the work isn't there. It may be in an account that the user signs in to now. */
async function openLinked(id: string, typedBefore = queryBox().value): Promise<void> {
  if (await openWork(id, typedBefore)) return;
  if (window.ChatHistory?.isRemoved(id)) return offerRemoved(id);
  const { q } = namedHere(explorer.ExplorerModes.getMode());
  // It is somebody else's, who has sent the question along.
  if (q && window.CloudAccount?.isSignedIn()) {
    writeAddress({ item: null });
    return runQuery(q);
  }
  sayMissing();
  const hasGoneOn = watchUser();
  atNextSignIn(() => hasGoneOn() || void openLinked(id, typedBefore));
}

/** A study, a sermon or a note may still lead to what its user has cleared away. */
function offerRemoved(id: string): void {
  async function restore(): Promise<void> {
    window.ChatHistory?.restoreItem(id);
    await openLinked(id);
  }
  const actions = html`<button type="button" class="hub-btn-primary" @click=${restore}>Restore</button>`;
  showIn(
    'qanswer',
    emptyState('You have deleted it.', { title: 'This research isn’t in your library', actions }),
  );
}

function sayMissing(): void {
  const text = SUPABASE_URL
    ? 'It was deleted, has yet to come from your other device, or is in somebody else’s library.'
    : 'It may have been deleted.';
  showIn('qanswer', emptyState(text, { title: 'This research isn’t in your library' }));
}

/** Runs the address's query. What has been answered is shown as it is: a reload is no new question. */
async function runQuery(q: string): Promise<void> {
  setQuery(q);
  const library = window.ChatHistory;
  const mode = explorer.ExplorerModes.getMode();
  const [hasGoneOn, shown] = [watchUser(), queryBox().value];
  await library?.whole();
  if (hasGoneOn() || queryBox().value !== shown) return;
  const answered = library && sessionAnswering(library.listAll(), storedName(mode), q);
  if (answered && recallOpenSession(library.switchTo(answered.id))) {
    if (mode === 'mode:standard') previewTopics(q);
    // The recall notes the session, which would come back without the topics.
    queueMicrotask(() => noteAsked(q, mode));
  } else {
    whenSignInIsKnown(runFromBar);
  }
}

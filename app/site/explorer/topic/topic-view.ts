/*
 * Opens a topic by name, draws its head and sub-topics, and closes it again. A request loads the
 * topics, looks for the name, and draws the topic, a notice that there is none, or a failure with
 * a retry; after that it switches the view and moves scroll position and focus. Two variables are
 * shared by all of this: a counter that makes outdated requests give up, and the function that
 * redraws the current head. Changes to the head go through that function, whether they come from
 * its own buttons or from the library.
 */
import { linkOf, type Resource } from '../../lib/links/resource';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { closeRails } from '../../lib/ui/rails';
import { emptyState, failedState } from '../../lib/ui/states';
import { createFieldAnswers, topicsWithAnswers } from '../../topics/core/answers';
import { refsOfTopic } from '../../topics/core/browse';
import { categoryLabel, categoryOf } from '../../topics/core/categories';
import { loadTopics } from '../../topics/core/files';
import { findTopic, isGivenName, namesWithin } from '../../topics/core/find-topic';
import type { SearchFilters, TopicMatch } from '../../topics/core/search';
import { fillSubTopics, passagesOfTopic } from '../../topics/core/sub-topics';
import type { TopicEntry } from '../../topics/core/topic-files';
import { otherNameLine, TOPICS_FAILED, topicCounts } from '../../topics/core/views';
import { type HistoryStep, leaveTopic, writeTopic } from '../frame/address';
import { scrollToTop } from '../frame/elements';
import { explorer } from '../frame/page-names';
import { showView } from '../frame/surface';
import { verses } from '../study/verses';
import { isTopicSaved, saveTopicBookmark, unsaveTopicBookmark } from './bookmarks';
import { clearComparison } from './compare';
import { createSubTopicCard } from './sub-topic-card';

interface OpenOptions {
  noScroll?: boolean;
  step?: HistoryStep;
}

/** Raised whenever the user asks for another view: a topic that arrives after that stays unseen. */
let request = 0;
/** Draws the head of the topic that is open. */
let redrawHead: (() => void) | undefined;

const answersTo = createFieldAnswers('#qbox');

/**
 * Finds what is meant by a name that no topic has. What somebody has typed is searched as in the field: "shalom" is peace, and not
 * SHALLUM. What another tool calls something is that or nothing.
 */
async function searchMeant(name: string): Promise<{ matches: TopicMatch[] }> {
  // The search tool may be absent from the page. An empty result then stands in for it, and the
  // name counts as not found instead of raising an error.
  const search = async (words: string, filters?: SearchFilters) =>
    (await window.ZanTopicExplorer?.search(words, filters)) ?? { matches: [] };
  return isGivenName(name) ? search(name, { isGivenName: true }) : topicsWithAnswers(name, search, answersTo);
}

/** Opens the topic of that name, or failing that the best that a search for it finds. */
export async function openTopic(name: string, options: OpenOptions = {}): Promise<void> {
  // Taken before the first await. If GRACE is request 4 and MERCY is asked for while it loads, the
  // counter is 5 when GRACE arrives, and GRACE is dropped.
  const own = ++request;
  const topic = await loadTopics()
    .then((topics) => findTopic(topics, name, searchMeant))
    .catch(() => 'failed' as const);
  // Has to stand before anything is drawn, for failures too: an outdated error would otherwise
  // replace the newer view.
  if (own !== request) return;

  if (topic === 'failed') {
    renderNoTopic(name, '', failedState(TOPICS_FAILED, { retry: () => openTopic(name, options) }));
  } else if (!topic) {
    // Falls back to the whole name when no names are found within it. It is encoded because it
    // goes into a query: "Via Maris" becomes "Via%20Maris".
    const [words = name] = namesWithin(name);
    const address = `/explorer/?mode=search&q=${encodeURIComponent(words)}`;
    const advice = emptyState('Try a different spelling or search from the Explorer.', {
      actions: html`<a class="hub-btn-secondary" href=${address}>${phrase`Find “${words}” in the Bible`}</a>`,
    });
    renderNoTopic(name, 'Topic not found in the concordance.', advice);
  } else {
    renderTopic(topic, name);
    // The address gets the topic's own name and not what was asked, so "grace" is written as
    // GRACE. Only this branch writes to the history; a failure or an unknown name adds no step.
    writeTopic(topic.n, explorer.ExplorerModes.getMode(), options.step ?? 'push');
  }
  showView(explorer.ExplorerModes.getMode(), 'topic');
  if (!options.noScroll) scrollToTop();
  closeRails();
  // The button that led here may be out of sight now, and the keyboard's place with it.
  if (document.activeElement === document.body || !document.activeElement?.checkVisibility()) {
    // The heading has a tabindex of -1, so it can take the focus by script without becoming a stop
    // for the Tab key. Focusing must not scroll, as the position was settled above.
    elementById('topicHead').querySelector('h2')?.focus({ preventScroll: true });
  }
}

/** Closes the topic view, if it is open or about to. */
export function goBrowse(step: HistoryStep = 'push'): void {
  // Raised even if the view is hidden, because a topic may still be loading and would otherwise
  // appear after the user has gone elsewhere.
  request++;
  if (elementById('viewTopic').hidden) return;
  showView(explorer.ExplorerModes.getMode());
  // Without this, a change in the library would go on redrawing the head of a topic that is
  // closed.
  redrawHead = undefined;
  elementById('subList').replaceChildren();
  clearComparison();
  leaveTopic(step);
  scrollToTop();
}

/** Draws the topic's head again, since the library too can save or remove the topic. */
export function refreshTopicHead(): void {
  redrawHead?.();
}

function backLink(label: string) {
  return html`<button type="button" class="hub-btn-text hub-accent" @click=${() => goBrowse()}>${label}</button>`;
}

function renderNoTopic(name: string, why: string, state: unknown): void {
  // Forgets the topic shown before; otherwise a refresh from the library would draw its head over
  // this message.
  redrawHead = undefined;
  render(backLink('← Back'), elementById('topicCrumbs'));
  render(
    html`<hgroup><h2 tabindex="-1">${name}</h2><p class="hub-hint">${why}</p></hgroup>`,
    elementById('topicHead'),
  );
  const box = document.createElement('div');
  render(state, box);
  elementById('subList').replaceChildren(box);
}

/** `asked` is the name that has led here. */
function renderTopic(topic: TopicEntry, asked: string): void {
  // New elements for each topic: whatever is still being added for an earlier one lands in
  // elements that are no longer on the page.
  const [list, foot] = [document.createElement('div'), document.createElement('div')];
  elementById('subList').replaceChildren(list, foot);
  const title = 'Topic actions';
  const menu = window.QvActions?.trigger(() => topicResource(topic), { ariaLabel: title, title });
  // One object holds the state of the head as long as the topic is open. The menu is made once and
  // reused, so a redraw does not create another.
  const head = { asked, menu, isCollapsed: false, isSent: false };

  function change(changes: Partial<typeof head>): void {
    // Changes the object in place, since the redraw function reads it anew at each call. It has to
    // come before the refresh.
    Object.assign(head, changes);
    refreshTopicHead();
  }

  function toggleAll(): void {
    const cards = [...list.querySelectorAll('details')];
    // If at least one card is open, all are closed: with two of five open, the first click closes
    // those two and the next opens all five. Before there are cards, the flag itself is turned
    // round, and cards created later follow it.
    const isCollapsed = cards.length > 0 ? cards.some(({ open }) => open) : !head.isCollapsed;
    for (const card of cards) card.open = !isCollapsed;
    change({ isCollapsed });
  }

  const arrow = html`<span aria-hidden="true">›</span>`;
  render(
    html`${backLink('← Explorer')} ${arrow} <span>${categoryLabel(categoryOf(topic))}</span> ${arrow} <span>${topic.n}</span>`,
    elementById('topicCrumbs'),
  );
  const onSent = () => change({ isSent: true });
  redrawHead = () => render(headView(topic, { ...head, toggleAll, onSent }), elementById('topicHead'));
  redrawHead();
  fillSubTopics(topic, {
    list,
    foot,
    verses,
    createBlock: (subTopic) =>
      Object.assign(createSubTopicCard(subTopic, openTopic), { open: !head.isCollapsed }),
    failure: 'Could not load verse text. Try refreshing.',
  });
}

const SOURCE = 'Topical Explorer';

const topicResource = (topic: TopicEntry): Resource => ({
  type: 'topic',
  id: topic.n,
  title: topic.n,
  text: passagesOfTopic(topic),
  meta: { source: SOURCE },
});

interface Head {
  asked: string;
  menu: HTMLElement | undefined;
  isCollapsed: boolean;
  isSent: boolean;
  toggleAll(): void;
  onSent(): void;
}

function headView(topic: TopicEntry, { asked, menu, isCollapsed, isSent, toggleAll, onSent }: Head) {
  const { n: name, e: subTopics } = topic;
  const total = refsOfTopic(topic).length;
  const isSaved = isTopicSaved(name);

  function toggleSaved(): void {
    // Asks again at the moment of the click, because the library may have changed the topic since
    // the head was drawn.
    if (isTopicSaved(name)) unsaveTopicBookmark(name);
    else void saveTopicBookmark(name);
    refreshTopicHead();
  }

  function sendToTray({ detail }: MouseEvent): void {
    // `detail` is the number of clicks in a row, so the second half of a double click does not
    // send the topic twice. A press by keyboard has 0 and passes.
    if (!window.BuilderTray || detail > 1) return;
    const way = { source: SOURCE, link: linkOf({ type: 'topic', id: name }) };
    // A null means that the tray has not taken the text, and the button then keeps its label.
    if (window.BuilderTray.pushText(name, passagesOfTopic(topic), way) !== null) onSent();
  }

  return html`<hgroup>
      <h2 tabindex="-1">${name}</h2>
      <p class="hub-hint"><span class="hub-badge hub-accent">${categoryOf(topic)}</span> ${topicCounts(total, subTopics.length)}</p>
      ${otherNameLine(asked, name)}
    </hgroup>
    <div class="hub-actions">
      <button type="button" id="topicBookmark" class="hub-btn-small ${isSaved ? 'saved hub-btn-on' : ''}"
        title=${isSaved ? 'Remove from library' : 'Save this topic'} @click=${toggleSaved}>${isSaved ? '★ Saved' : '☆ Save topic'}</button>
      <button type="button" id="topicToTray" class="hub-btn-small" title="Send to Builder Tray"
        @click=${sendToTray}>${isSent ? '✓ Sent' : '＋ Builder Tray'}</button>
      <a class="hub-btn-secondary hub-btn-small" title="Open in Builder"
        href="/builder/#topic=${encodeURIComponent(name)}">Open in Builder →</a>
      <button type="button" class="hub-btn-small" aria-label=${isCollapsed ? 'Expand all sub-topics' : 'Collapse all sub-topics'}
        @click=${toggleAll}>${isCollapsed ? '▸ Expand All' : '▾ Collapse All'}</button>
      ${menu}
    </div>`;
}

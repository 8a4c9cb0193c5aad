/*
 * Draws the Topical Explorer dialog: its head, the row of tabs and the body of the chosen tab,
 * which is search, A–Z list or saved searches. Everything comes from one object that is put
 * together for each drawing, and every button or field reports to the given actions, so nothing is
 * remembered here. The search and A–Z tabs both need the topic index, and share one view for the
 * time until it is loaded or has failed. Topic cards are plain links, which whoever owns the
 * dialog may follow in its own way.
 */
import { keyed } from 'lit-html/directives/keyed.js';
import { live } from 'lit-html/directives/live.js';
import { countOf } from '../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type Choice, choiceButtons, filterChips } from '../../lib/ui/choices';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { noneYet } from '../../lib/ui/none-yet';
import { closeButtonView } from '../../lib/ui/overlays/dialog';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { type Tab, tabList } from '../../lib/ui/tabs';
import type { Answer } from '../../shared/quick-answers/answers';
import { LETTERS, topicsUnder, topicUrl } from '../core/browse';
import { CATEGORY_CHOICES, categoryLabel, categoryOf } from '../core/categories';
import { isReceived, type SavedRecord } from '../core/saved-items';
import type { TopicMatch } from '../core/search';
import type { TopicIndexEntry } from '../core/topic-files';
import {
  categorySelect,
  categoryTag,
  type FoundVerses,
  TOPICS_FAILED,
  topicCardText,
  topicCounts,
  typedVerses,
  withVerses,
} from '../core/views';
import type { ModalTab, SearchedTopics } from './types';

/**
 * The index and the search function are optional because they come with the loaded topics. The
 * views take a missing index as the sign that loading isn't done.
 */
export interface ModalState extends Partial<SearchedTopics> {
  tab: ModalTab;
  /** As it stands in the box. */
  query: string;
  /** One choice for the search and for the A–Z list. */
  category: string;
  /**
   * Counts only as long as there is no index: once that is there, the failure is no longer drawn.
   */
  hasFailed?: boolean;
  /** None while nothing is asked. */
  matches?: TopicMatch[];
  /** What the top search finds for the text. */
  answers?: Answer[];
  /**
   * Both null and undefined leave its place empty.
   */
  ofTheDay?: TopicIndexEntry | null;
}

/**
 * The state with two things that are kept elsewhere and added at each drawing.
 */
interface Shown extends ModalState {
  letter: string;
  saved: SavedRecord[];
}

export interface ModalActions {
  close(): void;
  chooseTab(tab: ModalTab): void;
  chooseCategory(category: string): void;
  chooseLetter(letter: string): void;
  type(text: string): void;
  search(): void;
  save(): void;
  run(record: SavedRecord): void;
  remove(record: SavedRecord): void;
}

/**
 * One list serves both the tab buttons and the body, so a new tab needs its name in the type and
 * one entry here. The view functions can be named before they are declared, since function
 * declarations are hoisted.
 */
const tabs: (Tab<ModalTab> & { view(shown: Shown, actions: ModalActions): unknown })[] = [
  { name: 'search', label: 'Search', view: searchTab },
  { name: 'browse', label: 'A–Z Browse', view: browseTab },
  { name: 'saved', label: 'Saved', view: savedTab },
];

export function modalView(shown: Shown, actions: ModalActions) {
  return html`<div class="hub-modal wide zan-te-panel">
    <div class="hub-modal-head">
      <h2>✧ Topical Explorer</h2>
      ${closeButtonView(actions.close)}
    </div>
    ${tabList({ tabs, selected: shown.tab, onSelect: actions.chooseTab, label: 'Views', className: 'zan-te-tabs', tabClass: 'zan-te-tab' })}
    <div class="hub-modal-body zan-te-body" role="tabpanel">
      ${tabs.find(({ name }) => name === shown.tab)?.view(shown, actions)}
    </div>
  </div>`;
}

/**
 * The text box follows the state through the live directive, so that emptying the query in the
 * state also empties a box in which the user has typed. Typing and pressing Enter are separate
 * actions: the first may wait, the second searches at once. The waiting view stands above the
 * results, and the field can be used before the index has come.
 */
function searchTab(shown: Shown, actions: ModalActions) {
  const { query, category, ofTheDay } = shown;
  return html`<div class="hub-actions zan-te-row">
      <input type="text" id="zan-te-q" autofocus autocomplete="off" aria-label="Question or topic"
        placeholder='Ask a question: try "forgiving enemies" or faith AND love' .value=${live(query)}
        @input=${(event: Event) => actions.type(fieldValue(event))}
        @keydown=${({ key }: KeyboardEvent) => key === 'Enter' && actions.search()}>
      ${categorySelect({ id: 'zan-te-cat', allLabel: 'All categories', category, onChange: actions.chooseCategory })}
      <button type="button" id="zan-te-save" @click=${actions.save}>☆ Save</button>
    </div>
    <p class="hub-hint zan-te-tip"><b>Try:</b> a natural question ("verses about anger and forgiveness"), a keyword
      ("grace"), <code>AND</code> ("faith AND works"), <code>OR</code> ("joy OR peace"), <code>-exclude</code>, or
      <code>"quoted phrases"</code>.</p>
    <div id="zan-te-otd">${ofTheDay ? topicOfTheDay(ofTheDay) : nothing}</div>
    ${waitingForIndex(shown, actions)}
    <div id="zan-te-results">${foundView(shown)}</div>`;
}

function foundView({ query, category, index, matches, answers }: Shown) {
  // Matches that are present, even an empty list, mean that the search has answered. The answers
  // of the top search are passed on for the category "all" only; under any other category an empty
  // list takes their place.
  if (matches) return results(matches, typedVerses(query, category === 'all' ? answers : []));
  // Without the index the waiting view already shows a loading state, so a second one is drawn
  // only when the index is there and a query other than blanks has no matches yet.
  return index && query.trim() ? loadingState() : nothing;
}

/**
 * Retrying is simply the search action, which loads the topics again as long as they are missing.
 */
function waitingForIndex({ index, hasFailed }: Shown, { search }: ModalActions) {
  if (index) return nothing;
  return hasFailed ? failedState(TOPICS_FAILED, { retry: search }) : loadingState();
}

function topicOfTheDay(topic: TopicIndexEntry) {
  const { n, r, e } = topic;
  return html`<div class="hub-card hub-edge hub-accent zan-te-otd">
    <p class="hub-eyebrow hub-accent">✦ Topic of the Day</p>
    <a class="hub-title hub-card-link" href=${topicUrl(n)}>${n}</a>
    <small>${topicCounts(r, e)} · ${categoryTag(categoryOf(topic))}</small>
  </div>`;
}

/**
 * The count covers topics, not verses. With 0 topics and 2 verses the cards are drawn and the
 * count is hidden; only when both are lacking does the empty state appear.
 */
function results(matches: TopicMatch[], verses: FoundVerses) {
  const topics = matches.map(({ name, category, refs, entries }) =>
    topicCard(name, category, topicCounts(refs, entries)),
  );
  const cards = withVerses(topics, verses);
  if (cards.length === 0) return emptyState('No matching topics. Try broader terms or drop filters.');
  return html`<p class="hub-hint zan-te-count" role="status" ?hidden=${topics.length === 0}>${countOf(topics.length, 'topic')} matched</p>
    <div class="hub-cards compact">${cards}</div>`;
}

/**
 * A link and not a button, so it can also be opened in a new tab. The dialog's keyboard handling
 * looks for links in the letter list, so the element matters there too.
 */
function topicCard(name: string, category: string, counts: string) {
  return html`<a class="hub-card zan-te-card" href=${topicUrl(name)}>${topicCardText(name, category, counts)}</a>`;
}

/**
 * Categories and letters are turned into pairs of value and label; for a letter both are the same.
 * The category chosen here is the one of the search tab, and changing it changes both.
 */
function browseTab(shown: Shown, actions: ModalActions) {
  const { index, letter, category } = shown;
  const categories = CATEGORY_CHOICES.map((choice): Choice<string> => [choice, categoryLabel(choice)]);
  const letters = LETTERS.map((choice): Choice<string> => [choice, choice]);
  // The key joins letter and category, as in "Aall" for the letter A and all categories. When it
  // changes, lit-html discards the old list and builds a new one instead of reusing its elements,
  // so nothing like focus is carried over to another topic. A redraw with the same key keeps the
  // elements.
  return html`${filterChips('Category', categories, category, actions.chooseCategory)}
    <div class="zan-te-letters hub-letters" role="group" aria-label="First letter">${choiceButtons(letters, (choice) => choice === letter, actions.chooseLetter, 'hub-btn-quiet')}</div>
    ${waitingForIndex(shown, actions)}
    <div id="zan-te-letter">${index ? keyed(letter + category, letterList(topicsUnder(index, letter, category))) : nothing}</div>`;
}

/**
 * The counts here are given the number of references alone, without the entries that the search
 * results add.
 */
function letterList(topics: TopicIndexEntry[]) {
  if (topics.length === 0) return emptyState('No topics under this letter/category.');
  return html`<div class="hub-cards compact">${topics.map((topic) => topicCard(topic.n, categoryOf(topic), topicCounts(topic.r)))}</div>`;
}

/**
 * Removing a row moves the next one up under the pointer, where the second click of a double click
 * would land. The listener sits on the list and so covers the buttons of all rows.
 */
function savedTab({ saved }: Shown, actions: ModalActions) {
  if (saved.length === 0) return noneYet('No saved searches yet. Save one from the Search tab.');
  return html`<ul class="hub-list" @click=${ignoreSecondClick}>${saved.map((record) => savedRow(record, actions))}</ul>`;
}

/**
 * A saved search. The research library's topics stand in the same list, and have a name in place of a query; so does what
 * friends have sent.
 */
function savedRow(record: SavedRecord, { run, remove }: ModalActions) {
  // A record that stands for a topic has no query, so the quotation marks in its row stay empty
  // and the name beside the category tells what it is.
  const { q = '', cat, n, title } = record;
  const name = q ? isReceived(record) && phrase('Shared') : (title ?? n ?? '');
  return html`<li class="hub-row zan-te-saved">
    <span class="hub-row-main">"${q}" <small>${cat || 'all'}${name && ` · ${name}`}</small></span>
    <button type="button" class="hub-btn-small" @click=${() => run(record)}>Run</button>
    <button type="button" class="hub-icon-btn" title="Remove" aria-label="Remove ${q || name}"
      @click=${() => remove(record)}>✕</button>
  </li>`;
}

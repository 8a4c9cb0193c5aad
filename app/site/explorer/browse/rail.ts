/*
 * Draws the browsing rail: category chips, letter keys, the topics that fit both, and the topic of
 * the day. A choice is written into the shared `chosen`, and then the chips, the keys and the list
 * are drawn again from it. While there is no index, a choice starts the loading instead, so after
 * a failure a click on a letter tries again just as the retry button does.
 */
import { counted } from '../../lib/basics/wording';
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { type Choice, choiceButtons } from '../../lib/ui/choices';
import { emptyState, failedState, loadingState } from '../../lib/ui/states';
import { oneTabStop } from '../../lib/ui/tab-stop';
import { LETTERS, topicOfDay, topicsUnder } from '../../topics/core/browse';
import { CATEGORY_CHOICES, categoryLabel, categoryOf } from '../../topics/core/categories';
import { loadIndex } from '../../topics/core/files';
import type { TopicIndexEntry } from '../../topics/core/topic-files';
import { TOPICS_FAILED, topicCounts } from '../../topics/core/views';
import { categorySign, topicRow } from '../topic/topic-row';
import { openTopic } from '../topic/topic-view';

/**
 * How many topics stand in a group. The browser passes over one that is out of sight as a whole when it lays out the
 * page.
 */
const GROUP_SIZE = 16;

const chosen = { category: 'all', letter: 'A' };
/**
 * Stays undefined until a load succeeds, which is how choose() knows whether it can draw or must
 * load first.
 */
let index: TopicIndexEntry[] | undefined;

oneTabStop(elementById('cats'), 'button');
oneTabStop(elementById('letters'), 'button');
/**
 * Called after each redraw, so that Tab enters a new list at its first topic and not at the place
 * reached in the old one.
 */
const stopAtTopic = oneTabStop(elementById('letterList'), 'button', 'column');

/** Starts the rail: the topics by category and letter, and the topic of the day. */
export async function startBrowseRail(): Promise<void> {
  drawChoices();
  render(loadingState('Loading', { compact: true }), elementById('otd'));
  try {
    index = await loadIndex();
    // Uses what is chosen by now, which may differ from what was chosen when the loading began.
    renderLetterList();
    render(topicOfDayView(topicOfDay(index)), elementById('otd'));
  } catch {
    // The retry runs the whole start again, so it fills the letter list as well as this place.
    render(failedState(TOPICS_FAILED, { compact: true, retry: startBrowseRail }), elementById('otd'));
  }
}

function choose(change: Partial<typeof chosen>): void {
  // Replaces only what the change names: a new letter keeps the category, and the other way round.
  Object.assign(chosen, change);
  drawChoices();
  if (index) renderLetterList();
  else startBrowseRail();
}

function drawChoices(): void {
  const categories = CATEGORY_CHOICES.map((category): Choice<string> => {
    const label = categoryLabel(category);
    return [
      category,
      html`<span aria-hidden="true">${categorySign(category)}</span> ${label}`,
      { title: label },
    ];
  });
  const letters = LETTERS.map((letter): Choice<string> => [letter, letter]);
  const chips = choiceButtons(
    categories,
    (category) => category === chosen.category,
    (category) => choose({ category }),
  );
  const keys = choiceButtons(
    letters,
    (letter) => letter === chosen.letter,
    (letter) => choose({ letter }),
    'hub-btn-quiet',
  );
  render(chips, elementById('cats'));
  render(keys, elementById('letters'));
}

function renderLetterList(): void {
  // Drops a topic with the same name as the one before it. Only neighbours are compared, so equal
  // names must stand together. The comparison is with the unfiltered array, so of three in a row
  // the first alone stays; at place 0 there is no neighbour, and the topic is kept.
  const topics = topicsUnder(index ?? [], chosen.letter, chosen.category).filter(
    ({ n }, place, sorted) => n !== sorted[place - 1]?.n,
  );
  const row = (topic: TopicIndexEntry) => {
    const { n, r, e } = topic;
    const category = categoryOf(topic);
    const line = phrase(`${category} · ${counted(r, 'ref')} · ${counted(e, 'sub-topic')}`);
    return html`<button type="button" class="hub-row compact" @click=${() => openTopic(n)}>${topicRow(n, category, line)}</button>`;
  };
  // Forty topics, for example, make ceil(40 / 16) = 3 groups, of 16, 16 and 8 rows.
  const groups = Array.from({ length: Math.ceil(topics.length / GROUP_SIZE) }, (_, place) => {
    const group = topics.slice(place * GROUP_SIZE, (place + 1) * GROUP_SIZE);
    return html`<div class="exp-letter-group" style="--rows: ${group.length}">${group.map(row)}</div>`;
  });
  const list = elementById('letterList');
  const none = emptyState('No topics under this letter/category.', { compact: true });
  render(topics.length > 0 ? groups : none, list);
  // The list element outlives the redraw and would otherwise keep the scroll position of the
  // former letter.
  list.scrollTop = 0;
  stopAtTopic(list.querySelector('button'));
}

function topicOfDayView(topic: TopicIndexEntry | null) {
  if (!topic) return emptyState('No topic today.', { compact: true });
  return html`<button type="button" class="hub-card exp-topic-of-day" @click=${() => openTopic(topic.n)}>
    <span class="hub-title">${topic.n}</span>
    <small>${topicCounts(topic.r, topic.e)} · ${phrase(categoryOf(topic))}</small>
  </button>`;
}

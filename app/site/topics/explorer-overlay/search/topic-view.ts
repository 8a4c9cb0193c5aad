/*
 * Builds the page of one topic inside the panel: the way back, the title with its counts, and a
 * block for each sub-topic. The frame is returned as a template, while the blocks go into two
 * plain elements that are handed to the filling code and placed in the template as they are. The
 * filling code calls back here for each block, and each citation in it becomes a verse card. Links
 * to other topics, comparing and memorizing all go out through the given actions.
 */
import { counted } from '../../../lib/basics/wording';
import { type BookPassage, writePassage } from '../../../lib/bible/references';
import { html, nothing, render } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { refsOfTopic, topicUrl } from '../../core/browse';
import { categoryOf } from '../../core/categories';
import { citationsOf } from '../../core/citations';
import { fillSubTopics, type SubTopic } from '../../core/sub-topics';
import type { TopicEntry } from '../../core/topic-files';
import { categoryTag, otherNameLine, topicCounts } from '../../core/views';
import { VERSES_FAILED, verses } from '../verses';
import { blockHead, copyAllButton, verseAction, verseCard } from '../views';

/** The other tabs' lists, to which a verse can be added. */
export interface VerseLists {
  /**
   * Takes the reference as text, as written from the passage on the card.
   */
  compare(ref: string): unknown;
  memorize(ref: string): unknown;
}

interface TopicActions extends VerseLists {
  /** The name that has led to the topic. */
  asked: string;
  openTopic(name: string): unknown;
  back(): void;
}

/** The view of a topic. Its verses come into it by themselves, for as long as it is on the page. */
export function topicView(topic: TopicEntry, actions: TopicActions) {
  // The count in the heading and the button that copies all references use this same list, though
  // the button drops duplicates, so it may copy fewer than the count says.
  const refs = refsOfTopic(topic);
  // These elements are new at each call, and the filling starts again with them. Calling this
  // again is therefore more than a redraw: blocks that were already there are built anew.
  const list = document.createElement('div');
  const foot = document.createElement('div');
  const block = (subTopic: SubTopic) => createBlock(subTopic, actions);
  fillSubTopics(topic, { list, foot, verses, createBlock: block, failure: VERSES_FAILED });
  return html`<nav class="hub-hint zan-eov-crumbs">
      <button type="button" class="hub-btn-text hub-accent" @click=${actions.back}>← Back to search</button>
      <span aria-hidden="true">›</span> ${topic.n}
    </nav>
    <header class="hub-head zan-eov-title">
      <hgroup>
        <h3 class="hub-title large">${topic.n}</h3>
        <p class="hub-hint">${categoryTag(categoryOf(topic))} · ${topicCounts(refs.length, topic.e.length)}</p>
        ${otherNameLine(actions.asked, topic.n)}
      </hgroup>
      <div class="hub-actions">
        <a class="hub-btn-secondary hub-btn-small" href=${topicUrl(topic.n)} target="_blank" rel="noopener">Open in full Explorer</a>
        ${copyAllButton(() => citationsOf(refs))}
      </div>
    </header>
    ${list}${foot}`;
}

/**
 * Gives back a finished element, not a template, as it is placed by the filling code. With a count
 * of 0 and a topic to see also, only the heading and the link stand there; with a count of 0 and
 * no such topic, the notice does. With a count of 3, the list is drawn and the heading gets its
 * count.
 */
function createBlock({ heading, count, citations, seeAlso }: SubTopic, actions: TopicActions): HTMLElement {
  const block = document.createElement('section');
  block.className = 'zan-eov-block zan-eov-sub-topic';
  // Hands the number of verses to the stylesheet as a custom property.
  block.style.setProperty('--verses', String(count));
  const view = html`${blockHead(heading, count > 0 ? counted(count, 'ref') : undefined)}
    ${seeAlso ? verseAction(phrase`See also: ${seeAlso} →`, () => actions.openTopic(seeAlso), true) : nothing}
    ${count > 0 ? html`<ul class="hub-list">${citations.map((citation) => topicVerse(citation, actions))}</ul>` : nothing}
    ${count > 0 || seeAlso ? nothing : html`<p class="hub-hint">No verses in this sub-topic.</p>`}`;
  render(view, block);
  return block;
}

/**
 * The card reads its text at once from the books already loaded, so the book of this passage must
 * be there before the block is created. Both added buttons send the written reference, not the
 * passage.
 */
function topicVerse(passage: BookPassage, { compare, memorize }: VerseLists) {
  const ref = writePassage(passage);
  return verseCard({
    passage,
    missing: '(verse text unavailable)',
    labels: { inReader: '⌂ Open in reader', toReader: '⌂ Open Study Bible', toTray: '▼ To Builder Tray' },
    moreActions: [
      verseAction('⇄ Compare', () => compare(ref)),
      verseAction('◎ Memorize', () => memorize(ref)),
    ],
  });
}

/*
 * Builds the foldable card of one sub-topic, with a row for each of its citations. The verse text
 * comes from books already in memory, so a card has to be created after its books are loaded if it
 * is to show their text. A click on a reference opens the verse panel, while the other controls of
 * a row hand the passage to the reader, the comparison or the action menu. Opening another topic
 * is left to a callback, since the topic view itself imports this module.
 */
import { counted } from '../../lib/basics/wording';
import { versesOf } from '../../lib/bible/passage';
import { writePassage } from '../../lib/bible/references';
import { numberedText, textByLines } from '../../lib/bible/verse-text';
import { readerLink } from '../../lib/links/resource';
import { html, nothing, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import type { SubTopic } from '../../topics/core/sub-topics';
import { excerptView } from '../../topics/core/views';
import { explorer } from '../frame/page-names';
import { verses } from '../study/verses';
import { compareButton, markCompareButtons } from './compare';

export function createSubTopicCard(
  subTopic: SubTopic,
  openTopic: (name: string) => unknown,
): HTMLDetailsElement {
  const { title, heading, count, citations, seeAlso } = subTopic;
  const card = document.createElement('details');
  card.className = 'exp-sub-card';
  card.style.setProperty('--verses', String(count));
  const seeAlsoView = (name: string) =>
    html`<button type="button" class="hub-btn-text hub-accent" @click=${() => openTopic(name)}>See also: ${name} →</button>`;
  render(
    html`<summary class="exp-sub-head">
        <span>${heading}</span> ${count > 0 ? html`<small class="count">${counted(count, 'ref')}</small>` : nothing}
      </summary>
      ${seeAlso ? seeAlsoView(seeAlso) : nothing}
      ${citations.map((citation) => verseRow(citation, title))}
      ${count > 0 || seeAlso ? nothing : html`<p class="hub-hint">No verses in this sub-topic.</p>`}`,
    card,
  );
  // The buttons exist only after the render above. Marking them here lets a new card show verses
  // that were chosen for comparison earlier.
  markCompareButtons(card);
  return card;
}

function verseRow(citation: SubTopic['citations'][number], sub: string) {
  const { book, c, v, topicRef } = citation;
  const disp = writePassage(citation);
  // Read once, when the row is made: a book that arrives later does not change this row. An
  // unloaded book gives no rows, and the excerpt then falls back to the message below.
  const rows = verses.loaded(book.id) ?? [];
  const missing = '(verse text unavailable)';
  // This and the next one are functions so that the full text is put together only when an action
  // or the comparison asks for it, and not for each row drawn.
  const passage = () => ({ rows: versesOf(rows, citation) });
  const whole = () => ({ disp, txt: numberedText(passage()) || missing, sub });
  const actions = window.QvActions?.trigger(
    () => ({ type: 'verse', ref: disp, text: textByLines(passage()), meta: { source: 'Explorer' } }),
    { ariaLabel: phrase`Actions for ${disp}`, title: 'Actions' },
  );
  const link = readerLink(disp);
  function openPanel(event: Event): void {
    // In the split view, the reader in the other pane has taken the click.
    if (event.defaultPrevented) return;
    event.preventDefault();
    // A citation of a whole chapter, such as Psalm 23, has no verse, so the panel starts at verse
    // 1.
    explorer.openVersePanel(disp, book.id, c, v ?? 1);
  }
  return html`<div class="exp-verse-row" data-vref=${topicRef}>
    <a class="exp-verse-ref hub-ref" href=${link} @click=${openPanel}>${disp}</a>
    <p class="hub-quote vtxt">${excerptView(rows, citation) ?? phrase(missing)}</p>
    <div class="hub-actions">
      <a class="hub-btn-text" href=${link} target="_blank" rel="noopener">Open in Reader</a>
      ${compareButton(disp, whole)} ${actions}
    </div>
  </div>`;
}

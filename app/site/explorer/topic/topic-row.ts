/*
 * Draws what stands inside a topic's row: a sign for its category, the name with a line below it,
 * and an arrow. The signs are hidden from screen readers, and a category without a sign of its own
 * gets a dot.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';

const CAT_ICONS = new Map([
  ['all', '✧'],
  ['doctrine', '✦'],
  ['virtues', '★'],
  ['sins', '⚠'],
  ['people', '◉'],
  ['places', '◈'],
  ['events', '⬡'],
  ['worship', '♪'],
  ['prophetic', '◎'],
]);

export const categorySign = (category: string) => CAT_ICONS.get(category) ?? '·';

/** The content of a row that opens a topic. */
export function topicRow(name: string, category: string, line: string) {
  return html`<span class="exp-sign" aria-hidden="true">${categorySign(category)}</span>
    <span class="hub-row-main"><span class="exp-topic-name">${name}</span> <small>${phrase(line)}</small></span>
    <span class="exp-sign" aria-hidden="true">›</span>`;
}

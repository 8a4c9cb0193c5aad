/*
 * Turns raw search results into topic cards, joins verse cards to them and puts both on the page.
 * Each result is first reduced to a plain match with numeric counts, and the cards are built from
 * what is left after filtering. The status line and the result area are separate elements, so each
 * outcome has to fill or empty both.
 */
import { nounFor } from '../../lib/basics/wording';
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import { type FoundVerses, topicCounts, withVerses } from '../../topics/core/views';
import { empty, showIn } from '../frame/elements';
import { reducedMatch, type StoredMatch } from './match';
import { topicRow } from './topic-row';
import { openTopic } from './topic-view';

const NO_VERSES: FoundVerses = { cards: [], after: 0 };

/**
 * Lists the topics that a search has found. `stored` marks those of an earlier search, of which only the first may have
 * been kept. `verses` are those that were typed or that answer a question.
 */
export function renderMatchList(
  found: unknown[],
  {
    total = 0,
    stored = false,
    verses = NO_VERSES,
  }: { total?: number; stored?: boolean; verses?: FoundVerses } = {},
): void {
  // The first of several matches with one name stays, and the order is kept: GRACE, MERCY, GRACE
  // becomes GRACE, MERCY. A name that was no text has become empty by now and drops out too.
  const matches = found
    .map(reducedMatch)
    .filter(({ name }, place, all) => name && all.findIndex((one) => one.name === name) === place);
  const cards = matchCards(matches, verses);
  if (cards.length === 0) {
    empty('qstatus');
    showIn('qresults', emptyState('No matching topics. Try broader terms, drop filters, or use OR / -word.'));
    return;
  }
  // A total of 0 counts as not given. With a total of 120 and 40 matches the line says 120; with
  // verses alone the count stays 0 and the line is emptied.
  const count = total > 0 ? total : matches.length;
  if (count > 0) {
    showIn(
      'qstatus',
      html`<b>${count}</b> ${phrase(nounFor(count, 'topic'))} matched${phrase(stored ? ' (restored)' : '')} — tap any topic to see sub-topics and verses`,
    );
  } else {
    empty('qstatus');
  }
  showIn('qresults', html`<div class="hub-cards exp-matches">${cards}</div>`);
}

export const matchCards = (matches: StoredMatch[], verses: FoundVerses): unknown[] =>
  withVerses(matches.map(matchView), verses);

function matchView({ name, category, refs = 0, entries = 0 }: StoredMatch) {
  const kind = category || 'other';
  return html`<button type="button" class="hub-card exp-match" data-name=${name} data-result-name=${name}
    @click=${() => openTopic(name)}>${topicRow(name, kind, phrase(`${kind} · ${topicCounts(refs, entries)}`))}</button>`;
}

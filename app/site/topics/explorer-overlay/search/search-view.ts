/*
 * Draws the search view of the panel as a lit-html template: the question field, the category
 * choice, suggestions, the AI answer and the matching topics. It holds no state of its own. What
 * shows comes from the given state, and what the user does goes out through the given actions, so
 * the picture changes only when it is drawn again with another state. An undefined list of matches
 * means that no search has answered yet, while an empty one means that nothing was found.
 */
import { live } from 'lit-html/directives/live.js';
import type { Answer } from '../../../lib/ask/answer';
import { nounFor } from '../../../lib/basics/wording';
import { fieldValue, html, nothing } from '../../../lib/page/page';
import { phrase } from '../../../lib/page/translate';
import { emptyState, failedState, loadingState } from '../../../lib/ui/states';
import type { Answer as FoundAnswer } from '../../../shared/quick-answers/answers';
import type { TopicMatch } from '../../core/search';
import {
  categorySelect,
  TOPICS_FAILED,
  topicCardText,
  topicCounts,
  typedVerses,
  withVerses,
} from '../../core/views';
import { answerCard } from './answer-view';

export interface SearchState {
  /** As it stands in the box. */
  text: string;
  category: string;
  /** Not while the box is empty. */
  isAsked?: boolean;
  /** The topic that the text of the last search names. */
  named?: string;
  /** Those of the last search that has answered. */
  matches?: TopicMatch[];
  /**
   * While there are no matches, this keeps the loading state away, so that the failure and its
   * retry button stand alone.
   */
  hasFailed?: boolean;
  answer?: Answer;
  /** The last whole answer to the same question: asked anew, it stays until there is a better one. */
  earlier?: Answer;
  /** What the top search finds for the text. */
  found?: FoundAnswer[];
}

export interface SearchActions {
  type(text: string): void;
  search(change?: Partial<SearchState>): void;
  suggest(text: string): void;
  ask(): void;
  openTopic(name: string): void;
}

const SUGGESTIONS = [
  'God',
  'forgiving enemies',
  'faith and love',
  'anger',
  'holy spirit baptism',
  'grace and works',
  'fear not',
  'second coming',
];

export function searchView(state: SearchState, actions: SearchActions) {
  // The empty default for the matches serves the status line only. The state itself goes on to the
  // results, which must still tell undefined from empty.
  const { text, category, isAsked, named, matches = [], hasFailed, answer, earlier } = state;
  // The words arrive translated, so what the button says is also what it hands to the search.
  const suggestion = (words: string) =>
    html`<button type="button" class="hub-chip" @click=${() => actions.suggest(words)}>${words}</button>`;
  // The live directive compares the text with what the box really holds, not with what was last
  // drawn, so a text set from the state replaces typed characters even if it equals the last drawn
  // one. An answer with an error is drawn first, with the earlier answer kept below it.
  return html`<div class="zan-eov-row hub-field-row zan-eov-search" role="search">
      <input type="text" id="eqbox" autofocus autocomplete="off" placeholder="Ask a question or search a topic"
        aria-label="Question or topic" .value=${live(text)}
        @input=${(event: Event) => actions.type(fieldValue(event))}
        @keydown=${({ key }: KeyboardEvent) => key === 'Enter' && actions.search()}>
      ${categorySelect({ id: 'eqcat', allLabel: 'All', category, onChange: (chosen) => actions.search({ category: chosen }) })}
    </div>
    <div class="hub-chips zan-eov-suggestions">${SUGGESTIONS.map((words) => suggestion(phrase(words)))}</div>
    <div id="eqqatop" class="hub-actions zan-eov-question" ?hidden=${!isAsked}>${isAsked ? questionBar(named, actions) : nothing}</div>
    <div id="eqanswer">${answer ? answerCard(answer) : nothing}${answer?.error && earlier ? answerCard(earlier) : nothing}</div>
    ${hasFailed ? failedState(TOPICS_FAILED, { compact: true, retry: () => actions.search() }) : nothing}
    <p id="eqstatus" class="hub-hint" role="status" ?hidden=${matches.length === 0}><b>${matches.length}</b> ${phrase(nounFor(matches.length, 'topic'))} matched — tap any to see verses</p>
    <div id="eqresults">${results(state, actions)}</div>
    <p class="hub-hint zan-eov-tip">Tip: tap a topic to open sub-topics and verses right here. Ask a real question ("where is speaking in tongues in the Bible") for a smart topical match.</p>`;
}

/**
 * A text that names a topic is labelled as one and shows that name in a badge; anything else
 * counts as a question. The AI can be asked in both cases.
 */
function questionBar(named: string | undefined, { ask }: SearchActions) {
  return html`<span class="hub-eyebrow">${named ? 'Topic' : 'Question'}</span>
    ${named ? html`<span class="hub-badge hub-accent">${named}</span>` : nothing}
    <button type="button" id="eqAskBtn" class="hub-btn-primary hub-btn-small" @click=${ask}>Ask AI</button>`;
}

function results({ text, isAsked, matches, found, hasFailed }: SearchState, { openTopic }: SearchActions) {
  // Without matches there are three cases: nothing asked draws nothing, a failed search leaves the
  // message to the failure view, and only a search still under way shows as loading.
  if (!matches) return isAsked && !hasFailed ? loadingState('Loading topic index…') : nothing;
  const card = ({ name, category, refs, entries }: TopicMatch) =>
    html`<button type="button" class="hub-card zan-eov-match" @click=${() => openTopic(name)}>
      ${topicCardText(name, category, topicCounts(refs, entries))}
    </button>`;
  // Verses join the topic cards before the check for emptiness. With 0 topics and 1 verse the
  // verse is shown, not the empty state, while the status line stays hidden because it counts
  // topics alone.
  const cards = withVerses(matches.map(card), typedVerses(text, found));
  if (cards.length === 0) return emptyState('No matching topics. Try broader terms or OR / -word.');
  return html`<div class="hub-cards compact">${cards}</div>`;
}

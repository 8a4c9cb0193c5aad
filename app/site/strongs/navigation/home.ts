/*
 * Draws the start view of the concordance and fills the row of quick words, both with buttons that
 * start a search through `strongs.doSearch`. Showing the start view first sets the mode in the
 * shared state, then enters the visit in the history, then draws.
 */
import { elementById, html, render } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { prepareAnswers } from '../../topics/core/answers';
import { showAnew } from '../content';
import { strongs } from '../page-names';
import { startQuery, state } from '../state';
import { historyRecorder } from './history';

/**
 * Used twice, in the quick row and in the first row of examples, so a change here shows in both.
 */
const QUICK_WORDS = ['God', 'Lord', 'Jesus', 'Spirit', 'love', 'grace', 'faith', 'repent', 'baptize', 'holy'];

/**
 * Each inner list becomes a row of its own: single words, phrases, Strong's numbers.
 */
const EXAMPLES = [
  [...QUICK_WORDS, 'kingdom', 'blood'],
  ['holy ghost', 'Jesus Christ'],
  ['G2424', 'G4151', 'H3068', 'H430', 'G3056', 'H7307'],
];

export function fillQuickWords(): void {
  render(QUICK_WORDS.map(searchLink), elementById('quickWords'));
}

export function renderConcHome(): void {
  // The query stays, so that a lexicon's tab can return to the entry that was left.
  startQuery('home', state.query);
  // The entry has a null query although `state.query` is kept, so the address names no search and
  // going back to it leads home.
  historyRecorder()({ view: 'home', query: null });
  showAnew(homeView);
  // Getting them ready takes longer than typing a word.
  requestIdleCallback(() => void prepareAnswers());
}

function homeView() {
  const { verses, words, tagged, uniqueEng, uniqueStrong, greekLex, hebrewLex } = META.counts;
  // Each key is both the label and the text given to `phrase`, and the order of the keys is the
  // order on the page.
  const figures = {
    Verses: verses,
    'Words Indexed': words,
    "Strong's-Tagged": tagged,
    'Unique English': uniqueEng,
    "Unique Strong's": uniqueStrong,
    'Lexicon Entries': greekLex + hebrewLex,
  };
  return html`<div class="st-text">
    <h2>KJV Exhaustive Concordance</h2>
    <p>
      Search for a word, such as <i>grace</i>, to see every verse in which it stands; for several, such as
      <i>holy ghost</i>, to find the verses that hold them all; or for a Strong's number, such as <i>G26</i>, to read its
      lexicon entry. Every entry comes with a canon heatmap, a word family tree and an AI deep word study.
    </p>
    <div class="hub-card">
      <div class="hub-stats">
        ${Object.entries(figures).map(
          ([label, count]) =>
            html`<div><strong>${count.toLocaleString()}</strong><small>${phrase(label)}</small></div>`,
        )}
      </div>
    </div>
    <h3>Try these searches</h3>
    ${EXAMPLES.map((texts) => html`<div class="hub-chips">${texts.map(searchLink)}</div>`)}
  </div>`;
}

/**
 * The search runs at the press, with the very text that the button shows.
 */
function searchLink(text: string) {
  return html`<button type="button" class="hub-chip" @click=${() => strongs.doSearch(text)}>${text}</button>`;
}

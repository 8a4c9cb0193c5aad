/*
 * Draws the dictionary's start page and its lists of entries, for a category, a letter or a
 * search. A list goes from the view state through currentList to one heading and up to two groups
 * of cards. Two things arrive late: the lexicon's words, which are kept here and cause a new
 * drawing, and the answers from other topics, which are awaited inside the template. A search in
 * original letters that finds nothing is tried once more in English letters.
 */
import { until } from 'lit-html/directives/until.js';
import { missingFor } from '../../lib/bible/absent-books';
import { loadLexiconWords, NO_LEXICON_WORDS } from '../../lib/bible/lexicon-words';
import { hasOriginalLetters, inEnglishLetters } from '../../lib/bible/original-letters';
import { passagesSought } from '../../lib/bible/references';
import { isSentence } from '../../lib/bible/text-search';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { ignoreSecondClick } from '../../lib/ui/double-click';
import { emptyState, loadingState } from '../../lib/ui/states';
import { createFieldAnswers } from '../../topics/core/answers';
import { answerChips, typedVerses } from '../../topics/core/views';
import type { WordStudyEntry } from '../dictionary';
import { getNote } from '../notes/editor';
import { page } from '../page-names';
import { countIn, currentList, entriesAbout, inLanguage, type Listed } from './listing';
import { breadcrumb, entryLink } from './pieces';
import type { ViewState } from './view-state';

/**
 * The header counts the whole dictionary, while the cards count what the language filter admits. A
 * category with no admitted entries shows 0 but keeps its card.
 */
export function homeView({ lang }: ViewState) {
  const { title, subtitle, entries, categories } = DATA;
  const admitted = inLanguage(DATA, lang);
  const card = (cat: string) => html`<div class="hub-card">
    <h2 class="hub-title"><button type="button" class="hub-card-link" @click=${() => page.selectCat(cat)}>${phrase(cat)}</button></h2>
    <footer class="hub-hint">${countIn(admitted, cat)} entries</footer>
  </div>`;
  return html`${breadcrumb()}
    <header class="hub-page-head"><hgroup><h1>${phrase(title)}</h1>
      <p>${phrase(subtitle)}. An interactive, Strong's-keyed whole-Bible study companion spanning the Old and New Testaments.
        ${entries.length} entries across ${categories.length} categories — search a word or Strong's number, browse by
        category or A–Z, or open the reference guides in the sidebar.</p></hgroup></header>
    <div class="hub-cards ws-categories">${categories.map(card)}</div>`;
}

/**
 * Shared by later drawings of the list. This starting value serves until the load is done, so a
 * search needn't wait for it.
 */
let lexicon = NO_LEXICON_WORDS;

/** The list is drawn at once, and again when the lexicon's words are there. */
async function prepareLexicon(): Promise<void> {
  const words = await loadLexiconWords();
  // A drawn search calls this function, which draws again itself. The loop ends here, as long as
  // the loader hands back the same object; a fresh one on each call would redraw without end.
  if (lexicon === words) return;
  lexicon = words;
  page.render();
}

const found = (state: ViewState) => currentList(DATA, state, getNote, lexicon);

/**
 * Draws at once if something is found or the text has no original letters. Otherwise the place
 * stays empty until the text is respelt and searched again. The heading and the answers still use
 * the text as it was typed, because foundView gets the unchanged state.
 */
export function listView(state: ViewState) {
  // Without them, a word may find another that sounds like it.
  if (state.q) prepareLexicon().catch(() => {});
  const listed = found(state);
  if (countOf(listed) > 0 || !hasOriginalLetters(state.q)) return foundView(state, listed);
  // A failed respelling falls back to the typed text, so the second search still runs and the view
  // is drawn.
  const spelt = inEnglishLetters(state.q).catch(() => state.q);
  return until(
    spelt.then((q) => foundView(state, found({ ...state, q }))),
    nothing,
  );
}

const countOf = ({ entries, mentioning }: Listed) => entries.length + mentioning.length;

function foundView(state: ViewState, listed: Listed) {
  const title = titleOf(state);
  const { entries, mentioning } = listed;
  const isFound = countOf(listed) > 0;
  const count = isFound ? html` <small class="ws-count">(${countOf(listed)})</small>` : nothing;
  return html`${breadcrumb(title)}
    <header class="hub-page-head"><h1><bdi>${title}</bdi>${count}</h1></header>
    ${state.q ? answersView(state.q) : nothing}
    ${entries.length > 0 ? cardsOf(entries) : nothing}
    ${mentioning.length > 0 ? html`<h2 class="ws-mentioned hub-eyebrow">Mentioned in</h2> ${cardsOf(mentioning)}` : nothing}
    ${isFound ? nothing : nothingFound(state.q)}`;
}

const cardsOf = (entries: WordStudyEntry[]) =>
  html`<div class="hub-cards" @click=${ignoreSecondClick}>${entries.map(entryCard)}</div>`;

const answersTo = createFieldAnswers('#search');

/** Whether a text names a passage, or a book that this Bible hasn't got. */
const isReference = (q: string) => passagesSought(q).length > 0 || missingFor(q) !== undefined;

/** What no entry is about, the Bible, its topics or its lexicons may have. It stands above the entries that mention it. */
function answersView(q: string) {
  // No entry treats a whole question, or a verse: "be still and know that I am God".
  const isTreated = !isSentence(q) && entriesAbout(DATA.entries, q).length > 0;
  // Their line stays, so that nothing moves while somebody is typing.
  const chips = isTreated ? answerChips() : until(answersTo(q).then(answerChips), answerChips());
  return isReference(q) ? html`<div class="hub-cards">${typedVerses(q).cards}</div> ${chips}` : chips;
}

const NOTHING_MATCHES = 'No entries match your search.';

/** Beside a passage, or what else answers the text, it would be wrong to say that nothing was found. */
function nothingFound(q: string) {
  if (!q) return emptyState(NOTHING_MATCHES);
  // answersView has already drawn the cards for a passage.
  if (isReference(q)) return nothing;
  // Encoding keeps signs such as & inside the parameter: "grace & peace" becomes
  // grace%20%26%20peace.
  const address = `/strongs/?q=${encodeURIComponent(q)}`;
  const actions = html`<a class="hub-btn-quiet" href=${address}>Search the concordance and its lexicons ›</a>`;
  const found = answersTo(q).then(({ length }) =>
    length > 0 ? actions : emptyState(NOTHING_MATCHES, { actions }),
  );
  return until(found, loadingState('Searching…'));
}

/**
 * The first that is set names the list: category, then letter, then search. An address may set
 * several, and the heading then shows the first of them.
 */
function titleOf({ cat, letter, q }: ViewState): string {
  if (cat) return phrase(cat);
  if (letter) return `${phrase('Entries')} — ${letter}`;
  return q ? `${phrase('Search:')} "${q}"` : phrase('All Entries');
}

function entryCard(entry: WordStudyEntry) {
  const { id, headword, words, cat } = entry;
  const noteBadge = getNote(id).trim()
    ? html` <span class="hub-badge hub-accent" title="You have a private note on this entry">✎ Note</span>`
    : nothing;
  // The dot goes before each word but the first, so one word has none and three have two.
  const wordLine = words.map(
    ({ translit, strong }, index) =>
      html`${index > 0 ? ' · ' : nothing}<span><i>${translit}</i> ${strong}</span>`,
  );
  const content = html`<h2 class="hub-title">${headword}${noteBadge}</h2>
    <p class="hub-hint">${wordLine}</p>
    <footer><span class="hub-chip">${phrase(cat)}</span></footer>`;
  return entryLink(entry, content, 'hub-card ws-entry-card');
}

/*
 * Searches one lexicon for a typed text and shows the matching entries as cards. lexSearch tries
 * looser readings until one finds something: the text and its English reading, its telling words,
 * the names in both lexicons, then likely misspellings here and at last in the other lexicon. The
 * isLatest check stands after the await, so a search that a newer one has overtaken leaves results
 * and history alone. lexResultsView draws the matches, or has noMatchView offer entries from
 * elsewhere and a search of the Bible's text.
 */
import { until } from 'lit-html/directives/until.js';
import { counted, withEllipsis } from '../../lib/basics/wording';
import type { Language } from '../../lib/bible/concordance';
import { tellingWords } from '../../lib/bible/filler';
import { englishGloss } from '../../lib/bible/lexicon';
import { isSentence } from '../../lib/bible/text-search';
import { html, nothing } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { emptyState } from '../../lib/ui/states';
import { createFieldAnswers } from '../../topics/core/answers';
import { inEnglish } from '../../topics/core/spanish';
import { answerChips } from '../../topics/core/views';
import { show, showLoader } from '../content';
import { loadLexiconSearch } from '../data/files';
import { historyRecorder } from '../navigation/history';
import { strongs } from '../page-names';
import { entryChips, lemmaView, lexiconFailure } from '../pieces';
import { LEXICON_TABS, startQuery, state } from '../state';
import type { LexiconMatch } from './matching';
import { hideSuggestions } from './search-box';
import { runWordSearch } from './word-search';

/**
 * Limits the cards drawn, not the count told: of 250 matches the heading says 250, then come 200
 * cards and the notice. Exactly 200 matches bring no notice.
 */
const MAX_CARDS = 200;
const DEFINITION_LENGTH = 180;

const answersTo = createFieldAnswers('#search');

/**
 * doSearch shows the same line while it looks for a single entry, so the wording stays when
 * lexSearch puts up its own loader.
 */
export const searchingFor = (text: string, language: Language) =>
  language === 'G'
    ? phrase`Searching the Greek lexicon for "${text}"…`
    : phrase`Searching the Hebrew lexicon for "${text}"…`;

export async function lexSearch(text: string, language: Language): Promise<void> {
  // Made before startQuery, but called only once the results are in and still wanted, so a failed
  // or overtaken search is not recorded.
  const record = historyRecorder();
  hideSuggestions();
  startQuery('lex', text);
  const isLatest = showLoader(searchingFor(text, language));
  try {
    const lexicons = await loadLexiconSearch();
    // "Amar" is Hebrew for "say", and Spanish for "love".
    const readings = new Set([text, inEnglish(text, () => true)]);
    // Both readings may find the same entry. The Set drops the second, since search hands out the
    // one match object that is cached for each entry.
    const found = [...new Set([...readings].flatMap((one) => lexicons.search(one, language)))];
    // "What does hesed mean", "El Shaddai"
    const word = tellingWords(text).join(' ') || text;
    const asTyped = found.length > 0 ? found : lexicons.search(word, language);
    const named = asTyped.length > 0 ? [] : lexicons.named(word);
    // Where only named has found something, matches stays empty and those entries go to elsewhere:
    // the page then reports no match and shows them as chips.
    const matches = asTyped.length > 0 || named.length > 0 ? asTyped : lexicons.searchAlike(text, language);
    const elsewhere =
      matches.length > 0 || named.length > 0
        ? named
        : lexicons.searchAlike(text, language === 'G' ? 'H' : 'G');
    // Of a sentence, the entries have one word at most.
    const isPart = found.length === 0 && isSentence(text);
    // The promise is not awaited, so the entries appear first and the chips follow. A sentence
    // that matched only by its telling words gets answers beside its entries.
    const answers = matches.length === 0 || isPart ? answersTo(text).then(answerChips) : undefined;
    if (!isLatest()) return;
    // They stand in no verse, and have no pages.
    Object.assign(state, { occ: [], page: 0 });
    record({ view: LEXICON_TABS[language], query: text });
    show(() => lexResultsView(language, text, matches, elsewhere, answers));
  } catch (error) {
    // The error of an overtaken search is dropped, or it would cover the newer results. A retry
    // runs the whole search again, with a loader of its own.
    if (isLatest()) show(() => lexiconFailure(error, () => lexSearch(text, language)));
  }
}

/** Whole, for other languages put them together in their own way. */
const ENTRIES: Record<Language, [one: string, more: string]> = {
  G: ['Greek lexicon entry', 'Greek lexicon entries'],
  H: ['Hebrew lexicon entry', 'Hebrew lexicon entries'],
};

function lexResultsView(
  language: Language,
  text: string,
  matches: LexiconMatch[],
  elsewhere: LexiconMatch[],
  answers?: Promise<unknown>,
) {
  const nothingFound =
    language === 'G'
      ? phrase`No Greek lexicon entries match "${text}".`
      : phrase`No Hebrew lexicon entries match "${text}".`;
  const count = matches.length;
  return html`<header class="st-head">
      <h2>"${text}"</h2>
      <p role="status">${counted(count, ...ENTRIES[language])}</p>
    </header>
    ${answers ? until(answers, answerChips()) : nothing}
    ${count === 0 ? noMatchView(nothingFound, text, elsewhere) : nothing}
    <div class="lex-matches">${matches.slice(0, MAX_CARDS).map(matchView)}</div>
    ${
      count > MAX_CARDS
        ? emptyState(
            `Showing the first ${MAX_CARDS} of ${count.toLocaleString()} matches — refine your search to narrow.`,
          )
        : nothing
    }`;
}

/** Who has just read a Greek entry may type a Hebrew word, one of the English text, or what only topics know. */
function noMatchView(line: string, text: string, elsewhere: LexiconMatch[]) {
  const actions = html`<button type="button" class="hub-btn-quiet"
    @click=${() => runWordSearch(text)}>Search the Bible's text for it ›</button>`;
  const found = html`${line} The other lexicon has the word: ${entryChips(elsewhere)}`;
  return emptyState(elsewhere.length > 0 ? found : line, { actions });
}

function matchView({ id, language, entry }: LexiconMatch) {
  const { lemma, translit, kjv, def = '' } = entry;
  const definition = withEllipsis(def, DEFINITION_LENGTH);
  return html`<div class="hub-card">
    <h3>
      <button type="button" class="hub-card-link" @click=${() => strongs.loadStrong(id)}>${id}</button>
      <b>${lemmaView(lemma, language)}</b> <i>${translit}</i>
    </h3>
    <p>${englishGloss(entry) || kjv}</p>
    ${definition ? html`<p class="hub-hint">${definition}</p>` : nothing}
  </div>`;
}

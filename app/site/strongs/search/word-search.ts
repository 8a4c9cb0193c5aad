import { missingFor } from '../../lib/bible/absent-books';
import { books } from '../../lib/bible/books';
import { normWord, type OccurrencePair } from '../../lib/bible/concordance';
import { loadNearestAids, type NearestVerses, nearestVerses } from '../../lib/bible/nearest-verses';
import { passagesSought } from '../../lib/bible/references';
import { mayMeanOthers } from '../../lib/bible/text-search';
import { phrase } from '../../lib/page/translate';
import { inEnglish } from '../../topics/core/spanish';
import { show, showLoader } from '../content';
import { loadLexiconSearch, loadVerses, loadWordIndex, verseFiles } from '../data/files';
import { historyRecorder } from '../navigation/history';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { indexFailure } from '../pieces';
import { lookForAnswers } from '../results/results';
import { startQuery, state } from '../state';
import { isPhraseAt, sharedVerses, soughtBy } from './matching';
import { showPassages } from './passages';
import { hideSuggestions } from './search-box';

/**
 * Finds every occurrence of a word or "phrase"; of several, the verses that hold them all, or else the nearest. What
 * stands behind a "-" is in none of them. References are the verses that they name. The text is English, and so is looked
 * through for "grace" where "gracia" is asked for.
 */
export async function runWordSearch(query: string): Promise<void> {
  const passages = passagesSought(query);
  if (passages.length > 0) return showPassages(query, passages);
  lookForAnswers(query);
  const record = historyRecorder();
  const text = inEnglish(query, () => true);
  const { wanted, unwanted } = soughtBy(text);
  const areSeveral = wanted.length > 1;
  hideSuggestions();
  setTab('conc', { noRender: true });
  startQuery(
    'word',
    query,
    wanted.map((spellings) => spellings.flat()),
  );
  const isLatest = showLoader(
    areSeveral
      ? phrase`Searching the KJV for verses containing "${query}"…`
      : phrase`Searching the KJV for "${query}"…`,
  );

  const lists: OccurrencePair[][] = [];
  for (const [index, spellings] of [...wanted, ...unwanted].entries()) {
    const pairs = await occurrencesOf(spellings).catch(() => undefined);
    if (!isLatest()) return;
    if (!pairs) {
      const missing = areSeveral ? (spellings[0] ?? []).join(' ') : query;
      show(() => indexFailure(missing, () => runWordSearch(query)));
      return;
    }
    lists.push(pairs);
    if (pairs.length === 0 && index < wanted.length) break;
  }
  const excluded = new Set(lists.splice(wanted.length).flatMap((pairs) => pairs.map(([vid]) => vid)));
  const found = areSeveral ? sharedVerses(lists) : (lists[0] ?? []);
  // "the" stands in 64,016 places, which nothing goes through without need.
  const occurrences = excluded.size > 0 ? found.filter(([vid]) => !excluded.has(vid)) : found;
  const missing = missingFor(query);
  // Verses that have all words are counted, and nothing else among them.
  const mayBeOthers = !missing && occurrences.length === 0 && mayMeanOthers(text, 0);
  const nearest = mayBeOthers ? await nearestTo(text) : undefined;
  if (!isLatest()) return;
  state.occ = occurrences;
  if (missing && occurrences.length > 0) state.remark = missing;
  if (nearest && nearest.verses.length > 0) {
    const words = nearest.terms.flatMap((term) => term.split(' '));
    state.occ = placesOf(words, nearest.verses);
    state.wordTokens = [words];
    state.remark = nearest.remark;
    state.areNearest = nearest.remark !== '';
  }
  record({ view: 'word', query });
  await strongs.applyScope();
}

/** The verses that may be meant where none has all the words. One word of the lexicons, such as "agape", is looked up there. */
async function nearestTo(query: string): Promise<NearestVerses | undefined> {
  const lexicons = /\s/.test(query) ? undefined : await loadLexiconSearch().catch(() => undefined);
  if (lexicons && lexicons.named(query).length > 0) return undefined;
  const [aids] = await Promise.all([
    loadNearestAids(),
    Promise.allSettled(books.map(({ id }) => verseFiles.load(id))),
  ]);
  return nearestVerses(query, 0, books, verseFiles.loaded, aids);
}

/** Each verse by the place of the first of some words that it has. */
const placesOf = (words: string[], verses: NearestVerses['verses']): OccurrencePair[] =>
  verses.map(({ id, row: [, , tokens] }) => {
    const place = tokens.findIndex((token) => words.includes(normWord(token)));
    return [id, Math.max(0, place)];
  });

/** Where a word or phrase stands in any of its spellings, in the order of the text. */
async function occurrencesOf(spellings: string[][]): Promise<OccurrencePair[]> {
  const lists = await Promise.all(spellings.map(occurrencesOfPhrase));
  const filled = lists.filter(({ length }) => length > 0);
  return filled.length > 1 ? filled.flat().sort(([a, i], [b, j]) => a - b || i - j) : (filled[0] ?? []);
}

async function occurrencesOfPhrase(phrase: string[]): Promise<OccurrencePair[]> {
  const [first = [], ...others] = await Promise.all(phrase.map(loadWordIndex));
  if (others.length === 0) return first;
  const shared = new Set(sharedVerses([first, ...others]).map(([vid]) => vid));
  const places = first.filter(([vid]) => shared.has(vid));
  const verses = await loadVerses(places);
  return places.filter(([, place], index) => isPhraseAt(phrase, verses[index]?.words ?? [], place));
}

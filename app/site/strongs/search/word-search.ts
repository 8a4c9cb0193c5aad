import type { OccurrencePair } from '../../lib/bible/concordance';
import { show, showLoader } from '../content';
import { loadWordIndex } from '../data/files';
import { historyRecorder } from '../navigation/history';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { indexFailure } from '../pieces';
import { startQuery, state } from '../state';
import { sharedVerses, wordsOf } from './matching';
import { hideSuggestions } from './search-box';

/** Finds every occurrence of a word; of several words, the verses that hold them all. */
export async function runWordSearch(query: string): Promise<void> {
  const record = historyRecorder();
  const words = wordsOf(query);
  const areSeveral = words.length > 1;
  hideSuggestions();
  setTab('conc', { noRender: true });
  startQuery('word', query, words);
  const isLatest = showLoader(`Searching the KJV for ${areSeveral ? 'verses containing ' : ''}"${query}"…`);

  const lists: OccurrencePair[][] = [];
  for (const word of words) {
    const pairs = await loadWordIndex(word).catch(() => undefined);
    if (!isLatest()) return;
    if (!pairs) {
      show(() => indexFailure(areSeveral ? word : query, () => runWordSearch(query)));
      return;
    }
    lists.push(pairs);
    if (pairs.length === 0) break;
  }
  state.occ = areSeveral ? sharedVerses(lists) : (lists[0] ?? []);
  record({ view: 'word', query });
  await strongs.applyScope();
}

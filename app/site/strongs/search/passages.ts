/*
 * Turns the references of a query into results. The passages load side by side, and their verses
 * are joined in the order in which they were typed, then put into state.occ before applyScope is
 * called. A query that a later one has overtaken stops after the load, before it touches the state
 * or the history.
 */
import type { OccurrencePair } from '../../lib/bible/concordance';
import { versesOf } from '../../lib/bible/passage';
import { type BookPassage, missingOf } from '../../lib/bible/references';
import { phrase } from '../../lib/page/translate';
import { show, showLoader } from '../content';
import { verseFiles } from '../data/files';
import { historyRecorder } from '../navigation/history';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { indexFailure } from '../pieces';
import { keepTo } from '../results/scope-controls';
import { startQuery, state } from '../state';
import { hideSuggestions } from './search-box';

/** Shows the verses of typed references, whose words lead to their numbers. */
export async function showPassages(query: string, passages: BookPassage[]): Promise<void> {
  const record = historyRecorder();
  hideSuggestions();
  setTab('conc', { noRender: true });
  startQuery('word', query);
  state.passages = passages;
  const isLatest = showLoader(phrase`Opening ${query}…`);
  // An empty list is a result, for passages of which missingOf reports something. Undefined alone
  // means a failed load.
  const verses = missingOf(passages) ? [] : await Promise.all(passages.map(placesOf)).catch(() => undefined);
  if (!isLatest()) return;
  if (!verses) {
    show(() => indexFailure(query, () => showPassages(query, passages)));
    return;
  }
  state.occ = verses.flat();
  // What the last search was narrowed to says nothing of verses that are named.
  keepTo('all', null);
  record({ view: 'word', query });
  await strongs.applyScope();
}

async function placesOf(passage: BookPassage): Promise<OccurrencePair[]> {
  const { id, offset } = passage.book;
  const rows = await verseFiles.load(id);
  // A verse's number runs through all books: row 1 of a book with offset 100 gives 101.
  return versesOf(rows, passage).map((row) => [offset + rows.indexOf(row), 0]);
}

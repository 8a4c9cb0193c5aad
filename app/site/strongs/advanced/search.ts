import { isSplitPane } from '../../lib/page/page';
import { emptyState } from '../../lib/ui/states';
import { show, showAnew, showLoader } from '../content';
import { loadOccIndex } from '../data/files';
import { pushAdvanced } from '../navigation/history';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { indexFailure } from '../pieces';
import { keepTo } from '../results/scope-controls';
import { hideSuggestions } from '../search/search-box';
import { advanced, startQuery, state } from '../state';
import { readRows, versesWithAll } from './rows';

/** Searches for what the panel's rows name, and gives the search an address that can be shared. */
export function runAdvancedSearch(): Promise<void> {
  const scope = advanced.scope === 'all' ? '' : `&scope=${advanced.scope}`;
  return findTogether(({ query, list }) =>
    pushAdvanced(
      query,
      `/strongs/?adv=${encodeURIComponent(list)}${scope}${isSplitPane() ? '&embed=split' : ''}`,
    ),
  );
}

/** Shows the verses in which the numbers of all rows stand. `record` hears of a search that has come to its result. */
export async function findTogether(record?: (asked: ReturnType<typeof readRows>) => void): Promise<void> {
  const { scope, rows } = advanced;
  const asked = readRows(rows);
  if (asked.ids.length === 0) {
    showAnew(() => emptyState("Enter at least one Strong's number to search."));
    return;
  }
  hideSuggestions();
  setTab('conc', { noRender: true });
  startQuery('word', asked.query);
  const isLatest = showLoader('Running advanced search…');

  const lists = await Promise.all(asked.ids.map(loadOccIndex)).catch(() => undefined);
  if (!isLatest()) return;
  if (!lists) {
    show(() => indexFailure(asked.query, runAdvancedSearch));
    return;
  }
  state.occ = versesWithAll(lists);
  keepTo(scope, null);
  record?.(asked);
  await strongs.applyScope();
}

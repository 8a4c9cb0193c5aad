import { onSignOut } from '../lib/store/account';
import { onRecall, type RecalledSession, type RecallFocus } from '../research/core/recall';
import { activate, deactivate, recallSession, reset, run, setFilters } from './history-search/mode';

/** The explorer's Biblical History mode. The page shows and hides it, and hands it the command bar's queries. */
export interface ZanHistorySearch {
  /** Builds the screen, the first time. */
  activate(): void;
  /** A search that is under way goes on. */
  deactivate(): void;
  /** It takes the place of a search that is still under way. */
  run(q: string, options?: { filters?: unknown }): void;
  reset(): void;
  recallSession(session?: RecalledSession | null, focus?: RecallFocus): void;
  /** What is missing or isn't offered becomes "all". */
  setFilters(filters?: unknown): void;
}

declare global {
  interface Window {
    ZanHistorySearch?: ZanHistorySearch;
  }
}

if (!window.ZanHistorySearch) {
  window.ZanHistorySearch = { activate, deactivate, run, reset, recallSession, setFilters };
  onSignOut(reset);
  onRecall('qv:history-search-open', ({ session, focus }) => recallSession(session, focus));
}

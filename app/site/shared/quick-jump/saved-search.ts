import { attemptWith } from '../../lib/basics/errors';
import { debounced } from '../../lib/basics/timing';
import type { MeaningOf } from '../../lib/bible/passage-search';
import { loadScript } from '../../lib/page/load-script';
import type { PaletteRow } from './rows';
import { savedRows } from './saved';

/** The search reads every store, so it waits for a pause in the typing. */
const PAUSE_MS = 140;

/** A page pays for it only when its user has typed. */
const loadLibrary = () => loadScript('/shared/my-library-data.js');

/** One broken store doesn't take the other rows with it. */
const attempt = attemptWith('Saved content could not be searched:');

/**
 * Searches what the user has kept. Only the latest search is heard: when it has found something, again when older records
 * arrive, and when none is to come any more.
 */
export function createSavedSearch(meaningOf: MeaningOf, found: (rows: PaletteRow[]) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let stopFollowing: (() => void) | undefined;
  let isArriving = false;

  function cancel(): void {
    clearTimeout(timer);
    timer = undefined;
    isArriving = false;
    stopFollowing?.();
    stopFollowing = undefined;
  }

  /** What is found without a wait. */
  function search(query: string): PaletteRow[] {
    const { MyLibraryData: library } = window;
    return attempt(() => library && savedRows(library.search(query.trim(), meaningOf), query, library)) ?? [];
  }

  function show(query: string): void {
    const rows = search(query);
    if (rows.length > 0) found(rows);
  }

  async function run(query: string): Promise<void> {
    const mine = timer;
    show(query);
    if (!window.MyLibraryData) {
      await loadLibrary();
      if (timer !== mine) return;
      show(query);
    }
    const searchAgain = debounced(PAUSE_MS, () => timer === mine && show(query));
    stopFollowing = attempt(() => window.MyLibraryData?.onChange(searchAgain));
    // It has called back at once.
    searchAgain.cancel();
    await attempt(() => window.MyLibraryData?.whole());
    if (timer !== mine) return;
    isArriving = false;
    found(search(query));
  }

  return {
    search,
    /** Whether anything may still come. */
    isArriving: () => isArriving,
    cancel,
    schedule(text: string): void {
      cancel();
      if (!text.trim()) return;
      isArriving = true;
      // By the end of the pause, it may be there.
      if (!window.MyLibraryData) void loadLibrary();
      timer = setTimeout(() => run(text.trim()), PAUSE_MS);
    },
  };
}

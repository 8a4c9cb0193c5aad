import { attemptWith } from '../../lib/basics/errors';
import { loadScript } from '../../lib/page/load-script';
import { isRecord, readJson } from '../../lib/store/storage';
import type { PaletteRow } from './rows';
import { savedGoalItems, savedRows } from './saved';

/** The search reads every store, so it waits for a pause in the typing. */
const PAUSE_MS = 140;

/** One broken store doesn't take the other rows with it. */
const attempt = attemptWith('Saved content could not be searched:');

/** Searches what the user has kept. Only the latest search is heard, and only when it has found something. */
export function createSavedSearch(found: (rows: PaletteRow[]) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  /** Asked for once: a page pays for it only when its user has typed. */
  let aggregator: Promise<unknown> | undefined;

  function cancel(): void {
    clearTimeout(timer);
    timer = undefined;
  }

  function search(query: string): void {
    const items = [
      ...(attempt(() => window.MyLibraryData?.search(query)) ?? []),
      ...(attempt(() => window.MyLibraryData?.searchVerseNotes(query)) ?? []),
      ...savedGoalItems(goals(), query),
    ];
    const rows = attempt(() => savedRows(items, window.MyLibraryData?.addressOf));
    if (rows?.length) found(rows);
  }

  async function run(query: string): Promise<void> {
    const mine = timer;
    search(query);
    if (window.MyLibraryData) return;
    aggregator ??= loadScript('/shared/my-library-data.js');
    await aggregator;
    if (window.MyLibraryData && timer === mine) search(query);
  }

  return {
    cancel,
    schedule(text: string): void {
      cancel();
      if (text.trim()) timer = setTimeout(() => run(text.trim()), PAUSE_MS);
    },
  };
}

function goals(): unknown {
  const listed = attempt(() => window.JourneyGoals?.list());
  if (Array.isArray(listed)) return listed;
  const stored = readJson('qv_journey_goals_v1');
  return isRecord(stored) ? stored.goals : [];
}

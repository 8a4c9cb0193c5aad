/*
 * Guards the order in which pages run their scripts, for pairs where the wrong order raises no
 * error. Each pair is looked up in the list of pages, and the pages that load both scripts must
 * have the first one earlier.
 */
import { expect, test } from 'vitest';
import { pages } from '../pages';

/** A script, one that looks for it only once, and what goes missing in silence when they change places. */
const BEFORE = [
  ['shared/notebook-folders', 'shared/notebook-drawer', 'the drawer has no folders'],
  ['read/read', 'shared/pane-bus', 'the other pane hears of no new chapter'],
  ['split/split', 'shared/notebook-drawer', 'the drawer takes a pane’s message first'],
  ['explorer/explorer', 'shared/dr-explorer', 'a recalled answer is cleared away'],
  ['atlas/atlas', 'atlas/data-extra', 'the atlas lacks five maps'],
  ['shared/activity-log', 'shared/journey-data', 'the timeline misses new activity'],
  ['shared/journey-studies', 'shared/journey-data', 'the timeline misses a changed study'],
  ['shared/study-plans', 'journey/planner', 'the planner stays empty'],
  ['shared/message-bank', 'journey/journey-page', 'a new message isn’t drawn'],
] as const;

test.each(BEFORE)('%s runs before %s, or %s', (first, second) => {
  // Deferred scripts are put after those that run at once, so a position in the joined list stands
  // for the moment of running.
  const withBoth = pages
    .map(({ path, atOnce = [], deferred = [] }) => ({ path, scripts: [...atOnce, ...deferred] }))
    .filter(({ scripts }) => scripts.includes(first) && scripts.includes(second));
  const wrong = withBoth.filter(({ scripts }) => scripts.indexOf(first) > scripts.indexOf(second));
  // A renamed script would match no page and leave nothing to check.
  expect(withBoth).not.toEqual([]);
  expect(wrong.map(({ path }) => path)).toEqual([]);
});

import { expect, test } from 'vitest';
import { pages } from '../../../app/site/pages';
import { paneOf, splitAddress } from '../split';
import { signedInOffline } from '../well-filled';
import { barriersIn } from './barriers';
import { overhangsIn } from './overhangs';
import { damaged, empty, filled, filledWithMarkup, refused, type StorageState, unreadable } from './storages';
import { FOR_MEMBERS, storesShown, views } from './views';
import { NARROW, visit } from './visit';

const paths = pages.map(({ path }) => path);

interface Walk {
  storage: StorageState;
  colorScheme: 'light' | 'dark';
  /** What is done in each of the page's views. Without it, the walk ends when the page has opened. */
  inViews?: 'measure' | 'inspect';
}

const WALKS: Record<string, Walk> = {
  'with empty stores': { storage: empty, colorScheme: 'light', inViews: 'measure' },
  'well filled, with markup in every text': {
    storage: filledWithMarkup,
    colorScheme: 'dark',
    inViews: 'measure',
  },
  'with broken records in every store': { storage: damaged, colorScheme: 'light', inViews: 'inspect' },
  'with storage refused': { storage: refused, colorScheme: 'dark' },
};

const PANES: Record<string, StorageState> = {
  'with empty stores': empty,
  'well filled': filled,
  'with an unreadable value in every store': unreadable,
  'with storage refused': refused,
};

/** One page in every state: as it opens, and in each of its views, wide and narrow. */
async function walk(path: string): Promise<void> {
  const visited = await visit(empty, { storage: FOR_MEMBERS.includes(path) ? signedInOffline() : {} });
  const { page, sources } = visited;
  for (const [state, { storage, colorScheme, inViews }] of Object.entries(WALKS)) {
    await visited.startAgain(storage);
    await page.emulateMedia({ colorScheme });
    await visited.go(path);
    await visited.measure(`${state}, as it opens`, [barriersIn, overhangsIn]);
    if (!inViews) continue;
    for (const [view, show] of Object.entries(views[path] ?? {})) {
      await show(page).catch((cause) => {
        throw new Error(`${state}, the view "${view}" can't be reached. ${cause.message}`);
      });
      await visited[inViews](`${state}, ${view}`);
    }
  }
  expect(visited.faults()).toEqual([]);
  expect([...sources]).toEqual(expect.arrayContaining(storesShown[path] ?? []));
}

/** Pages in turn, in every state, in the upper pane of a narrow split view. */
async function sweepPanes(some: string[]): Promise<void> {
  const viewport = { ...NARROW, height: 2 * NARROW.height };
  const { page, startAgain, go, inspect, faults } = await visit(empty, { viewport });
  for (const [state, storage] of Object.entries(PANES)) {
    await startAgain(storage);
    await go(splitAddress('/', '/', '&orient=col'));
    const pane = await paneOf(page, 'L');
    for (const path of some) {
      await go(`${path}?embed=split`, pane);
      await inspect(`${path} ${state}`, [barriersIn, overhangsIn], pane);
    }
  }
  expect(faults()).toEqual([]);
}

interface Case {
  name: string;
  run(): Promise<void>;
  /** Roughly how long it takes, in seconds. */
  takes: number;
}

function allCases(): Case[] {
  const inPanes = paths.filter((path) => path !== '/split/');
  // The panes are swept in two halves: one sweep of all would end long after the other files.
  const halves = [0, 1].map((half) => inPanes.filter((_, index) => index % 2 === half));
  return [
    ...halves.map((some) => ({
      name: `as a pane: ${some.join(' ')}`,
      run: () => sweepPanes(some),
      takes: some.length * 5,
    })),
    ...paths.map((path) => ({
      name: `${path} alone`,
      run: () => walk(path),
      takes: 8 + Object.keys(views[path] ?? {}).length * 3,
    })),
  ];
}

/** Files run side by side, and the tests of one file in turn: so the cases are dealt out to this many files. */
const SHARES = 7;

/** Holds every page of the list to the same measure. One page: `npx vitest run every-page -t /atlas/`. */
export function testShare(share: number): void {
  const loads = Array<number>(SHARES).fill(0);
  for (const { name, run, takes } of allCases().sort((one, other) => other.takes - one.takes)) {
    const least = Math.min(...loads);
    const lightest = loads.indexOf(least);
    loads[lightest] = least + takes;
    if (lightest + 1 === share) test(name, run, 900_000);
  }
}

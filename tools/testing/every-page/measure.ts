import { expect, test } from 'vitest';
import { pages } from '../../../app/site/pages';
import { paneOf, splitAddress } from '../split';
import { signedInOffline } from '../well-filled';
import { barriersIn, faintColoursIn, overhangsIn } from './checks';
import { damaged, empty, filled, filledWithMarkup, refused, type StorageState, unreadable } from './storages';
import { FOR_MEMBERS, FORWARDS, storesShown, views } from './views';
import { type Check, visit } from './visit';

const WIDE = { width: 1440, height: 900 };
const NARROW = { width: 420, height: 800 };

const paths = pages.map(({ path }) => path);

/** One page, as it opens, narrow, and in each of its views. */
interface Walk {
  storage: StorageState;
  colorScheme: 'light' | 'dark';
  opening: Check[];
  /** For the narrow window too. */
  views: Check[];
}

/** axe is the dear part: it sees every view once with all its rules, and once more for the colours of the dark. */
const walks: Record<string, Walk> = {
  'with empty stores': { storage: empty, colorScheme: 'light', opening: [barriersIn], views: [barriersIn] },
  'well filled, with markup in every text': {
    storage: filledWithMarkup,
    colorScheme: 'dark',
    opening: [barriersIn],
    views: [faintColoursIn],
  },
  'with broken records in every store': {
    storage: damaged,
    colorScheme: 'light',
    opening: [barriersIn],
    views: [],
  },
};

async function walk(path: string, { storage, colorScheme, ...checks }: Walk): Promise<void> {
  const signIn = FOR_MEMBERS.includes(path) ? signedInOffline() : {};
  const { page, go, inspect, faults, sources } = await visit(storage, {
    colorScheme,
    storage: signIn,
    viewport: WIDE,
  });
  await go(path);
  await inspect('as it opens', checks.opening);
  await page.setViewportSize(NARROW);
  await inspect('narrow', [...checks.views, overhangsIn]);
  await page.setViewportSize(WIDE);
  for (const [view, show] of Object.entries(views[path] ?? {})) {
    await show(page).catch((cause) => {
      throw new Error(`The view "${view}" can't be reached. ${cause.message}`);
    });
    await inspect(view, checks.views);
  }
  expect(faults()).toEqual([]);
  if (storage === filledWithMarkup)
    expect([...sources]).toEqual(expect.arrayContaining(storesShown[path] ?? []));
}

/** All pages in turn, in one window, whose cache halves the work. These are the empty pages of the dark theme, too. */
async function sweepWithoutStorage(): Promise<void> {
  const { go, inspect, faults } = await visit(refused, { colorScheme: 'dark', viewport: NARROW });
  for (const path of paths) {
    await go(path);
    await inspect(path, [faintColoursIn, overhangsIn]);
  }
  expect(faults()).toEqual([]);
}

/** Pages in turn, in the upper pane of a narrow split view. */
async function sweepPanes(some: string[], storage: StorageState, checks: Check[]): Promise<void> {
  const viewport = { ...NARROW, height: 2 * NARROW.height };
  const { page, go, inspect, faults } = await visit(storage, { viewport });
  await go(splitAddress('/', '/', '&orient=col'));
  const pane = await paneOf(page, 'L');
  for (const path of some) {
    await go(`${path}?embed=split`, pane);
    await inspect(path, [...checks, overhangsIn], pane);
  }
  expect(faults()).toEqual([]);
}

interface Case {
  name: string;
  run(): Promise<void>;
  /** Roughly, in seconds. */
  takes: number;
}

function allCases(): Case[] {
  const paneSweeps: [string, StorageState][] = [
    ['with empty stores', empty],
    ['with an unreadable value in every store', unreadable],
    ['with storage refused', refused],
  ];
  const inPanes = paths.filter((path) => path !== '/split/');
  // With axe, one sweep of all would end long after the other files.
  const thirds = [0, 1, 2].map((third) => inPanes.filter((_, index) => index % 3 === third));
  const walked = paths.filter((path) => !FORWARDS.includes(path));
  return [
    { name: 'every page with storage refused', run: sweepWithoutStorage, takes: paths.length },
    ...paneSweeps.map(([state, storage]) => ({
      name: `every page as a pane, ${state}`,
      run: () => sweepPanes(inPanes, storage, []),
      takes: inPanes.length * 0.7,
    })),
    ...thirds.map((some) => ({
      name: `as a pane, well filled: ${some.join(' ')}`,
      run: () => sweepPanes(some, filled, [barriersIn]),
      takes: some.length * 5,
    })),
    ...walked.flatMap((path) =>
      Object.entries(walks).map(([state, how]) => ({
        name: `${path} ${state}`,
        run: () => walk(path, how),
        takes: 3 + Object.keys(views[path] ?? {}).length * (0.5 + how.views.length),
      })),
    ),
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
    if (lightest + 1 === share) test(name, run, 600_000);
  }
}

import { mergeLists, mergeMaps } from './merge';
import { lastingList } from './parts';
import { listOf } from './records';
import { createStore, type StoreForm, type SyncedStore } from './synced-store';

export interface Pin {
  id: string;
  text: string;
  ts: number;
}

/** Things without a time of their own, in a nested map and in a list; and one that belongs to the device. */
export interface Plans {
  open: string | null;
  days: Record<string, Record<string, true>>;
  folders: string[];
}

/** What a test's page gets from one script that carries these stores. */
export interface TestStores {
  pins: SyncedStore<Pin[]>;
  plans: SyncedStore<Plans>;
  mine: SyncedStore<Pin[]>;
  /** How often the pins were changed by somebody else. */
  news: number;
}

const asPin = ({ id, text, ts }: Record<string, unknown>): Pin => ({
  id: String(id),
  text: String(text),
  ts: Number(ts) || 0,
});

export const pinsForm = {
  ...listOf(asPin, { id: (pin) => pin.id, time: 'ts' }),
  lasting: lastingList<Pin>(
    ({ id }) => id,
    ({ ts }) => ts,
  ),
};

const noPlans: Plans = { open: null, days: {}, folders: [] };

export const plansForm: StoreForm<Plans> = {
  empty: noPlans,
  parse: (found) => ({ ...noPlans, ...(found as Plans) }),
  merge: (one, other) => ({
    open: null,
    days: mergeMaps(one.days, other.days, { join: (a, b) => mergeMaps(a, b) }),
    folders: mergeLists(one.folders, other.folders, { id: (name) => name.toLowerCase() }),
  }),
  records: (plans, sieve) => ({
    ...plans,
    days: Object.fromEntries(
      Object.entries(plans.days).map(([plan, days]) => [plan, sieve.map(days, (day) => `${plan}/${day}`)]),
    ),
    folders: sieve.list(plans.folders, (name) => `folder/${name.toLowerCase()}`),
  }),
  deviceOnly: ['open'],
};

export function createTestStores(): TestStores {
  const stores: TestStores = {
    pins: createStore({
      key: 'qv_atlas_notes_v1',
      tool: 'qv_atlas_notes_v1',
      ...pinsForm,
      onNews: () => stores.news++,
    }),
    plans: createStore({ key: 'zan_reading_plans_v1', tool: 'reading_plans', ...plansForm }),
    mine: createStore({ key: 'qv_my_library_meta_v1_', perUser: true, tool: 'my_library_meta', ...pinsForm }),
    news: 0,
  };
  return stores;
}

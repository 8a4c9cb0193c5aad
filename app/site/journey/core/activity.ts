import { mergeLists } from '../../lib/store/merge';
import { isRecord } from '../../lib/store/storage';
import type { StoreForm } from '../../lib/store/synced-store';

export interface ActivityEvent {
  id: string;
  kind: string;
  payload: Record<string, unknown>;
  ts: number;
}

/** Newest first. */
export interface ActivityState {
  events: ActivityEvent[];
}

const MAX = 500;
const DEDUPE_MS = 60_000;

/** What makes two events of a kind the same; events of other kinds are never the same. */
const sameThing: Record<string, (payload: Record<string, unknown>) => unknown> = {
  reader_open: (payload) => payload.ref,
  strongs_lookup: (payload) => payload.strongs,
  wordstudy_lookup: (payload) => payload.lemma || payload.strongs,
  atlas_open: (payload) => payload.slug,
};

/** The stored value, or an empty log where it is missing or broken. */
export function asState(value: unknown): ActivityState {
  const events = isRecord(value) && Array.isArray(value.events) ? value.events : [];
  return { events: events.filter(isRecord) as unknown as ActivityEvent[] };
}

/** The log with a new event first, or nothing when the newest event already says the same. */
export function withEvent(state: ActivityState, event: ActivityEvent): ActivityState | undefined {
  const newest = state.events[0];
  const thing = Object.hasOwn(sameThing, event.kind) ? sameThing[event.kind] : undefined;
  const repeated =
    thing !== undefined &&
    newest?.kind === event.kind &&
    event.ts - (newest.ts ?? 0) <= DEDUPE_MS &&
    thing(newest.payload ?? {}) === thing(event.payload);
  return repeated ? undefined : { events: [event, ...state.events].slice(0, MAX) };
}

const idOf = ({ id }: ActivityEvent) => id;

export const activityForm: StoreForm<ActivityState> = {
  empty: { events: [] },
  parse: asState,
  merge: (one, other) => ({
    events: mergeLists(one.events, other.events, { id: idOf, time: 'ts' }).slice(0, MAX),
  }),
  records: ({ events }, sieve) => ({ events: sieve.list(events, idOf, 'ts') }),
};

export const activityStore = { ...activityForm, key: 'qv_activity_log_v1', tool: 'activity_log' };

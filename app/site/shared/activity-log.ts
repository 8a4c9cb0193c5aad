import { tellAll } from '../lib/listeners';
import { followAccount } from '../lib/store/account';
import { recordId } from '../lib/store/record-id';
import { isRecord, readJson, writeJson } from '../lib/store/storage';
import { type ActivityEvent, type ActivityState, asState, merge, withEvent } from './activity-log/events';

/** The study actions that leave no record of their own: passages opened, words looked up. */
export interface ActivityLog {
  /** Adds an event, unless it only repeats the newest one. */
  log(kind: string, payload?: Record<string, unknown>): ActivityEvent | null;
  list(options?: { since?: number; kinds?: string[]; limit?: number }): ActivityEvent[];
  byKind(kind: string, limit?: number): ActivityEvent[];
  clear(): void;
  onChange(listener: () => void): () => void;
  state(): ActivityState;
}

declare global {
  interface Window {
    ActivityLog?: ActivityLog;
  }
}

const STORAGE_KEY = 'qv_activity_log_v1';

function createLog(): ActivityLog {
  const listeners = new Set<() => void>();

  // Other pages write too, so every call reads the store again.
  const state = () => asState(readJson(STORAGE_KEY));

  function store(next: ActivityState): void {
    writeJson(STORAGE_KEY, next);
    tellAll(listeners);
  }

  const account = followAccount<ActivityState>('activity_log', {
    getLocal: state,
    setLocal: (remote) => {
      if (isRecord(remote)) store(merge(state(), asState(remote)));
    },
    mergeLocal: (local, remote) => merge(asState(local), asState(remote)),
    emptyValue: { events: [] },
    onRemoteUpdate: () => tellAll(listeners),
  });

  const list: ActivityLog['list'] = ({ since = 0, kinds = [], limit = 0 } = {}) => {
    const events = state().events.filter(
      (event) => (event.ts ?? 0) >= since && (kinds.length === 0 || kinds.includes(event.kind)),
    );
    return limit ? events.slice(0, limit) : events;
  };

  return {
    log(kind, payload = {}) {
      if (!kind) return null;
      const event = { id: recordId('a'), kind: String(kind), payload, ts: Date.now() };
      const next = withEvent(state(), event);
      if (!next) return null;
      store(next);
      account.changed();
      return event;
    },
    list,
    byKind: (kind, limit = 50) => list({ kinds: [kind], limit }),
    clear() {
      store({ events: [] });
      account.changed();
    },
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    state,
  };
}

window.ActivityLog ??= createLog();

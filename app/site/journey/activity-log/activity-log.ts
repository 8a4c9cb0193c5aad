/*
 * Builds the activity log that pages use: a synced store of events with a set of listeners beside
 * it. Logging reads the state, lets withEvent put the new event in front or turn it down as a
 * repeat, writes the result and then tells the listeners. News from the store reaches the same
 * listeners, so they hear of a change whichever way it came.
 */
import { tellAll } from '../../lib/basics/listeners';
import { recordId } from '../../lib/store/record-id';
import { isRecord } from '../../lib/store/storage';
import { createStore } from '../../lib/store/synced-store';
import type { ActivityLog } from '../../shared/activity-log';
import { activityStore, withEvent } from '../core/activity';

export function createLog(): ActivityLog {
  const listeners = new Set<() => void>();
  const showChange = () => tellAll(listeners);
  const store = createStore({ ...activityStore, onNews: showChange });
  const state = store.read;

  const list: ActivityLog['list'] = ({ since = 0, kinds = [], limit = 0 } = {}) => {
    const events = state().events.filter(
      (event) => (event.ts ?? 0) >= since && (kinds.length === 0 || kinds.includes(event.kind)),
    );
    // A limit of 0 means no limit. Otherwise the cut keeps the newest events, as the log has them
    // first.
    return limit ? events.slice(0, limit) : events;
  };

  return {
    log(kind, details) {
      if (!kind) return null;
      // The event gets a copy of the caller's details, for the store holds on to it.
      const payload = isRecord(details) ? { ...details } : {};
      const event = { id: recordId('a'), kind: String(kind), payload, ts: Date.now() };
      const next = withEvent(state(), event);
      // A repeat is neither written nor announced.
      if (!next) return null;
      store.write(next);
      showChange();
      return event;
    },
    list,
    byKind: (kind, limit = 50) => list({ kinds: [kind], limit }),
    clear() {
      store.remove(...state().events.map(({ id }) => id));
      showChange();
    },
    onChange(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
    state,
  };
}

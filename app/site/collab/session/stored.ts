import { isRecord, readJson, removeKey, writeJson } from '../../lib/store/storage';
import type { Attendance } from '../core/events';

/** The session that this device takes part in, for the next page and for the other open ones. */
export const SESSION_KEY = 'qv_collab_session_v1';

export interface Stored extends Attendance {
  /**
   * The user has pressed "Leave", so no page takes part any more, whatever happens to that one. Says what is still to be done:
   * the wrap-up, or only to tell the service that the seat is free.
   */
  leaving?: 'wrap-up' | 'seat';
}

export function readStored(): Stored | undefined {
  const found = readJson(SESSION_KEY);
  if (!isRecord(found) || !isRecord(found.session) || !isRecord(found.participant)) return undefined;
  return found.session.id ? (found as unknown as Stored) : undefined;
}

export function keepStored({ session, participant, leaving }: Stored): boolean {
  return writeJson(SESSION_KEY, { session, participant, leaving });
}

/** Whether no page of this device has gone on meanwhile: to leave, to be done with that, or to come back. */
export function isStillStored({ participant, leaving }: Stored): boolean {
  const stored = readStored();
  return stored?.participant.id === participant.id && stored.leaving === leaving;
}

export function forgetStored(): void {
  removeKey(SESSION_KEY);
}

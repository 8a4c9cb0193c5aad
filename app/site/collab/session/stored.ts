import { isRecord, readJson, removeKey, writeJson } from '../../lib/store/storage';
import type { Attendance } from '../core/events';

/** The session that this device takes part in, for the next page and for the other open ones. */
export const SESSION_KEY = 'qv_collab_session_v1';

export function readStored(): Attendance | undefined {
  const found = readJson(SESSION_KEY);
  if (!isRecord(found) || !isRecord(found.session) || !isRecord(found.participant)) return undefined;
  return found.session.id ? (found as unknown as Attendance) : undefined;
}

export function keepStored({ session, participant }: Attendance): boolean {
  return writeJson(SESSION_KEY, { session, participant });
}

export function forgetStored(): void {
  removeKey(SESSION_KEY);
}

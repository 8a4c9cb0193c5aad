import { readSession, writeSession } from '../store/storage';

const REASON_KEY = 'qv_sent_home_v1';

/** Leaves for the launcher without a trace in the history, or Back would only lead here and away again. */
export function sendHome(reason = ''): void {
  writeSession(REASON_KEY, reason);
  location.replace('/');
}

/** Why the user finds themselves on the launcher again; told once. */
export function takeReasonForHome(): string {
  const reason = readSession(REASON_KEY);
  if (typeof reason !== 'string' || !reason) return '';
  writeSession(REASON_KEY, '');
  return reason;
}

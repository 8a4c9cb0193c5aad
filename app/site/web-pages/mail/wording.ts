import { DAY, dayKey, yearIfOther } from '../../lib/basics/dates';
import { cut } from '../../lib/basics/values';

const LABEL_LENGTH = 24;
const MAX_LABELS = 12;
const PREFIXES = /^(?:\s*(?:re|fwd|fw)\s*:)+/i;

/** "just now", "5m", "3h", "Yesterday", "Mar 4": as narrow as the column of a list. */
export function fmtRelativeTime(when: unknown, now = Date.now()): string {
  const time = timeOf(when);
  if (time === undefined) return '';
  const seconds = (now - time) / 1000;
  const isOnDayOf = (other: number) => dayKey(new Date(time)) === dayKey(new Date(other));
  if (seconds < 45) return 'just now';
  if (seconds < 3600) return `${Math.floor(seconds / 60)}m`;
  if (isOnDayOf(now)) return `${Math.floor(seconds / 3600)}h`;
  return isOnDayOf(now - DAY) ? 'Yesterday' : yearIfOther(time, now);
}

export function fmtFullTime(when: unknown): string {
  const time = timeOf(when);
  return time === undefined ? '' : new Date(time).toLocaleString();
}

function timeOf(when: unknown): number | undefined {
  const time = when ? new Date(when as string | number | Date).getTime() : Number.NaN;
  return Number.isNaN(time) ? undefined : time;
}

/** The subject that all mails of a conversation share. */
export function threadSubject(subject: unknown): string {
  return String(subject ?? '')
    .replace(PREFIXES, '')
    .trim();
}

/** The labels in a text with commas, or in a list: in lower case, each once, and no more than a mail can carry. */
export function labelList(labels: unknown): string[] {
  const all = Array.isArray(labels) ? labels : String(labels ?? '').split(',');
  const tokens = all.map((label) =>
    cut(
      String(label ?? '')
        .trim()
        .toLowerCase(),
      LABEL_LENGTH,
    ),
  );
  return [...new Set(tokens.filter(Boolean))].slice(0, MAX_LABELS);
}

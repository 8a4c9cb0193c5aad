import { numericDate, relativeTime } from '../../lib/basics/dates';
import { asText } from '../../lib/basics/values';

export const NO_SESSION_MSG = 'Start a session first';

export function titleOf(title: unknown): string {
  return asText(title) || 'Untitled note';
}

export function timeAgo(when: unknown): string {
  return relativeTime(when, { date: numericDate });
}

/*
 * Words titles, references and times for the pane, with a fallback for an empty title.
 */
import { numericDate, relativeTime } from '../../lib/basics/dates';
import { asText, firstText } from '../../lib/basics/values';
import { nameOfCard } from '../../notebook/core/references/parse';
import type { DocRef } from '../documents/types';

export const NO_SESSION_MSG = 'Start a session first';

export function titleOf(title: unknown): string {
  return asText(title) || 'Untitled note';
}

/**
 * An entry is a plain string or a record, whose ref is preferred to its refStr.
 */
export const nameOfRef = (entry: DocRef): string =>
  nameOfCard({ ref: typeof entry === 'string' ? entry : firstText(entry.ref, entry.refStr) });

export function timeAgo(when: unknown): string {
  return relativeTime(when, { date: numericDate });
}

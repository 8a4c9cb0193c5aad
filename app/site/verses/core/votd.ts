import { daysBetween } from '../../lib/basics/dates';
import { type VotdVerse, verses } from './votd-verses';

/** The verse of the day: the same for everyone on the same date. Each new year moves all of them on by seven days. */
export function verseOfDay(now = new Date()): VotdVerse | null {
  const year = now.getFullYear();
  const day = daysBetween(new Date(year, 0, 0).getTime(), now.getTime());
  return verses[(day + 7 * year) % verses.length] ?? null;
}

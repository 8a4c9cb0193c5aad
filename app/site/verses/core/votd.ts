import { daysBetween } from '../../lib/basics/dates';
import { type VotdVerse, verses } from './votd-verses';

/** The verse of the day: the same for everyone on the same date. Each new year moves all of them on by seven days. */
export function verseOfDay(now = new Date()): VotdVerse | null {
  const year = now.getFullYear();
  const day = daysBetween(new Date(year, 0, 0).getTime(), now.getTime());
  return verses[(day + 7 * year) % verses.length] ?? null;
}

/** A verse's text without the paragraph sign before it and the margin notes after it. */
export function cleanText(text = ''): string {
  return text
    .replace(/\s*\+\s*\d+\.\d+\s[^"]*$/, '')
    .replace(/^¶\s+/, '')
    .replace(/\s{2,}/g, ' ')
    .trim();
}

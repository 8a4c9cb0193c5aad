/*
 * Turns a format, a locator and a few numbers or dates into the short texts the reader shows. The
 * functions are pure, apart from the locale that dates are written in, and share the small tests
 * that sort formats into media, documents and things that lie elsewhere. A format that no test
 * knows falls through to a general wording instead of failing.
 */
import { shortened } from '../core/shortened';
import type { Place } from './opening';

/** "1:23"; minutes go on beyond the hour. */
export function minutesAndSeconds(seconds: unknown): string {
  // Whatever isn't a number counts as 0, and so does a negative one. 83.9 becomes 83 and reads
  // 1:23; 3725 reads 62:05.
  const whole = Math.max(0, Math.floor(Number(seconds) || 0));
  return `${Math.floor(whole / 60)}:${String(whole % 60).padStart(2, '0')}`;
}

const isMedia = (format: string) => format === 'audio' || format === 'video';

/** Where a note stands, for the list of notes. */
export function locatorLabel(format: string, locator: string | null): string {
  // Null and the empty string both give no label, so the branches below can rely on a locator with
  // text.
  if (!locator) return '';
  if (format === 'pdf') return `Page ${locator}`;
  if (format === 'docx') return `Para ${locator}`;
  if (format === 'epub') return `Loc ${shortened(locator, 10)}`;
  return isMedia(format) ? minutesAndSeconds(locator) : shortened(locator, 12);
}

const isDocument = (format: string) => format === 'pdf' || format === 'docx';
const isElsewhere = (format: string) => format === 'link' || format === 'other';

/** A note on a document begins with a selection, and what lies elsewhere has no place for one. */
export const isNotedByButton = (format: string) => !isDocument(format) && !isElsewhere(format);

export function noNotesYet(format: string, isReadOnly: boolean): string {
  // Asked first, since a hint on how to write would mislead where no note can be written.
  if (isReadOnly || isElsewhere(format)) return 'No notes on this item.';
  return isDocument(format) ? 'Select text to add a highlight.' : 'Use Add note to write the first one.';
}

/** What the reader offers whoever has read a part already. */
export function resumeLabel(format: string, { locator, percent }: Place): string {
  const read = `${Math.round(percent)}%`;
  // A PDF without a locator passes this line and ends at the last one, with the percentage alone.
  if (format === 'pdf' && locator) return `You were on page ${locator} (${read}).`;
  if (format === 'epub') return `Resume where you left off (${read}).`;
  return isMedia(format) ? `Resume playback at ${minutesAndSeconds(locator)}.` : `Resume at ${read}.`;
}

const BADGES: Record<string, string> = {
  pdf: 'PDF',
  docx: 'DOCX',
  epub: 'EPUB',
  audio: 'Audio',
  video: 'Video',
  image: 'Image',
  link: 'External link',
};

export function badgeOf(format: string): string {
  // Formats outside the table, such as 'other', get the general badge.
  return BADGES[format] ?? 'File';
}

const DAY: Intl.DateTimeFormatOptions = { year: 'numeric', month: 'short', day: 'numeric' };

export function dueDate(dueAt: string | undefined): string {
  // A missing or empty date is made invalid on purpose, so it meets the same check as text that
  // can't be read as a date.
  const date = new Date(dueAt || Number.NaN);
  return Number.isNaN(date.getTime()) ? 'date unavailable' : date.toLocaleDateString(undefined, DAY);
}

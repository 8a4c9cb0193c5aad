/** One day of a calendar whose columns are weeks from Sunday to Saturday, the present one rightmost. */
export interface CalendarDay {
  date: Date;
  count: number;
  /** Its count as a part of the busiest day's, from 0 to 1. */
  share: number;
  column: number;
  /** Sunday is 0. */
  row: number;
}

/**
 * The date so many days back. It is counted by the calendar, so that no day falls out or comes twice where the clocks
 * change.
 */
export function dateBefore(now: number, days: number): Date {
  const date = new Date(now);
  date.setDate(date.getDate() - days);
  return date;
}

export const sumOf = (counts: number[]) => counts.reduce((sum, count) => sum + count, 0);

/** Lays out daily counts, oldest first and ending today. Those before the first column's Sunday are left out. */
export function calendarOf(counts: number[], now = Date.now()): CalendarDay[] {
  const weeks = Math.ceil(counts.length / 7);
  const busiest = Math.max(1, ...counts);
  const weekday = new Date(now).getDay();
  return counts.flatMap((count, index) => {
    const daysAgo = counts.length - 1 - index;
    const column = weeks - 1 - Math.floor((daysAgo + 6 - weekday) / 7);
    const date = dateBefore(now, daysAgo);
    return column < 0 ? [] : { date, count, share: count / busiest, column, row: date.getDay() };
  });
}

/** The days over which a month's name stands: the first of each month that is among its first seven. */
export function monthBeginnings(days: CalendarDay[]): CalendarDay[] {
  return days.filter(
    ({ date }, index) => date.getDate() <= 7 && date.getMonth() !== days[index - 1]?.date.getMonth(),
  );
}

import { dateWriter, daysBetween, yearIfOther } from '../../lib/basics/dates';
import { phrase } from '../../lib/page/translate';

const timeOfDay = /* @__PURE__ */ dateWriter({ hour: 'numeric', minute: '2-digit' });
const WEEKDAY = { weekday: 'short', month: 'short', day: 'numeric' } as const;
const weekday = /* @__PURE__ */ dateWriter(WEEKDAY);
const weekdayAndYear = /* @__PURE__ */ dateWriter({ ...WEEKDAY, year: 'numeric' });

const MAX_STREAK = 365;

/** A time's hour: "9:05 AM". */
export function timeLabel(time: number | null | undefined): string {
  return time ? timeOfDay(time) : '';
}

/** "Today" or "Yesterday"; nothing for any other day. */
export function nearDay(time: number, now = Date.now()): string | undefined {
  const day = ['Today', 'Yesterday'][daysBetween(time, now)];
  return day && phrase(day);
}

/** A time as short as it can be: "Today 9:05 AM", "Yesterday", "Mar 5", "Mar 5, 2025". */
export function fmtDate(time: number | null | undefined, now = Date.now()): string {
  if (!time) return '';
  const isToday = daysBetween(time, now) === 0;
  return isToday ? phrase`Today ${timeLabel(time)}` : (nearDay(time, now) ?? yearIfOther(time, now));
}

/** The heading of a day: "Today", "Yesterday", "Thu, Mar 5", "Wed, Mar 5, 2025". */
export function dayLabel(time: number | null | undefined, now = Date.now()): string {
  if (!time) return '';
  const isThisYear = new Date(time).getFullYear() === new Date(now).getFullYear();
  return nearDay(time, now) ?? (isThisYear ? weekday(time) : weekdayAndYear(time));
}

/** The days in a row on which something happened, back from today, or from yesterday while today has nothing yet. */
export function streakDays(times: number[], now = Date.now()): number {
  const daysAgo = new Set(times.filter(Boolean).map((time) => daysBetween(time, now)));
  const first = daysAgo.has(0) ? 0 : 1;
  let day = first;
  while (day < MAX_STREAK && daysAgo.has(day)) day++;
  return day - first;
}

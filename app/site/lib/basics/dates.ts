import { pageLanguage, phrase } from '../page/translate';

/** A way to write dates. It is made when first wanted: a browser takes long over a page's first one. */
export function dateWriter(options: Intl.DateTimeFormatOptions): (time: number) => string {
  let format: Intl.DateTimeFormat | undefined;
  return (time) => {
    format ??= new Intl.DateTimeFormat(pageLanguage(), options);
    return format.format(time);
  };
}

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;

/** "Mar 5" */
const monthAndDay = /* @__PURE__ */ dateWriter({ month: 'short', day: 'numeric' });
/** "Mar 5, 2026" */
export const monthDayAndYear = /* @__PURE__ */ dateWriter({
  month: 'short',
  day: 'numeric',
  year: 'numeric',
});
/** "3/5/2026" */
export const numericDate = /* @__PURE__ */ dateWriter({});

/** "2026-03-05": a day by the local calendar. */
export function dayKey(date: Date): string {
  const parts = [date.getFullYear(), date.getMonth() + 1, date.getDate()];
  return parts.map((part) => String(part).padStart(2, '0')).join('-');
}

/** "2026-03-05": a day by the calendar of Greenwich, as exported files name it. */
export function isoDate(time: number | Date): string {
  return new Date(time).toISOString().slice(0, 10);
}

/** "Mar 5" in the present year, "Mar 5, 2025" in any other. */
export function yearIfOther(time: number, now = Date.now()): string {
  const isThisYear = new Date(time).getFullYear() === new Date(now).getFullYear();
  return isThisYear ? monthAndDay(time) : monthDayAndYear(time);
}

export interface RelativeTimeOptions {
  now?: number;
  /** Below so many seconds it is "just now". Seconds are counted from there to the first minute. */
  justNow?: number;
  /** Each step goes to the nearest whole number instead of down: 90 minutes are "2h ago". */
  rounded?: boolean;
  /** Says "Yesterday" of what is a day old and was yesterday by the calendar. */
  yesterday?: boolean;
  /** The unit that is counted on without end, so that no date is ever written. */
  upTo?: 'hours' | 'days';
  /** Writes what is a week old or more; `yearIfOther` unless given. */
  date?: (time: number, now: number) => string;
  /** For a page in another language. */
  words?: typeof ENGLISH_AGES;
}

const ENGLISH_AGES = {
  justNow: () => phrase('just now'),
  minutes: (n: number) => phrase(`${n}m ago`),
  hours: (n: number) => phrase(`${n}h ago`),
  days: (n: number) => phrase(`${n}d ago`),
};

/**
 * "just now", "5m ago", "3h ago", "6d ago", then the date. The time is in milliseconds or a date's text; one that is
 * missing or can't be read gives the empty text, and one in the future is now.
 */
export function relativeTime(when: unknown, options: RelativeTimeOptions = {}): string {
  const { now = Date.now(), justNow = 60, rounded, yesterday, upTo, date = yearIfOther } = options;
  const { words = ENGLISH_AGES } = options;
  const time = typeof when === 'number' || typeof when === 'string' ? new Date(when).getTime() : 0;
  if (!time) return '';
  const whole = rounded ? Math.round : Math.floor;
  const seconds = Math.floor((now - time) / 1000);
  const minutes = whole((now - time) / MINUTE);
  const hours = whole(minutes / 60);
  const days = whole(hours / 24);

  if (minutes < 1) return seconds < justNow ? words.justNow() : phrase(`${seconds}s ago`);
  if (minutes < 60) return words.minutes(minutes);
  if (hours < 24 || upTo === 'hours') return words.hours(hours);
  if (yesterday && time >= new Date(now).setHours(0, 0, 0, 0) - DAY) return phrase('Yesterday');
  return days < 7 || upTo === 'days' ? words.days(days) : date(time, now);
}

/** How many days of the local calendar lie between two times: 0 on the same day, negative where `to` is earlier. */
export function daysBetween(from: number, to: number): number {
  return dayNumber(to) - dayNumber(from) || 0;
}

/** A day of the local calendar as a number: the next day has the next, also where the clocks change. */
export function dayNumber(time: number): number {
  const date = new Date(time);
  return Date.UTC(date.getFullYear(), date.getMonth(), date.getDate()) / DAY;
}

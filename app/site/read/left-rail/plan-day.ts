const DAY = 86_400_000;

/** Which day of a plan today is, counted from 0. A plan that has run its time stays on its last day. */
export function planCurrentDay(days: number, startedAt: number | undefined, now = Date.now()): number {
  const passed = startedAt ? Math.floor((now - startedAt) / DAY) : 0;
  return Math.min(Math.max(passed, 0), Math.max(days, 1) - 1);
}

/** The readings of a day, or of the next one that has some. */
export function planTodayRefs(days: number, today: number, readings: (day: number) => string[]): string[] {
  for (let day = today; day < days; day++) {
    const refs = readings(day);
    if (refs.length > 0) return refs;
  }
  return [];
}

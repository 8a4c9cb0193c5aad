/** A plan's readings for a day, or for the next one that has some. */
export function planTodayRefs(days: number, today: number, readings: (day: number) => string[]): string[] {
  for (let day = today; day < days; day++) {
    const refs = readings(day);
    if (refs.length > 0) return refs;
  }
  return [];
}

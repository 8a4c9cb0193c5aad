import { asTime } from '../../lib/basics/values';

/**
 * The session's rows with those that have been found, each once, the earliest first. A row comes as an answer and live,
 * in any order, and none ever goes: so an empty answer, which may be a failed one, takes nothing away.
 */
export function withRows<Row extends { id: string }>(
  known: Row[],
  found: Row[],
  timeOf: (row: Row) => string,
): Row[] {
  const byId = new Map([...known, ...found].map((row) => [row.id, row]));
  return [...byId.values()].sort((a, b) => asTime(timeOf(a)) - asTime(timeOf(b)));
}

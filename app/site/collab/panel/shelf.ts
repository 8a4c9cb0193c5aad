import { asTime } from '../../lib/basics/values';

/** Rows of one kind as the panel lists them: each once, the earliest first. */
export interface Shelf<Row> {
  rows(): Row[];
  /** The time of the last. */
  latest(): number;
  /** Gives the number of new ones. */
  add(...found: Row[]): number;
  /** As `add`, for an answer of the service. What is no later than `since` isn't new. */
  load(answer: Promise<Row[]>): Promise<number>;
  /** Whoever had brought it has taken it back. */
  remove(id: string | undefined): void;
}

interface Kind<Row> {
  timeOf(row: Row): string;
  counts(row: Row): boolean;
  since: number;
}

/**
 * A row comes as an answer and live, in any order. An answer that lacks one may be a failed one, or from before it came: so it
 * takes nothing away.
 */
export function createShelf<Row extends { id: string }>({ timeOf, counts, since }: Kind<Row>): Shelf<Row> {
  let rows: Row[] = [];
  const removed = new Set<string>();
  const time = (row: Row) => asTime(timeOf(row));

  /** Gives those that count and weren't there. */
  function put(found: Row[]): Row[] {
    const known = new Set(rows.map(({ id }) => id));
    const standing = found.filter(({ id }) => !removed.has(id));
    const byId = new Map([...rows, ...standing].map((row) => [row.id, row]));
    rows = [...byId.values()].sort((a, b) => time(a) - time(b));
    return standing.filter((row) => !known.has(row.id) && counts(row));
  }

  return {
    rows: () => rows,
    latest: () => Math.max(0, ...rows.slice(-1).map(time)),
    add: (...found) => put(found).length,
    load: async (answer) => put(await answer).filter((row) => time(row) > since).length,
    remove(id = '') {
      removed.add(id);
      rows = rows.filter((row) => row.id !== id);
    },
  };
}

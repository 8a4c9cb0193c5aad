import { asTime } from '../../lib/basics/values';

/** Rows of one kind as the panel lists them: each once, the earliest first. */
export interface Shelf<Row> {
  rows(): Row[];
  /** Gives the number of new ones. */
  add(...found: Row[]): number;
  /** As `add`, for an answer of the service. What the first one holds isn't new. */
  load(answer: Promise<Row[]>): Promise<number>;
}

/**
 * A row comes as an answer and live, in any order, and none ever goes: so an empty answer, which may be a failed one, takes
 * nothing away.
 */
export function createShelf<Row extends { id: string }>(
  timeOf: (row: Row) => string,
  counts: (row: Row) => boolean = () => true,
): Shelf<Row> {
  let rows: Row[] = [];
  let isLoaded = false;

  function add(...found: Row[]): number {
    const known = new Set(rows.map(({ id }) => id));
    const added = found.filter((row) => !known.has(row.id) && counts(row));
    const byId = new Map([...rows, ...found].map((row) => [row.id, row]));
    rows = [...byId.values()].sort((a, b) => asTime(timeOf(a)) - asTime(timeOf(b)));
    return added.length;
  }

  return {
    rows: () => rows,
    add,
    async load(answer) {
      const added = add(...(await answer));
      const isNews = isLoaded;
      isLoaded = true;
      return isNews ? added : 0;
    },
  };
}

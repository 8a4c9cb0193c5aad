import { compareTexts } from './latest';

/**
 * By its id, each collection or folder as which people see it. Two devices may each have made one of a name before they heard of each
 * other: both stay in store, for older versions, but to whoever uses them they are one, the first.
 */
export type Namesakes = ReadonlyMap<string, string>;

export function namesakesIn<Named extends { id: string; name: string }>(
  records: Named[],
  madeAt: (record: Named) => number,
): Namesakes {
  const firsts = new Map<string, string>();
  const inOrder = records.toSorted((a, b) => madeAt(a) - madeAt(b) || compareTexts(a.id, b.id));
  return new Map(
    inOrder.map(({ id, name }) => {
      const key = name.toLowerCase() || id;
      if (!firsts.has(key)) firsts.set(key, id);
      return [id, firsts.get(key) ?? id];
    }),
  );
}

/** All that people see as this one; nothing where it isn't there. */
export function allOf(namesakes: Namesakes, id: string): string[] {
  return [...namesakes.keys()].filter((other) => namesakes.get(other) === namesakes.get(id));
}

/** Those of the records that people see. */
export const shownOf = <Named extends { id: string }>(records: Named[], namesakes: Namesakes): Named[] =>
  records.filter(({ id }) => namesakes.get(id) === id);

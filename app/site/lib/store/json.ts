/** Whether two JSON values say the same. The order of members doesn't count: a database may keep another one. */
export function sameJson(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) !== Array.isArray(b)) return false;
  const members = (value: object) => Object.entries(value).filter(([, member]) => member !== undefined);
  const [first, second] = [members(a), members(b)];
  return (
    first.length === second.length &&
    first.every(
      ([key, member]) => Object.hasOwn(b, key) && sameJson(member, (b as Record<string, unknown>)[key]),
    )
  );
}

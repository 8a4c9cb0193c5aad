/** Whether two JSON values say the same. The order of members doesn't count: a database may keep another one. */
export function sameJson(a: unknown, b: unknown): boolean {
  if (Object.is(a, b)) return true;
  if (typeof a !== 'object' || typeof b !== 'object' || a === null || b === null) return false;
  if (Array.isArray(a) || Array.isArray(b)) {
    if (!Array.isArray(a) || !Array.isArray(b) || a.length !== b.length) return false;
    return a.every((member, index) => sameJson(member, b[index]));
  }
  const [first, second] = [a as Record<string, unknown>, b as Record<string, unknown>];
  const isThere = (members: Record<string, unknown>) => (name: string) => members[name] !== undefined;
  const names = Object.keys(first).filter(isThere(first));
  return (
    names.length === Object.keys(second).filter(isThere(second)).length &&
    names.every((name) => Object.hasOwn(second, name) && sameJson(first[name], second[name]))
  );
}

/** The fields of a patch that may change, and the time of the change. One that the patch lacks keeps what is stored. */
export function picked(patch: object | null | undefined, fields: readonly string[]): Record<string, unknown> {
  const changes = Object.entries(patch ?? {}).filter(
    ([name, value]) => fields.includes(name) && value !== undefined,
  );
  return { ...Object.fromEntries(changes), updated_at: new Date().toISOString() };
}

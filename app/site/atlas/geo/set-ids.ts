/** The names by which links may call a map set, and its id. A row that is added later counts too. */
export const TOOL_ALIASES: Record<string, string> = {
  'ancient-near-east': 'ane',
  'ancient near east': 'ane',
  'holy-land': 'geography',
  holyland: 'geography',
  'geography-holy-land': 'geography',
  exile: 'exile_return',
  'exile-return': 'exile_return',
  return: 'exile_return',
  monarchy: 'david',
  'united-monarchy': 'david',
  spies: 'conquest',
  joshua: 'conquest',
  letters: 'epistles',
  'nt-epistles': 'epistles',
};

export function canonicalToolId(id: unknown): string {
  const plain = String(id ?? '')
    .toLowerCase()
    .trim();
  const alias = Object.hasOwn(TOOL_ALIASES, plain) ? TOOL_ALIASES[plain] : undefined;
  return alias ?? plain.replace(/\s+/g, '-');
}

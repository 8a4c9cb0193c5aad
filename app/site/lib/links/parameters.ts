/** A query or fragment without these parameters. All else keeps its exact text, for other modules read it too. */
export function withoutParameters(part: string, ...names: string[]): string {
  const rest = part
    .slice(1)
    .split('&')
    .filter((pair) => !names.includes(pair.split('=', 1)[0] ?? ''))
    .join('&');
  return rest && part.charAt(0) + rest;
}

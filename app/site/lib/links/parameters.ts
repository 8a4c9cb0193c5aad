/** A query or fragment without these parameters. All else keeps its exact text, for other modules read it too. */
export function withoutParameters(part: string, ...names: string[]): string {
  const rest = part
    .slice(1)
    .split('&')
    .filter((pair) => !names.includes(pair.split('=', 1)[0] ?? ''))
    .join('&');
  return rest && part.charAt(0) + rest;
}

/** Writes into the page's own address where it opens again, after a reload or in another pane. What is empty isn't in it. */
export function noteInAddress(values: Record<string, string>): void {
  const url = new URL(location.href);
  for (const [name, value] of Object.entries(values)) {
    if (value) url.searchParams.set(name, value);
    else url.searchParams.delete(name);
  }
  if (url.href !== location.href) history.replaceState(history.state, '', url);
}

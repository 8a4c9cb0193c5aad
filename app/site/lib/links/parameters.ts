/** A query or fragment without these parameters. All else keeps its exact text, for other modules read it too. */
export function withoutParameters(part: string, ...names: string[]): string {
  const rest = part
    .slice(1)
    .split('&')
    .filter((pair) => !names.includes(pair.split('=', 1)[0] ?? ''))
    .join('&');
  return rest && part.charAt(0) + rest;
}

/**
 * Writes into the page's own address where it opens again, after a reload, by Back or in another pane. What is empty isn't
 * in it, nor what a link has said of the same in the fragment.
 */
export function noteInAddress(values: Record<string, string>): void {
  const url = new URL(location.href);
  for (const [name, value] of Object.entries(values)) {
    if (value) url.searchParams.set(name, value);
    else url.searchParams.delete(name);
  }
  url.hash = withoutParameters(url.hash, ...Object.keys(values));
  if (url.href !== location.href) history.replaceState(history.state, '', url);
}

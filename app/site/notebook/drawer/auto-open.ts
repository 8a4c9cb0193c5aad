/** How long the page may take to draw itself, before the drawer opens over it. */
const DELAY_MS = 250;

/** Opens the drawer for `notebook=open` in the query or the fragment, but once: a reload doesn't open it again. */
export function openIfAsked(open: () => void): void {
  if (withoutFlag(location.href) === location.href) return;
  setTimeout(() => {
    open();
    history.replaceState(history.state, '', withoutFlag(location.href));
  }, DELAY_MS);
}

function withoutFlag(address: string): string {
  const url = new URL(address);
  for (const part of ['search', 'hash'] as const) {
    const parameters = new URLSearchParams(url[part].slice(1));
    if (!parameters.getAll('notebook').includes('open')) continue;
    parameters.delete('notebook');
    url[part] = parameters.toString();
  }
  return url.href;
}

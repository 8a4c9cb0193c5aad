/** The page has drawn itself by then. */
const DELAY_MS = 250;

/** `notebook=open` in the query or the fragment asks for the drawer, once: a reload doesn't open it again. */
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

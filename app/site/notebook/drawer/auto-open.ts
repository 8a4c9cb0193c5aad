import { withoutParameters } from '../../lib/links/parameters';

/** How long the page may take to draw itself, before the drawer opens over it. */
const DELAY_MS = 250;

/** Opens the drawer for `notebook=open` in the query or the fragment, but once: a reload doesn't open it again. */
export function openIfAsked(open: () => void): void {
  const asks = (part: string) => new URLSearchParams(part.slice(1)).get('notebook') === 'open';
  if (![location.search, location.hash].some(asks)) return;
  setTimeout(() => {
    open();
    const { pathname, search, hash } = location;
    const rest = withoutParameters(search, 'notebook') + withoutParameters(hash, 'notebook');
    history.replaceState(history.state, '', pathname + rest);
  }, DELAY_MS);
}

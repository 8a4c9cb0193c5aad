/** The part of an address by which a page knows that it stands in a pane. */
const EMBED = 'embed=split';

/** An address as the layout keeps it: a path of this site. Nothing for one that leads elsewhere. */
export function normalizePaneUrl(text: string, origin: string): string | undefined {
  const address = asPath(text.trim(), origin);
  if (!address || parse(address, origin)?.origin !== origin) return undefined;
  const { path, query, fragment } = partsOf(address);
  const isFile = /\.[a-z]{2,4}$/i.test(path);
  const ownQuery = query
    .slice(1)
    .split('&')
    .filter((pair) => pair !== EMBED)
    .join('&');
  return `${path}${isFile || path.endsWith('/') ? '' : '/'}${ownQuery && '?'}${ownQuery}${fragment}`;
}

/** The address that a pane's frame is given. */
export function withEmbedParam(address: string): string {
  const { path, query, fragment } = partsOf(address);
  if (/[?&]embed=split\b/.test(query)) return address;
  return `${path}${query}${query ? '&' : '?'}${EMBED}${fragment}`;
}

/** The path without the slashes around it: "journey/message-bank.html". Empty for the site's root. */
export function barePath(address: string): string {
  return partsOf(address).path.replace(/^\/+|\/+$/g, '');
}

/** The folder of the tool that an address leads to: "journey". */
export function urlPathOf(address: string): string {
  return barePath(address).split('/')[0] ?? '';
}

function asPath(text: string, origin: string): string | undefined {
  // Half a surrogate pair can't be written into the page's own address.
  if (!text || /\p{Surrogate}/u.test(text)) return undefined;
  if (text.startsWith('/')) return text;
  if (!/^https?:\/\//i.test(text)) return `/${text}`;
  const url = parse(text, origin);
  return url?.origin === origin ? url.pathname + url.search + url.hash : undefined;
}

function parse(address: string, origin: string): URL | undefined {
  return URL.canParse(address, origin) ? new URL(address, origin) : undefined;
}

function partsOf(address: string) {
  const [, path = '', query = '', fragment = ''] = /^([^?#]*)([^#]*)(.*)$/s.exec(address) ?? [];
  return { path, query, fragment };
}

import { withoutParameters } from '../../lib/links/parameters';

type Address = Pick<Location, 'pathname' | 'search' | 'hash'>;

const docIn = (part: string) => new URLSearchParams(part.slice(1)).get('doc') ?? '';

/** Whether an address asks for a new sermon: `/builder/?new=sermon`. */
export const asksForSermon = ({ search }: Pick<Address, 'search'>) =>
  new URLSearchParams(search).get('new') === 'sermon';

/** The id of the document that an address names, in its query or else in its fragment. */
export function readDocDeepLink({ search, hash }: Address): string {
  return docIn(search) || docIn(hash);
}

/** The address without what it has asked for. */
export function withoutDocDeepLink({ pathname, search, hash }: Address): string {
  const query = docIn(search) || asksForSermon({ search }) ? withoutParameters(search, 'doc', 'new') : search;
  return pathname + query + withoutParameters(hash, 'doc');
}

/** The address with this document in it, by which it opens again. */
export function withDocDeepLink(address: Address, id: string): string {
  const { pathname, search, hash } = address;
  const rest = withoutParameters(search, 'doc');
  return `${pathname}${rest}${rest ? '&' : '?'}doc=${encodeURIComponent(id)}${withoutParameters(hash, 'doc')}`;
}

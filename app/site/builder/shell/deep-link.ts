import { withoutParameters } from '../../lib/links/parameters';

type Address = Pick<Location, 'pathname' | 'search' | 'hash'>;

const docIn = (part: string) => new URLSearchParams(part.slice(1)).get('doc') ?? '';

/** The id of the document that an address names, in its query or else in its fragment. */
export function readDocDeepLink({ search, hash }: Address): string {
  return docIn(search) || docIn(hash);
}

/** The address without the document's id. */
export function withoutDocDeepLink({ pathname, search, hash }: Address): string {
  return (
    pathname + (docIn(search) ? withoutParameters(search, 'doc') : search) + withoutParameters(hash, 'doc')
  );
}

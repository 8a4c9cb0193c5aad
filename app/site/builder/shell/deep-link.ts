type Address = Pick<Location, 'pathname' | 'search' | 'hash'>;

const docIn = (part: string) => new URLSearchParams(part.slice(1)).get('doc') ?? '';

/** The id of the document that an address names, in its query or else in its fragment. */
export function readDocDeepLink({ search, hash }: Address): string {
  return docIn(search) || docIn(hash);
}

/** The address without the document's id. All else keeps its exact text, for other modules read it too. */
export function withoutDocDeepLink({ pathname, search, hash }: Address): string {
  const without = (part: string) => {
    const rest = part
      .slice(1)
      .split('&')
      .filter((segment) => segment.split('=')[0] !== 'doc')
      .join('&');
    return rest && part[0] + rest;
  };
  return pathname + (docIn(search) ? without(search) : search) + without(hash);
}

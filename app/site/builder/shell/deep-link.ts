const docIn = (part: string) => new URLSearchParams(part.slice(1)).get('doc') ?? '';

/** Whether an address asks for a new sermon: `/builder/?new=sermon`. */
export const asksForSermon = ({ search }: Location) => new URLSearchParams(search).get('new') === 'sermon';

/** The id of the document that an address names, in its query or else in its fragment. */
export function readDocDeepLink({ search, hash }: Pick<Location, 'search' | 'hash'>): string {
  return docIn(search) || docIn(hash);
}

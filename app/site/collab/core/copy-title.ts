import type { Doc } from '../../builder/core/types';

/** What follows the title of a copy that lacks the last words. */
const AS_OF = / \(as of [^()]*\)$/;

/** What sessions have added to the title of an earlier copy, which doesn't say so itself. */
const OF_SESSIONS = /( · [^·]*\d{4}[^·]*\d:\d\d[^·]*)+$/;

export const withoutAsOf = (title: string) => title.replace(AS_OF, '');

/** What a document is called. A copy from a session also says in its title whose it was, and from when. */
export function plainTitle({ title, copyOf }: Pick<Doc, 'title' | 'copyOf'>): string {
  if (!copyOf) return title;
  const { origin } = copyOf;
  const whole = withoutAsOf(title);
  if (origin === undefined) return whole.replace(OF_SESSIONS, '');
  return whole.endsWith(origin) ? whole.slice(0, whole.length - origin.length) : whole;
}

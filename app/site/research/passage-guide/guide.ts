import { withoutParameters } from '../../lib/links/parameters';
import { decoded } from '../../lib/links/resource';

/** The colours for a paragraph's role in its passage. The first that fits decides. */
const ROLE_TONES = [
  ['accent', /thesis|key/i],
  ['muted', /transition/i],
  ['green', /application|imperative|command/i],
  ['blue', /question/i],
] as const;

export function structureRoleColor(role: string): string {
  return ROLE_TONES.find(([, words]) => words.test(role))?.[0] ?? 'default';
}

/** The passage that an address's fragment names; empty where it names none. */
export function refFromHash(hash: string): string {
  return decoded(/[#&]pg=([^&]*)/.exec(hash)?.[1] ?? '').trim();
}

export function hashWithRef(hash: string, ref: string): string {
  const others = withoutParameters(hash, 'pg').slice(1);
  return `#pg=${encodeURIComponent(ref)}${others && `&${others}`}`;
}

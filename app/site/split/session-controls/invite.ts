import { safeDecode } from '../layout/layout';

const NAME = 'costudy=';

const pairsOf = (search: string) => search.replace(/^\?/, '').split('&').filter(Boolean);

/** The session to which an address invites; empty when to none. */
export function inviteCodeOf(search: string): string {
  const pair = pairsOf(search).find((one) => one.startsWith(NAME)) ?? '';
  return safeDecode(pair.slice(NAME.length)).trim().toUpperCase();
}

/** An address's query without its invitation. The rest stays as it was written. */
export function withoutInvite(search: string): string {
  const rest = pairsOf(search).filter((pair) => !pair.startsWith(NAME));
  return rest.length > 0 ? `?${rest.join('&')}` : '';
}

import { decoded } from '../../lib/links/resource';

/** Names the session in the address that invites to it. */
export const INVITATION = 'costudy';

/** The code in what somebody has typed or pasted: a code, perhaps in two halves, or an invite link. */
export function codeIn(typed: string): string {
  const [, invited] = new RegExp(`[?&]${INVITATION}=([^&#\\s]+)`).exec(typed) ?? [];
  return (invited ? decoded(invited) : typed).replace(/[\s–-]/g, '').toUpperCase();
}

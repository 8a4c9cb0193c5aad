import { decoded } from '../../lib/links/resource';

/** Names the session in the address that invites to it. */
export const INVITATION = 'costudy';

/** The code of the session to which a pasted link invites; nothing where the text has none. */
export function invitedTo(text: string): string | undefined {
  const [, code] = new RegExp(`[?&]${INVITATION}=([^&#\\s]+)`).exec(text) ?? [];
  return code && asCode(decoded(code));
}

/** The code in what somebody has typed or pasted: a code, perhaps in two halves, or an invite link. */
export const codeIn = (typed: string) => invitedTo(typed) ?? asCode(typed);

const asCode = (typed: string) => typed.replace(/[\s–-]/g, '').toUpperCase();

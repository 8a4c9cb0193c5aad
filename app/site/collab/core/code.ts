import type { CollabSession } from './rows';

/** A session's code as people read it: "123 456". */
export const spacedCode = (code: string, between = ' ') => code.slice(0, 3) + between + code.slice(3);

/** A session may go on for longer than its code lets others in. */
export const hasExpired = ({ code_expires_at: end }: Pick<CollabSession, 'code_expires_at'>) =>
  Date.parse(end) <= Date.now();

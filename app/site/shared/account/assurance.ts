import type { Session, SupabaseClient } from '@supabase/supabase-js';
import { after } from '../../lib/basics/timing';
import { readTokenAal } from './core/token';

/** How well a session has proven itself, and how well its account could: "aal1" or "aal2". */
export interface AssuranceResult {
  currentLevel: string | null;
  /** "aal2" for an account with a verified second factor. */
  nextLevel: string | null;
  /** It couldn't be found out, which counts as not proven. */
  unknown: boolean;
}

/** A slow service must not hold a page in its loading state. */
const LIMIT_MS = 8000;

const unknownLevel: AssuranceResult = { currentLevel: null, nextLevel: null, unknown: true };

/** A session that still needs its second factor is nobody's: it must not be published. */
export function assuranceNeedsMfa({ unknown, nextLevel, currentLevel }: AssuranceResult): boolean {
  return unknown || (nextLevel === 'aal2' && currentLevel !== 'aal2');
}

/** Judges a stored session by what it tells of itself, which needs no connection. */
export function isProven({ access_token, user }: Session): boolean {
  return readTokenAal(access_token) === 'aal2' || !user.factors?.some(({ status }) => status === 'verified');
}

/**
 * Judges the session that the client has stored. One that came from another page may not be there yet: its token has
 * to be given, and the service is asked.
 */
export async function getAssurance(
  client: SupabaseClient,
  session: Session,
  token?: string,
): Promise<AssuranceResult> {
  if (readTokenAal(session.access_token) === 'aal2') {
    return { currentLevel: 'aal2', nextLevel: 'aal2', unknown: false };
  }
  try {
    return await Promise.race([askLevels(client, token), afterLimit()]);
  } catch {
    return Promise.race([judgeByFactors(client, session), afterLimit()]).catch(() => unknownLevel);
  }
}

async function askLevels(client: SupabaseClient, token?: string): Promise<AssuranceResult> {
  const { data, error } = await client.auth.mfa.getAuthenticatorAssuranceLevel(token);
  if (error) throw error;
  return { currentLevel: data.currentLevel, nextLevel: data.nextLevel, unknown: false };
}

/** Without an answer on the levels, the account's factors tell what is asked of it. */
async function judgeByFactors(client: SupabaseClient, { access_token }: Session): Promise<AssuranceResult> {
  const level = readTokenAal(access_token);
  // Not listFactors(), which fails on an account with an e-mail factor.
  const { data, error } = await client.auth.getUser(access_token);
  if (error) return { currentLevel: level, nextLevel: 'aal2', unknown: true };
  const hasFactor = data.user.factors?.some(({ status }) => status === 'verified');
  return { currentLevel: level, nextLevel: hasFactor ? 'aal2' : level, unknown: false };
}

function afterLimit(): Promise<AssuranceResult> {
  return after(LIMIT_MS).then(() => unknownLevel);
}

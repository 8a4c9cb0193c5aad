/*
 * Decides whether a client's session still lacks its second factor, and if so has the user prove
 * it or stops the sign-in. `requireVerified` asks `needsVerification` first, then opens the prompt
 * with the usable factors. Both turn failures into an answer and don't reject: doubt counts as
 * "verification needed", and a failed prompt as "not signed in".
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import { alert } from '../../lib/ui/overlays/questions';
import { usableFactors, verifiedFactors } from '../account/core/factors';
import { readTokenAal } from '../account/core/token';
import { promptFactor } from './prompt';

const CANCELLED =
  'Two-step verification is required for this account. You were not signed in. Please try again and enter your verification code.';
const FAILED = 'Two-step verification could not be completed, so sign-in was stopped. Please try again.';

export async function needsVerification(client: SupabaseClient): Promise<boolean> {
  try {
    if (!hasMfaApi(client)) return true;
    const { data, error } = await client.auth.getSession();
    if (error) return true;
    // Without a session there is nothing to prove, and an `aal2` token has been proven already.
    if (!data.session || readTokenAal(data.session.access_token) === 'aal2') return false;
    // If the level can't be had, a verified factor on the account decides. The `await` keeps a
    // failure of that second question inside this `try`, where it becomes true.
    return await requiresAal2(client).catch(async () => (await verifiedFactors(client)).length > 0);
  } catch {
    return true;
  }
}

async function requiresAal2(client: SupabaseClient): Promise<boolean> {
  const { data, error } = await client.auth.mfa.getAuthenticatorAssuranceLevel();
  if (error) throw error;
  return data.nextLevel === 'aal2' && data.currentLevel !== 'aal2';
}

export async function requireVerified(client: SupabaseClient): Promise<boolean> {
  if (!(await needsVerification(client))) return true;
  try {
    const [primary, alternate] = await usableFactors(client);
    if (!primary) throw new Error('No verified two-factor method is available.');
    // False means that the user gave up, which gets its own message; whatever throws, a missing
    // factor included, ends in the `catch` below.
    if (await promptFactor(client, primary, alternate)) return true;
    await stopSignIn(client, CANCELLED);
  } catch (error) {
    console.error('[MFA] verification could not be completed', error);
    await stopSignIn(client, FAILED);
  }
  return false;
}

/** Ends the half-proven session, here and not on the user's other devices, and tells them. */
async function stopSignIn(client: SupabaseClient, message: string): Promise<void> {
  // A failed sign-out is swallowed, so that the notice still appears and `requireVerified` still
  // gives false.
  try {
    await client.auth.signOut({ scope: 'local' });
  } catch {}
  // Not waited for: the caller gets its answer while the notice is still open.
  void alert({ title: 'Sign-in stopped', message, ok: 'OK' });
}

function hasMfaApi(client: SupabaseClient): boolean {
  const mfa: Partial<SupabaseClient['auth']['mfa']> | undefined = client?.auth?.mfa;
  const needed = ['getAuthenticatorAssuranceLevel', 'challenge', 'verify', 'listFactors'] as const;
  return needed.every((name) => typeof mfa?.[name] === 'function');
}

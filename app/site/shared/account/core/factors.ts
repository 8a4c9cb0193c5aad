import type { SupabaseClient } from '@supabase/supabase-js';

/** A second way to prove who signs in: an authenticator app, or a code sent by e-mail. */
export interface Factor {
  id: string;
  type: 'totp' | 'email';
}

/** The account's proven factors, of whatever kind. */
export async function verifiedFactors(client: SupabaseClient) {
  // Not listFactors(), which fails on an account with an e-mail factor.
  const { data, error } = await client.auth.getUser();
  if (error) throw error;
  return (data.user.factors ?? []).filter(({ status }) => status === 'verified');
}

/** One factor of each kind that a code can be asked for, the preferred first. */
export async function usableFactors(client: SupabaseClient): Promise<Factor[]> {
  const verified = await verifiedFactors(client);
  return (['totp', 'email'] as const).flatMap((type) => {
    // The client's types don't know the e-mail factor.
    const factor = verified.find((other) => (other.factor_type as string) === type);
    return factor ? [{ id: factor.id, type }] : [];
  });
}

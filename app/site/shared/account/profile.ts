/*
 * Keeps the account's profile and mailbox in step with whoever is signed in, over plain REST
 * requests. The profile is read first and drawn, and then the mailbox is looked up without holding
 * up the caller. Both write to the shared account only if the user is still the same after the
 * wait.
 */
import { alert } from '../../lib/ui/overlays/questions';
import { type Account, endSession } from './auth';
import { fetchProven } from './service/proof';
import { restHeaders } from './service/service';
import type { Mailbox, Profile } from './types';

const PROFILES = `${SUPABASE_URL}/rest/v1/user_profiles`;

/** Reads the user's profile, which is made at an account's first touch. Never rejects. */
export async function refreshProfile(account: Account): Promise<Profile | null> {
  const { session } = account;
  let profile: Profile | null = null;
  if (session && account.client) {
    try {
      const userId = encodeURIComponent(session.user.id);
      const read = () =>
        rowsOf(account, `${PROFILES}?select=user_id,email,role,deactivated&user_id=eq.${userId}`);
      // The row is read, else made, else read again: where another page makes it between the first
      // two steps, the insert ignores the duplicate and gives no row, and the second read finds
      // it.
      profile = ((await read()) ?? (await createProfile(account)) ?? (await read())) as Profile | null;
    } catch (error) {
      console.error('[Account] refreshProfile failed', error);
    }
    // Somebody else may have signed in, or the user out, during the wait. This answer isn't
    // theirs, so the account stays as it is.
    if (account.session?.user.id !== session.user.id) return account.profile;
  }
  account.profile = profile;
  if (account.client && profile?.deactivated) {
    // Neither is awaited, so the caller gets the profile at once.
    void endSession(account.client);
    void alert('This account has been deactivated. Contact an administrator.');
  }
  account.render();
  if (session) void refreshMailbox(account);
  return profile;
}

/** Makes the user's row, unless there is one. Who is an administrator is the service's business. */
function createProfile(account: Account): Promise<unknown> {
  const user = account.session?.user;
  return rowsOf(account, `${PROFILES}?on_conflict=user_id`, {
    method: 'POST',
    headers: { Prefer: 'resolution=ignore-duplicates,return=representation' },
    body: JSON.stringify([{ user_id: user?.id, email: user?.email, role: 'user', deactivated: false }]),
  });
}

/** Reads whether the user has been given a mail address. Never rejects. */
export async function refreshMailbox(account: Account): Promise<Mailbox | null> {
  const user = account.session?.user;
  const before = account.mailbox?.address;
  // Cleared before the wait, so that no user sees the address of the one before.
  account.mailbox = null;
  if (user && account.client) {
    const query = `assigned_to_user_id=eq.${encodeURIComponent(user.id)}&is_active=eq.true&select=id,address,display_name&limit=1`;
    const found = await rowsOf(account, `${SUPABASE_URL}/rest/v1/jx_mailboxes?${query}`).catch(() => null);
    if (account.session?.user.id === user.id) account.mailbox = found as Mailbox | null;
  }
  // Draws only where the address differs from the one before the call.
  if (account.mailbox?.address !== before) account.render();
  return account.mailbox;
}

/**
 * The master address is compared in lower case and needs no profile, so it counts while that is
 * still null.
 */
export function isAdmin({ session, profile }: Account): boolean {
  const email = session?.user.email?.toLowerCase();
  if (email && email === MASTER_ADMIN_EMAIL) return true;
  return profile?.role === 'admin' && !profile.deactivated;
}

/** The first row of an answer; null for none, and for a refusal. */
async function rowsOf(account: Account, address: string, request: RequestInit = {}): Promise<unknown> {
  // The caller's headers come last and win. They must be a plain object, as spreading a Headers
  // object gives nothing.
  const headers = restHeaders(account.session?.access_token, {
    Accept: 'application/json',
    ...(request.headers as Record<string, string>),
  });
  const reply = await fetchProven(address, { ...request, headers });
  if (!reply.ok) return null;
  const rows: unknown = await reply.json();
  return Array.isArray(rows) ? (rows[0] ?? null) : null;
}

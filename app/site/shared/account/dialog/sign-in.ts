import type { Session, SupabaseClient } from '@supabase/supabase-js';
import { assuranceNeedsMfa, getAssurance } from '../assurance';
import { type Account, adoptSession, endSession } from '../auth';
import { type Factor, usableFactors } from '../core/factors';
import { markFirstSignup } from '../first-signup';

export interface Credentials {
  email: string;
  password: string;
}

/**
 * The way from a password to a published user. Nobody is published before the session is proven, and no half-proven
 * session stays when the user leaves or something fails: then these reject.
 */
export interface SignIn {
  /** Answers the factors of which one must prove the session, the preferred first; none when the user is signed in. */
  withPassword(client: SupabaseClient, credentials: Credentials): Promise<Factor[]>;
  verify(
    client: SupabaseClient,
    answer: { factorId: string; challengeId: string; code: string },
  ): Promise<void>;
  /** False when the address has to be confirmed first. */
  signUp(client: SupabaseClient, credentials: Credentials): Promise<boolean>;
  /** Ends a sign-in that isn't finished, also one whose answer is still to come. */
  leave(): void;
}

export function createSignIn(account: Account): SignIn {
  let attempt: AbortController | undefined;
  let turn: Promise<unknown> = Promise.resolve();

  /** Requests that change the stored session take turns: a late sign-out would take the next sign-in with it. */
  function inTurn<T>(request: () => Promise<T>): Promise<T> {
    const answer = turn.then(request);
    turn = answer.catch(() => {});
    return answer;
  }

  /** Asks for a session that the account module leaves to us, until it is proven or given up. */
  async function attemptWith<T, R>(
    request: () => Promise<T>,
    judge: (answer: T, signal: AbortSignal) => Promise<R>,
  ): Promise<R> {
    attempt = new AbortController();
    const { signal } = attempt;
    try {
      const answer = await inTurn(() => {
        account.mfaFlowActive = true;
        return request();
      });
      signal.throwIfAborted();
      return await judge(answer, signal);
    } catch (error) {
      leave();
      throw error;
    }
  }

  /** Waits for the user's answer, where they are asked whether to take another account's place. */
  async function finish(session: Session | null): Promise<void> {
    attempt = undefined;
    account.mfaFlowActive = false;
    if (session) await adoptSession(account, session);
  }

  function leave(): void {
    const { client } = account;
    if (!attempt || !client) return;
    attempt.abort();
    attempt = undefined;
    void inTurn(async () => {
      await endSession(client);
      account.mfaFlowActive = false;
    });
  }

  return {
    leave,

    withPassword: (client, credentials) =>
      attemptWith(
        () => client.auth.signInWithPassword(credentials),
        async ({ data, error }, signal) => {
          if (error) {
            finish(null);
            throw error;
          }
          const needsFactor = assuranceNeedsMfa(await getAssurance(client, data.session));
          const factors = needsFactor ? await neededFactors(client) : [];
          signal.throwIfAborted();
          if (!needsFactor) await finish(data.session);
          return factors;
        },
      ),

    signUp: (client, credentials) =>
      attemptWith(
        async () => {
          if (await isSignUpPaused(client)) {
            finish(null);
            throw new Error('New registrations are currently paused. Please check back later.');
          }
          const options = { emailRedirectTo: `${location.origin}/` };
          return client.auth.signUp({ ...credentials, options });
        },
        async ({ data, error }) => {
          if (!error) markFirstSignup(credentials.email);
          await finish(data.session);
          if (error) throw error;
          return data.session !== null;
        },
      ),

    async verify(client, answer) {
      const signal = attempt?.signal;
      const { error } = await inTurn(() => client.auth.mfa.verify(answer));
      signal?.throwIfAborted();
      if (error) throw error;
      const { data } = await client.auth.getSession();
      const level = data.session && (await getAssurance(client, data.session)).currentLevel;
      signal?.throwIfAborted();
      if (level !== 'aal2') throw new Error('Verification did not complete. Please try again.');
      await finish(data.session);
    },
  };
}

async function neededFactors(client: SupabaseClient): Promise<Factor[]> {
  const factors = await usableFactors(client);
  if (factors.length > 0) return factors;
  throw new Error('Two-step verification is required but no method is available.');
}

async function isSignUpPaused(client: SupabaseClient): Promise<boolean> {
  const setting = client.from('qv_site_settings').select('value').eq('key', 'registrations_enabled');
  const { data } = await setting.maybeSingle();
  return data?.value === 'false';
}

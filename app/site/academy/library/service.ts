/*
 * Brings the shared client, the signed-in user and the answers of the hosted service into one form
 * for callers. Absent values go through need with a code for what is lacking, and a request's own
 * error is thrown by found. A stored procedure run with call passes through both steps.
 */
import type { PostgrestSingleResponse, SupabaseClient } from '@supabase/supabase-js';
import { type AcademySession, academyClient, academySession, kelderhallOr } from '../core/academy';
import { need } from './answers';

/** The page's client of the hosted service, which every table is asked through. */
export function clientOrFail(): SupabaseClient {
  return need(academyClient(), 'supabase_unavailable');
}

export function kelderhallOrFail(id?: string | null): string {
  return need(kelderhallOr(id), 'no_kelderhall');
}

export async function signedInUser(): Promise<string | undefined> {
  const session = (await academySession()) as AcademySession | null;
  return session?.user?.id || undefined;
}

export async function userOrFail(): Promise<string> {
  return need(await signedInUser(), 'not_authenticated');
}

/** What a request to a table has brought. */
export async function found<T>(request: PromiseLike<PostgrestSingleResponse<T>>): Promise<T | null> {
  const { data, error } = await request;
  // The client resolves with an error instead of rejecting, so without this throw a failure would
  // look like a row that is not there.
  if (error) throw error;
  return data;
}

export async function call<T>(procedure: string, values: Record<string, unknown> = {}): Promise<T | null> {
  return found<T>(clientOrFail().rpc(procedure, values));
}

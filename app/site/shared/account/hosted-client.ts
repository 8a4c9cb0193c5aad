/*
 * Answers the library that the page already has, or loads its script first; a script that ran
 * without setting window.supabase counts as a failure.
 */
import { loadScript } from '../../lib/load-script';
import type { HostedClientLibrary } from '../hosted-client';

/** Loads the hosted service's client library, once for the page. */
export async function loadHostedClient(): Promise<HostedClientLibrary> {
  if (!window.supabase) {
    await loadScript(SUPABASE_LIBRARY, {
      'data-zan-supabase-sdk': '1',
      ...(SUPABASE_LIBRARY_HASH && { integrity: SUPABASE_LIBRARY_HASH, crossorigin: 'anonymous' }),
    });
  }
  if (!window.supabase) throw new Error('Failed to load Supabase SDK');
  return window.supabase;
}

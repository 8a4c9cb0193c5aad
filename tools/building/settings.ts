import { join } from 'node:path';
import {
  ELEVATION_SERVICE,
  isNamed,
  MASTER_ADMIN_EMAIL,
  MEDIA_COMMONS_URL,
  SUPABASE_ANON_KEY,
  SUPABASE_LIBRARY,
  SUPABASE_LIBRARY_HASH,
  SUPABASE_URL,
  TILES_PARCHMENT,
  TILES_SATELLITE,
  TILES_STREETS,
  TILES_TERRAIN,
  UPDATES_URL,
  USER_DATA,
  WEBSITE_URL,
} from '../../app/settings';
import { identityOf } from '../../backend/identity';
import { backendKeys } from '../../backend/keys';

/** The settings that the pages' scripts reach by name; site/settings.d.ts declares them. */
export function pageSettings(packaged = false): Record<string, string> {
  if (!SUPABASE_LIBRARY.startsWith('/shared/') && !SUPABASE_LIBRARY_HASH) {
    throw new Error('A client library from elsewhere needs its hash, in QUORVEL_SUPABASE_LIBRARY_HASH.');
  }
  return asCode({
    WEBSITE_URL,
    HAS_WEBSITE: isNamed(WEBSITE_URL),
    MASTER_ADMIN_EMAIL,
    MEDIA_COMMONS_URL,
    ...accountService(packaged),
    SUPABASE_LIBRARY,
    SUPABASE_LIBRARY_HASH,
    ELEVATION_SERVICE,
    TILES_PARCHMENT,
    TILES_SATELLITE,
    TILES_STREETS,
    TILES_TERRAIN,
  });
}

/** What pages know of the service that this machine runs for itself; nothing where they have another or none. */
export function ownService(packaged = false): Record<string, string> | undefined {
  return packaged || SUPABASE_ANON_KEY ? undefined : accountService(packaged);
}

/** Whether the pages have a service for accounts. */
export const hasAccounts = (packaged: boolean) => accountService(packaged).SUPABASE_URL !== '';

/** A release doesn't bring this machine's own service along, and anything may listen on that port elsewhere. */
function accountService(packaged: boolean): Record<string, string> {
  if (SUPABASE_ANON_KEY) return { SUPABASE_URL, SUPABASE_ANON_KEY, SERVICE_IDENTITY: '' };
  if (packaged) return { SUPABASE_URL: '', SUPABASE_ANON_KEY: '', SERVICE_IDENTITY: '' };
  const { anonKey, secret } = backendKeys(join(USER_DATA, 'backend'));
  return { SUPABASE_URL, SUPABASE_ANON_KEY: anonKey, SERVICE_IDENTITY: identityOf(secret).publicKey };
}

/**
 * Addresses that take the place of what app/settings.ts reads by these full names: a release keeps those it was made
 * for.
 */
export function hostSettings(): Record<string, string> {
  return asCode({ 'process.env.QUORVEL_WEBSITE': WEBSITE_URL, 'process.env.QUORVEL_UPDATES': UPDATES_URL });
}

function asCode(settings: Record<string, string | boolean>): Record<string, string> {
  return Object.fromEntries(Object.entries(settings).map(([name, value]) => [name, JSON.stringify(value)]));
}

import type { Route } from 'playwright-core';
import { SUPABASE_URL } from '../../app/settings';
import type { ServiceAddress } from '../../backend/testing';
import { pageSettings } from '../building/settings';

/** Answers a request for the account's script with one that asks this service, not the one the site was built for. */
export function pointAt({ origin, anonKey, identity }: ServiceAddress): (route: Route) => Promise<void> {
  const builtFor = JSON.parse(pageSettings().SERVICE_IDENTITY ?? '');
  return async (route) => {
    const response = await route.fetch();
    const script = await response.text();
    // The public key is the only token in the script.
    const body = script
      .replaceAll(SUPABASE_URL, origin)
      .replaceAll(builtFor, identity)
      .replace(/\beyJ[\w.-]+/g, anonKey);
    await route.fulfill({ response, body });
  };
}

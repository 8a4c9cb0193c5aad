/** The hosted service's own client library, which the account module loads when a page needs it. */
import { createClient } from '@supabase/supabase-js';

export interface HostedClientLibrary {
  createClient: typeof createClient;
}

declare global {
  interface Window {
    supabase?: HostedClientLibrary;
  }
}

window.supabase = { createClient };

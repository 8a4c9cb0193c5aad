import type { SupabaseClient } from '@supabase/supabase-js';
import { readTokenAal } from './account/core/token';
import { needsVerification, requireVerified } from './mfa-signin/gate';

/** Keeps a password alone from signing in to an account that has a second factor: for pages with a sign-in of their own. */
export interface QVMfaSignIn {
  /** Whether the client's session still has to be proven. What can't be found out counts as yes; never rejects. */
  needsVerification(client: SupabaseClient): Promise<boolean>;
  /**
   * Asks for a code where one is needed. The page goes on as signed in only when this gives true; else the session has
   * ended and the user has been told. Never rejects.
   */
  requireVerified(client: SupabaseClient): Promise<boolean>;
  /** The assurance level that an access token claims: "aal1" or "aal2". */
  readAal(token: string): string | null;
}

declare global {
  interface Window {
    QVMfaSignIn?: QVMfaSignIn;
  }
}

window.QVMfaSignIn = { needsVerification, requireVerified, readAal: readTokenAal };

import type { Session, SupabaseClient } from '@supabase/supabase-js';
import { escapeHtml } from '../../lib/basics/markup';

/** What the academy's pages provide. A page may lack any of it, and the library's modules still load and answer. */
interface AcademyCore {
  /** The page's client of the hosted service, if it has one. */
  getSb?(): SupabaseClient | null | undefined;
  getSession?(): unknown;
  /** The academy whose library is in use. */
  activeKelderhall?(): { id?: string } | null | undefined;
  escapeHtml?(value: unknown): string;
}

declare global {
  interface Window {
    JX?: AcademyCore;
  }
}

export function academyClient(): SupabaseClient | undefined {
  return window.JX?.getSb?.() || undefined;
}

/** The sign-in as the page tells it, else as the client has it. Any failure means that nobody is signed in. */
export async function academySession(): Promise<unknown> {
  try {
    if (window.JX?.getSession) return (await window.JX.getSession()) ?? null;
    const answer = await academyClient()?.auth.getSession();
    return answer?.data.session ?? null;
  } catch {
    return null;
  }
}

/** What the library reads of a session. */
export type AcademySession = Partial<Pick<Session, 'access_token'>> & { user?: { id?: string } };

/** The id that is given, else that of the academy in use; undefined when there is neither. */
export function kelderhallOr(id?: string | null): string | undefined {
  return id || window.JX?.activeKelderhall?.()?.id || undefined;
}

/** The value's text, safe inside markup. */
export function escapeValue(value: unknown): string {
  if (window.JX?.escapeHtml) return window.JX.escapeHtml(value);
  return escapeHtml(String(value ?? ''));
}

import { isRecord } from '../../lib/store/storage';

export const token = () => window.CloudAccount?.isSignedIn() && window.CloudAccount.getAccessToken();

/** The website's answer; none when it can't be asked, or refuses. */
export async function request(action: string, { query = '', body }: { query?: string; body?: object }) {
  if (!token()) return undefined;
  try {
    const reply = await fetch(`/api/qv-notifications?action=${encodeURIComponent(action)}${query}`, {
      method: body ? 'POST' : 'GET',
      headers: { Authorization: `Bearer ${token()}`, ...(body && { 'Content-Type': 'application/json' }) },
      body: body && JSON.stringify({ action, ...body }),
      // The request outlives the page: a notification is marked on the way to where it leads.
      keepalive: true,
    });
    const answer: unknown = reply.ok ? await reply.json() : undefined;
    return isRecord(answer) ? answer : undefined;
  } catch {
    return undefined;
  }
}

import { parseJson, recordIn } from '../../lib/store/storage';
import { type AcademySession, academySession } from '../core/academy';
import { answerOf, type LibraryResult, need } from './answers';

export interface SignedAddress {
  url: string;
  /** In seconds, where the service says so. */
  expiresIn: number | null;
}

/** The first is how the website serves its endpoints, the second how a development server of it does. */
const ENDPOINTS = ['/api/jx-library-url/', '/api/jx-library-url.js'] as const;

/** The address of an asset's file for a while. Nobody need be signed in for what is public. */
export function getSignedUrl(
  assetId: string,
  mode: 'view' | 'download' = 'view',
): Promise<LibraryResult<SignedAddress>> {
  return answerOf(async () => {
    const body = JSON.stringify({ assetId: need(assetId, 'missing_asset_id'), mode: mode || 'view' });
    const session = (await academySession()) as AcademySession | null;
    const headers: Record<string, string> = { 'Content-Type': 'application/json' };
    if (session?.access_token) headers.Authorization = `Bearer ${session.access_token}`;

    const ask = (address: string) => fetch(address, { method: 'POST', headers, body });
    const first = await ask(ENDPOINTS[0]);
    const response = first.status === 404 ? await ask(ENDPOINTS[1]) : first;
    const answer = recordIn(parseJson(await response.text()));
    if (!response.ok) throw answer.error || answer.message || `url_request_failed_${response.status}`;
    if (!answer.url) throw new Error('missing_url');
    return { url: String(answer.url), expiresIn: Number(answer.expiresIn) || null };
  });
}

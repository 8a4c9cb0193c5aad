import { fromBase64 } from '../../../lib/basics/base64';
import { toastFailure } from '../../../lib/ui/overlays/notice';
import { STRANGER } from '../core/failures';
import type { Sync } from '../sync/state';

/**
 * The service of this machine listens on a port that any other program may have taken first, another user's too. So
 * before each request the page asks who is there. The answer is signed for the address at which it was asked: whoever
 * passes the question on to the true service gets one that is no good here.
 */

/**
 * An older answer counts for nothing: whoever held it back could have taken the port meanwhile. On a busy machine the
 * service may take longer, and is then asked again, with more time.
 */
const ANSWER_MS = [2000, 4000, 8000, 8000, 8000];
/** How long the last answer holds for a page that closes, and has no time to ask. */
const FRESH_MS = 5000;
const RENEW_MS = 2000;

let asking: Promise<void> | undefined;
let provenAt = Number.NEGATIVE_INFINITY;
let isStranger = false;

/** Fulfils once the service has shown that it is the user's. Rejects where it isn't there, or another program is. */
export function proveService(): Promise<void> {
  if (!SERVICE_IDENTITY) return Promise.resolve();
  asking ??= askUntilAnswered()
    .catch((error) => {
      provenAt = Number.NEGATIVE_INFINITY;
      throw error;
    })
    .finally(() => {
      asking = undefined;
    });
  return asking;
}

/** Whether another program answers in the service's place. */
export const hasStranger = () => isStranger;

/** `fetch` for all that goes to the service. A limit is the request's own: the service may be slow to say who it is. */
export async function fetchProven(
  address: RequestInfo | URL,
  request?: RequestInit,
  limitMs?: number,
): Promise<Response> {
  await proveService();
  return fetch(address, limitMs ? { ...request, signal: AbortSignal.timeout(limitMs) } : request);
}

/** `fetch` for a page that is about to close: where the service has just shown who it is, it isn't asked again. */
export function fetchOnLeaving(address: string, request: RequestInit): Promise<Response> {
  const options = { ...request, keepalive: true };
  return isFreshlyProven() ? fetch(address, options) : fetchProven(address, options);
}

/** Whether the service has just shown who it is. */
export function isFreshlyProven(): boolean {
  return !SERVICE_IDENTITY || performance.now() - provenAt < FRESH_MS;
}

/**
 * While changes wait, the service is asked again and again, so that they may leave with the page. Where another program
 * answers, whoever is signed in is told once.
 */
export function keepProven({ statusListeners, pending }: Sync): void {
  if (!SERVICE_IDENTITY) return;
  let isTold = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const renew = () => {
    timer = undefined;
    if (pending.size === 0) return;
    timer = setTimeout(renew, RENEW_MS);
    proveService().catch(() => {});
  };
  statusListeners.push(() => {
    if (timer === undefined) renew();
    if (isStranger && !isTold) toastFailure(STRANGER);
    isTold = isStranger;
  });
}

async function askUntilAnswered(): Promise<void> {
  for (const limitMs of ANSWER_MS) if (await hasAnswered(limitMs)) return;
  throw new Error('The service is silent.');
}

/** False where it didn't in time. */
async function hasAnswered(limitMs: number): Promise<boolean> {
  const challenge = crypto.randomUUID();
  const askedAt = performance.now();
  const signal = AbortSignal.timeout(limitMs);
  let answer: string;
  try {
    answer = await (await fetch(`${SUPABASE_URL}/identity/${challenge}`, { signal })).text();
  } catch (error) {
    // Browsers call an answer that breaks off by another name than one that never began.
    if (signal.aborted) return false;
    throw error;
  }
  isStranger = !(await isSigned(`${challenge} ${SUPABASE_URL}`, answer).catch(() => false));
  if (isStranger) throw new Error(STRANGER);
  provenAt = askedAt;
  return true;
}

async function isSigned(text: string, answer: string): Promise<boolean> {
  const kind = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('raw', fromBase64(SERVICE_IDENTITY), kind, false, ['verify']);
  const signature = fromBase64(JSON.parse(answer));
  return crypto.subtle.verify(kind, key, signature, new TextEncoder().encode(text));
}

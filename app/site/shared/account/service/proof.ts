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
 * An older answer counts for nothing: whoever held it back could have taken the port meanwhile. The service may be busy
 * for longer, and is then asked again.
 */
const ANSWER_MS = 2000;
const MOST_TRIES = 15;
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

/** `fetch` for all that goes to the service. */
export async function fetchProven(address: RequestInfo | URL, request?: RequestInit): Promise<Response> {
  await proveService();
  return fetch(address, request);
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
  for (let tries = 1; ; tries++) {
    try {
      return await ask();
    } catch (error) {
      if (!(error instanceof DOMException) || error.name !== 'TimeoutError' || tries === MOST_TRIES)
        throw error;
    }
  }
}

async function ask(): Promise<void> {
  const challenge = crypto.randomUUID();
  const askedAt = performance.now();
  const signal = AbortSignal.timeout(ANSWER_MS);
  const reply = await fetch(`${SUPABASE_URL}/identity/${challenge}`, { signal });
  const answer = await reply.text();
  isStranger = !(await isSigned(`${challenge} ${SUPABASE_URL}`, answer).catch(() => false));
  if (isStranger) throw new Error(STRANGER);
  provenAt = askedAt;
}

async function isSigned(text: string, answer: string): Promise<boolean> {
  const kind = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' };
  const key = await crypto.subtle.importKey('raw', fromBase64(SERVICE_IDENTITY), kind, false, ['verify']);
  const signature = fromBase64(JSON.parse(answer));
  return crypto.subtle.verify(kind, key, signature, new TextEncoder().encode(text));
}

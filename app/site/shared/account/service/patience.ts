import { proveService } from './proof';

/** A request ends after so long a silence: after a long sleep, the machine may still wait for an answer. */
export const SILENCE_MS = 60_000;
/** What leaves within that time on the slowest lines, in characters. Nothing is heard meanwhile. */
const LEAVES_MEANWHILE = 250_000;

interface Waiting {
  size: number;
  /** How many silences it outlasts yet. */
  silences: number;
  ending: AbortController;
}

/** In the order in which they were sent. */
const underWay = new Set<Waiting>();

/**
 * Sends a request to the service and reads the answer, however long that takes. It ends where nothing comes any more, neither
 * for it nor for those before it: on a slow line it has to wait for them.
 */
export async function askPatiently(
  address: string,
  request: RequestInit & { body?: string },
): Promise<Pick<Response, 'status' | 'ok'> & { text: string }> {
  await proveService();
  const own = { size: request.body?.length ?? 0, silences: 0, ending: new AbortController() };
  underWay.add(own);
  own.silences = silencesFor(own);
  awaitSilence(own);
  try {
    const reply = await fetch(address, { ...request, signal: own.ending.signal });
    const listening = new TransformStream({
      transform(piece, controller) {
        hear(own);
        controller.enqueue(piece);
      },
    });
    const text = await new Response(reply.body?.pipeThrough(listening)).text();
    hear(own);
    return { status: reply.status, ok: reply.ok, text };
  } finally {
    underWay.delete(own);
  }
}

/** Those in which it leaves, after all that was sent before it. */
function silencesFor(request: Waiting): number {
  const all = [...underWay];
  const size = all.slice(0, all.indexOf(request) + 1).reduce((sum, each) => sum + each.size, 0);
  return Math.floor(size / LEAVES_MEANWHILE);
}

/** Something has come for a request: it has time again, and so have those behind it. */
function hear(heard: Waiting): void {
  const all = [...underWay];
  // The silence that has begun already counts from now on.
  for (const request of all.slice(all.indexOf(heard))) request.silences = 1 + silencesFor(request);
}

function awaitSilence(request: Waiting): void {
  const limit = AbortSignal.timeout(SILENCE_MS);
  limit.addEventListener('abort', () => {
    if (!underWay.has(request)) return;
    if (request.silences-- > 0) awaitSilence(request);
    else request.ending.abort(limit.reason);
  });
}

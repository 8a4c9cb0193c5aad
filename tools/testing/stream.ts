import { on, once } from 'node:events';
import { createServer, type IncomingHttpHeaders, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { json } from 'node:stream/consumers';
import type { Route } from 'playwright-core';
import { onTestFinished } from 'vitest';

/** A request that waits for the test to answer it, piece by piece. */
export interface StreamedCall {
  body: unknown;
  headers: IncomingHttpHeaders;
  /** Sends a `data:` line for each: an object as JSON, a text ('[DONE]') as it is. */
  send(...records: unknown[]): void;
  /** Sends just this: half a line, half a character. */
  write(chunk: string | Uint8Array): void;
  end(): void;
  /** The connection is lost. */
  breakOff(): void;
  /** Fulfils when either side has hung up. */
  closed: Promise<unknown>;
}

/**
 * A service that streams, which a reply of `openPage` can't do by itself:
 *
 *     const service = await streamingService();
 *     const page = await openPage('/read/', { replies: { '**' + '/api/ask/': service.reply } });
 *     …
 *     const call = await service.nextCall();
 *     call.send({ delta: 'In the ' });
 *
 * A page that the test makes up, as `openModule` does, needs `permissions: ['local-network-access']` to reach it.
 */
export async function streamingService() {
  const server = createServer().listen(0, '127.0.0.1');
  const requests = on(server, 'request');
  await once(server, 'listening');
  onTestFinished(() => server.close().closeAllConnections());
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;

  return {
    reply: (route: Route) => route.continue({ url }),
    async nextCall(): Promise<StreamedCall> {
      const [request, response] = (await requests.next()).value as [IncomingMessage, ServerResponse];
      response.setHeader('content-type', 'text/event-stream');
      return {
        closed: once(response, 'close'),
        body: await json(request),
        headers: request.headers,
        send: (...records) => response.write(dataLines(records)),
        write: (chunk) => response.write(chunk),
        end: () => response.end(),
        breakOff: () => response.destroy(),
      };
    },
  };
}

/** A reply of `openPage` that has all of its `data:` lines at once. */
export function streamed(...records: unknown[]): (route: Route) => Promise<void> {
  return (route) => route.fulfill({ contentType: 'text/event-stream', body: dataLines(records) });
}

function dataLines(records: unknown[]): string {
  return records
    .map((record) => `data: ${typeof record === 'string' ? record : JSON.stringify(record)}\n\n`)
    .join('');
}

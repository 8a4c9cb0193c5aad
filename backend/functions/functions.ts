/*
 * Runs the function that the path's first part names within this process: the call becomes a web
 * Request, and only the Response's status and text go back.
 */
import type { Backend } from '../backend';
import { Refusal, type Service } from '../http';
import { beaconSave } from './beacon-save';
import { libraryUrl } from './jx-library-url';

const functions = new Map([
  ['beacon-save', beaconSave],
  ['jx-library-url', libraryUrl],
]);

/** Functions: what stands below /functions/v1. They are the very ones that the hosted service runs. */
export function functionService({ origin, keys }: Backend): Service {
  return async (call) => {
    const run = functions.get(call.path[0] ?? '');
    if (!run) throw new Refusal(404, 'not_found', 'There is no such function.');
    const { method } = call;
    const body = method === 'POST' ? new Uint8Array(await call.body()) : undefined;
    const authorization = call.header('authorization');
    // A missing header reads as an empty string. Passed on, it would keep libraryUrl from falling
    // back to the anon key, which happens only on null.
    const headers: HeadersInit = authorization ? { authorization } : {};
    const response = await run(new Request(origin, { method, body, headers }), origin, keys.anonKey);
    return { status: response.status, body: await response.text() };
  };
}

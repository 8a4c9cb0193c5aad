import type { Backend } from '../backend';
import { Refusal, type Service } from '../http';
import { beaconSave } from './beacon-save';

/** Functions: what stands below /functions/v1. They are the very ones that the hosted service runs. */
export function functionService({ origin, keys }: Backend): Service {
  return async (call) => {
    if (call.path[0] !== 'beacon-save') throw new Refusal(404, 'not_found', 'There is no such function.');
    const { method } = call;
    const body = method === 'POST' ? new Uint8Array(await call.body()) : undefined;
    const response = await beaconSave(new Request(origin, { method, body }), origin, keys.anonKey);
    return { status: response.status, body: await response.text() };
  };
}

import { hash32 } from '../../../lib/basics/hash';

/** A text's hash, which notes hold as a signed number. */
export function hashBody(body: string): string {
  return (Number.parseInt(hash32(body), 36) | 0).toString(36);
}

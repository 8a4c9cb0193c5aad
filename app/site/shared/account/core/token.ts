import { recordIn } from '../../../lib/store/storage';

/** The assurance level that a token claims. */
export function readTokenAal(token: string): string | null {
  const { aal } = readTokenClaims(token);
  return aal === undefined || aal === null ? null : String(aal);
}

/** What a token says of itself; nothing for one that can't be read. The service alone judges whether it is true. */
export function readTokenClaims(token: string): Record<string, unknown> {
  try {
    const payload = (token.split('.')[1] ?? '').replaceAll('-', '+').replaceAll('_', '/');
    const claims: unknown = JSON.parse(atob(payload));
    return recordIn(claims);
  } catch {
    return {};
  }
}

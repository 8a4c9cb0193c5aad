import { createHmac, timingSafeEqual } from 'node:crypto';

interface Content {
  /** Seconds since 1970. */
  exp: number;
}

/** What a token says of its bearer. Row rules read it as `auth.jwt()`. */
export interface Claims extends Content {
  role: 'anon' | 'authenticated' | 'service_role';
  /** The user's id. */
  sub?: string;
  session_id?: string;
  /** `aal2` only after a second factor. */
  aal?: 'aal1' | 'aal2';
  /** What somebody without an account asks for: the service notes it beside what the token says. */
  visits?: string;
  [claim: string]: unknown;
}

const HEADER = encode({ alg: 'HS256', typ: 'JWT' });

export function signToken<T extends Content>(claims: T, secret: string): string {
  const content = `${HEADER}.${encode(claims)}`;
  return `${content}.${signature(content, secret).toString('base64url')}`;
}

/** The claims of a token that this secret signed and whose time hasn't passed. */
export function readToken(token: string, secret: string): Claims | undefined {
  const end = token.lastIndexOf('.');
  const content = token.slice(0, end);
  // Only this header: a token must not choose how it is checked.
  if (!content.startsWith(`${HEADER}.`)) return undefined;
  const given = Buffer.from(token.slice(end + 1), 'base64url');
  const due = signature(content, secret);
  if (given.length !== due.length || !timingSafeEqual(given, due)) return undefined;
  const claims: Claims = JSON.parse(Buffer.from(content.slice(HEADER.length + 1), 'base64url').toString());
  return claims.exp > Date.now() / 1000 ? claims : undefined;
}

function signature(content: string, secret: string): Buffer {
  return createHmac('sha256', secret).update(content).digest();
}

function encode(value: unknown): string {
  return Buffer.from(JSON.stringify(value)).toString('base64url');
}

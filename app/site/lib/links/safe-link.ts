import { isBlocked } from './sections';

const SCHEMES = new Set(['http:', 'https:', 'mailto:']);

/**
 * An address from outside (a friend, a notification, an answer of a service), if it may become a link: one of this
 * site, of the web, or for a mail. Any other, such as `javascript:`, gives nothing. Nor does one into a section that
 * this edition lacks: pages hide such links, and what they say would be gone with them.
 */
export function safeLink(address: unknown): string | undefined {
  if (typeof address !== 'string' || !address.trim()) return undefined;
  const link = address.trim();
  try {
    // Read as the browser will read it, which passes over tabs and line ends even within a scheme.
    const { protocol, username, password } = new URL(link, 'http://localhost/');
    // "https://quorvel.example@elsewhere.example" only looks as if it led to us.
    const isHonest = SCHEMES.has(protocol) && !username && !password;
    return isHonest && !isBlocked(link) ? link : undefined;
  } catch {
    return undefined;
  }
}

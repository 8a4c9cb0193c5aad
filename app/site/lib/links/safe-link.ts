const SCHEMES = new Set(['http:', 'https:', 'mailto:']);

/**
 * An address from outside (a friend, a notification, an answer of a service), if it may become a link: one of this
 * site, of the web, or for a mail. Any other, such as `javascript:`, gives nothing.
 */
export function safeLink(address: unknown): string | undefined {
  if (typeof address !== 'string' || !address.trim()) return undefined;
  const link = address.trim();
  try {
    // Read as the browser will read it, which passes over tabs and line ends even within a scheme.
    const { protocol, username, password } = new URL(link, 'http://localhost/');
    // "https://quorvel.example@elsewhere.example" only looks as if it led to us.
    return SCHEMES.has(protocol) && !username && !password ? link : undefined;
  } catch {
    return undefined;
  }
}

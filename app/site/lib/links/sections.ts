/** The website's sections that this edition lacks. */
export const BLOCKED_PREFIXES = [
  '/gatherwell',
  '/kelderwick',
  '/kelderhall',
  '/friends',
  '/trellan',
  '/family',
  '/mail',
  '/admin',
  '/account',
  '/api',
  '/pricing',
  '/blog',
  '/about',
  '/how-to-use',
  '/enroll',
  '/admin-console',
  '/supabase',
  '/_vercel',
  '/home',
];

/** Sections that come from the website. Where none is set, they are out of reach for good. */
const WEBSITE_ALONE = ['/apologetics', '/library', '/strongs/browse'];

/** Whether an address leads into such a section, of this edition or of the website itself. */
export function isBlocked(address: string | null): boolean {
  if (!address) return false;
  const url = resolve(address);
  // Another site may have a blog of its own.
  if (url && url.origin !== location.origin && url.origin !== new URL(WEBSITE_URL).origin) return false;
  const path = normalizePathname(url?.pathname ?? address);
  const isIn = (prefix: string) =>
    path === prefix || path.startsWith(`${prefix}/`) || path.startsWith(`${prefix}.`);
  return BLOCKED_PREFIXES.some(isIn) || (WEBSITE_ALONE.some(isIn) && !HAS_WEBSITE);
}

function normalizePathname(pathname: string): string {
  let path = pathname;
  try {
    path = decodeURIComponent(pathname);
  } catch {
    // A path with a stray percent sign is compared as it stands.
  }
  return path.toLowerCase().replace(/(?<=.)\/$/, '');
}

/** An address made whole; none for what is no address. */
export function resolve(address: string): URL | undefined {
  try {
    return new URL(address, location.href);
  } catch {
    return undefined;
  }
}

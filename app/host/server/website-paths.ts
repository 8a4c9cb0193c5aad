/** Sections of the product website whose study data belongs to this edition. */
const PROXY_PATH_PREFIXES = [
  '/read',
  '/strongs',
  '/wordstudy',
  '/atlas',
  '/timeline',
  '/explorer',
  '/split',
  '/builder',
  '/notebook',
  '/my-library',
  '/library',
  '/journey',
  '/sermon',
  '/deep-research',
  '/progress',
  '/dashboard',
  '/apologetics',
  '/bible',
  '/shared',
];

/** Sections that are never fetched, whatever else allows them. */
const PROXY_DENIED_PREFIXES = [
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
  '/supabase',
  '/_vercel',
];

/** Icons, manifests and pictures at the top of the website. */
const ROOT_PROXY_ASSET_PATTERN =
  /^\/(?:(?:favicon|apple-touch-icon|og-image|manifest)[^/]*|android-chrome-[^/]+|site\.webmanifest|robots\.txt|[^/]+\.(?:png|jpg|jpeg|webp|gif|svg|ico|avif))$/i;

/** Whether a request path, still percent-encoded, may be fetched from the website. */
export function shouldProxyPath(pathname: string): boolean {
  const path = decodeWebsitePath(pathname);
  if (!path?.startsWith('/')) return false;
  const lowerCase = path.toLowerCase();
  if (PROXY_DENIED_PREFIXES.some((prefix) => matchesPrefix(lowerCase, prefix))) return false;
  return (
    PROXY_PATH_PREFIXES.some((prefix) => matchesPrefix(lowerCase, prefix)) ||
    ROOT_PROXY_ASSET_PATTERN.test(path)
  );
}

function matchesPrefix(path: string, prefix: string): boolean {
  return path === prefix || path.startsWith(`${prefix}/`);
}

/** The decoded path, or undefined when the website and our folders could read it as different places. */
export function decodeWebsitePath(pathname: string): string | undefined {
  try {
    const path = decodeURIComponent(pathname);
    return /[\0\\]|(?:^|\/)\.\.?(?:\/|$)/.test(path) ? undefined : path;
  } catch {
    return undefined;
  }
}

import { whenParsed } from '../lib/page/page';
import { showNoticeAs } from '../lib/ui/overlays/notice';

/**
 * Keeps the user to the sections that this edition has: hides links into others, answers a click on one that
 * still shows, and sends links to other sites to the system browser.
 */
export interface QvDesktopGuard {
  isBlocked(address: string | null): boolean;
  blockedPrefixes: string[];
}

declare global {
  interface Window {
    QvDesktopGuard?: QvDesktopGuard;
  }
}

const BLOCKED_PREFIXES = [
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

const TOAST_ID = 'qv-desktop-toast';
const TOAST_MESSAGE = 'This section is not included in the Quorvel desktop edition.';
const TOAST_DURATION = 4200;

/** Only the path counts, on whatever site it is. */
function isBlocked(address: string | null): boolean {
  if (!address) return false;
  const path = normalizePathname(resolve(address)?.pathname ?? address);
  return BLOCKED_PREFIXES.some(
    (prefix) => path === prefix || path.startsWith(`${prefix}/`) || path.startsWith(`${prefix}.`),
  );
}

function normalizePathname(pathname: string): string {
  let path = pathname;
  try {
    path = decodeURIComponent(pathname);
  } catch {
    // A stray percent sign: the path is compared as it stands.
  }
  return path.toLowerCase().replace(/(?<=.)\/$/, '');
}

function isExternalUrl(url: URL): boolean {
  const isWeb = url.protocol === 'http:' || url.protocol === 'https:';
  return url.protocol === 'mailto:' || (isWeb && url.origin !== location.origin);
}

function resolve(address: string): URL | undefined {
  try {
    return new URL(address, location.href);
  } catch {
    return undefined;
  }
}

/** Hides the blocked links in a part of the page, itself included. They stay hidden whatever becomes of them. */
function scanTree(root: Element): void {
  const links = [...root.querySelectorAll<HTMLAnchorElement>('a[href]')];
  if (root.matches('a[href]')) links.push(root as HTMLAnchorElement);
  for (const link of links) {
    if (!isBlocked(link.getAttribute('href'))) continue;
    link.style.setProperty('display', 'none', 'important');
    link.setAttribute('aria-hidden', 'true');
    link.tabIndex = -1;
  }
}

function startObserver(): void {
  const observer = new MutationObserver((changes) => {
    for (const { type, target, addedNodes } of changes) {
      for (const node of type === 'attributes' ? [target] : addedNodes) {
        if (node instanceof Element) scanTree(node);
      }
    }
  });
  observer.observe(document, { subtree: true, childList: true, attributeFilter: ['href'] });
}

function handleClick(event: MouseEvent): void {
  if (event.defaultPrevented || !(event.target instanceof Element)) return;
  const link = event.target.closest('a[href]:not([aria-hidden="true"])');
  const href = link?.getAttribute('href');
  if (!href || href.startsWith('#')) return;
  const url = resolve(href);
  if (isBlocked(href)) {
    showNoticeAs(TOAST_ID, TOAST_MESSAGE, TOAST_DURATION);
  } else if (url && isExternalUrl(url) && window.qvDesktop) {
    window.qvDesktop.openExternal(url.href);
  } else {
    return;
  }
  event.preventDefault();
  event.stopPropagation();
}

window.QV_DESKTOP = true;
document.addEventListener('click', handleClick, true);
whenParsed(() => {
  scanTree(document.documentElement);
  startObserver();
});
window.QvDesktopGuard = { isBlocked, blockedPrefixes: [...BLOCKED_PREFIXES] };

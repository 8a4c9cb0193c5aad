/*
 * Keeps blocked links out of sight and decides what a click on a link does. Once the page is
 * parsed, its links are scanned, and an observer passes later additions and changed addresses to
 * the same scan. The click handler deals with what still shows: a notice, the system browser, or
 * the normal course.
 */
import { isBlocked, resolve } from '../../lib/links/sections';
import { whenParsed } from '../../lib/page/page';
import { showNoticeAs } from '../../lib/ui/overlays/notice';

const TOAST_ID = 'qv-desktop-toast';
const TOAST_MESSAGE = 'This section is not included in the Quorvel desktop edition.';
const TOAST_DURATION = 4200;

function isExternalUrl(url: URL): boolean {
  const isWeb = url.protocol === 'http:' || url.protocol === 'https:';
  return url.protocol === 'mailto:' || (isWeb && url.origin !== location.origin);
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
      // A changed `href` is reported with the link as target and no added nodes.
      for (const node of type === 'attributes' ? [target] : addedNodes) {
        if (node instanceof Element) scanTree(node);
      }
    }
  });
  // With this filter, the attributes that scanTree sets don't call the observer again.
  observer.observe(document, { subtree: true, childList: true, attributeFilter: ['href'] });
}

function handleClick(event: MouseEvent): void {
  if (event.defaultPrevented || !(event.target instanceof Element)) return;
  const link = event.target.closest('a[href]:not([aria-hidden="true"])');
  const href = link?.getAttribute('href');
  if (!href || href.startsWith('#')) return;
  const url = resolve(href);
  // Comes before the test for other sites, as a full address of the website can be both.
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

export function guardLinks(): void {
  // Capturing lets this run before the handlers of the links themselves.
  document.addEventListener('click', handleClick, true);
  whenParsed(() => {
    scanTree(document.documentElement);
    startObserver();
  });
}

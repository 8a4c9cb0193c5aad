import { BLOCKED_PREFIXES, isBlocked } from '../lib/links/sections';
import { guardLinks } from './desktop-shell/links';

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

window.QV_DESKTOP = true;
window.QvDesktopGuard = { isBlocked, blockedPrefixes: [...BLOCKED_PREFIXES] };
// The styles show the button of the application's menu by this. An ordinary browser has no such menu.
if (window.qvDesktop && window === top) document.documentElement.dataset.hasMenu = '';
guardLinks();

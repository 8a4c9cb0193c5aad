/*
 * Declares the library page as plain data: its address, title, body and styles, and what to load
 * at once or deferred, with the page's own module last.
 */
import { type Page, toolHead, toolLinks, toolStyles } from '../page-parts';

export const library: Page = {
  path: '/library/',
  title: 'Library — Quorvel',
  body: 'library/page.html',
  topBar: {},
  styles: [...toolStyles, 'library/library'],
  early: toolHead,
  atOnce: ['shared/safe-storage', 'shared/theme', 'shared/i18n'],
  deferred: [
    'shared/account',
    'shared/topbar',
    ...toolLinks,
    'shared/quick-jump',
    'shared/hub-chrome',
    'shared/pane-bus',
    'shared/icons',
    'shared/text-cleanup',
    'shared/dr-client',
    'library/library',
  ],
};

/*
 * Describes the library page as data: its address, title, body and styles, and the scripts it
 * loads early, at once or deferred, with the page's own script at the end of the deferred list.
 */
import { type Page, toolHead, toolLinks, toolStyles } from '../../page-parts';

export const library: Page = {
  path: '/library/',
  title: 'Library — Quorvel',
  body: 'research/corpus/page.html',
  topBar: {},
  styles: [...toolStyles, 'research/corpus/library'],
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
    'research/corpus/library',
  ],
};

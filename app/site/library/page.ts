import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const library: Page = {
  path: '/library/',
  title: 'Library — Quorvel',
  body: 'library/page.html',
  topBar: {},
  styles: [...toolStyles, 'library/library'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...toolBasics, ...toolServices, 'shared/text-cleanup', 'shared/dr-client', 'library/library'],
};

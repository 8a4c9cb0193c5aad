import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const gallery: Page = {
  path: '/gallery/',
  title: 'Gallery — Quorvel',
  body: 'gallery/page.html',
  topBar: { left: true, right: true },
  styles: [...toolStyles, 'gallery/gallery'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...toolBasics, 'shared/qv-spinner', ...toolServices, 'shared/shortcuts', 'gallery/gallery'],
  developmentOnly: true,
};

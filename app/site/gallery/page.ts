import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../page-parts';

export const gallery: Page = {
  path: '/gallery/',
  title: 'Gallery — Quorvel',
  body: 'gallery/page.html',
  topBar: { left: true, right: true },
  styles: [...toolStyles, 'gallery/gallery'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/qv-spinner', 'shared/shortcuts', 'gallery/gallery'],
  developmentOnly: true,
};

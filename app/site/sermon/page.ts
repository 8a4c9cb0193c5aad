import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const sermonArchive: Page = {
  path: '/sermon/',
  title: 'Sermon Archive — Quorvel',
  body: 'sermon/page.html',
  topBar: {},
  styles: [...toolStyles, 'sermon/archive'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...toolBasics, ...toolServices, 'sermon/archive'],
};

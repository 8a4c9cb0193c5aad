import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const progress: Page = {
  path: '/progress/',
  title: 'My Progress — Quorvel',
  body: 'progress/page.html',
  topBar: { brand: ['◎', 'Progress'], left: true },
  styles: [...toolStyles, 'progress/progress'],
  early: toolHead,
  atOnce: [...toolStores, 'progress/progress'],
  deferred: [
    ...toolBasics,
    'shared/library',
    'shared/reading-plans',
    'shared/explorer-overlay',
    ...toolServices,
    'shared/shortcuts',
    'shared/reading-progress',
  ],
};

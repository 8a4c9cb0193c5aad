import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const dashboard: Page = {
  path: '/dashboard/',
  title: 'Dashboard — Quorvel',
  body: 'dashboard/page.html',
  topBar: { brand: ['⌂', 'Dashboard'], brandKey: 'nav.dashboard' },
  styles: [...toolStyles, 'dashboard/dashboard'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    ...toolBasics,
    'shared/qv-spinner',
    'shared/activity-log',
    'shared/library',
    'shared/reading-plans',
    'shared/reading-progress',
    'shared/verse-of-the-day',
    'shared/verse-of-day',
    'shared/journey-studies',
    'shared/journey-goals',
    'shared/journey-data',
    ...toolServices,
    'dashboard/dashboard',
  ],
};

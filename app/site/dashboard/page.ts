/*
 * Describes the dashboard page as plain data: its address, its body, its top bar, and its styles
 * and scripts by name. The lists that tool pages share are spread in first, and the dashboard's
 * own script comes last.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../page-parts';

export const dashboard: Page = {
  path: '/dashboard/',
  title: 'Dashboard — Quorvel',
  body: 'dashboard/page.html',
  topBar: {
    brand: ['⌂', 'Dashboard'],
    brandKey: 'nav.dashboard',
    skip: ['Skip to dashboard', 'dashboard.skip'],
  },
  styles: [...toolStyles, 'dashboard/dashboard'],
  early: toolHead,
  deferred: [
    ...toolStores,
    ...plainFrame,
    'shared/qv-spinner',
    'shared/activity-log',
    'shared/journey-studies',
    'shared/journey-goals',
    'shared/journey-data',
    'shared/reading-progress',
    'shared/library',
    'shared/reading-plans',
    'shared/verse-of-the-day',
    'shared/verse-of-day',
    'dashboard/dashboard',
  ],
};

/*
 * Describes the page at `/read/` as plain data: its title, body, top bar, styles and scripts.
 * Scripts fall into `early`, `atOnce` and `deferred`, and the lists spread into them come from
 * `page-parts`. A script that the first chapter shows belongs in `atOnce`, since that chapter
 * doesn't wait for `deferred`.
 */
import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const read: Page = {
  path: '/read/',
  title: 'Quorvel — Study Bible (KJV)',
  body: 'read/page.html',
  topBar: { left: true, right: true },
  styles: [...toolStyles, 'read/read'],
  early: ['read/first-book', ...toolHead],
  atOnce: [
    'bible/timeline-events',
    'shared/morph-codes',
    'strongs/meta',
    'bible/intros',
    'bible/notes',
    // These, and the library, show in the first chapter, which doesn't wait for the deferred ones.
    'shared/words-of-christ',
    'shared/verse-of-day',
    ...toolStores,
    'shared/library',
    'read/read',
  ],
  deferred: [
    'shared/activity-log',
    ...toolBasics,
    'shared/hover-verses',
    ...toolServices,
    'shared/compare-panel',
    'shared/audiobook',
    'shared/verse-share',
    'shared/timeline-widget',
    'shared/morph-search',
    'shared/reading-progress',
    'read/notes-panel',
  ],
};

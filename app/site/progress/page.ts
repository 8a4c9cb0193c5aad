/*
 * Describes the page at `/progress/` as data, joining its own script and style to the lists taken
 * from `page-parts`.
 */
import {
  type Page,
  sessionTools,
  toolBasics,
  toolHead,
  toolLinks,
  toolStores,
  toolStyles,
} from '../page-parts';

/**
 * `shared/reading-progress` is among the deferred scripts; the page's own script looks for it
 * repeatedly and doesn't count on finding it at once.
 */
export const progress: Page = {
  path: '/progress/',
  title: 'My Progress — Quorvel',
  body: 'progress/page.html',
  topBar: { brand: ['◎', 'Progress'], left: true },
  styles: [...toolStyles, 'progress/progress'],
  early: toolHead,
  atOnce: ['progress/progress'],
  deferred: [
    ...toolStores,
    ...sessionTools,
    ...toolBasics,
    ...toolLinks,
    'shared/pane-bus',
    'shared/icons',
    'shared/library',
    'shared/reading-plans',
    'shared/quick-jump',
    'shared/explorer-overlay',
    'shared/shortcuts',
    'shared/hub-chrome',
    'shared/reading-progress',
  ],
};

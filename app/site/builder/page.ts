/*
 * Describes the builder's page as data, from its path to its scripts. The groups from `page-parts`
 * are spread in place, so a change to one of them reaches this page too.
 */
import {
  overlayTools,
  type Page,
  sessionTools,
  toolBasics,
  toolHead,
  toolLinks,
  toolNotebook,
  toolStores,
  toolStyles,
} from '../page-parts';

/**
 * A shared script that the first drawing needs must stand above `'builder/app'` in `deferred`.
 */
export const builder: Page = {
  path: '/builder/',
  title: 'Builder — Quorvel',
  body: 'builder/page.html',
  topBar: { brand: ['⊞', 'Builder'], brandKey: 'nav.builder', left: 'Outline', right: 'Tray & Tools' },
  styles: [...toolStyles, 'builder/builder'],
  early: toolHead,
  deferred: [
    ...toolStores,
    'shared/friends',
    ...sessionTools,
    ...toolBasics,
    'shared/pane-bus',
    'shared/icons',
    'shared/topic-explorer',
    ...toolNotebook,
    ...toolLinks,
    ...overlayTools,
    'shared/quick-jump',
    'shared/hub-chrome',
    // The builder comes last, for it draws at once.
    'builder/app',
    'shared/tour',
  ],
};

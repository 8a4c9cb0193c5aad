import {
  type Page,
  toolBasics,
  toolHead,
  toolNotebook,
  toolServices,
  toolStores,
  toolStyles,
  topicTools,
} from '../page-parts';

export const builder: Page = {
  path: '/builder/',
  title: 'Builder — Quorvel',
  body: 'builder/page.html',
  topBar: { brand: ['⊞', 'Builder'], brandKey: 'nav.builder', left: 'Outline', right: 'Tray & Tools' },
  styles: [...toolStyles, 'builder/builder'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    ...toolBasics,
    ...toolNotebook,
    ...topicTools,
    ...toolServices,
    // The last of the builder's own: it draws at once.
    'builder/app',
  ],
};

import {
  type Page,
  studyTools,
  toolBasics,
  toolHead,
  toolNotebook,
  toolServices,
  toolStores,
  toolStyles,
  topicTools,
} from '../page-parts';

export const atlas: Page = {
  path: '/atlas/',
  title: 'Atlas — Quorvel',
  body: 'atlas/page.html',
  topBar: { brand: ['◈', 'Atlas'], left: 'Toggle map list' },
  styles: [...toolStyles, 'shared/map-library', 'atlas/atlas'],
  early: toolHead,
  atOnce: [...toolStores, 'atlas/atlas-tools', 'shared/map-library', 'atlas/atlas'],
  deferred: [
    'atlas/atlas-geo',
    'atlas/data-extra',
    ...toolBasics,
    'shared/library',
    'shared/hover-verses',
    ...toolNotebook,
    ...topicTools,
    ...studyTools,
    ...toolServices,
    'shared/verse-of-day',
    'shared/pdf-export',
  ],
};

import {
  type Page,
  studyTools,
  toolBasics,
  toolHead,
  toolNotebook,
  toolServices,
  toolStores,
  toolStyles,
} from '../page-parts';

export const explorer: Page = {
  path: '/explorer/',
  title: 'Explorer — Quorvel',
  body: 'explorer/page.html',
  topBar: { brand: ['✧', 'Explorer'], left: 'Browse', right: 'Notebook tray' },
  styles: [...toolStyles, 'explorer/explorer'],
  early: toolHead,
  // The page hears a recall before the modes' modules do: it clears the answer's place, and they paint it.
  atOnce: [...toolStores, 'explorer/explorer'],
  deferred: [
    'shared/book-codes',
    ...toolBasics,
    'shared/library',
    'shared/hover-verses',
    'shared/qv-spinner',
    'shared/topic-explorer',
    'shared/text-cleanup',
    'shared/chat-history',
    'shared/activity-log',
    'shared/explorer-qa',
    ...toolNotebook,
    ...studyTools,
    ...toolServices,
    'shared/verse-of-day',
    'explorer/history-search',
  ],
};

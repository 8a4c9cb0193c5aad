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

export const wordstudy: Page = {
  path: '/wordstudy/',
  title: 'Lexicon — Quorvel',
  body: 'wordstudy/page.html',
  topBar: { brand: ['✎', 'Lexicon'], left: 'Toggle categories', right: 'Tools' },
  styles: [...toolStyles, 'wordstudy/wordstudy'],
  early: toolHead,
  atOnce: [...toolStores, 'wordstudy/data', 'wordstudy/wordstudy'],
  deferred: [
    'shared/activity-log',
    ...toolBasics,
    'shared/library',
    'shared/hover-verses',
    ...toolNotebook,
    'shared/pdf-export',
    ...topicTools,
    ...studyTools,
    'shared/reading-plans',
    ...toolServices,
    'shared/verse-of-day',
  ],
};

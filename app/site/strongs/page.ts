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

export const strongs: Page = {
  path: '/strongs/',
  title: "Strong's Concordance — Quorvel",
  body: 'strongs/page.html',
  topBar: { left: true, right: true },
  styles: [...toolStyles, 'strongs/strongs'],
  early: toolHead,
  atOnce: [...toolStores, 'strongs/meta', 'strongs/strongs'],
  deferred: [
    'shared/activity-log',
    ...toolBasics,
    'shared/library',
    'shared/hover-verses',
    ...toolNotebook,
    ...topicTools,
    ...studyTools,
    'shared/reading-plans',
    ...toolServices,
    'shared/shortcuts',
    'shared/verse-of-day',
  ],
};

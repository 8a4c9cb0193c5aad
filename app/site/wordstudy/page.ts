/*
 * Describes the word-study page as plain data: its address, title, top bar and body, with its
 * styles and scripts named in lists into which the shared sets are spread.
 */
import { type Page, sessionTools, studyDesk, toolHead, toolStores, toolStyles } from '../page-parts';

export const wordstudy: Page = {
  path: '/wordstudy/',
  title: 'Lexicon — Quorvel',
  body: 'wordstudy/page.html',
  topBar: { brand: ['✎', 'Lexicon'], left: 'Toggle categories', right: 'Tools' },
  styles: [...toolStyles, 'wordstudy/wordstudy'],
  early: toolHead,
  atOnce: [...toolStores, 'wordstudy/data', 'wordstudy/wordstudy'],
  deferred: [
    'shared/friends',
    ...sessionTools,
    'shared/activity-log',
    ...studyDesk,
    'shared/pdf-export',
    'shared/hub-chrome',
    'shared/tour',
  ],
};

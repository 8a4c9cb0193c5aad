/*
 * Describes the concordance page as plain data. Its own script, `strongs/strongs`, stands in
 * `atOnce` rather than `deferred`, so code there can't count on the deferred shared scripts having
 * run.
 */
import { type Page, sessionTools, studyDesk, toolHead, toolStores, toolStyles } from '../page-parts';

export const strongs: Page = {
  path: '/strongs/',
  title: "Strong's Concordance — Quorvel",
  body: 'strongs/page.html',
  topBar: { brand: ['§', "Strong's"], brandKey: 'nav.strongs', left: true, right: true },
  styles: [...toolStyles, 'strongs/strongs'],
  early: toolHead,
  atOnce: [...toolStores, 'strongs/meta', 'strongs/strongs'],
  deferred: [
    'shared/friends',
    ...sessionTools,
    'shared/activity-log',
    ...studyDesk,
    'shared/hub-chrome',
    'shared/tour',
  ],
};

/*
 * Describes the page at `/gallery/` as plain data: address, title, body, styles and scripts. The
 * shared lists are spread in among names of its own, and the gallery's own script closes the
 * deferred list.
 */
import {
  overlayTools,
  type Page,
  plainFrame,
  studyTools,
  toolHead,
  toolNotebook,
  toolStores,
  toolStyles,
} from '../page-parts';

export const gallery: Page = {
  path: '/gallery/',
  title: 'Gallery — Quorvel',
  body: 'gallery/page.html',
  topBar: { left: true, right: true },
  styles: [...toolStyles, 'gallery/gallery'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    ...plainFrame,
    'shared/qv-spinner',
    'shared/shortcuts',
    ...overlayTools,
    // With these, the action menu offers all that it can.
    ...toolNotebook,
    ...studyTools,
    'shared/library',
    'shared/friends',
    'shared/message-bank',
    'shared/verse-share',
    'gallery/gallery',
  ],
  developmentOnly: true,
};

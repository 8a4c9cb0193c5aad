/*
 * Describes a page for development only; its own script is listed last, after the shared library
 * and reader that it calls on window.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const academyPage: Page = {
  path: '/gallery/academy/',
  title: 'The academy’s library — Quorvel',
  body: 'gallery/academy/page.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    ...plainFrame,
    'shared/jx-library',
    'shared/doc-render',
    'shared/jx-library-reader',
    'gallery/academy/library',
  ],
  developmentOnly: true,
};

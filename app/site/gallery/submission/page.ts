/*
 * Describes the page at `/gallery/submission/`, which lists the shared document renderer and
 * viewer before its own script and uses the tool styles alone.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const submissionPage: Page = {
  path: '/gallery/submission/',
  title: 'A paper to mark — Quorvel',
  body: 'gallery/submission/page.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/doc-render', 'shared/doc-viewer', 'gallery/submission/submission'],
  developmentOnly: true,
};

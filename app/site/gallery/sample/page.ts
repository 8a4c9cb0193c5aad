/*
 * Describes the page at `/gallery/sample/`, whose own style and script, both under
 * `gallery/sample/sample`, come after the shared ones.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const samplePage: Page = {
  path: '/gallery/sample/',
  title: 'A sample page — Quorvel',
  body: 'gallery/sample/page.html',
  topBar: {},
  styles: [...toolStyles, 'gallery/sample/sample'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'gallery/sample/sample'],
  developmentOnly: true,
};

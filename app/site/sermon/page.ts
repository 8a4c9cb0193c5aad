/*
 * Describes the archive's page at `/sermon/`, adding its own style and script to those that tool
 * pages share.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../page-parts';

export const sermonArchive: Page = {
  path: '/sermon/',
  title: 'Sermon Archive — Quorvel',
  body: 'sermon/page.html',
  topBar: {},
  styles: [...toolStyles, 'sermon/archive'],
  early: toolHead,
  deferred: [...toolStores, ...plainFrame, 'sermon/archive', 'shared/tour'],
};

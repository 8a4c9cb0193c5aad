/*
 * Describes the page at `/sermon/landing.html`: its body, the shared tool styles, and the scripts
 * loaded early or deferred.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const sermonLanding: Page = {
  path: '/sermon/landing.html',
  title: 'About the Sermon Archive — Quorvel',
  body: 'sermon/about/page.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  deferred: [...toolStores, ...plainFrame, 'shared/tour'],
};

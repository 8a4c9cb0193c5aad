/*
 * Describes the page at `/gallery/security/`, where the shared `mfa` script is listed before the
 * page's own, after the plain frame.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const securityPage: Page = {
  path: '/gallery/security/',
  title: 'The security card — Quorvel',
  body: 'gallery/security/page.html',
  topBar: {},
  styles: [...toolStyles, 'gallery/security/security'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/mfa', 'gallery/security/security'],
  developmentOnly: true,
};

/*
 * Describes the page at `/gallery/sign-in/`, which has no style of its own; `shared/mfa-signin` is
 * listed before its script.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const signInPage: Page = {
  path: '/gallery/sign-in/',
  title: 'A sign-in page — Quorvel',
  body: 'gallery/sign-in/page.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/mfa-signin', 'gallery/sign-in/sign-in'],
  developmentOnly: true,
};

/*
 * Describes the page at `/gallery/profile/`: the usual tool styles with one of its own, and the
 * shared profile script after the plain frame.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

export const profilePage: Page = {
  path: '/gallery/profile/',
  title: 'The profile — Quorvel',
  body: 'gallery/profile/page.html',
  topBar: {},
  styles: [...toolStyles, 'gallery/profile/profile'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/profile'],
  developmentOnly: true,
};

import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

/** A mailbox in little, to see and try what the website's mail pages have in common. */
export const mailPage: Page = {
  path: '/gallery/mail/',
  title: 'A mailbox — Quorvel',
  body: 'gallery/mail/page.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: [...plainFrame, 'shared/mail-utils', 'gallery/mail/mail'],
  developmentOnly: true,
};

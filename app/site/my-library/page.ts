/*
 * Describes two pages as plain data, the library itself and the page about it, which share the
 * tool head and store scripts but differ in frame, top bar and what loads after the stores.
 */
import { aboutFrame, type Page, plainFrame, toolHead, toolStores, toolStyles } from '../page-parts';

export const myLibrary: Page = {
  path: '/my-library/',
  title: 'My Library — Quorvel',
  body: 'my-library/page.html',
  topBar: { brand: ['✦', 'My Library'] },
  styles: [...toolStyles, 'my-library/my-library'],
  early: toolHead,
  deferred: [
    ...toolStores,
    ...plainFrame,
    'shared/friends',
    'shared/my-library-data',
    'my-library/my-library',
    'shared/tour',
  ],
};

export const myLibraryLanding: Page = {
  path: '/my-library/landing.html',
  title: 'About My Library — Quorvel',
  body: 'my-library/landing.html',
  topBar: { search: false },
  styles: toolStyles,
  early: toolHead,
  deferred: [...toolStores, ...aboutFrame, 'shared/tour'],
};

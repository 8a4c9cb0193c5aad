import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

const shared = [...toolBasics, ...toolServices];

export const myLibrary: Page = {
  path: '/my-library/',
  title: 'My Library — Quorvel',
  body: 'my-library/page.html',
  topBar: { brand: ['✦', 'My Library'] },
  styles: [...toolStyles, 'my-library/my-library'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...shared, 'shared/my-library-data', 'my-library/my-library'],
};

export const myLibraryLanding: Page = {
  path: '/my-library/landing.html',
  title: 'About My Library — Quorvel',
  body: 'my-library/landing.html',
  topBar: { search: false },
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: shared.filter((script) => script !== 'shared/quick-jump'),
};

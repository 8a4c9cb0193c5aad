import { type Page, plainFrame, toolHead, toolNotebook, toolStores, toolStyles } from '../page-parts';

export const split: Page = {
  path: '/split/',
  title: 'Split View — Quorvel',
  body: 'split/page.html',
  styles: [...toolStyles, 'split/split'],
  early: toolHead,
  deferred: [
    'shared/links',
    'shared/topbar',
    'shared/theme',
    'shared/quick-jump',
    // The shell runs early, so that the panes load meanwhile; and before the notebook, whose messages it must hear
    // first.
    'split/split',
    'split/parallel-sync',
    'split/costudy',
    ...toolStores,
    ...toolNotebook,
    'shared/friends',
    'split/costudy-docs',
    'split/costudy-docs-ui',
    'shared/tour',
  ],
  onDemand: ['split/costudy-yjs'],
};

export const splitLanding: Page = {
  path: '/split/landing.html',
  title: 'About the Split View — Quorvel',
  body: 'split/landing.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  deferred: [...toolStores, ...plainFrame, 'shared/tour'],
};

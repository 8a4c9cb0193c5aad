import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

const title = 'Deep Research — Quorvel';

export const deepResearch: Page = {
  path: '/deep-research/',
  title,
  body: 'deep-research/page.html',
  styles: [],
  early: [{ inline: 'deep-research/forward' }],
};

export const deepResearchLanding: Page = {
  path: '/deep-research/landing.html',
  title,
  body: 'deep-research/landing.html',
  topBar: { search: false },
  styles: [...toolStyles, 'deep-research/landing'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [...toolBasics, ...toolServices, 'deep-research/export-demo'],
};

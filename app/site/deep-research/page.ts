/*
 * Describes two pages under `/deep-research/` that share one title. The first has no styles and
 * just an inline script, while the landing page loads the common tool parts and the export demo.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../page-parts';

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
  deferred: [...toolStores, ...plainFrame, 'deep-research/export-demo'],
};

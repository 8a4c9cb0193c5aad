/*
 * Describes two pages as data: the old address, which has no styles and just an inline script that
 * forwards to the explorer, and the landing page, which loads the export demonstration.
 */
import { type Page, plainFrame, toolHead, toolStores, toolStyles } from '../../page-parts';

const title = 'Deep Research — Quorvel';

export const deepResearch: Page = {
  path: '/deep-research/',
  title,
  body: 'research/deep-research/page.html',
  styles: [],
  early: [{ inline: 'research/deep-research/forward' }],
};

export const deepResearchLanding: Page = {
  path: '/deep-research/landing.html',
  title,
  body: 'research/deep-research/landing.html',
  topBar: { search: false },
  styles: [...toolStyles, 'research/deep-research/landing'],
  early: toolHead,
  deferred: [...toolStores, ...plainFrame, 'research/deep-research/export-demo', 'shared/tour'],
};

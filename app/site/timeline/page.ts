import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

export const timeline: Page = {
  path: '/timeline/',
  title: 'Biblical Timeline — Quorvel',
  body: 'timeline/page.html',
  topBar: { brand: ['📅', 'Timeline'], left: 'Toggle legend' },
  tool: 'timeline',
  styles: [...toolStyles, 'timeline/timeline'],
  early: toolHead,
  atOnce: [...toolStores, 'bible/timeline-events', 'timeline/timeline'],
  deferred: [...toolBasics, 'shared/notebook-drawer', ...toolServices],
};

/*
 * Describes the atlas page as plain data: its address, markup, styles and scripts. The scripts
 * stand in an early, an immediate and a deferred group, and the shared lists are spread among the
 * atlas's own names, which fixes their place in the order.
 */
import { type Page, studyDesk, toolHead, toolStores, toolStyles } from '../page-parts';

export const atlas: Page = {
  path: '/atlas/',
  title: 'Atlas — Quorvel',
  body: 'atlas/page.html',
  topBar: { brand: ['◈', 'Atlas'], left: 'Toggle map list' },
  styles: [...toolStyles, 'shared/map-library', 'atlas/atlas'],
  early: toolHead,
  atOnce: ['atlas/atlas-tools', 'shared/map-library', 'atlas/atlas'],
  deferred: [
    'atlas/atlas-geo',
    'atlas/scene-manifest',
    'atlas/data-extra',
    'atlas/living-scenes',
    'atlas/feature-playback',
    'atlas/feature-scrubber',
    'atlas/feature-reversesearch',
    'atlas/feature-measure',
    'atlas/feature-studymode',
    'atlas/feature-export',
    'atlas/feature-bookmarks',
    ...toolStores,
    'shared/friends',
    ...studyDesk,
    'shared/pdf-export',
    'shared/hub-chrome',
  ],
};

/*
 * Declares the notebook and the page about it as `Page` records: address, title, body, styles, and
 * scripts grouped as early, at once or deferred. Both use the tool's styles and head.
 */
import {
  aboutFrame,
  type Page,
  toolBasics,
  toolHead,
  toolLinks,
  toolStores,
  toolStyles,
} from '../page-parts';

export const notebook: Page = {
  path: '/notebook/',
  title: 'Study Notebook — Quorvel',
  body: 'notebook/page.html',
  tool: 'notebook',
  topBar: {
    brand: ['✦', 'Study Notebook'],
    left: 'Toggle sidebar',
    buttons:
      '<button type="button" class="hub-icon-btn" id="btnStats" title="Study statistics" aria-label="Study statistics">📊</button>',
  },
  styles: [...toolStyles, 'notebook/notebook'],
  early: toolHead,
  atOnce: [...toolStores, 'shared/friends', 'notebook/notebook'],
  deferred: [
    'shared/journey-goals',
    'shared/pdf-export',
    ...toolBasics,
    ...toolLinks,
    'shared/pane-bus',
    'shared/icons',
    'shared/quick-jump',
    'shared/hub-chrome',
    'shared/tour',
  ],
};

/**
 * This page names no `tool` and has nothing `atOnce`; the stores that the notebook lists there are
 * deferred here.
 */
export const notebookLanding: Page = {
  path: '/notebook/landing.html',
  title: 'About the Study Notebook — Quorvel',
  body: 'notebook/landing.html',
  topBar: { search: false },
  styles: toolStyles,
  early: toolHead,
  deferred: [...toolStores, ...aboutFrame, 'shared/tour'],
};

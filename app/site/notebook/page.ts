import { type Page, toolBasics, toolHead, toolServices, toolStores, toolStyles } from '../page-parts';

/** References in a note are not sent to another pane. */
const shared = [...toolBasics, ...toolServices].filter((script) => script !== 'shared/pane-bus');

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
  atOnce: [...toolStores, 'notebook/notebook'],
  deferred: ['shared/journey-goals', 'shared/pdf-export', ...shared],
};

export const notebookLanding: Page = {
  path: '/notebook/landing.html',
  title: 'About the Study Notebook — Quorvel',
  body: 'notebook/landing.html',
  topBar: { search: false },
  styles: toolStyles,
  early: toolHead,
  atOnce: toolStores,
  deferred: shared.filter((script) => script !== 'shared/quick-jump'),
};

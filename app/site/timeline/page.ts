/*
 * Describes two pages as data, the timeline and the page about it: their addresses, titles,
 * bodies, styles and scripts. Groups shared with other tools are spread into the lists.
 */
import {
  type Page,
  plainFrame,
  sessionTools,
  studyTools,
  toolBasics,
  toolHead,
  toolLinks,
  toolStores,
  toolStyles,
} from '../page-parts';

/**
 * The timeline's script reads window.TIMELINE_EVENTS as soon as it runs, so the events stand
 * before it in atOnce.
 */
export const timeline: Page = {
  path: '/timeline/',
  title: 'Biblical Timeline — Quorvel',
  body: 'timeline/page.html',
  topBar: { brand: ['📅', 'Timeline'], left: 'Toggle legend' },
  tool: 'timeline',
  styles: [...toolStyles, 'timeline/timeline'],
  early: toolHead,
  atOnce: ['bible/timeline-events', 'timeline/timeline'],
  deferred: [
    ...toolStores,
    'shared/friends',
    ...sessionTools,
    ...toolBasics,
    ...toolLinks,
    ...studyTools,
    'shared/pane-bus',
    'shared/icons',
    'shared/notebook-drawer',
    'shared/quick-jump',
    'shared/hub-chrome',
    'shared/tour',
  ],
};

/**
 * Lists neither the events nor the timeline's own script and styles.
 */
export const timelineLanding: Page = {
  path: '/timeline/landing.html',
  title: 'About the Timeline — Quorvel',
  body: 'timeline/landing.html',
  topBar: {},
  styles: toolStyles,
  early: toolHead,
  deferred: [...toolStores, ...plainFrame, 'shared/tour'],
};

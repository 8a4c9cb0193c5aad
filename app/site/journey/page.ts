/*
 * Describes two pages as data: the journey with all its tools, and the message bank by itself.
 * Both take their styles, head and stores from the shared page parts, and both load the same
 * message bank script, so a change to that script reaches the two of them. They differ mainly in
 * their deferred scripts, where the page's own script stands last, behind the shared ones.
 */
import {
  type Page,
  studyTools,
  toolBasics,
  toolHead,
  toolNotebook,
  toolServices,
  toolStores,
  toolStyles,
} from '../page-parts';

/**
 * The spread groups put their scripts in at the place where they stand, so moving a group changes
 * the order of the whole list.
 */
export const journey: Page = {
  path: '/journey/',
  title: 'My Journey — Quorvel',
  body: 'journey/page.html',
  topBar: { brand: ['⌖', 'Journey'] },
  styles: [...toolStyles, 'journey/journey'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    ...toolBasics,
    'shared/chat-history',
    'shared/activity-log',
    ...studyTools,
    ...toolNotebook,
    ...toolServices,
    'shared/reading-progress',
    'shared/journey-data',
    'shared/journey-goals',
    'shared/message-bank',
    'shared/study-plans',
    'journey/journey-page',
  ],
};

/** The message bank alone, to be installed as an application of its own. Its bar has no tools. */
export const messageBank: Page = {
  path: '/journey/message-bank.html',
  title: 'Message Bank — Quorvel',
  body: 'journey/message-bank.html',
  topBar: { brand: ['⊕', 'Message Bank'], search: false },
  icon: '/journey/message-bank-icon.svg',
  head: [
    '<link rel="manifest" href="/journey/message-bank-manifest.json">',
    '<link rel="apple-touch-icon" href="/journey/message-bank-icon-512.png">',
    '<meta name="mobile-web-app-capable" content="yes">',
    '<meta name="apple-mobile-web-app-title" content="Message Bank">',
    '<meta name="apple-mobile-web-app-status-bar-style" content="black-translucent">',
    '<meta name="theme-color" content="#050505" media="(prefers-color-scheme: dark)">',
    '<meta name="theme-color" content="#7a1f2b" media="(prefers-color-scheme: light)">',
  ],
  styles: [...toolStyles, 'journey/message-bank'],
  early: toolHead,
  atOnce: toolStores,
  deferred: [
    'shared/theme',
    'shared/i18n',
    'shared/icons',
    'shared/hub-chrome',
    'shared/quick-jump',
    'shared/message-bank',
    'journey/message-bank-app',
  ],
};

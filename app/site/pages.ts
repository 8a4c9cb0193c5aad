/**
 * Every page of the site. The build makes each page's HTML from its entry, so a new page is an entry here, a
 * folder with its body and scripts, and nothing else.
 *
 * Styles and scripts are named by their path without ending: 'shared/tokens' is shared/tokens.css among the
 * styles and shared/tokens.ts among the scripts. They run in the order in which they stand here.
 */
export interface Page {
  /** Where the page is served: '/read/'. */
  path: string;
  title: string;
  /** The page's markup, a file of the site. */
  body: string;
  styles: string[];
  /** In the head, before anything is drawn, after what every page begins with. */
  early?: EarlyPart[];
  /** While the body is parsed, after its markup: data tables, and what the page needs at once. */
  atOnce?: string[];
  /** When the whole page is parsed. */
  deferred?: string[];
  /** Left out of releases. */
  developmentOnly?: boolean;
}

/** `inline` puts a script, or a style when it ends in .css, into the page itself: no request stands before it. */
export type EarlyPart = string | { inline: string };

/** What every page begins with: the desktop flag, and the guard that keeps to this edition's sections. */
export const everyPage: EarlyPart[] = [{ inline: 'shared/desktop-flag' }, 'shared/desktop-shell'];

/**
 * What the tool pages share, in the order in which it runs: the head, so that the first frame has the right theme,
 * accent and text size; the stores, at once, because a page's own script reads them when it starts; and when the page
 * is parsed, the basics, then the shared tools that the page uses, the services through which tools meet, and last the
 * page's own modules.
 */
const toolHead: EarlyPart[] = [
  'shared/sage-boot',
  { inline: 'shared/early-ground.css' },
  { inline: 'shared/early-theme' },
  { inline: 'shared/early-accent' },
];
const toolStyles = ['shared/tokens', 'shared/hub-chrome'];
const toolStores = ['shared/safe-storage', 'shared/account'];
const toolBasics = ['shared/theme', 'shared/i18n', 'shared/pane-bus', 'shared/icons'];
const toolServices = ['shared/links', 'shared/actions', 'shared/shortcuts', 'shared/hub-chrome'];

export const pages: Page[] = [
  {
    path: '/',
    title: 'Quorvel · Desktop Edition',
    body: 'launcher/page.html',
    styles: ['shared/tokens', 'launcher/launcher'],
    atOnce: ['launcher/launcher'],
  },
  {
    path: '/read/',
    title: 'Quorvel — Study Bible (KJV)',
    body: 'read/page.html',
    styles: [...toolStyles, 'read/read'],
    early: ['read/first-book', ...toolHead],
    atOnce: [
      'bible/timeline-events',
      'shared/morph-codes',
      'strongs/meta',
      'bible/intros',
      'bible/notes',
      // These, and the library, show in the first chapter, which doesn't wait for the deferred ones.
      'shared/words-of-christ',
      'shared/verse-of-day',
      ...toolStores,
      'shared/library',
      'read/read',
    ],
    deferred: [
      'shared/activity-log',
      ...toolBasics,
      'shared/hover-verses',
      ...toolServices,
      'shared/compare-panel',
      'shared/audiobook',
      'shared/verse-share',
      'shared/timeline-widget',
      'shared/morph-search',
      'shared/reading-progress',
      'shared/notes-panel',
    ],
  },
  {
    path: '/bible/',
    title: 'Redirecting to Study Bible…',
    body: 'bible/page.html',
    styles: [],
    atOnce: ['bible/redirect'],
  },
  {
    path: '/gallery/',
    title: 'Gallery — Quorvel',
    body: 'gallery/page.html',
    styles: [...toolStyles, 'gallery/gallery'],
    early: toolHead,
    atOnce: toolStores,
    deferred: [...toolBasics, 'shared/qv-spinner', ...toolServices, 'gallery/gallery'],
    developmentOnly: true,
  },
];

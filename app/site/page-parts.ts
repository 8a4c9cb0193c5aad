/**
 * What a page is made of. The build makes its HTML from this, so a new page is a folder with a `page.ts`, its body and
 * its scripts, and a line in `pages.ts`.
 *
 * Styles and scripts are named by their path without ending: 'shared/tokens' is shared/tokens.css among the
 * styles and shared/tokens.ts among the scripts. They run in the order in which they stand.
 */
export interface Page {
  /** Where the page is served: as a folder, '/read/', or as a file, '/journey/message-bank.html'. */
  path: '/' | `/${string}/` | `/${string}.html`;
  title: string;
  /** The page's markup, a file of the site. */
  body: string;
  /** What stands in it for names in braces, beside the settings: `{ TOOLS: '…' }` for {{TOOLS}}. */
  insertions?: Record<string, string>;
  /** The common header, which then stands before the markup. `{}` is the plainest. */
  topBar?: TopBar;
  /** The body's `data-tool`: which tool this is, where the path doesn't say it. */
  tool?: string;
  /** The address of an icon of its own, and further markup for its head: for a page that can be installed. */
  icon?: string;
  head?: string[];
  styles: string[];
  /** In the head, before anything is drawn, after what every page begins with. */
  early?: EarlyPart[];
  /** While the body is parsed, after its markup: data tables, and what the page needs at once. */
  atOnce?: string[];
  /** When the whole page is parsed. */
  deferred?: string[];
  /**
   * Scripts of the page's folder, and styles when they end in .css, that are only built: `lib/page/load-script.ts` loads
   * them when they are needed. What stands directly in shared/ is built without being named.
   */
  onDemand?: string[];
  /** Puts scripts and styles into the page itself: what a start opens with shows sooner without requests of its own. */
  inOneFile?: true;
  /** Left out of releases. */
  developmentOnly?: boolean;
}

/** What differs between the headers of the tool pages. Every one has the Tools menu, the theme and the account. */
export interface TopBar {
  /** The way home: "✦ Quorvel", unless the page has a sign and a name of its own. */
  brand?: [glyph: string, name: string];
  /** The name's key in the locale files. */
  brandKey?: string;
  /** The button that opens this rail where it is a drawer: its label, or true for the usual one. */
  left?: string | true;
  right?: string | true;
  /** Leaves out the Quick Jump button. */
  search?: false;
  /** The markup of the page's own buttons, which stand before the theme button. */
  buttons?: string;
  /**
   * The words, and their key in the locale files, of the first stop of the Tab key, which leads past the bar and the
   * rails. It goes to what has `data-content`, or else to the page's `main`.
   */
  skip?: [text: string, key: string];
}

/** `inline` puts a script, or a style when it ends in .css, into the page itself: no request stands before it. */
export type EarlyPart = string | { inline: string };

/** What every page begins with: the desktop flag, fields of its own, and the guard that keeps to this edition's sections. */
export const everyPage: EarlyPart[] = [
  { inline: 'shared/desktop-flag' },
  { inline: 'shared/early-fields' },
  'shared/desktop-shell',
];

/** The head of a tool page, so that the first frame has the right language, theme, accent and text size. */
export const toolHead: EarlyPart[] = [
  'shared/sage-boot',
  { inline: 'shared/early-language' },
  { inline: 'shared/early-ground.css' },
  { inline: 'shared/early-theme' },
  { inline: 'shared/early-accent' },
  { inline: 'split/early-place' },
];
export const toolStyles = ['shared/tokens', 'shared/hub-chrome'];

/** Before every other shared script; at once on the pages whose own script reads a store when it starts. */
export const toolStores = ['shared/safe-storage', 'shared/account'];
export const toolBasics = ['shared/theme', 'shared/i18n', 'shared/topbar'];
/** How tools hand things to each other. */
export const toolLinks = ['shared/links', 'shared/actions'];
/** The notebook drawer and the Builder Tray, and the rules of the notebook's folders for other tools. */
export const toolNotebook = ['shared/notebook-folders', 'shared/notebook-drawer'];
/** The journey's studies and the dialog that chooses one: with them, the action menu and the top bar offer the active study. */
export const studyTools = ['shared/journey-studies', 'shared/study-picker'];
/** The overlay, and the AI behind its question bar. They load their data when first used. */
export const overlayTools = ['shared/explorer-overlay', 'shared/explorer-qa'];

/** Studying together. All that it shows loads when somebody starts or joins a session, or is in one. */
export const sessionTools = [
  'shared/collab',
  'shared/collab-modals',
  'shared/collab-panel',
  'shared/collab-wrapup',
  'shared/collab-bringyourstudy',
];

/** What the concordance, the dictionary and the atlas have beside their own work. */
export const studyDesk = [
  ...toolBasics,
  'shared/pane-bus',
  'shared/icons',
  'shared/library',
  'shared/hover-verses',
  'shared/reading-plans',
  'shared/topic-explorer',
  ...toolNotebook,
  ...toolLinks,
  ...studyTools,
  'shared/quick-jump',
  ...overlayTools,
  'shared/verse-of-day',
  'shared/shortcuts',
];

/** All that a page needs which has no side panels. */
export const plainFrame = [
  ...toolBasics,
  ...toolLinks,
  'shared/quick-jump',
  'shared/hub-chrome',
  'shared/pane-bus',
  'shared/icons',
];

/** The same for a page that only presents a tool, and has nothing to search. */
export const aboutFrame = [...toolBasics, ...toolLinks, 'shared/icons'];

/**
 * The tables that scripts reach by their bare names, each with the script that exports it. What a script exports
 * becomes a constant of the whole page, so the build allows these and no others.
 */
export const dataTables: Record<string, string> = {
  BIBLE_ARTICLES: 'bible/notes',
  BIBLE_INTROS: 'bible/intros',
  BIBLE_NOTES: 'bible/notes',
  BOOK_EVENTS: 'bible/timeline-events',
  DATA: 'wordstudy/data',
  META: 'strongs/meta',
  TIMELINE_EVENTS: 'bible/timeline-events',
};

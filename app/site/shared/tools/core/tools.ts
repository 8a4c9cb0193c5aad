/**
 * What others need to know of a tool: `null` where they don't offer it. A name is only given where it isn't the tool's
 * usual one.
 */
export interface Tool {
  /**
   * The usual name, to fall back on wherever a part below gives none of its own. The notebook, for
   * example, is "Study Notebook" here, but its card and its session say "Notebook", while its pane
   * has no name and so goes by this one. Whoever shows a tool in one of these places must look at
   * that part's name first.
   */
  name: string;
  /** The key under which the locale files have its name. */
  label: string;
  /** A sign of one or two characters. */
  sign: string;
  /** The folder of its pages. */
  folder: string;
  /** Its place in the Tools menu. */
  menu: number | null;
  /** What the split view's picker says of it. */
  pane: { group: 'Scripture' | 'Study' | 'Inbox'; name?: string; about: string } | null;
  /** Quick Jump finds it by its name. */
  quickJump: { sign?: string } | null;
  /** Its card on the first page. */
  card: { group: CardGroup; name?: string; mark: string; about: string } | null;
  /** Members of a session are told that somebody is there, and are led there if that is of use to them. */
  session: { name?: string; leadsThere: boolean } | null;
  /** What the guide calls it, and says when its drawer opens there; where there are no accounts, it promises no sync. */
  guide: { name?: string; welcome?: string; welcomeWithoutAccounts?: string } | null;
  /** By which name tutorials know its pages, and the one that belongs to it. */
  tutorial: { page: string; track: string } | null;
}

/**
 * The headings under which the cards stand. In the list below the tools of one group follow each
 * other without a gap, in the order of these four, so a new tool belongs among those of its group
 * and not simply at the end. As the list is checked against the type, a misspelt group fails to
 * compile.
 */
type CardGroup = 'Read & Reference' | 'Explore & Research' | 'Build & Organize' | 'Library & Progress';

/** Every tool by its key, in the order of the first page. */
export const TOOLS = {
  reader: {
    name: 'Reader',
    label: 'nav.reader',
    sign: '✦',
    folder: 'read',
    menu: 2,
    pane: { group: 'Scripture', about: 'Chapters & Strong’s' },
    quickJump: { sign: '⌂' },
    card: {
      group: 'Read & Reference',
      mark: 'RD',
      about: 'Read the KJV with cross-references, notes, and a focused study pane.',
    },
    session: { leadsThere: true },
    guide: {
      welcome:
        "You're in the Reader — tap any Strong's number next to a word to jump straight to that word's Hebrew or Greek entry.",
    },
    tutorial: { page: 'reader', track: 'reader' },
  },
  strongs: {
    name: "Strong's",
    label: 'nav.strongs',
    sign: '§',
    folder: 'strongs',
    menu: 4,
    pane: { group: 'Scripture', name: 'Strong’s', about: 'Concordance browser' },
    quickJump: {},
    card: {
      group: 'Read & Reference',
      name: "Strong's Concordance",
      mark: 'ST',
      about: 'Trace original-language words and every verse where they appear.',
    },
    session: { leadsThere: true },
    guide: {
      name: "Strong's Concordance",
      welcome:
        "You're in Strong's Concordance — try the Doctrine Trace Overlay, or the Morphological Search to find a word across the whole KJV by its Strong's number.",
    },
    tutorial: { page: 'strongs', track: 'strongs' },
  },
  wordstudy: {
    name: 'Word Study',
    label: 'nav.wordStudy',
    sign: '✎',
    folder: 'wordstudy',
    menu: null,
    pane: { group: 'Scripture', about: 'Greek & Hebrew words' },
    quickJump: {},
    card: {
      group: 'Read & Reference',
      mark: 'WS',
      about: "Compare translations and follow a word's usage through Scripture.",
    },
    session: { leadsThere: true },
    guide: {},
    tutorial: { page: 'wordstudy', track: 'wordstudy' },
  },
  atlas: {
    name: 'Atlas',
    label: 'nav.atlas',
    sign: '◈',
    folder: 'atlas',
    menu: 6,
    pane: { group: 'Scripture', about: 'Places & maps' },
    quickJump: {},
    card: {
      group: 'Explore & Research',
      name: 'Bible Atlas',
      mark: 'AT',
      about: 'Locate places, journeys, and events across the biblical world.',
    },
    session: { leadsThere: true },
    guide: {
      welcome:
        "You're in the Biblical Atlas — click any place marker to see all the verse references for that location. Great for tracing Paul's journeys or the geography of the Gospels.",
    },
    tutorial: { page: 'atlas', track: 'atlas' },
  },
  timeline: {
    name: 'Timeline',
    label: 'nav.timeline',
    sign: '◷',
    folder: 'timeline',
    menu: null,
    pane: { group: 'Scripture', about: 'People & events' },
    quickJump: {},
    card: {
      group: 'Explore & Research',
      mark: 'TL',
      about: 'See the sweep of biblical history and the people who shaped it.',
    },
    session: { leadsThere: true },
    guide: {},
    tutorial: { page: 'timeline', track: 'timeline' },
  },
  explorer: {
    name: 'Explorer',
    label: 'nav.explorer',
    sign: '✧',
    folder: 'explorer',
    menu: 3,
    pane: { group: 'Scripture', about: 'Nave’s & cross-refs' },
    quickJump: null,
    card: {
      group: 'Explore & Research',
      mark: 'EX',
      about: 'Ask questions and navigate connected themes, passages, and topics.',
    },
    session: { leadsThere: true },
    guide: {
      welcome:
        'You\'re in the Explorer — you can ask plain questions like "what does the Bible say about baptism" and get verse-grounded answers.',
    },
    tutorial: { page: 'explorer', track: 'explorer' },
  },
  'deep-research': {
    name: 'Deep Research',
    label: 'nav.deepResearch',
    sign: '✧',
    folder: 'deep-research',
    menu: null,
    pane: null,
    quickJump: {},
    card: {
      group: 'Explore & Research',
      mark: 'DR',
      about: 'Build a thorough study trail across references, sources, and notes.',
    },
    session: null,
    guide: {},
    // It is one of the explorer's modes.
    tutorial: { page: 'explorer', track: 'explorer' },
  },
  apologetics: {
    name: 'Apologetics',
    label: 'nav.apologetics',
    sign: '⚔',
    folder: 'apologetics',
    menu: 10,
    pane: { group: 'Study', about: 'Trainer & responses' },
    quickJump: {},
    card: {
      group: 'Explore & Research',
      mark: 'AP',
      about: 'Work through common questions and evidence for the Christian faith.',
    },
    session: null,
    guide: { name: 'Apologetics Trainer', welcome: "You're in the Apologetics Trainer." },
    tutorial: { page: 'apologetics', track: 'apologetics' },
  },
  builder: {
    name: 'Builder',
    label: 'nav.builder',
    sign: '⊞',
    folder: 'builder',
    menu: 7,
    pane: { group: 'Study', about: 'Outlines & PDF export' },
    quickJump: { sign: '✦' },
    card: {
      group: 'Build & Organize',
      name: 'Study Builder',
      mark: 'BU',
      about: 'Assemble passages, references, and insights into a structured study.',
    },
    session: { leadsThere: true },
    guide: {
      welcome:
        "You're in the Sermon & Study Builder — you can pull verses directly from the Reader, organize them into sections, and export your finished outline to PDF or DOCX.",
    },
    tutorial: { page: 'builder', track: 'builder' },
  },
  notebook: {
    name: 'Study Notebook',
    label: 'nav.notebook',
    sign: '▢',
    folder: 'notebook',
    menu: 5,
    pane: { group: 'Study', about: 'Bible study notes' },
    quickJump: {},
    card: {
      group: 'Build & Organize',
      name: 'Notebook',
      mark: 'NB',
      about: 'Capture observations and keep them alongside the text you are reading.',
    },
    // Notes are their writer's own.
    session: { name: 'Notebook', leadsThere: false },
    guide: {
      welcome:
        "You're in the Notebook — your notes sync to the cloud so they're on every device you sign in to. You can tag, organize, and export your observations.",
      welcomeWithoutAccounts: "You're in the Notebook — you can tag, organize, and export your observations.",
    },
    tutorial: { page: 'notebook', track: 'notebook' },
  },
  split: {
    name: 'Split View',
    label: 'nav.split',
    sign: '◫',
    folder: 'split',
    menu: null,
    pane: null,
    quickJump: {},
    card: {
      group: 'Build & Organize',
      mark: 'SP',
      about: 'Compare passages side by side in a single study workspace.',
    },
    session: null,
    guide: {
      name: 'Split-View',
      welcome:
        "You're in Split-View — two study panes share one assistant button on the right. Click or tab into a pane to focus it; linked verses keep both panes in step when sync is on. Anything I open for you (Reader references, Strong's entries, Explorer searches) opens in the focused pane instead of leaving split view.",
    },
    tutorial: { page: 'split', track: 'split' },
  },
  'my-library': {
    name: 'My Library',
    label: 'nav.myLibrary',
    sign: '⊕',
    folder: 'my-library',
    menu: 9,
    pane: { group: 'Study', about: 'Saved study library' },
    quickJump: {},
    card: {
      group: 'Library & Progress',
      mark: 'ML',
      about: 'Gather saved passages, studies, and personal study material.',
    },
    session: null,
    guide: {
      welcome:
        "You're in My Library — highlights and bookmarks you save in the Reader show up here automatically, organized and synced.",
      welcomeWithoutAccounts:
        "You're in My Library — highlights and bookmarks you save in the Reader show up here automatically.",
    },
    tutorial: { page: 'library', track: 'my-library' },
  },
  library: {
    name: 'Library',
    label: 'nav.library',
    sign: '▤',
    folder: 'library',
    menu: null,
    pane: null,
    quickJump: null,
    card: {
      group: 'Library & Progress',
      mark: 'LB',
      about: 'Browse the bundled reference shelf of study resources.',
    },
    session: null,
    guide: null,
    tutorial: null,
  },
  journey: {
    name: 'Journey',
    label: 'nav.journey',
    sign: '⌖',
    folder: 'journey',
    menu: 8,
    pane: { group: 'Study', name: 'My Journey', about: 'Track your progress' },
    quickJump: {},
    card: {
      group: 'Library & Progress',
      mark: 'JN',
      about: 'Follow guided reading paths through the biblical narrative.',
    },
    session: null,
    guide: {
      name: 'My Journey',
      welcome:
        "You're in Study Journey — your reading plans, notes, and verse history all sync here across devices.",
      welcomeWithoutAccounts:
        "You're in Study Journey — your reading plans, notes, and verse history all come together here.",
    },
    tutorial: { page: 'journey', track: 'journey' },
  },
  sermon: {
    name: 'Sermon Archive',
    label: 'nav.sermon',
    sign: '▥',
    folder: 'sermon',
    menu: null,
    pane: null,
    quickJump: {},
    card: {
      group: 'Library & Progress',
      name: 'Sermon',
      mark: 'SM',
      about: 'Outline messages and connect them to the passages behind them.',
    },
    session: null,
    guide: {},
    tutorial: { page: 'sermon', track: 'sermon' },
  },
  progress: {
    name: 'Progress',
    label: 'nav.progress',
    sign: '◎',
    folder: 'progress',
    menu: null,
    pane: null,
    quickJump: {},
    card: {
      group: 'Library & Progress',
      mark: 'PR',
      about: 'Track reading habits and study milestones over time.',
    },
    session: null,
    guide: null,
    tutorial: { page: 'progress', track: 'progress' },
  },
  dashboard: {
    name: 'Dashboard',
    label: 'nav.dashboard',
    sign: '⌂',
    folder: 'dashboard',
    menu: 1,
    pane: { group: 'Study', about: 'Your study dashboard' },
    quickJump: {},
    card: {
      group: 'Library & Progress',
      mark: 'DB',
      about: 'See your recent study activity in one quiet overview.',
    },
    session: null,
    guide: null,
    tutorial: null,
  },
} satisfies Record<string, Tool>;

/**
 * The exact keys, such as 'reader' or 'my-library', and not just any string. This works because
 * the list is checked with "satisfies", which leaves its own type in place; declaring it as a
 * Record<string, Tool> would widen this to string. A tool added to the list is thereby a valid key
 * at once, and code that still names a removed one stops compiling.
 */
export type ToolKey = keyof typeof TOOLS;

/** For those who look through all tools. */
export const EVERY_TOOL = Object.entries(TOOLS).map(([key, tool]) => ({
  key: key as ToolKey,
  ...(tool as Tool),
}));

/** Those of the Tools menu come first, in its order. */
export const BY_MENU = EVERY_TOOL.toSorted((one, other) => (one.menu ?? 99) - (other.menu ?? 99));

/**
 * Looks a tool up by a key that may come from anywhere, and gives undefined for one that isn't in
 * the list. The result has the general type, so optional parts such as a pane's own name can be
 * read without knowing which tool it is. It is the entry itself and no copy: a change to it would
 * show for everybody who uses the list. The key isn't the folder, so 'read' finds nothing here,
 * while 'reader' does.
 */
export function toolOf(key: string): Tool | undefined {
  // A plain lookup would also find what every object inherits: 'constructor' or 'toString' would
  // yield a function instead of a tool. Asking for the object's own keys rules this out, and after
  // that check the cast to a tool's key holds.
  return Object.hasOwn(TOOLS, key) ? TOOLS[key as ToolKey] : undefined;
}

/** The key of the tool whose page an address's path names; none for a page that is no tool. */
export function toolAt(path: string): ToolKey | undefined {
  // A path starts with a slash, so its first piece is empty and is skipped: '/Strongs/index.html'
  // becomes '', 'strongs' and 'index.html', and the folder is 'strongs'. Lower case makes the
  // spelling of the address irrelevant, which needs the folders in the list to be lower case too.
  // Only a path will do: in '/read?ref=x' the query would stay attached to the folder, and a full
  // address has nothing between its first two slashes.
  const [, folder] = path.toLowerCase().split('/');
  // The folder is compared rather than the key, as the two may differ: '/read/' leads to 'reader'.
  // It has to match as a whole, so '/my-library/' is never taken for 'library', and deeper pages
  // such as '/atlas/a/b' still belong to their tool. The first match wins, so two tools must not
  // share a folder. For '/' the folder is empty, and without any slash it is undefined; neither
  // matches, and the result is undefined.
  return EVERY_TOOL.find((tool) => tool.folder === folder)?.key;
}

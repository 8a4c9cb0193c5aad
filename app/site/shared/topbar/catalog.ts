import { text } from './texts';

export interface ToolCatalogEntry {
  key: string;
  labelKey: string;
  /** A sign of one or two characters. */
  icon: string;
  href: string;
}

/** The tools between which the user moves, in the order of the Tools menu. The lists are not to be changed. */
export interface QvToolCatalog {
  all: readonly ToolCatalogEntry[];
  /** The academy, which is offered apart, and not in the desktop edition. */
  kelderwick: ToolCatalogEntry | null;
  /** The tools that a pane of the split view can show. */
  split: readonly ToolCatalogEntry[];
  /** A tool's name, in the page's language once that has loaded. */
  label(entry: { labelKey: string }): string;
}

const TOOLS: ToolCatalogEntry[] = [
  { key: 'dashboard', labelKey: 'nav.dashboard', icon: '⌂', href: '/dashboard/' },
  { key: 'reader', labelKey: 'nav.reader', icon: '✦', href: '/read/' },
  { key: 'explorer', labelKey: 'nav.explorer', icon: '✧', href: '/explorer/' },
  { key: 'strongs', labelKey: 'nav.strongs', icon: '§', href: '/strongs/' },
  { key: 'notebook', labelKey: 'nav.notebook', icon: '▢', href: '/notebook/' },
  { key: 'atlas', labelKey: 'nav.atlas', icon: '◈', href: '/atlas/' },
  { key: 'builder', labelKey: 'nav.builder', icon: '⊞', href: '/builder/' },
  { key: 'gatherwell', labelKey: 'nav.gatherwell', icon: '◉', href: '/gatherwell/' },
  { key: 'journey', labelKey: 'nav.journey', icon: '⌖', href: '/journey/' },
  { key: 'my-library', labelKey: 'nav.myLibrary', icon: '⊕', href: '/my-library/' },
  { key: 'apologetics', labelKey: 'nav.apologetics', icon: '⚔', href: '/apologetics/' },
];
const ACADEMY = { key: 'kelderwick', labelKey: 'nav.kelderwick', icon: 'JX', href: '/kelderwick/' };
export const MAIL: ToolCatalogEntry = { key: 'mail', labelKey: 'nav.mail', icon: '✉', href: '/mail/' };

export function createCatalog(isDesktop: boolean): QvToolCatalog {
  const studyTools = TOOLS.filter(({ key }) => key !== 'gatherwell');
  return {
    all: isDesktop ? studyTools : TOOLS,
    kelderwick: isDesktop ? null : ACADEMY,
    split: studyTools,
    label: ({ labelKey }) => text(labelKey),
  };
}

/** The folders of the site that are tools. Each tool's key is its folder's name, but for the reader's. */
const FOLDERS = [
  'dashboard',
  'read',
  'split',
  'explorer',
  'strongs',
  'wordstudy',
  'notebook',
  'atlas',
  'timeline',
  'builder',
  'library',
  'sermon',
  'deep-research',
  'gatherwell',
  'kelderwick',
  'journey',
  'progress',
  'my-library',
  'apologetics',
  'mail',
];

const keyOf = (folder = '') => (folder === 'read' ? 'reader' : folder);

/** The tool that a page is, by what its body says or else by its path; empty for a page that is none. */
export function currentTool(path: string, named?: string): string {
  if (named) return named;
  const lower = path.toLowerCase();
  const isIn = (folder: string) =>
    lower.startsWith(`/${folder}/`) || (lower === `/${folder}` && folder !== 'my-library');
  return keyOf([...FOLDERS, 'friends'].find(isIn));
}

/** The tool that a link leads to, in whatever form its address is written; empty when it leads to none. */
export function toolKeyOfHref(address: string | null): string {
  const lower = address?.toLowerCase() ?? '';
  return keyOf(FOLDERS.find((folder) => lower.includes(`/${folder}`)));
}

import { BY_MENU, EVERY_TOOL } from '../tools/core/tools';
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

const GROUPS = { key: 'gatherwell', labelKey: 'nav.gatherwell', icon: '◉', href: '/gatherwell/' };
const ACADEMY = { key: 'kelderwick', labelKey: 'nav.kelderwick', icon: 'JX', href: '/kelderwick/' };
export const MAIL: ToolCatalogEntry = { key: 'mail', labelKey: 'nav.mail', icon: '✉', href: '/mail/' };

export function createCatalog(isDesktop: boolean, isReachable = (_href: string) => true): QvToolCatalog {
  const tools = BY_MENU.filter(({ folder }) => isReachable(`/${folder}/`));
  const all = tools.filter(({ menu }) => menu !== null).map(entryOf);
  const afterBuilder = all.findIndex(({ key }) => key === 'builder') + 1;
  return {
    all: isDesktop ? all : all.toSpliced(afterBuilder, 0, GROUPS),
    kelderwick: isDesktop ? null : ACADEMY,
    split: tools.filter(({ pane }) => pane).map(entryOf),
    label: ({ labelKey }) => text(labelKey),
  };
}

function entryOf({ key, label, sign, folder }: (typeof BY_MENU)[number]): ToolCatalogEntry {
  return { key, labelKey: label, icon: sign, href: `/${folder}/` };
}

/** The folders of the site that are tools, and their keys. */
const FOLDERS: [folder: string, key: string][] = [
  ...EVERY_TOOL.map(({ folder, key }): [string, string] => [folder, key]),
  ...[GROUPS, ACADEMY, MAIL].map(({ key }): [string, string] => [key, key]),
];

/** The tool that a page is, by what its body says or else by its path; empty for a page that is none. */
export function currentTool(path: string, named?: string): string {
  if (named) return named;
  const lower = path.toLowerCase();
  const isIn = (folder: string) =>
    lower.startsWith(`/${folder}/`) || (lower === `/${folder}` && folder !== 'my-library');
  return FOLDERS.find(([folder]) => isIn(folder))?.[1] ?? (isIn('friends') ? 'friends' : '');
}

/** The tool that a link leads to, in whatever form its address is written; empty when it leads to none. */
export function toolKeyOfHref(address: string | null): string {
  const lower = address?.toLowerCase() ?? '';
  return FOLDERS.find(([folder]) => lower.includes(`/${folder}`))?.[1] ?? '';
}

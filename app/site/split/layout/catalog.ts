import { capitalised } from '../../lib/basics/wording';
import { urlPathOf } from './addresses';

/** A page that the picker offers. */
export interface SplitTool {
  key: string;
  name: string;
  /** One line about it. */
  sub: string;
  icon: string;
  group: string;
  url: string;
}

export interface SplitToolSection {
  label: string;
  tools: SplitTool[];
}

interface CatalogEntry {
  key: string;
  labelKey?: string;
  href?: string;
}

/** What the top bar knows of the tools. */
export interface CatalogSource {
  split: readonly CatalogEntry[];
  label(entry: { labelKey: string }): string;
}

const TOOL_GROUP_ORDER = ['Scripture', 'Study', 'Inbox'];

const TOOL_META = new Map([
  ['reader', { group: 'Scripture', name: 'Reader', sub: 'Chapters & Strong’s' }],
  ['explorer', { group: 'Scripture', name: 'Explorer', sub: 'Nave’s & cross-refs' }],
  ['strongs', { group: 'Scripture', name: 'Strong’s', sub: 'Concordance browser' }],
  ['atlas', { group: 'Scripture', name: 'Atlas', sub: 'Places & maps' }],
  ['dashboard', { group: 'Study', name: 'Dashboard', sub: 'Your study dashboard' }],
  ['notebook', { group: 'Study', name: 'Study Notebook', sub: 'Bible study notes' }],
  ['builder', { group: 'Study', name: 'Builder', sub: 'Outlines & PDF export' }],
  ['journey', { group: 'Study', name: 'My Journey', sub: 'Track your progress' }],
  ['my-library', { group: 'Study', name: 'My Library', sub: 'Saved study library' }],
  ['apologetics', { group: 'Study', name: 'Apologetics', sub: 'Trainer & responses' }],
  ['mail', { group: 'Inbox', name: 'Mail', sub: 'Your study inbox' }],
]);

/** The names of tools that the picker doesn't offer, but to which links lead. */
const OTHER_NAMES = new Map([
  ['wordstudy', 'Word Study'],
  ['timeline', 'Timeline'],
  ['sermon', 'Sermon Archive'],
  ['library', 'Library'],
  ['deep-research', 'Deep Research'],
  ['progress', 'Progress'],
]);

/** The tools that are offered when the top bar's script is missing. */
const FALLBACK_TOOL_KEYS = [
  'dashboard',
  'reader',
  'explorer',
  'strongs',
  'notebook',
  'atlas',
  'builder',
  'journey',
  'my-library',
  'apologetics',
];

export function buildToolCatalog(source: CatalogSource | undefined, hasMailbox: boolean): SplitToolSection[] {
  const entries = source?.split.length ? [...source.split] : FALLBACK_TOOL_KEYS.map((key) => ({ key }));
  if (hasMailbox && !entries.some(({ key }) => key === 'mail')) entries.push({ key: 'mail' });
  const tools = entries.map((entry) => toolOf(entry, source));
  return [...new Set([...TOOL_GROUP_ORDER, ...tools.map(({ group }) => group)])]
    .map((label) => ({ label, tools: tools.filter(({ group }) => group === label) }))
    .filter((section) => section.tools.length > 0);
}

/** What a pane calls the page at an address, also one that the picker doesn't offer. */
export function toolAt(
  address: string,
  catalog: SplitToolSection[],
): Pick<SplitTool, 'key' | 'name' | 'icon'> {
  const key = urlPathOf(address);
  const offered = catalog.flatMap(({ tools }) => tools).find(({ url }) => key && urlPathOf(url) === key);
  const name = address ? (TOOL_META.get(key)?.name ?? OTHER_NAMES.get(key) ?? (key || 'Home')) : '—';
  return offered ?? { key, name, icon: key };
}

function toolOf(entry: CatalogEntry, source: CatalogSource | undefined): SplitTool {
  const { key, href } = entry;
  const meta = TOOL_META.get(key) ?? { group: 'Study', name: catalogLabel(entry, source), sub: '' };
  return { key, ...meta, icon: key, url: href || (key === 'reader' ? '/read/' : `/${key}/`) };
}

function catalogLabel({ key, labelKey }: CatalogEntry, source: CatalogSource | undefined): string {
  if (!labelKey) return key;
  const last = labelKey.slice(labelKey.lastIndexOf('.') + 1);
  return source?.label({ labelKey }) || capitalised(last);
}

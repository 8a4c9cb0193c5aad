/*
 * Makes the picker's sections out of the top bar's entries, and names the page at an address for a
 * pane. Both ways lead through toolOf, which takes what the shared tools know of a key before it
 * asks the source for a label. The finished sections are handed to toolAt, which looks there
 * first.
 */
import { capitalised } from '../../lib/basics/wording';
import { BY_MENU, toolAt as keyAt, toolOf as knownTool } from '../../shared/tools/core/tools';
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

export function buildToolCatalog(source: CatalogSource | undefined, hasMailbox: boolean): SplitToolSection[] {
  // A source with an empty list counts like no source at all.
  const entries: CatalogEntry[] = source?.split.length
    ? [...source.split]
    : BY_MENU.filter(({ pane }) => pane);
  if (hasMailbox && !entries.some(({ key }) => key === 'mail')) entries.push({ key: 'mail' });
  const tools = entries.map((entry) => toolOf(entry, source));
  // The Set keeps the first of equal names, so the three fixed groups lead and unknown ones follow
  // as they appear.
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
  // The folders are compared, so "/journey/message-bank.html" finds the tool at "/journey/". An
  // empty key, as the root has, matches nothing.
  const offered = catalog.flatMap(({ tools }) => tools).find(({ url }) => key && urlPathOf(url) === key);
  if (offered) return offered;
  const { name } = toolOf({ key: keyAt(address) ?? key }, undefined);
  return { key, name: address ? name || 'Home' : '—', icon: key };
}

function toolOf(entry: CatalogEntry, source: CatalogSource | undefined): SplitTool {
  const { key, href } = entry;
  const known = knownTool(key);
  const url = href || `/${known?.folder ?? key}/`;
  if (key === 'mail') return { key, group: 'Inbox', name: 'Mail', sub: 'Your study inbox', icon: key, url };
  const { group = 'Study', about = '', name = known?.name } = known?.pane ?? {};
  return { key, group, name: name ?? catalogLabel(entry, source), sub: about, icon: key, url };
}

function catalogLabel({ key, labelKey }: CatalogEntry, source: CatalogSource | undefined): string {
  if (!labelKey) return key;
  const last = labelKey.slice(labelKey.lastIndexOf('.') + 1);
  // An empty label falls through as well: "nav.hymnal" then becomes "Hymnal".
  return source?.label({ labelKey }) || capitalised(last);
}

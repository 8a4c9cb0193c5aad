import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import type { ToolKey } from '../../shared/tools/core/tools';
import { buildToolCatalog, type SplitToolSection, toolAt } from './catalog';

const DRAWINGS: Record<ToolKey | 'mail', Drawing> = {
  reader: icons.bookOpen,
  explorer: icons.compass,
  strongs: icons.hash,
  atlas: icons.map,
  dashboard: icons.barChart,
  notebook: icons.notebook,
  builder: icons.layers,
  journey: icons.route,
  'my-library': icons.bookmark,
  apologetics: icons.shield,
  wordstudy: icons.bookA,
  library: icons.library,
  timeline: icons.clock,
  sermon: icons.archive,
  'deep-research': icons.search,
  progress: icons.target,
  split: icons.columns,
  mail: icons.mail,
};

/**
 * The tools that the picker offers. The list is made at each use: the account learns of a mailbox some time after the
 * sign-in.
 */
export function toolCatalog(): SplitToolSection[] {
  return buildToolCatalog(window.QvToolCatalog, Boolean(window.CloudAccount?.getMailbox()));
}

export function toolForUrl(address: string) {
  return toolAt(address, toolCatalog());
}

export function toolNameForUrl(address: string): string {
  return toolForUrl(address).name;
}

/** The drawing of a tool. Other pages get the reader's open book. */
export function toolIcon(name: string, size: number) {
  return icon(Object.hasOwn(DRAWINGS, name) ? DRAWINGS[name as keyof typeof DRAWINGS] : icons.bookOpen, size);
}

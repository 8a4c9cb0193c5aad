import { type Drawing, icon } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';
import { buildToolCatalog, type SplitToolSection, toolAt } from './catalog';

const DRAWINGS = new Map<string, Drawing>([
  ['explorer', icons.compass],
  ['strongs', icons.hash],
  ['atlas', icons.map],
  ['dashboard', icons.barChart],
  ['notebook', icons.notebook],
  ['builder', icons.layers],
  ['journey', icons.route],
  ['my-library', icons.bookmark],
  ['apologetics', icons.shield],
  ['mail', icons.mail],
  ['wordstudy', icons.bookA],
  ['library', icons.library],
  ['timeline', icons.clock],
  ['sermon', icons.archive],
]);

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

/** The drawing of a tool. Pages without one of their own get the reader's open book. */
export function toolIcon(name: string, size: number) {
  return icon(DRAWINGS.get(name) ?? icons.bookOpen, size);
}

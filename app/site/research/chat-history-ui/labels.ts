/*
 * Gives modes and kinds of entry their words and drawings from fixed tables, with a fallback for
 * what the tables lack.
 */
import type { Drawing } from '../../lib/ui/icon';
import * as icons from '../../lib/ui/icons';

interface ModeLabel {
  badge: string;
  name: string;
  drawing: Drawing;
}

const MODE_LABELS = new Map<string, ModeLabel>([
  ['ai', { badge: 'AI', name: 'Ask AI', drawing: icons.sparkles }],
  ['dr', { badge: 'Deep', name: 'Deep Research', drawing: icons.target }],
  ['trace', { badge: 'Trace', name: 'Doctrine Trace', drawing: icons.route }],
  ['passage', { badge: 'Passage', name: 'Passage Guide', drawing: icons.bookOpen }],
  ['history', { badge: 'History', name: 'Biblical History', drawing: icons.history }],
]);

/** How a mode is labelled. Saved items name theirs as they please, so it may be unknown. */
export function modeLabel(mode: string): ModeLabel {
  // An unknown mode such as 'standard' appears under its own text, with the sparkles, so callers
  // needn't check for undefined.
  return MODE_LABELS.get(mode) ?? { badge: mode, name: mode, drawing: icons.sparkles };
}

/**
 * A Map finds only its own keys, so a kind named 'constructor' gets 'Item' too.
 */
const KIND_LABELS = new Map(Object.entries({ chat: 'Chat', run: 'Run', search: 'Search', topic: 'Topic' }));

export const kindLabel = (kind: string) => KIND_LABELS.get(kind) ?? 'Item';

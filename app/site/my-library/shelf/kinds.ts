/*
 * Holds the names and colours of the kinds of items, and derives from one table the badges on the
 * cards, the plurals for messages and the chips of the filter. Kinds that the table lacks still
 * get a badge and a plural, made from the kind's own name, but no chip.
 */
import { html } from '../../lib/page/page';
import { phrase } from '../../lib/page/translate';
import { recordIn } from '../../lib/store/storage';
import { kindOfDoc } from '../core/title-and-address';
import type { SourceSummary } from '../data/types';

interface Kind {
  badge: string;
  /** The filter's label, where that isn't the badge's. */
  chip?: string;
  /** One of the inks for kinds of things. */
  ink: number;
  /** Whether the filter shows only where there are such items. */
  isRare?: true;
}

/**
 * The order here is the order of the chips.
 */
const KINDS = new Map<string, Kind>([
  ['sermon', { badge: 'Sermon', chip: 'Sermons', ink: 4 }],
  // The builder's other documents, which are listed among its sermons.
  ['bible_study', { badge: 'Bible Study', ink: 3, isRare: true }],
  ['note', { badge: 'Note', chip: 'Notes', ink: 1 }],
  ['study', { badge: 'Study', chip: 'Studies', ink: 3 }],
  ['highlight', { badge: 'Highlight', chip: 'Highlights', ink: 7 }],
  ['bookmark', { badge: 'Bookmark', chip: 'Bookmarks', ink: 2 }],
  ['reading_plan', { badge: 'Reading Plan', chip: 'Reading Plans', ink: 5 }],
  ['passage_guide', { badge: 'Passage Guide', chip: 'Passage Guides', ink: 3 }],
  ['chat', { badge: 'AI Chat', chip: 'AI Chats', ink: 6 }],
  ['wordstudy', { badge: 'Word Study', chip: 'Word Studies', ink: 5 }],
  ['strongs', { badge: "Strong's", chip: "Strong's", ink: 2 }],
  ['message', { badge: 'Message', chip: 'Messages', ink: 8 }],
  ['apologetics', { badge: 'Apologetics', chip: 'Apologetics', ink: 6, isRare: true }],
  ['verse_note', { badge: 'Verse Note', chip: 'Verse Notes', ink: 7, isRare: true }],
  ['saved_topic', { badge: 'Saved Search', chip: 'Saved Searches', ink: 4, isRare: true }],
  ['study_plan', { badge: 'Study Plan', chip: 'Study Plans', ink: 3, isRare: true }],
  ['goal', { badge: 'Goal', chip: 'Goals', ink: 5, isRare: true }],
  ['journal', { badge: 'Journal', ink: 4, isRare: true }],
  ['memory_verse', { badge: 'Memory Verse', chip: 'Memory Verses', ink: 2, isRare: true }],
  ['map_note', { badge: 'Map Note', chip: 'Map Notes', ink: 1, isRare: true }],
  ['place', { badge: 'Place', chip: 'Places', ink: 5, isRare: true }],
  ['measurement', { badge: 'Measurement', chip: 'Measurements', ink: 6, isRare: true }],
  ['link', { badge: 'Link', ink: 1, isRare: true }],
  // What friends send, until it is a note or a saved search.
  ['verse', { badge: 'Verse', ink: 2, isRare: true }],
  ['word', { badge: 'Word', ink: 5, isRare: true }],
  ['event', { badge: 'Event', ink: 6, isRare: true }],
  ['topic', { badge: 'Topic', ink: 4, isRare: true }],
  ['search', { badge: 'Saved Search', ink: 4, isRare: true }],
]);

export interface Chip {
  kind: string;
  label: string;
}

const badgeOf = (kind: string) => phrase(KINDS.get(kind)?.badge ?? kind);
/**
 * Without a chip label, an s is added to the translated badge: 'link' gives 'Link', then 'Links'.
 * A kind that isn't in the table, such as 'recipe', becomes 'recipes'. The result goes through
 * phrase once more as a whole.
 */
export const pluralOf = (kind: string) => phrase(KINDS.get(kind)?.chip ?? `${badgeOf(kind)}s`);

/** What a thing is, by its kind and the record of its own tool. */
export function badgeView(kind: string, record: unknown) {
  // For sermons the record decides, so an item that is filtered as a sermon may bear another
  // document's badge. Other kinds are shown as they are.
  const shown = kind === 'sermon' ? kindOfDoc(recordIn(record)) : kind;
  // Kinds without an entry get ink 8, which messages have too.
  return html`<span class="hub-badge" style="--tone: var(--cat-${KINDS.get(shown)?.ink ?? 8})">${badgeOf(shown)}</span>`;
}

export function kindChips(sources: Pick<SourceSummary, 'kind' | 'count'>[]): Chip[] {
  // As a set, several sources of one kind still make one chip, and a source with a count of 0
  // doesn't bring out a rare kind.
  const filled = new Set(sources.filter(({ count }) => count > 0).map(({ kind }) => kind));
  // Goes through the table, not the sources: common kinds are there even with nothing in them, and
  // a source's unknown kind is passed over.
  const chips = [...KINDS]
    .filter(([kind, { isRare }]) => !isRare || filled.has(kind))
    .map(([kind, { badge, chip }]) => ({ kind, label: chip ?? badge }));
  // The empty kind stands for no narrowing, and comes first whatever the sources hold.
  return [{ kind: '', label: 'All' }, ...chips];
}

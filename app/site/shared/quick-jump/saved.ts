import { asSearched, patternOf } from '../../lib/basics/searched';
import { firstText } from '../../lib/basics/values';
import { dotted, oneLine, withEllipsis } from '../../lib/basics/wording';
import { tellingWords } from '../../lib/bible/filler';
import { stemsIn } from '../../lib/bible/nearly';
import { phrase } from '../../lib/page/translate';
import type { MyLibraryData, UnifiedItem } from '../../my-library/data/types';
import type { PaletteRow } from './rows';

/** Something that the user has kept in any tool, as My Library lists it. */
export type SavedItem = Partial<UnifiedItem>;

const SAVED_GROUP_CAP = 5;
const SAVED_TOTAL_CAP = 20;
const PREVIEW_LENGTH = 80;

/** The group of whatever source the others don't name. */
const MY_LIBRARY = { label: 'My Library', icon: '★', sources: [] as string[] };

/** The groups of saved items, by their sources. */
const SAVED_BUCKETS = [
  MY_LIBRARY,
  { label: 'Verse notes', icon: '▢', sources: ['verse-notes'] },
  { label: 'Studies', icon: '◈', sources: ['journey', 'goals'] },
  { label: 'Messages', icon: '✉', sources: ['message-bank'] },
  { label: 'Apologetics', icon: '⚖', sources: ['apologetics'] },
  { label: 'Documents', icon: '✎', sources: ['builder'] },
];

/** Rows as they are listed: each group by itself, in their order. */
export const inGroups = (rows: PaletteRow[]): PaletteRow[] =>
  SAVED_BUCKETS.flatMap(({ label }) => rows.filter(({ group }) => group === label));

/**
 * Rows for the first few items of each group: those that bear the very name that was typed, then those whose names begin
 * with it, then the others, each in the order given, of whatever group they are.
 */
export function savedRows(
  items: SavedItem[],
  query: string,
  {
    addressOf = ({ url = null }) => url,
    previewOf = ({ preview = '' }) => preview,
  }: Partial<MyLibraryData> = {},
): PaletteRow[] {
  const wanted = asSearched(query.trim());
  function distanceOf({ title = '' }: SavedItem): number {
    const name = asSearched(title.trim());
    return name === wanted ? 0 : name.startsWith(wanted) ? 1 : 2;
  }
  /** One word may be a topic's as well, and is the user's only where it is the whole name. */
  const pattern = wanted.includes(' ') ? patternOf(query.trim()) : undefined;
  const isMeant = ({ title = '' }: SavedItem, distance: number) =>
    distance === 0 || pattern?.test(asSearched(title)) === true;
  const words = [...stemsIn(query)];
  const hasWords = (text: string) => {
    const own = stemsIn(text);
    return words.length > 0 && words.every((word) => own.has(word));
  };
  /** One word stands in many texts by chance, and so do several in a long one. */
  const isClose = ({ title = '', preview = '' }: SavedItem) =>
    words.length > 1 && hasWords(`${title} ${preview}`);
  /** For one word, long texts needn't be taken apart at every key. "Feeling lonely" tells no more. */
  const [telling = ''] = tellingWords(query);
  const oneWord =
    words.length === 1
      ? new RegExp(`(?<![a-z])(?:${patternOf(telling).source})(?:'?s)?(?![a-z])`)
      : undefined;
  const isNear = ({ title = '', preview = '', text = '' }: SavedItem) =>
    hasWords(title) ||
    (oneWord ? oneWord.test(asSearched(`${preview} ${text}`)) : hasWords(`${title} ${preview} ${text}`));
  const bucketOf = ({ source = '' }: SavedItem) =>
    SAVED_BUCKETS.find(({ sources }) => sources.includes(source)) ?? MY_LIBRARY;
  const found = items
    .map((item) => ({ item, ...bucketOf(item), distance: distanceOf(item) }))
    .sort((a, b) => a.distance - b.distance);
  const offered = SAVED_BUCKETS.flatMap((bucket) =>
    found.filter(({ label }) => label === bucket.label).slice(0, SAVED_GROUP_CAP),
  );
  const listed = new Set(offered.sort((a, b) => a.distance - b.distance).slice(0, SAVED_TOTAL_CAP));
  return found
    .filter((row) => listed.has(row))
    .map(({ item, icon, label, distance }) => ({
      icon,
      title: firstText(item.title, 'Untitled'),
      sub: dotted(item.kind === 'goal' && phrase('Goal'), shortPreview(previewOf(item, query))) || label,
      group: label,
      isMeant: isMeant(item, distance),
      isNamed: distance === 0,
      isNear: isNear(item),
      isClose: isClose(item),
      to: { address: addressOf(item, 'jump') || '/my-library/index.html' },
    }));
}

function shortPreview(text: unknown): string {
  return withEllipsis(oneLine(firstText(text)), PREVIEW_LENGTH);
}

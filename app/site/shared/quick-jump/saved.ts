import { oneLine, withEllipsis } from '../../lib/basics/wording';
import { firstText, type linkOf, type Resource } from '../../lib/links/resource';
import { safeLink } from '../../lib/links/safe-link';
import { isRecord, listIn } from '../../lib/store/storage';
import type { PaletteRow } from './rows';

/** Something that the user has kept in any tool, as My Library lists it. */
export interface SavedItem {
  id?: string;
  source?: string;
  kind?: string;
  title?: string;
  preview?: string;
  url?: string | null;
  /** The record that it was made from. */
  raw?: unknown;
}

const SAVED_GROUP_CAP = 5;
const SAVED_TOTAL_CAP = 20;
const PREVIEW_LENGTH = 80;

/** The groups of saved items, by their sources. The first takes whatever source the others don't name. */
const SAVED_BUCKETS = [
  { label: 'My Library', icon: '★', sources: [] },
  { label: 'Studies', icon: '◈', sources: ['journey', 'journey-goal'] },
  { label: 'Messages', icon: '✉', sources: ['message-bank'] },
  { label: 'Apologetics', icon: '⚖', sources: ['apologetics'] },
  { label: 'Documents', icon: '✎', sources: ['builder'] },
];

const RESOURCE_TYPES = new Map([
  ['builder', 'doc'],
  ['journey', 'study'],
  ['notebook', 'note'],
  ['reading-plans', 'plan'],
  ['message-bank', 'msg'],
]);

/** Where an item leads that has no address of its own. */
const TOOL_PAGES = new Map([
  ['journey-goal', '/journey/'],
  ['apologetics', '/apologetics/'],
  ['builder', '/builder/'],
  ['wordstudy', '/wordstudy/'],
  ['explorer', '/explorer/'],
]);

/** Rows for the first few items of each group, in the order in which they are given. */
export function savedRows(items: SavedItem[], link?: typeof linkOf): PaletteRow[] {
  const bucketOf = ({ source = '' }: SavedItem) =>
    SAVED_BUCKETS.find(({ sources }) => sources.includes(source)) ?? SAVED_BUCKETS[0];
  return SAVED_BUCKETS.flatMap((bucket) =>
    items
      .filter((item) => bucketOf(item) === bucket)
      .slice(0, SAVED_GROUP_CAP)
      .map(
        (item): PaletteRow => ({
          icon: bucket.icon,
          title: firstText(item.title, 'Untitled'),
          sub: shortPreview(item.preview) || bucket.label,
          group: bucket.label,
          to: { address: savedUrl(item, link), closes: true },
        }),
      ),
  ).slice(0, SAVED_TOTAL_CAP);
}

/** The journey's goals whose title or note holds the query. My Library doesn't list goals. */
export function savedGoalItems(goals: unknown, query: string): SavedItem[] {
  return listIn(goals)
    .filter(isRecord)
    .filter(({ title, note }) => `${title ?? ''} ${note ?? ''}`.toLowerCase().includes(query.toLowerCase()))
    .map((goal) => ({
      id: firstText(goal.id),
      source: 'journey-goal',
      title: firstText(goal.title, 'Untitled goal'),
      preview: ['Goal', goal.targetDate && `due ${goal.targetDate}`, shortPreview(goal.note)]
        .filter(Boolean)
        .join(' · '),
      raw: goal,
    }));
}

function shortPreview(text: unknown): string {
  return withEllipsis(oneLine(firstText(text)), PREVIEW_LENGTH);
}

function savedUrl(item: SavedItem, link?: typeof linkOf): string {
  return (
    safeLink(item.url) ||
    link?.(resourceOf(item)) ||
    TOOL_PAGES.get(item.source ?? '') ||
    '/my-library/index.html'
  );
}

function resourceOf({ source = '', kind, title, ...item }: SavedItem): Resource | undefined {
  const raw = isRecord(item.raw) ? item.raw : {};
  const id = firstText(raw.id, item.id);
  const type = RESOURCE_TYPES.get(source);
  if (type) return { type, id };
  if (source === 'strongs') return { type: 'word', id: firstText(raw.number, id) };
  if (kind === 'chat') return { type: 'chat', id, meta: { mode: raw.mode } };
  if (kind === 'passage_guide') return { type: 'passage', ref: firstText(raw.ref) };
  const ref = firstText(raw.ref, title);
  return source === 'library' && ref ? { type: 'verse', ref } : undefined;
}

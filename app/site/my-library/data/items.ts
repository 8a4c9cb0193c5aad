import { onceEach } from '../../lib/basics/once-each';
import { asSearched } from '../../lib/basics/searched';
import { asText, cut } from '../../lib/basics/values';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { safeLink } from '../../lib/links/safe-link';
import { recordIn } from '../../lib/store/storage';
import { addressOf } from '../core/title-and-address';
import type { Criteria, MyLibraryData, UnifiedItem } from './types';

const PREVIEW_LENGTH = 120;

/** The signs that markup escapes, in the order in which they are read. */
const ENTITIES = [
  ['&nbsp;', ' '],
  ['&amp;', '&'],
  ['&lt;', '<'],
  ['&gt;', '>'],
  ['&quot;', '"'],
] as const;

/** The beginning of a text, on one line and without markup. */
export function makePreview(found: unknown): string {
  const text = asText(found);
  // Each "<" after the last ">" would have the pattern search to the end of the text in vain.
  const end = text.lastIndexOf('>') + 1;
  const bare = text.slice(0, end).replace(/<[^>]*>/g, '') + text.slice(end);
  const plain = ENTITIES.reduce((rest, [entity, sign]) => rest.replaceAll(entity, sign), bare);
  let line = '';
  for (const [word] of plain.matchAll(/\S+/g)) {
    line += line ? ` ${word}` : word;
    if (line.length >= PREVIEW_LENGTH) break;
  }
  return cut(line, PREVIEW_LENGTH);
}

export const textsOf = (found: unknown): string[] => (Array.isArray(found) ? found.map(asText) : []);

export function normTags(found: unknown): string[] {
  const tags = textsOf(found).map((tag) => tag.toLowerCase().trim());
  return [...new Set(tags)].filter(Boolean);
}

export const searchItems = (items: UnifiedItem[], query: unknown, meaningOf?: MeaningOf): UnifiedItem[] =>
  searchWithPassages(items, asText(query), wordsOf, refsOf, meaningOf);

export const hintFor: MyLibraryData['hintFor'] = (found, query, meaningOf) =>
  partlyFound(found, query, wordsOf, refsOf, meaningOf);

/** A kept verse bears its reference as its title. */
const refsOf = ({ title }: UnifiedItem) => [title];

const wordsOf = onceEach(({ title, preview, text, words, tags }: UnifiedItem) =>
  asSearched([title, preview, text, words?.(), tags.join(' ')].join('\n')),
);

export function filterItems(items: UnifiedItem[], criteria?: Criteria): UnifiedItem[] {
  const { kind, tag, collId } = criteria ?? {};
  return items.filter(
    (item) =>
      (!kind || kind.split(',').includes(item.kind)) &&
      (!tag || item.tags.includes(asText(tag).toLowerCase())) &&
      (!collId || item.collections.includes(asText(collId))),
  );
}

export const addressOfItem: MyLibraryData['addressOf'] = ({ id, kind = '', title, raw, url }, place) =>
  safeLink(url) ?? (addressOf(kind, { id, ...recordIn(raw), title }, place) || null);

/** Changes when an item comes, goes, or gets a new time. */
export const fingerprintOf = (items: UnifiedItem[]) => items.map(({ id, at }) => `${id}:${at}|`).join('');

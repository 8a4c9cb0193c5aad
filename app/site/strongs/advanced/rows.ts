import type { Language, OccurrencePair } from '../../lib/bible/concordance';
import { parseStrongsId } from '../../lib/bible/lexicon';
import { sharedVerses } from '../search/matching';

export const MAX_ROWS = 3;
const AND = ' + ';

/** A row of the advanced search as the user has filled it in. */
export interface AdvancedRow {
  text: string;
  lang: Language | '';
  /** The chosen forms, by the names of their selects. */
  filter: Record<string, string>;
}

export function emptyRow(): AdvancedRow {
  return { text: '', lang: '', filter: {} };
}

/** The rows of an address: "G26:V,H430". */
export function rowsOfList(list: string): AdvancedRow[] {
  return list
    .split(',')
    .slice(0, MAX_ROWS)
    .map((item) => {
      const [text = ''] = item.trim().toUpperCase().split(':');
      const lang = parseStrongsId(text)?.language;
      return lang ? { text, lang, filter: {} } : emptyRow();
    });
}

/** What the rows ask for. Those without a number are passed over. */
export function readRows(rows: AdvancedRow[]): { ids: string[]; query: string; list: string } {
  const named = rows.flatMap(({ text, filter }) => {
    const id = parseStrongsId(text)?.id;
    return id ? [{ id, item: filter.pos ? `${id}:${filter.pos}` : id }] : [];
  });
  const ids = named.map(({ id }) => id);
  return { ids, query: ids.join(AND), list: named.map(({ item }) => item).join() };
}

/** The ids of a query that `readRows` made. */
export function idsOfLabel(query: string): string[] | undefined {
  const ids = query.split(AND);
  return ids.every(parseStrongsId) ? ids : undefined;
}

/** One occurrence for each verse in which all numbers stand: the last of the first number. */
export function versesWithAll(lists: OccurrencePair[][]): OccurrencePair[] {
  const lastPlaces = new Map(lists[0]);
  return sharedVerses(lists).map(([vid, place]) => [vid, lastPlaces.get(vid) ?? place]);
}

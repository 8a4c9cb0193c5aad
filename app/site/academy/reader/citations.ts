/*
 * Composes citation texts from the fields an item has, where an absent author, publisher or
 * identifier drops out together with its punctuation. Chicago and SBL share one text.
 */
import type { ReaderConfig } from './opening';

/** The item in four styles, each with its name. */
export function citationsOf({ item, asset }: Pick<ReaderConfig, 'item' | 'asset'>, origin: string) {
  const title = item.title || 'Untitled';
  const author = item.author ? `${item.author}. ` : '';
  const publisher = item.publisher ? `${item.publisher}. ` : '';
  const year = item.published_year ? String(item.published_year) : 'n.d.';
  const address = item.url || asset.external_url || `${origin}/kelderwick/library/?item=${item.id}`;
  const identifier = item.isbn || item.doi ? ` ${item.isbn || item.doi}` : '';
  // "n.d." ends in a period of its own.
  const end = year === 'n.d.' ? year : `${year}.`;
  // Title "Hymns", publisher "Press", year 1990 and no author give "Hymns. Press. 1990."; without
  // the year the end is "Press. n.d." with a single period.
  const chicago = `${author}${title}. ${publisher}${end}${identifier}`.trim();
  return [
    ['APA', `${author}(${year}). ${title}. ${publisher}${address}${identifier}`.trim()],
    ['MLA', `${author}"${title}." ${publisher}${end}${identifier}`.trim()],
    ['Chicago', chicago],
    ['SBL', chicago],
  ] as const;
}

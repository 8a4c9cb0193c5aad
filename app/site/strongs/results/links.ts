import { parseStrongsId } from '../../lib/bible/lexicon';
import { copyLink } from '../../lib/export/clipboard';
import { linkOf } from '../../lib/links/resource';
import { loadOccIndex } from '../data/files';
import type { LoadedVerse } from '../data/verses';

/** Copies the link to what a query finds or, with an ordinal, to one of its occurrences. */
export async function copyStrongsLink(query: string, ordinal = 0, { morph = false } = {}): Promise<void> {
  const link = linkOf({ type: 'word', id: query, meta: { occ: ordinal || undefined } });
  await copyLink(link + (ordinal && morph ? '&morph=1' : ''));
}

export async function copyOccurrenceLink(query: string, verse: LoadedVerse, ordinal: number): Promise<void> {
  // An advanced search for a single number counts verses, but its link opens the entry.
  await copyStrongsLink(query, parseStrongsId(query) ? await ordinalUnder(query, verse) : ordinal);
}

export async function copyMorphLink(id: string, verse: LoadedVerse): Promise<void> {
  await copyStrongsLink(id, await ordinalUnder(id, verse), { morph: true });
}

/** A word's place among the occurrences of its number, from 1; 0 where that can't be told. */
async function ordinalUnder(id: string, { vid, ti }: LoadedVerse): Promise<number> {
  const pairs = await loadOccIndex(id).catch(() => []);
  return pairs.findIndex(([verseId, place]) => verseId === vid && place === ti) + 1;
}

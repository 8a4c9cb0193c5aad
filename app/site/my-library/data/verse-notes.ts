import { asSearched } from '../../lib/basics/searched';
import { englishName } from '../../lib/bible/books';
import { addressOf } from '../core/title-and-address';
import type { VerseNote } from '../core/verse-notes';
import { makePreview } from './items';
import type { UnifiedItem } from './types';

/** The notes beside verses that hold a text, newest first. */
export function searchVerseNotes(notes: VerseNote[], query: string): Partial<UnifiedItem>[] {
  const wanted = asSearched(query);
  return notes
    .filter(({ text }) => asSearched(text).includes(wanted))
    .sort((a, b) => b.time - a.time)
    .map(({ key, text }) => {
      const [book = '', chapter, verse] = key.split('.');
      return {
        source: 'verse-notes',
        title: `${englishName(book)} ${chapter}:${verse}`,
        preview: makePreview(text),
        url: addressOf('verse_note', { canonical: key }, 'jump'),
      };
    });
}

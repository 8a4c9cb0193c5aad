/*
 * Searches the verse notes directly, without the registry, and gives partial items with just what
 * a row of results needs. The hits are put in order of time, whatever order the search gave them.
 */
import { onceEach } from '../../lib/basics/once-each';
import { asSearched, searchIn } from '../../lib/basics/searched';
import { englishName } from '../../lib/bible/books';
import { addressOf } from '../core/title-and-address';
import type { VerseNote } from '../core/verse-notes';
import { makePreview } from './items';
import type { UnifiedItem } from './types';

/** The notes beside verses that hold a text, newest first. */
export function searchVerseNotes(notes: VerseNote[], query: string): Partial<UnifiedItem>[] {
  return searchIn(notes, query, wordsOf)
    .sort((a, b) => b.time - a.time)
    .map(({ key, text }) => {
      // "JHN.3.16" is split into book, chapter and verse and becomes "John 3:16".
      const [book = '', chapter, verse] = key.split('.');
      return {
        source: 'verse-notes',
        title: `${englishName(book)} ${chapter}:${verse}`,
        preview: makePreview(text),
        url: addressOf('verse_note', { canonical: key }, 'jump'),
      };
    });
}

const wordsOf = onceEach(({ text }: VerseNote) => asSearched(text));

/*
 * Makes the site's book list and verse files, and lets later steps read the verses back. The Bible
 * step cuts the module's one long run of verses into books by each book's offset and count, turns
 * each verse into a row, and stores the same rows under `strongs` and `sermon`. A later step gets
 * its folder from `verseFiles` and hands it to `readBook`.
 */
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { type Book, books } from '../app/site/lib/bible/books';
import { asciiJson } from '../app/site/lib/bible/data-file';
import type { VerseRow } from '../app/site/lib/bible/verse-text';
import { readVerses } from './bible/module';
import { swordModule } from './sources';
import type { SiteFiles, Source, Step } from './step';

export const bookList: Step = {
  name: 'book-list',
  title: 'the list of books',
  sources: {},
  credits: [],
  make() {
    const list = books.map(({ id, name, abbr, vfile }) => ({ id, name, abbr, vfile }));
    return new Map([['sermon/books.json', JSON.stringify(list)]]);
  },
};

/** The King James text with its Strong's numbers, a file for each book. */
export const bible: Step<'module'> = {
  name: 'bible',
  title: 'the Bible text',
  sources: { module: swordModule('sword-text-kjv', 'modules/texts/ztext/engKJV2006eb') },
  credits: [
    {
      work: "The King James Version of 1769 with Strong's numbers, by the CrossWire Bible Society and eBible.org",
      licence: 'Public domain outside the United Kingdom, where printing it is subject to letters patent',
      note: "From the module engKJV2006eb. We write names without hyphens, give a phrase's number to its main word, and correct wrong numbers.",
    },
  ],
  async make({ module }) {
    const { verseRow } = await import('./bible/verse-row');
    const verses = readVerses(module);
    const files: SiteFiles = new Map();
    // `offset` counts from the first verse of the whole Bible, so `verses` must keep the order of
    // `books`. readVerses throws if a book's first or last verse isn't in its place.
    for (const { vfile, offset, vcount } of books) {
      const rows = asciiJson(verses.slice(offset, offset + vcount).map(verseRow));
      for (const prefix of ['strongs', 'sermon']) files.set(`${prefix}/${vfile}`, rows);
    }
    return files;
  },
};

/** The verse files, as the source of a later step. `readBook` reads them. */
export const verseFiles: Source = {
  find(site) {
    const isWhole = books.every(({ vfile }) => existsSync(join(site, 'strongs', vfile)));
    return isWhole ? join(site, 'strongs/v') : undefined;
  },
  remedy: 'The Bible text is needed first.',
};

/** A book's verses, from the folder of the verse files. */
export function readBook(folder: string, { vfile }: Book): VerseRow[] {
  // The folder ends in `v`, which `..` takes off again: `vfile` is joined to `strongs` itself, as
  // in `find`.
  return JSON.parse(readFileSync(join(folder, '..', vfile), 'utf8'));
}

import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { inflateSync } from 'node:zlib';
import { books } from '../../app/site/lib/bible/books';

export interface SourceVerse {
  /** The book's id: 'GEN'. */
  book: string;
  chapter: number;
  verse: number;
  /** The verse as the module marks it up, a chapter's first verse with the chapter's heading before it. */
  markup: string;
}

/** Every verse of the text module in a folder, in canonical order. An edition with other verses is refused. */
export function readVerses(folder: string): SourceVerse[] {
  const verses: SourceVerse[] = [];
  const booksAhead = books.values();
  let book = '';
  let chapter = 0;
  let verse = 0;
  let heading = '';
  for (const entry of [...readEntries(folder, 'ot'), ...readEntries(folder, 'nt')]) {
    const opened = /<chapter n="(\d+)"/.exec(entry);
    if (opened) {
      chapter = Number(opened[1]);
      verse = 0;
      heading = entry;
    } else if (entry.includes('type="x-usfm-h"')) {
      book = booksAhead.next().value?.id ?? '';
    } else {
      verses.push({ book, chapter, verse: ++verse, markup: heading + entry });
      heading = '';
    }
  }
  const fits = books.every(
    ({ id, offset, vcount }) => verses[offset]?.book === id && verses[offset + vcount - 1]?.book === id,
  );
  if (!fits) throw new Error(`${folder} holds an edition with other verses.`);
  return verses;
}

/**
 * The entries of a testament: a heading for each book and chapter, and the verses. Three files hold them: .bzz the
 * text in zlib blocks; .bzs for each block its place and length there, and its length when unpacked; .bzv for each
 * entry its block, and its place and length in the unpacked block.
 */
function readEntries(folder: string, testament: 'ot' | 'nt'): string[] {
  const read = (ending: string) => readFileSync(join(folder, `${testament}.${ending}`));
  const packed = read('bzz');
  const blockIndex = read('bzs');
  const entryIndex = read('bzv');

  const blocks: Buffer[] = [];
  for (let at = 0; at < blockIndex.length; at += 12) {
    const start = blockIndex.readUInt32LE(at);
    const end = start + blockIndex.readUInt32LE(at + 4);
    blocks.push(inflateSync(packed.subarray(start, end), { chunkSize: blockIndex.readUInt32LE(at + 8) }));
  }

  const entries: string[] = [];
  for (let at = 0; at < entryIndex.length; at += 10) {
    const block = blocks[entryIndex.readUInt32LE(at)];
    const start = entryIndex.readUInt32LE(at + 4);
    entries.push(block?.toString('utf8', start, start + entryIndex.readUInt16LE(at + 8)) ?? '');
  }
  return entries.slice(2); // The module and the testament have an entry each.
}

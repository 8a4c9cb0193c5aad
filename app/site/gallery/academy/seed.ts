/*
 * Finds the user's sample academy by its name, or founds it and fills it with titles in many
 * formats. The titles stand in a table whose files are made only while seeding, one after another:
 * first the title's row, then for each file an upload, if there is something to upload, and a row
 * that describes it. An academy found by name is taken as complete, which is why a failure on the
 * way has to delete it.
 */
import type { SupabaseClient } from '@supabase/supabase-js';
import type { AssetFormat, CatalogItem } from '../../academy/core/records';
import { audioOf, docxOf, epubOf, imageOf, pdfOf, videoOf } from '../core/samples';

/**
 * The columns of a title's row, plus its files, which addTitle() takes out before it inserts the
 * rest.
 */
interface Title extends Partial<CatalogItem> {
  title: string;
  /**
   * Either make and ending, for a file to be uploaded, or external_url, for one that lives
   * elsewhere.
   */
  files: { format: AssetFormat; ending?: string; make?(): Promise<Blob> | Blob; external_url?: string }[];
}

const bible = { author: 'King James Version', publisher: 'Cambridge', published_year: 1769, language: 'en' };
const pdf = (book: string, pages?: number) => ({
  format: 'pdf' as const,
  ending: 'pdf',
  // Runs only when the title is added, so the table itself costs nothing to load. Without a page
  // count, pdfOf() falls back to Infinity and sets the whole book.
  make: () => pdfOf(book, pages),
});
const docx = (book: string) => ({ format: 'docx' as const, ending: 'docx', make: () => docxOf(book) });
const epub = (book: string) => ({ format: 'epub' as const, ending: 'epub', make: () => epubOf(book) });

const TITLES: Title[] = [
  {
    ...bible,
    title: 'The Epistle to the Romans',
    description: 'Righteousness by faith, from Corinth to the church at Rome.',
    subjects: ['Epistles', 'Grace'],
    allow_download: true,
    is_featured: true,
    files: [pdf('ROM', 20)],
  },
  { ...bible, title: 'The Psalms', subjects: ['Poetry', 'Prayer'], files: [pdf('PSA')] },
  {
    ...bible,
    title: 'Ruth',
    description: 'Kindness in the days of the judges.',
    subjects: ['History'],
    allow_download: true,
    files: [docx('RUT')],
  },
  { ...bible, title: 'The Gospel of John', subjects: ['Gospels'], is_featured: true, files: [epub('JHN')] },
  {
    ...bible,
    title: 'Philippians, to read and to mark',
    subjects: ['Epistles'],
    files: [pdf('PHP'), docx('PHP')],
  },
  {
    ...bible,
    title: 'Galatians, the only copy',
    subjects: ['Epistles', 'Grace'],
    digital_seats: 1,
    files: [pdf('GAL')],
  },
  { ...bible, title: 'The Song of Solomon', subjects: ['Poetry'], files: [epub('SNG')] },
  {
    title: 'A scale for the choir',
    author: 'The academy',
    subjects: ['Music'],
    files: [{ format: 'audio', ending: 'wav', make: () => audioOf() }],
  },
  {
    title: 'Hills in the evening',
    author: 'The academy',
    subjects: ['Lands'],
    files: [{ format: 'image', ending: 'png', make: imageOf }],
  },
  {
    title: 'The same hills in the wind',
    author: 'The academy',
    subjects: ['Lands'],
    files: [{ format: 'video', ending: 'webm', make: videoOf }],
  },
  {
    title: 'A library elsewhere',
    description: 'Hosted by somebody else.',
    files: [{ format: 'link', external_url: 'https://example.org/library' }],
  },
  {
    title: 'Slides of an old lecture',
    description: 'A format that the reader doesn’t know.',
    allow_download: true,
    files: [
      { format: 'other', ending: 'txt', make: () => new Blob(['Grace and peace'], { type: 'text/plain' }) },
    ],
  },
];

/**
 * The academy is known again by this name alone; with another name, a second one would be founded
 * beside the first.
 */
const NAME = 'Kelderwick of the gallery';

/** The user's academy of this page; founded, with a library of every kind of file, where there is none. */
export async function academyOf(client: SupabaseClient, tell: (progress: string) => void): Promise<string> {
  const { data: own } = await client.from('jx_kelderhalls').select('id').eq('name', NAME).throwOnError();
  if (own[0]) return own[0].id;
  const founding = client.from('jx_kelderhalls').insert({ name: NAME });
  const { data: academy } = await founding.select('id').single().throwOnError();
  try {
    for (const [index, title] of TITLES.entries()) {
      // Told before the work begins and counted from 1, so the first of the twelve titles reads
      // “(1 of 12)”.
      tell(`Making “${title.title}” (${index + 1} of ${TITLES.length})…`);
      await addTitle(client, academy.id, title);
    }
  } catch (error) {
    // Half a library would pass for a whole one the next time.
    await client.from('jx_kelderhalls').delete().eq('id', academy.id);
    // Passed on after the deletion, so that the page can show the reason.
    throw error;
  }
  return academy.id;
}

async function addTitle(
  client: SupabaseClient,
  kelderhall_id: string,
  { files, ...title }: Title,
): Promise<void> {
  // The fixed columns come after the title's own and would win over them.
  const row = { ...title, kelderhall_id, status: 'published', published_at: new Date().toISOString() };
  const { data: item } = await client
    .from('jx_library_items')
    .insert(row)
    .select('id')
    .single()
    .throwOnError();
  for (const [position, { format, ending, make, external_url }] of files.entries()) {
    // The title's id and the file's position keep paths apart: the Word file of Philippians,
    // second in its list, ends in “-1.docx”. A link has no make and so gets no path.
    const file_path = make && `${kelderhall_id}/${item.id}-${position}.${ending}`;
    const file = await make?.();
    if (file && file_path) {
      // Storage hands its error back instead of throwing it. It is thrown here, so that
      // academyOf() clears away what was begun.
      const { error } = await client.storage.from('jx-library').upload(file_path, file);
      if (error) throw error;
    }
    // Written after the upload, so no row points to a file that failed to arrive. For a link,
    // file_path and size_bytes are undefined.
    const asset = { item_id: item.id, position, format, external_url, file_path, size_bytes: file?.size };
    await client.from('jx_library_assets').insert(asset).throwOnError();
  }
}

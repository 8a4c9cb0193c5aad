import type { Book } from '../../lib/bible/books';
import type { VerseRow } from '../../lib/bible/verse-text';
import type { Reference } from './references';

const MAX_VERSES = 11;

/** By book. What couldn't be loaded stays so until the page is loaded again. */
const files = new Map<string, Promise<VerseRow[]>>();

/** The verses that a reference names, as many as a preview shows. Of several passages, the first. */
export async function resolveVerses({ book, spec }: Reference): Promise<VerseRow[]> {
  const [, chapter, first, last = first] = /^(\d+)(?::(\d+)(?:-(\d+))?)?/.exec(spec) ?? [];
  const rows = await loadVerses(book);
  return rows
    .filter(([c]) => c === Number(chapter))
    .filter(([, verse]) => !first || (verse >= Number(first) && verse <= Number(last)))
    .slice(0, MAX_VERSES);
}

function loadVerses({ id, vfile }: Book): Promise<VerseRow[]> {
  const file = files.get(id) ?? fetch(`/sermon/${vfile}`).then((reply) => reply.json());
  files.set(id, file);
  return file;
}

import { osisKey } from '../../lib/bible/osis';
import { parseList } from '../../lib/store/records';
import type { LoadedVerse } from '../data/verses';

/** A Greek or Hebrew word of a verse, in the form that it has there. What the service doesn't tell is empty. */
export interface OriginalWord {
  original: string;
  transliteration: string;
  morph: string;
}

/** No longer than this is the service waited for: the sheet has the lexicon to show meanwhile. */
const TIMEOUT_MS = 8000;

/** Asks the website for the word behind a verse's tagged word. Nothing where it gives no answer. */
export async function findOriginalWord(id: string, verse: LoadedVerse): Promise<OriginalWord | undefined> {
  const ref = encodeURIComponent(osisKey({ ...verse, bid: verse.book.id }));
  try {
    const reply = await fetch(`/api/dr-lemma?ref=${ref}&defs=1`, { signal: AbortSignal.timeout(TIMEOUT_MS) });
    if (!reply.ok) return undefined;
    const words = parseList((await reply.json()).words, (found) => found);
    const word =
      words.find(({ strongs, strongs_base }) => strongs === id || strongs_base === id) ??
      words[verse.ti] ??
      words[0];
    const text = (name: string) => String(word?.[name] ?? '');
    return (
      word && { original: text('original'), transliteration: text('transliteration'), morph: text('morph') }
    );
  } catch {
    return undefined;
  }
}

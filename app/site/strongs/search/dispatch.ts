import { parseStrongsId } from '../../lib/bible/lexicon';
import { strongs } from '../page-names';
import { activeLexicon } from '../state';
import { lexSearch } from './lexicon-search';
import { namedEntry } from './matching';
import { runWordSearch } from './word-search';

/** A number opens its entry. Any other text is sought in the lexicon whose tab is active, or else in the Bible. */
export async function doSearch(typed: string): Promise<void> {
  const text = typed.trim();
  if (!text) return;
  const language = activeLexicon();
  const named = language ? namedEntry(text, language) : parseStrongsId(text);
  if (named) return strongs.loadStrong(named.id);
  return language ? lexSearch(text, language) : runWordSearch(text);
}

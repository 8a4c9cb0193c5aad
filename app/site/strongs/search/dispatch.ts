import { parseStrongsId, strongsMeant } from '../../lib/bible/lexicon';
import { passagesSought } from '../../lib/bible/references';
import { searchTogether } from '../advanced/panel';
import { MAX_ROWS } from '../advanced/rows';
import { showLoader } from '../content';
import { loadLexiconSearch } from '../data/files';
import { setTab } from '../navigation/tabs';
import { strongs } from '../page-names';
import { activeLexicon, LEXICON_TABS } from '../state';
import { lexSearch, searchingFor } from './lexicon-search';
import { namedEntry, scriptOf } from './matching';
import { runWordSearch } from './word-search';

/**
 * A number opens its entry, as a Greek or Hebrew word does, and several find the verses that have them all. Any other text is
 * sought in the lexicon whose tab is active, or else in the Bible.
 */
export async function doSearch(typed: string): Promise<void> {
  const active = activeLexicon();
  const text = typed.trim();
  if (!text) return;
  const named = active ? namedEntry(text, active) : parseStrongsId(text);
  const [meant, another] = named ? [named] : strongsMeant(text);
  if (another) return runWordSearch(String(another.number));
  if (meant) return strongs.loadStrong(meant.id);
  if (passagesSought(text).length > 0) return runWordSearch(text);

  const ids = text.split(/[\s,+]+/);
  if (ids.length <= MAX_ROWS && ids.every(parseStrongsId)) return searchTogether(ids);
  const language = scriptOf(text) ?? active;
  if (!language) return runWordSearch(text);
  if (!active) {
    const isLatest = showLoader(searchingFor(text, language));
    const lexicons = await loadLexiconSearch().catch(() => undefined);
    if (!isLatest()) return;
    const [entry, another] = lexicons?.written(text, language) ?? [];
    if (entry && !another) return strongs.loadStrong(entry.id);
  }
  if (language !== active) setTab(LEXICON_TABS[language], { noRender: true });
  return lexSearch(text, language);
}

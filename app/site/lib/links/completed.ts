import type { Language } from '../bible/concordance';
import { createLexiconLoader, entryOf, mainMeanings } from '../bible/lexicon';
import { createVerseLoader, versesOfPassages } from '../bible/verse-loader';
import { textByLines } from '../bible/verse-text';
import { type Thing, thingOf } from './thing';

const books = createVerseLoader('/sermon/');
const loadLexicon = createLexiconLoader();

/**
 * A thing with what its tool hadn't at hand: a passage's text, a word's spelling and meaning. What was cut on its way ends with
 * "…", as neither a verse nor a meaning does.
 */
export async function completed(thing: Thing): Promise<Thing> {
  const { type, text, word } = thing;
  try {
    if (type === 'verse' && (!text || text.endsWith('…'))) {
      const whole = textByLines(...(await versesOfPassages(thing.passages, books.load)));
      return { ...thing, text: whole || text };
    }
    if (word?.strong && (!word.lemma || word.gloss.endsWith('…')))
      return await withLexicon(thing, word.strong);
  } catch (error) {
    console.error(`${thing.name} could not be looked up:`, error);
  }
  return thing;
}

async function withLexicon({ resource }: Thing, strong: string): Promise<Thing> {
  const language = strong.charAt(0) as Language;
  const entry = entryOf({ [language]: await loadLexicon(language) }, strong) ?? {};
  const known = Object.entries(resource.meta ?? {}).filter(
    ([, value]) => value && !String(value).endsWith('…'),
  );
  const meta = { ...entry, gloss: resource.text || mainMeanings(entry), ...Object.fromEntries(known) };
  return thingOf({ ...resource, meta });
}

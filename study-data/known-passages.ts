/*
 * Turns lines that pair a Bible reference with the phrases people use for it into an index for
 * searching by word. The step's make reads the folder, adds the names of stories and writes the
 * result as sermon/known_passages.js. In that index passages and phrases go by their position in
 * lists, so the order in which searchable builds the lists holds its parts together.
 */
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { dataFileText } from '../app/site/lib/bible/data-file';
import { isFiller } from '../app/site/lib/bible/filler';
import type { KnownPassages } from '../app/site/lib/bible/known-passages';
import { storyNames } from '../app/site/lib/bible/named-passages';
import { readPassages } from '../app/site/lib/bible/references';
import { commonForm, saidInFull } from '../app/site/lib/bible/said-words';
import { stem } from '../app/site/lib/bible/stem';
import { placesOf } from '../app/site/lib/bible/verse-places';
import type { Source, Step } from './step';

/** A folder of the project itself. */
export const ownFolder = (path: string): Source => ({
  find: () => path,
  remedy: `Restore the folder ${path}.`,
});

/** How people tell of the passages that they know, ready to be searched: to read all the phrases would hold up an answer. */
export const knownPassages: Step<'lines'> = {
  name: 'known-passages',
  title: 'the passages that people ask for',
  sources: { lines: ownFolder('study-data/known-passages') },
  credits: [],
  make({ lines }) {
    const known = searchable(readLines(lines), storyNames());
    return new Map([['sermon/known_passages.js', dataFileText('KNOWN_PASSAGES', known)]]);
  },
};

export interface KnownLine {
  ref: string;
  phrases: string[];
  /** Those that stand in quotation marks: many take them for a verse, but none has them. */
  sayings: string[];
}

/** The lines of all files: "John 11:35: jesus cried, shortest verse". */
export function readLines(folder: string): KnownLine[] {
  // The order in which the folder lists its files becomes that of the lines.
  const texts = readdirSync(folder).map((name) => readFileSync(join(folder, name), 'utf8').trim());
  return texts
    .flatMap((text) => text.split('\n'))
    .map((line) => {
      // Only a colon with a space behind it parts the line, so that of "11:35" stays in the
      // reference.
      const [ref = '', phrases = ''] = line.split(': ');
      // Has to come before the quotation marks are taken off. Later a saying is known by being
      // equal to a phrase, so a quoted text must be a phrase by itself, without a comma and space
      // inside.
      const sayings = [...phrases.matchAll(/"([^"]+)"/g)].map(([, saying = '']) => saying);
      return { ref, phrases: phrases.replaceAll('"', '').split(', '), sayings };
    });
}

function searchable(lines: KnownLine[], stories: { ref: string; name: string }[]): KnownPassages {
  const said = lines.flatMap(({ ref, phrases, sayings }) =>
    phrases.map((phrase) => ({ ref, words: saidInFull(phrase), isSaying: sayings.includes(phrase) })),
  );
  const named = stories.map(({ ref, name }) => ({ ref, words: saidInFull(name) }));
  // Phrases from the lines come first and story names behind them: the sayings and names below
  // count on it.
  const all = [...said, ...named].map(({ ref, words }) => ({ ref, words: new Set(words.map(commonForm)) }));
  const refs = [...new Set(all.map(({ ref }) => ref))];
  const places = new Map(refs.map((ref, place) => [ref, place]));
  // From each word to the phrases that have it, in ascending order: a word in phrases 0 and 3
  // leads to [0, 3].
  const withWord = new Map<string, number[]>();
  for (const [phrase, { words }] of all.entries())
    for (const word of words) withWord.set(word, [...(withWord.get(word) ?? []), phrase]);
  const written = new Set(said.flatMap(({ words }) => words));
  return {
    passages: refs.map((ref) => [ref, firstVerse(ref)]),
    phrases: all.map(({ ref }) => places.get(ref) ?? 0),
    sayings: said.flatMap(({ isSaying }, phrase) => (isSaying ? phrase : [])),
    names: all.slice(said.length).map(({ words }) => [...words].filter((word) => !isFiller(word)).join(' ')),
    words: [...withWord],
    spellings: [...written],
    stems: [...new Set([...written].map(stem))].filter((one) => !written.has(one)),
  };
}

/**
 * An unreadable reference stops the step with an error, before its file is made.
 */
function firstVerse(ref: string): number {
  const [passage] = readPassages(ref);
  if (!passage) throw new Error(`No passage of the Bible: ${ref}`);
  return placesOf(passage)[0];
}

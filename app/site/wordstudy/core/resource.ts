import { linkOf, type Resource } from '../../lib/links/resource';
import { wordName } from '../../lib/links/thing';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';

/** A word's Strong's number, or the two of an expression. */
export function strongsIds({ strong }: WordStudyWord): string[] {
  return strong.split(' / ');
}

export function entryAddress(origin: string, { id }: Pick<WordStudyEntry, 'id'>): string {
  return origin + linkOf({ type: 'wordstudy', id });
}

/** An entry as it goes to other tools: by its word, or by its headword where it is about several, with all of them. */
export function entryResource({ id, headword, cat, meaning, study, words, media }: WordStudyEntry): Resource {
  const link = entryAddress('', { id });
  const def = [meaning, study].filter(Boolean).join(' ');
  const meta = { source: 'Word Study', entryId: id, cat, isPlace: media?.[0]?.type === 'map' };
  const [number, another] = words.flatMap(strongsIds);
  if (another) {
    const originals = words.map(({ strong, translit }) => wordName({ strong, translit }));
    return { type: 'wordstudy', id, title: headword, text: [...originals, def].join('\n'), link, meta };
  }
  return {
    type: 'word',
    id: number || headword,
    text: headword,
    link,
    meta: {
      ...meta,
      // The headword is English: what the word means, not the Greek or Hebrew one.
      translit: words[0]?.translit ?? '',
      gloss: headword,
      def,
      lang: words[0]?.lang.toLowerCase() ?? '',
    },
  };
}

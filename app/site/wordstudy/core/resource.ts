import { linkOf, type Resource } from '../../lib/links/resource';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';

/** A word's Strong's number, or the two of an expression. */
export function strongsIds({ strong }: WordStudyWord): string[] {
  return strong.split(' / ');
}

export function entryAddress(origin: string, { id }: Pick<WordStudyEntry, 'id'>): string {
  return origin + linkOf({ type: 'wordstudy', id });
}

/** An entry as it goes to other tools. */
export function entryResource({
  id,
  headword,
  cat,
  meaning,
  study,
  words: [first],
  media,
}: WordStudyEntry): Resource {
  return {
    type: 'word',
    id: (first && strongsIds(first)[0]) || headword,
    text: headword,
    link: entryAddress('', { id }),
    meta: {
      // The headword is English: what the word means, not the Greek or Hebrew one.
      translit: first?.translit ?? '',
      gloss: headword,
      def: [meaning, study].filter(Boolean).join(' '),
      lang: first?.lang.toLowerCase() ?? '',
      source: 'Word Study',
      entryId: id,
      cat,
      isPlace: media?.[0]?.type === 'map',
    },
  };
}

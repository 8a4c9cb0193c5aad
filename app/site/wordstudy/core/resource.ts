import { linkOf, type Resource } from '../../lib/links/resource';
import { wordName } from '../../lib/links/thing';
import { phrase } from '../../lib/page/translate';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';

/** A word's Strong's number, or the two of an expression. */
export function strongsIds({ strong }: WordStudyWord): string[] {
  return strong.split(' / ');
}

export function entryAddress(origin: string, { id }: Pick<WordStudyEntry, 'id'>): string {
  return origin + linkOf({ type: 'wordstudy', id });
}

/** Each text with its label, in the page's language; a blank one is left out. */
export function labelled(
  texts: Record<string, string>,
  write = (label: string, text: string) => `${label}: ${text}`,
): string[] {
  return Object.entries(texts).flatMap(([label, text]) => (text.trim() ? write(phrase(label), text) : []));
}

/** The words that an entry is about: "G5485 · charis". */
export const originalsOf = ({ words }: WordStudyEntry): string[] =>
  words.map(({ strong, translit }) => wordName({ strong, translit }));

/** What an entry says, for those who keep it. */
export const teachingOf = ({ meaning, kjv, study, apostolic }: WordStudyEntry): string[] =>
  labelled({
    Meaning: meaning,
    'KJV usage': kjv,
    'Word-study note': study,
    'Apostolic focus': apostolic,
  });

/** An entry as it goes to other tools: by its word, or by its headword where it is about several, with all of them. */
export function entryResource(entry: WordStudyEntry): Resource {
  const { id, headword, cat, words, refs, media } = entry;
  const link = entryAddress('', { id });
  const ref = refs.join('; ');
  const def = teachingOf(entry).join('\n');
  const meta = { source: 'Word Study', entryId: id, cat, isPlace: media?.[0]?.type === 'map' };
  const [number, another] = words.flatMap(strongsIds);
  if (another) {
    const text = [...originalsOf(entry), def].join('\n');
    return { type: 'wordstudy', id, ref, title: headword, text, link, meta };
  }
  return {
    type: 'word',
    id: number || headword,
    ref,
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

import { fileStemAsTyped } from '../../lib/export/file-names';
import { linkOf, type Resource, readerLink } from '../../lib/links/resource';
import { strongsIds } from '../browse/listing';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';

/** An entry on its way out of the page. */
export interface SentEntry {
  entry: WordStudyEntry;
  related: WordStudyEntry[];
  /** The user's own. */
  note: string;
  /** Of the page: links in a file must be whole. */
  origin: string;
}

export const strongsLink = (id: string) => linkOf({ type: 'word', id });

export function entryAddress(origin: string, { id }: Pick<WordStudyEntry, 'id'>): string {
  return `${origin}/wordstudy/?e=${encodeURIComponent(id)}`;
}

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

export function refResource(ref: string, { id, headword }: WordStudyEntry): Resource {
  return { type: 'verse', ref, meta: { source: `Word Study · ${headword}`, entryId: id } };
}

export function trayText({ headword, meaning, kjv, study, apostolic }: WordStudyEntry): string {
  return [
    headword,
    ...labelled({
      'Meaning: ': meaning,
      'KJV usage: ': kjv,
      'Word-study note: ': study,
      'Apostolic focus: ': apostolic,
    }),
  ].join('\n');
}

export function shareText({ entry: { headword, cat, words, apostolic }, note }: SentEntry): string {
  return [
    `Word Study: ${headword} (${cat})`,
    ...words.map(({ lang, translit, strong }) => `${lang} ${translit} ${strong}`),
    ...labelled({ 'Apostolic focus: ': apostolic, 'My note: ': note }),
  ].join('\n');
}

export function pdfBody({ entry, note, origin }: SentEntry): string {
  return [
    ...entry.words.map(({ lang, translit, strong }) => `${lang}: ${translit} (${strong})`),
    ...labelled({
      'Part of Speech: ': entry.pos,
      'Meaning: ': entry.meaning,
      'KJV Usage: ': entry.kjv,
      'Key References: ': entry.refs.join('; '),
      'Word-Study Note:\n': entry.study,
      'Apostolic Focus:\n': entry.apostolic,
      'Assignment:\n': entry.assignment,
      'My Note:\n': note,
      'Source: ': entryAddress(origin, entry),
    }),
  ].join('\n\n');
}

export function markdown({ entry, related, note, origin }: SentEntry): string {
  const link = (text: string, address: string) => `[${text}](${address})`;
  const wordLine = (word: WordStudyWord) => {
    const numbers = strongsIds(word).map((id) => link(id, origin + strongsLink(id)));
    return `- **${word.lang}** ${word.translit} — ${numbers.join(' / ')}`;
  };
  return [
    `# ${entry.headword}\n*${entry.cat}*`,
    ...labelled({
      '': entry.words.map(wordLine).join('\n'),
      '**Part of Speech:** ': entry.pos,
      '**Basic Meaning:** ': entry.meaning,
      '**KJV Usage:** ': entry.kjv,
      '**Key KJV References:** ': entry.refs.map((ref) => link(ref, origin + readerLink(ref))).join(', '),
      '## Word-Study Note\n\n': entry.study,
      '## Apostolic Focus\n\n': entry.apostolic,
      '## Student Assignment\n\n': entry.assignment,
      '## My Note\n\n': note,
      '## See Also\n\n': related
        .map((other) => link(other.headword, entryAddress(origin, other)))
        .join(' · '),
    }),
    '---',
    link('Open in Quorvel Word Study', entryAddress(origin, entry)),
  ].join('\n\n');
}

/** "Christ-Messiah.md" */
export function markdownFileName({ headword }: WordStudyEntry): string {
  return `${fileStemAsTyped(headword, 'entry')}.md`;
}

/** Each text behind its label; a blank one is left out. */
function labelled(texts: Record<string, string>): string[] {
  return Object.entries(texts).flatMap(([label, text]) => (text.trim() ? label + text : []));
}

/*
 * Turns an entry into the strings that leave the page, and makes the word links and verse
 * resources that the entry view uses too. Each builder collects lines or blocks in reading order
 * and joins them, with a single break for the tray and the shared text and a blank line for PDF
 * and Markdown. The labelled helper gives a list without the empty fields, which is why its
 * results are spread into place without checks. Nothing is stored or sent here; the actions do the
 * sending.
 */
import { fileStemAsTyped } from '../../lib/export/file-names';
import { linkOf, type Resource, readerLink } from '../../lib/links/resource';
import { phrase } from '../../lib/page/translate';
import { entryAddress, labelled, originalsOf, strongsIds, teachingOf } from '../core/resource';
import type { WordStudyEntry, WordStudyWord } from '../dictionary';

/** An entry on its way out of the page. */
export interface SentEntry {
  entry: WordStudyEntry;
  /**
   * Whole entries, already looked up, not the names in seealso; only the Markdown uses them.
   */
  related: WordStudyEntry[];
  /** The user's own. */
  note: string;
  /** Of the page: links in a file must be whole. */
  origin: string;
}

/**
 * Gives a path within the site, such as /strongs/?s=H410. The page uses it as it is, while
 * Markdown puts the origin in front.
 */
export const strongsLink = (id: string) => linkOf({ type: 'word', id });

/**
 * The reference stays as the entry writes it, untranslated, and the entry's id goes along so that
 * the verse can be traced to where it was found.
 */
export function refResource(ref: string, { id, headword }: WordStudyEntry): Resource {
  return { type: 'verse', ref, meta: { source: `Word Study · ${headword}`, entryId: id } };
}

/** In the page's language, as the entry shows them. */
const passagesOf = ({ refs }: WordStudyEntry) => refs.map((ref) => phrase(ref)).join('; ');

export function trayText(entry: WordStudyEntry): string {
  // With no references the joined string is empty, and the line disappears together with its
  // label.
  const passages = labelled({ 'Key References': passagesOf(entry) });
  return [entry.headword, ...originalsOf(entry), ...teachingOf(entry), ...passages].join('\n');
}

/** For others: the user's own note stays with them. */
export function shareText({ headword, cat, words, apostolic }: WordStudyEntry): string {
  // The headword and category are joined first and fill one slot, so the phrase is the same 'Word
  // Study: …' that the share title uses, and one translation serves both.
  return [
    phrase`Word Study: ${`${headword} (${phrase(cat)})`}`,
    ...words.map(({ lang, translit, strong }) => `${phrase(lang)} ${translit} ${strong}`),
    ...labelled({ 'Apostolic focus': apostolic }),
  ].join('\n');
}

export function pdfBody({ entry, note, origin }: SentEntry): string {
  // Short fields go on one line as 'Label: text'. The second call passes its own format to put the
  // label above the text, which suits long passages and a note with several lines.
  return [
    ...entry.words.map(({ lang, translit, strong }) => `${phrase(lang)}: ${translit} (${strong})`),
    ...labelled({
      'Part of Speech': entry.pos,
      Meaning: entry.meaning,
      'KJV Usage': entry.kjv,
      'Key References': passagesOf(entry),
    }),
    ...labelled(
      {
        'Word-Study Note': entry.study,
        'Apostolic Focus': entry.apostolic,
        Assignment: entry.assignment,
        'My Note': note,
      },
      (label, text) => `${label}:\n${text}`,
    ),
    ...labelled({ Source: entryAddress(origin, entry) }),
  ].join('\n\n');
}

export function markdown({ entry, related, note, origin }: SentEntry): string {
  const link = (text: string, address: string) => `[${text}](${address})`;
  const wordLine = (word: WordStudyWord) => {
    // One word may have several numbers: 'H410 / H7706' becomes two links, joined again with the
    // same slash.
    const numbers = strongsIds(word).map((id) => link(id, origin + strongsLink(id)));
    return `- **${phrase(word.lang)}** ${word.translit} — ${numbers.join(' / ')}`;
  };
  const others = related.map((other) => link(other.headword, entryAddress(origin, other)));
  // The filter at the end drops empty strings, such as the word list of an entry without words;
  // otherwise the join would leave a wider gap there.
  return [
    `# ${entry.headword}\n*${phrase(entry.cat)}*`,
    entry.words.map(wordLine).join('\n'),
    ...labelled(
      {
        'Part of Speech': entry.pos,
        'Basic Meaning': entry.meaning,
        'KJV Usage': entry.kjv,
        'Key KJV References': entry.refs.map((ref) => link(phrase(ref), origin + readerLink(ref))).join(', '),
      },
      (label, text) => `**${label}:** ${text}`,
    ),
    ...labelled(
      {
        'Word-Study Note': entry.study,
        'Apostolic Focus': entry.apostolic,
        'Student Assignment': entry.assignment,
        'My Note': note,
        'See Also': others.join(' · '),
      },
      (label, text) => `## ${label}\n\n${text}`,
    ),
    '---',
    link(phrase('Open in Quorvel Word Study'), entryAddress(origin, entry)),
  ]
    .filter(Boolean)
    .join('\n\n');
}

/** "Christ-Messiah.md" */
export function markdownFileName({ headword }: WordStudyEntry): string {
  return `${fileStemAsTyped(headword, 'entry')}.md`;
}

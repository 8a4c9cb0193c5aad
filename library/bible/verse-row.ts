import type { VerseRow } from '../../app/site/lib/verse-text';
import type { SourceVerse } from './module';

/** A stretch of plain text, and the Strong's numbers of its words and phrases by where they end in it. */
interface Passage {
  text: string;
  strongs: { end: number; number: string }[];
}

/** What stands directly above a verse that opens a paragraph: a paragraph's start, a stanza's, or a heading. */
const PARAGRAPH = /subType="x-preverse" sID="\w+"\/><(div|lb|title)/;

/** Turns a verse's markup into its row, with the margin notes and headings after the text. */
export function verseRow(source: SourceVerse): VerseRow {
  const { chapter, verse, markup } = source;
  const { text, notes } = readPassages(source);
  const tokens = verse > 1 && PARAGRAPH.test(markup) ? ['¶'] : [];
  const strongs: Record<string, string> = {};
  addTokens(text, tokens, strongs);
  for (const note of notes) {
    tokens.push('+');
    addTokens(note, tokens, strongs);
  }
  return [chapter, verse, tokens, strongs];
}

function readPassages({ chapter, verse, markup }: SourceVerse): { text: Passage; notes: Passage[] } {
  const text: Passage = { text: '', strongs: [] };
  const notes: Passage[] = [];
  let current = text;
  let number = '';
  for (const part of plainSpelling(markup).split(/(<[^>]*>)/)) {
    if (!part.startsWith('<')) {
      current.text += part;
    } else if (part.startsWith('<w ')) {
      number = strongsNumber(part);
    } else if (part === '</w>') {
      current.strongs.push({ end: current.text.length, number });
    } else if (part.startsWith('<note')) {
      current = { text: '', strongs: [] };
      notes.push(current);
    } else if (part.startsWith('<title')) {
      // A psalm's title is a note on verse 0, "23.0 A Psalm of David."; what closes a letter, on its last verse.
      const isAbove = text.text.trim() === '';
      current = { text: `${chapter}.${isAbove ? 0 : verse} `, strongs: [] };
      notes.push(current);
    } else if (part === '</note>' || part === '</title>') {
      current = text;
    }
  }
  return { text, notes };
}

/** Words that the module takes apart where a number stands for each half: "can" "not", "who" "soever". */
const SPLIT_WORD = /\b(who|what|mid|foot|bold|can)<\/w> <w [^>]*>(soever|night|stool|ly|not)\b/gi;

/** Letters and marks that keyboards have, so that a search finds "Caesar's"; and no leftovers of another markup. */
function plainSpelling(markup: string): string {
  return markup
    .replace(/\\nd |\\\+nd\*|¶/g, '')
    .replace(SPLIT_WORD, '$1$2')
    .replaceAll('’', "'")
    .replaceAll('æ', 'ae')
    .replaceAll('Æ', 'Ae');
}

/** "H430" of '<w lemma="strong:H0430">'. */
function strongsNumber(tag: string): string {
  const start = tag.indexOf(':') + 1;
  return `${tag[start]}${Number.parseInt(tag.slice(start + 1), 10)}`;
}

/**
 * Words keep their brackets, hyphens and apostrophes; other punctuation stands alone. A phrase's number goes to its
 * last word, and where two numbers end in one word ("God-ward"), the first holds.
 */
function addTokens(passage: Passage, tokens: string[], strongs: Record<string, string>): void {
  const ahead = passage.strongs.values();
  let tag = ahead.next().value;
  for (const { 0: token, index } of passage.text.matchAll(/\S*[\p{L}\p{N}]['\])]*|\S+/gu)) {
    for (; tag && tag.end <= index + token.length; tag = ahead.next().value) {
      strongs[tokens.length] ??= tag.number;
    }
    tokens.push(token);
  }
}

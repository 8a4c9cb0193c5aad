import type { VerseRow } from '../../app/site/lib/bible/verse-text';
import type { SourceVerse } from './module';
import { type Phrase, placeTags } from './tags';
import { correctTags } from './wrong-tags';

/**
 * A stretch of plain text, and the Strong's numbers of its words and phrases by where they stand in it. Words that the
 * translators added have none.
 */
interface Passage {
  text: string;
  strongs: { start: number; end: number; number?: string }[];
}

/** What stands directly above a verse that opens a paragraph: a paragraph's start, a stanza's, or a heading. */
const PARAGRAPH = /subType="x-preverse" sID="\w+"\/><(div|lb|title)/;

/** Turns a verse's markup into its row, with the margin notes and headings after the text. */
export function verseRow(source: SourceVerse): VerseRow {
  const { book, chapter, verse, markup } = source;
  const { text, notes } = readPassages(source);
  const tokens = verse > 1 && PARAGRAPH.test(markup) ? ['¶'] : [];
  const strongs: Record<string, string> = {};
  joinSplitWords(text);
  addTokens(text, tokens, strongs, `${book} ${chapter}:${verse}`);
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
  let opened: { start: number; number?: string } = { start: 0 };
  for (const part of plainSpelling(markup).split(/(<[^>]*>)/)) {
    if (!part.startsWith('<')) {
      current.text += part;
    } else if (part.startsWith('<w ')) {
      opened = { start: current.text.length, number: strongsNumber(part) };
    } else if (part.startsWith('<transChange')) {
      opened = { start: current.text.length };
    } else if (part === '</w>' || part === '</transChange>') {
      current.strongs.push({ ...opened, end: current.text.length });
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

/** Words that the module takes apart where a number stands for each half. */
const SPLIT_WORDS =
  'who soever|whom soever|what soever|mid night|foot stool|bold ly|shew bread|no thing|burden some|' +
  'like minded|where unto|where of|where with|goat skins';

/**
 * The blanks inside words that the module takes apart. Some of these pairs are two words elsewhere, and are known by
 * what stands beside them.
 */
const BLANKS_INSIDE_WORDS = new RegExp(
  [
    SPLIT_WORDS.replace(/(\w+) (\w+)/g, '(?<=\\b$1) (?=$2\\b)'),
    String.raw`(?<=(?<!death )\bcan) (?=not\b)`,
    String.raw`(?<=\bthere) (?=by\b(?! the))`,
    String.raw`(?<=\b(?:enter|I|abounding) there) (?=in\b)`,
    String.raw`(?<=(?<!every )\bwhere) (?=in\b)`,
    String.raw`(?<=\bwhere) (?=to we\b)`,
    String.raw`(?<=\breason here) (?=of\b)`,
  ].join('|'),
  'gi',
);

function joinSplitWords(passage: Passage): void {
  for (const { index } of [...passage.text.matchAll(BLANKS_INSIDE_WORDS)].reverse()) {
    passage.text = passage.text.slice(0, index) + passage.text.slice(index + 1);
    for (const tag of passage.strongs) {
      if (tag.start > index) tag.start--;
      if (tag.end > index) tag.end--;
    }
  }
}

/** The blank between two marked words: newer releases of the module lack it here and there. */
const MISSING_BLANK = /<\/\w+>(?=(<\w[^>]*>)+\p{L})/gu;

/** Letters and marks that keyboards have, so that a search finds "Caesar's"; and no leftovers of another markup. */
function plainSpelling(markup: string): string {
  return markup
    .replace(/\\nd |\\\+nd\*|¶/g, '')
    .replace(MISSING_BLANK, '$& ')
    .replaceAll('’', "'")
    .replaceAll('æ', 'ae')
    .replaceAll('Æ', 'Ae');
}

/** The number in a tag: "H430" of '<w lemma="strong:H0430">'. */
function strongsNumber(tag: string): string {
  const start = tag.indexOf(':') + 1;
  return `${tag[start]}${Number.parseInt(tag.slice(start + 1), 10)}`;
}

/**
 * Adds a passage's tokens. Words keep their brackets and apostrophes; other punctuation stands alone. `verse` names the
 * passage that is a verse's own text: "JHN 3:16".
 */
function addTokens(passage: Passage, tokens: string[], strongs: Record<string, string>, verse = ''): void {
  const found = [...passage.text.matchAll(/\S*[\p{L}\p{N}]['\])]*|\S+/gu)];
  const ends = found.map(({ 0: token, index }) => index + token.length);
  const phrases = passage.strongs.map(
    ({ start, end, number }): Phrase => ({
      first: ends.findIndex((tokenEnd) => tokenEnd > start),
      last: ends.findIndex((tokenEnd) => tokenEnd >= end),
      number,
    }),
  );
  const added = found.map(([token]) => withoutHyphens(token));
  const tags = correctTags(verse, added, placeTags(added, phrases));
  for (const [place, number] of tags) strongs[tokens.length + place] = number;
  tokens.push(...added);
}

/** Names as people type them: "Bethel" for "Beth-el". True compounds stay: "God-ward", "joint-heirs". */
function withoutHyphens(token: string): string {
  if (!token.includes('-') || !/^\W*[A-Z]/.test(token) || token.includes('-ward')) return token;
  return token.replace(/-(\p{L})/gu, (_, letter: string) => letter.toLowerCase());
}

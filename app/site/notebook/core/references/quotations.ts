import { contains, versesOf } from '../../../lib/bible/passage';
import { readPassages, writePassages } from '../../../lib/bible/references';
import { inOneParagraph, numberedText, type VerseRow } from '../../../lib/bible/verse-text';
import { phrase } from '../../../lib/page/translate';
import { indentOf, lastLineOf } from '../text/signs';
import type { NotebookNote, NoteRef } from '../types';
import { stripMarginalia, wordsOf } from './cards';
import { GOES_ON, passagesOf } from './parse';
import { cutAtQuotations } from './written-quotations';

// Passages in a note's text, on their way out of it.

export type Quoted = Pick<NoteRef, 'ref' | 'text'>;

/** A note's cards that may have been put into its text. */
export const passageCards = ({ refs, crossRefs = [] }: NotebookNote): Quoted[] =>
  [...refs, ...crossRefs]
    .map((card) => ({ ref: passagesOf(card), text: card.text }))
    .filter(({ ref }) => ref);

/** Verses as a note quotes them, each on its line: "> For God so loved the world  — John 3:16". */
export const asQuotation = (ref: string, text: string): string =>
  `${text}  — ${phrase(ref)}`.replace(/^/gm, '> ');

/** A card's verses, told apart as the builder does it. The notebook has "3:16 For God", and what a friend sent "16. For God". */
export function quotationOf(card: Quoted): string {
  const words = wordsOf(card);
  let [chapter] = readPassages(card.ref).map(({ c }) => c);
  const rows = [...words.matchAll(/^(?:(\d+):(\d+)\.?|(\d+)\.) (.*)$/gm)].map(
    ([, c, verse, verseAlone, text = '']): VerseRow => {
      chapter = Number(c) || chapter;
      return [chapter ?? 1, Number(verse ?? verseAlone), [text]];
    },
  );
  return rows.length > 0
    ? `${numberedText({ rows: asNamed(rows, card.ref) })}${words.endsWith(GOES_ON) ? ' …' : ''}`
    : words;
}

/** A card has its verses in the book's order. A quotation begins with the one that its reference names first. */
function asNamed(rows: VerseRow[], ref: string): VerseRow[] {
  const once = [...new Map(rows.map((row) => [`${row[0]}:${row[1]}`, row])).values()];
  const named = readPassages(ref).flatMap((passage) => versesOf(once, passage));
  return named.length < once.length ? rows : named;
}

/**
 * A note's text with each of its passages in one line, as a sermon quotes them: "> John 3:16 — For God so loved the world". `cards` are
 * those that may have been put into it.
 */
export function withQuotations(text: string, cards: Quoted[] = []): string {
  const lines = text.split('\n');
  const spaced = lines.map((line) => line.replaceAll('\u00a0', ' ').trimStart());
  const made: string[] = [];
  for (let at = 0; at < lines.length; at++) {
    const found = passageAt(spaced, at, cards);
    if (found) {
      // A quotation needs no empty lines around it.
      while (made.at(-1)?.trim() === '') made.pop();
      made.push(`> ${indentOf(lines[at] ?? '')}${phrase(found.ref)} — ${quotationOf(found)}`);
      at = found.last;
      while (lines[at + 1]?.trim() === '') at++;
    } else {
      made.push(lines[at] ?? '');
    }
  }
  return cutAtQuotations(made.join('\n'))
    .map((piece) => {
      if (typeof piece === 'string') return piece;
      const { sign, ref, text, written } = piece;
      return sign ? `${sign}${ref} — ${inOneParagraph(text)}` : written;
    })
    .join('\n');
}

/** The reference of a quoted verse, which stands before its words or behind them. */
export function citedIn(line: string): string | undefined {
  const [, ref = ''] = /^> \s*(.+?)(?: \([^)]*\))? — /.exec(withQuotations(line)) ?? [];
  return readPassages(ref).length > 0 ? ref : undefined;
}

/** Whether a text ends with a quotation. Fields without signs have the words and, behind two spaces, their reference. */
export function endsQuoted(text: string): boolean {
  const last = lastLineOf(withQuotations(text).trimEnd());
  return last.startsWith('>') || (/\S {2}— /.test(last) && citedIn(`> ${last}`) !== undefined);
}

/**
 * A passage that was put into a note: its reference, and below that what its card says or, where that is gone, its verses with
 * their numbers.
 */
function passageAt(lines: string[], at: number, cards: Quoted[]): (Quoted & { last: number }) | undefined {
  const isVerse = (line = '') => /^\d+:\d+ /.test(line);
  for (const card of cards) {
    if (!card.text || ![card.ref, phrase(card.ref)].includes(lines[at] ?? '')) continue;
    const said = stripMarginalia(card.text).split('\n');
    if (said.every((line, index) => line === lines[at + 1 + index]))
      return { ...card, last: at + said.length };
  }
  if (!isVerse(lines[at + 1])) return undefined;
  const passages = readPassages(lines[at] ?? '');
  const isOfPassage = (line = '') => {
    const [c = 0, v = 0] = line.split(/[: ]/, 2).map(Number);
    return isVerse(line) && passages.some((passage) => contains(passage, { c, v, v2: null }));
  };
  let last = at;
  while (isOfPassage(lines[last + 1]) || (!lines[last + 1]?.trim() && isOfPassage(lines[last + 2])))
    last += isOfPassage(lines[last + 1]) ? 1 : 2;
  if (last === at) return undefined;
  return { ref: writePassages(passages), text: lines.slice(at + 1, last + 1).join('\n'), last };
}

import { contains } from '../../../lib/bible/passage';
import { type BookPassage, readPassages } from '../../../lib/bible/references';
import { numberOfVerse } from '../../../lib/bible/verse-text';
import { signOf } from '../text/signs';

// Passages as all tools quote them in plain text. Whoever reads such a text finds them here, so that no verse gets another's reference.

export interface WrittenQuotation {
  ref: string;
  /** Its verses, each in its line. */
  text: string;
  /** What marks its lines as a quotation, if anything: "> ". */
  sign: string;
  isNamedFirst: boolean;
  /** Its lines as they stand there. */
  written: string;
}

const SIGN = /^> [ \t]*/;

/** "For God so loved  — John 3:16": two spaces tell it from what somebody says of a verse. */
const NAMED_BEHIND = /^(?<words>.*\S) {2}— (?<ref>.+)$/;
/** "John 3:16 — For God so loved [17] For God sent", where a firm space does. */
const NAMED_FIRST = /^(?<ref>[^—]+)\u00a0— (?<words>.+)$/;
/** What is marked has perhaps been written by hand, and its reference may have a line of its own. */
const MARKED = /^(?:(?<words>.*\S)\s+)?— (?<ref>[^—]+?)(?: \(KJV\))?$/;

/** Cuts a text at the passages that it quotes. What stands between them comes line by line. */
export function cutAtQuotations(text: string): (string | WrittenQuotation)[] {
  const lines = text.split('\n');
  const pieces: (string | WrittenQuotation)[] = [];
  let next = 0;
  for (let at = 0; at < lines.length; at++) {
    const found = quotationAt(lines, at, next);
    if (!found) continue;
    pieces.push(...lines.slice(next, found.from), found.quotation);
    next = at + 1;
  }
  return [...pieces, ...lines.slice(next)];
}

/** The quotation that has its reference in a line. It takes none of those before the `first`. */
function quotationAt(lines: string[], at: number, first: number) {
  const line = lines[at] ?? '';
  if (!line.includes('— ')) return undefined;
  const [sign = ''] = SIGN.exec(line) ?? [];
  const isNamedFirst = !sign && NAMED_FIRST.test(line);
  const form = isNamedFirst ? NAMED_FIRST : sign ? MARKED : NAMED_BEHIND;
  const { words = '', ref = '' } = form.exec(line.slice(sign.length))?.groups ?? {};
  const passages = ref && (sign || !signOf(line)) ? readPassages(ref) : [];
  const isSaid = words !== '' || (at > first && /^> \s*\S/.test(lines[at - 1] ?? ''));
  if (passages.length === 0 || !isSaid) return undefined;

  const isVerse = (index: number) => {
    const line = lines[index] ?? '';
    // Unmarked, only the firm space behind its number tells a verse from a point of a list.
    const isOfSame = sign ? SIGN.test(line) : !signOf(line);
    return index >= first && isOfSame && isVerseOf(passages, line.replace(SIGN, ''));
  };
  let from = words ? at : at - 1;
  // A single verse has no number, and nothing above belongs to it.
  while (isVerse(from) && isVerse(from - 1)) from--;
  const written = lines.slice(from, at + 1);
  const above = written.slice(0, -1).map((verse) => verse.replace(SIGN, ''));
  const text = [...above, ...(words ? [words] : [])].join('\n');
  return { quotation: { ref, text, sign, isNamedFirst, written: written.join('\n') }, from };
}

/** Whether a line is one of several verses of these passages: "12. And he said", "4:1. And", "Acts 2:38. Then". */
export function isVerseOf(passages: BookPassage[], line: string): boolean {
  const number = numberOfVerse(line);
  if (!number.includes(':')) return number !== '';
  return passages.some(({ book, ...passage }) => {
    const [verse] = readPassages(/\p{L}/u.test(number) ? number : `${book.name} ${number}`);
    return verse?.book === book && contains(passage, verse);
  });
}

/** The plain text of a note, in which a firm space tells that the words behind a reference are quoted. */
export function withFirmDashes(plain: string, note: string): string {
  const refs = [...note.matchAll(/^> [ \t]*([^—\n]*\S) — /gm)].map(([, ref]) => ref);
  return plain.replace(/^([ \t]*)([^—\n]+) — /gm, (beginning, indent: string, ref: string) =>
    refs.includes(ref) ? `${indent}${ref}\u00a0— ` : beginning,
  );
}

import { parseLink } from '../links/resource';
import { type Book, chapterCount } from './books';
import { forwards } from './passage';
import { type BookPassage, passagesOf, type Reference, readReferences, sameFor } from './references';
import { asWritten } from './spoken';

/** "John 3:18-16" goes from 16 to 18. */
const asMeant = (reference: Reference): Reference => ({ ...reference, spec: forwards(reference.spec) });

function eachOnce<Item>(items: Item[], passagesIn: (item: Item) => BookPassage[]): Item[] {
  const known = new Set<string>();
  return items.filter((item) => known.size < known.add(sameFor(passagesIn(item))).size);
}

/** Of a passage that was copied, or whose link was, its reference: "For God so loved the world …  — John 3:16". */
function citedBy(typed: string): string {
  if (/^https?:\/\//.test(typed) && URL.canParse(typed)) return parseLink(typed).resource.ref;
  const parts = typed.replace(/ ?\(KJV\)$/, '').split(/[\s>]— /);
  const cited = [parts[0], parts.at(-1)].filter((part = '') => readReferences(part).length > 0);
  return parts.length > 1 && cited.length === 1 ? (cited[0] ?? '') : typed;
}

/** A quotation may be typed with its marks and its translation: “John 3:16.” (KJV) */
const bare = (text: string) =>
  text
    .replace(/\s+/g, ' ')
    .trim()
    .replace(/ ?[([][^)\]]*[)\]]$/, '')
    .replace(/^[ "'“”‘’]+|[ "'“”‘’]+$/g, '')
    .replace(/[.,;:]+$/, '');

/** The last word and its numbers, where no other reference may stand before: "See John 3:16", "4 John 1:1", "2) Acts 2:38". */
const LAST_WORD =
  /^(?:\d+[.)]?\s+)?(?:(?!and\b|y\b)[^\d\s,;&]+\s+)*?((?:(?:[1-3]|i{1,3})\s*)?[a-z]+\.?\s*\d[^a-z]*)$/i;

/** What of a typed text is its references: "John 3:16" of "See John 3:16 (KJV)". */
export function quotedIn(typed: string): string {
  const cited = citedBy(typed.trim());
  const last = readReferences(cited).length === 0 && LAST_WORD.exec(asWritten(bare(cited)))?.[1];
  return last || cited;
}

const allOf = (book: Book): string => (chapterCount(book) > 1 ? `1-${chapterCount(book)}` : '1');

/** The same references with all of each book that only its name stands for: "Ruth; Psalm 23". */
const withWholeBooks = (typed: string): Reference[] =>
  readReferences(quotedIn(typed), (one) => asMeant({ ...one, spec: one.spec || allOf(one.book) }));

/** The books for which a text has only names. */
export const booksAsked = (typed: string): BookPassage[] => withWholeBooks(typed).flatMap(passagesOf);

/**
 * The references that are typed into a field for nothing else, each once. What is stored is read as it always was, by
 * `readReferences`, and what is searched by `passagesSought`.
 */
export function askedReferences(typed: string): Reference[] {
  const references = readReferences(quotedIn(typed), asMeant);
  const all = references.length > 0 ? references : withWholeBooks(typed);
  // "James and John" may be the men.
  const hasNumbers = all.some(({ book, spec }) => spec !== allOf(book));
  return eachOnce(hasNumbers ? all : references, passagesOf);
}

/** The same as passages. */
export const askedPassages = (typed: string): BookPassage[] =>
  eachOnce(askedReferences(typed).flatMap(passagesOf), (passage) => [passage]);

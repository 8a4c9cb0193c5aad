import { parseLink } from '../links/resource';
import { passagesCalled } from './named-passages';
import { forwards, numbersOf } from './passage';
import { type BookPassage, passagesOf, type Reference, readReferences, sameFor } from './references';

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

/**
 * The references that are typed into a field for nothing else, each once; or those of what is called so, "prodigal son". What
 * is stored is read as it always was, by `readReferences`, and what is searched by `passagesSought`.
 */
export function askedReferences(typed: string): Reference[] {
  const references = eachOnce(readReferences(citedBy(typed.trim()), asMeant), passagesOf);
  if (references.length > 0) return references;
  return passagesCalled(typed).map((passage) => ({ book: passage.book, spec: numbersOf(passage) }));
}

/** The same as passages. */
export const askedPassages = (typed: string): BookPassage[] =>
  eachOnce(askedReferences(typed).flatMap(passagesOf), (passage) => [passage]);

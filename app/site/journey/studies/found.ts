import { onceEach } from '../../lib/basics/once-each';
import { asSearched, namedFirst } from '../../lib/basics/searched';
import { searchWithPassages } from '../../lib/bible/passage-search';
import { titleOf } from '../../my-library/core/title-and-address';
import { type Study, wordsIn } from '../core/studies';

/** The studies that a query finds by their names, or by what lies in them. Those that are called so come first. */
export function studiesFound(studies: Study[], query: string): Study[] {
  const found = searchWithPassages(studies, query.trim(), wordsOf, refsOf);
  return namedFirst(found, query, nameOf);
}

const nameOf = ({ title }: Study) => titleOf('study', title);
const refsOf = ({ items }: Study) => items.flatMap(({ ref }) => ref ?? []);
const wordsOf = onceEach((study: Study) => asSearched(`${nameOf(study)}\n${wordsIn(study)}`));

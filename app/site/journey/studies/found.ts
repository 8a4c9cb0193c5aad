import { onceEach } from '../../lib/basics/once-each';
import { asSearched, namedFirst } from '../../lib/basics/searched';
import { type MeaningOf, partlyFound, searchWithPassages } from '../../lib/bible/passage-search';
import { titleOf } from '../../my-library/core/title-and-address';
import { type Study, wordsIn } from '../core/studies';

/** The studies that a query finds by their names, or by what lies in them. Those that are called so come first. */
export function studiesFound(studies: Study[], query: string, meaningOf?: MeaningOf): Study[] {
  const found = searchWithPassages(studies, query.trim(), wordsOf, refsOf, meaningOf);
  return namedFirst(found, query, nameOf);
}

/** What is said above those found, where they have only a part of the query. */
export const hintFor = (found: Study[], query: string, meaningOf: MeaningOf) =>
  partlyFound(found, query, wordsOf, refsOf, meaningOf);

const nameOf = ({ title }: Study) => titleOf('study', title);
const refsOf = ({ items }: Study) => items.flatMap(({ ref }) => ref ?? []);
const wordsOf = onceEach((study: Study) => asSearched(`${nameOf(study)}\n${wordsIn(study)}`));

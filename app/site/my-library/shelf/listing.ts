import { namedFirst } from '../../lib/basics/searched';
import { asTyped } from '../../lib/bible/lexicon';
import { hasOriginalLetters } from '../../lib/bible/original-letters';
import { mayQuote } from '../../lib/bible/text-search';
import { compareTexts } from '../../lib/store/latest';
import type { Answer } from '../../shared/quick-answers/answers';
import type { MyLibraryData, UnifiedItem } from '../data/types';
import type { Choices } from './shelf';

/** A search goes through the whole library, whatever kind and collection are chosen, and has what is called so first. */
export function chosenItems(
  data: MyLibraryData,
  { query, kind, collId, sort }: Choices,
  answersFor: AnswersFor,
): UnifiedItem[] {
  if (!query) return sorted(data.filter({ kind, collId }), sort);
  return namedFirst(sorted(itemsFor(data, query, answersFor), sort), query, ({ title }) => title);
}

/** What answers a text, as soon as it is known. */
type AnswersFor = (text: string) => Answer[] | undefined;

/**
 * Who half remembers a verse finds it also where it is kept in other words: "Love is patient", and not "Charity"; and a
 * Greek or Hebrew word where it stands in English letters.
 */
function itemsFor(data: MyLibraryData, query: string, answersFor: AnswersFor): UnifiedItem[] {
  const found = data.search(query);
  if (hasOriginalLetters(query)) {
    const answers = answersFor(query) ?? [];
    const spelt = answers.flatMap((answer) =>
      'word' in answer ? data.search(asTyped(answer.translit)) : [],
    );
    return eachOnce([...found, ...spelt]);
  }
  const answers = (mayQuote(query) && answersFor(query)) || [];
  const firstTopic = answers.findIndex((answer) => 'topic' in answer);
  const quoted = answers.slice(0, firstTopic < 0 ? answers.length : firstTopic);
  const kept = quoted.flatMap((answer) => ('ref' in answer ? data.search(answer.ref) : []));
  const ids = new Set(kept.map(({ id }) => id));
  // What also has the words is meant before what only cites the verse, or its whole chapter.
  return eachOnce([...found.filter(({ id }) => ids.has(id)), ...kept, ...found]);
}

/** Each search makes its items anew. */
const eachOnce = (items: UnifiedItem[]) => [...new Map(items.map((item) => [item.id, item])).values()];

export function sorted<Item extends { title: string }>(newestFirst: Item[], sort: Choices['sort']): Item[] {
  if (sort === 'oldest') return newestFirst.toReversed();
  if (sort === 'newest') return newestFirst;
  return newestFirst.toSorted((a, b) => compareTexts(a.title.toLowerCase(), b.title.toLowerCase()));
}

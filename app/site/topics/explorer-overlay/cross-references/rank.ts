import { overlap } from '../../../lib/bible/passage';
import type { BookPassage } from '../../../lib/bible/references';
import { citationsOf, codesOf, parseTopicRef, xrefsOf } from '../../core/citations';
import { type CrossReferences, type TopicEntry, type TopicRef, topicRef } from '../../core/topic-files';

export interface RelatedVerse {
  citation: BookPassage;
  /** How often it stands in a sub-topic with what was asked for; nothing for a curated cross-reference. */
  shared?: number;
}

export interface Related {
  verses: RelatedVerse[];
  /** The sub-topics that cite one of the passages. */
  subTopics: { topic: string; heading: string }[];
}

const MAX_VERSES = 25;

/** What belongs with passages: their curated cross-references, then what shares most sub-topics with them. */
export function rankRelated(passages: BookPassage[], topics: TopicEntry[], xrefs: CrossReferences): Related {
  const matchers = passages.map(matcherOf);
  const isCited = (ref: TopicRef) => matchers.some((cites) => cites(ref));
  const subTopics: Related['subTopics'] = [];
  const neighbours = new Map<string, Required<RelatedVerse>>();
  for (const { n, e } of topics) {
    for (const { t, r } of e.filter((subTopic) => subTopic.r?.some(isCited))) {
      subTopics.push({ topic: n, heading: t });
      for (const citation of citationsOf(r)) {
        const known = neighbours.get(keyOf(citation));
        neighbours.set(keyOf(citation), { citation, ...known, shared: (known?.shared ?? 0) + 1 });
      }
    }
  }

  const curated = xrefsOf(xrefs, ...passages).map((citation) => ({ citation }));
  const ranked = [...curated, ...[...neighbours.values()].sort((a, b) => b.shared - a.shared)];
  const met = new Set<string>();
  const isItself = (other: BookPassage) =>
    passages.some((passage) => other.book === passage.book && overlap(other, passage));
  const verses = ranked.filter(
    ({ citation }) => !isItself(citation) && !met.has(keyOf(citation)) && met.add(keyOf(citation)),
  );
  return { verses: verses.slice(0, MAX_VERSES), subTopics };
}

const keyOf = ({ book, c, v }: BookPassage) => topicRef(book.id, c, v || 1);

/** Tells whether a reference is to the passage. Of some 78,000, only those of its chapter have to be read. */
function matcherOf(passage: BookPassage): (ref: TopicRef) => boolean {
  const { book, c, c2 = c } = passage;
  const inBook = new RegExp(String.raw`^(?:${codesOf(book.id).join('|')})\|(\d+)`);
  return (ref) => {
    const chapter = Number(inBook.exec(ref)?.[1]);
    const cited = c <= chapter && chapter <= c2 && parseTopicRef(ref);
    // A whole chapter stands for its beginning.
    return !!cited && overlap({ ...cited, v: cited.v ?? 1 }, passage);
  };
}
